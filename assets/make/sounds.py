#!/usr/bin/python3
"""Makes the drum and instrument samples and the interface sounds.

Needs Debian's fluidsynth, fluid-soundfont-gm, sox and python3-numpy. Every sample is tuned,
cut to start at once and brought to the same loudness as it is heard. Check the result with listen.py.
"""
import os, struct, subprocess, sys, tempfile, wave
import numpy as np
from hearing import cents_off, loudness

RATE = 44100
SOUND_FONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"
OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "Music")

# folder, General MIDI program, sample notes, seconds held
INSTRUMENTS = [
    ("1-piano", 0, [24, 36, 48, 60, 72, 84, 96, 108], 4), ("2-electric-piano", 4, [60], 4), ("3-organ", 16, [60], 4),
    ("4-guitar", 24, [60], 4), ("5-electric-guitar", 27, [60], 4), ("6-bass", 32, [36, 48], 3), ("7-pizzicato", 45, [60], 1.5),
    ("8-cello", 42, [36, 48, 60], 4), ("9-trombone", 57, [36, 48, 60], 4), ("10-clarinet", 71, [48, 60], 4),
    ("11-saxophone", 65, [36, 60, 84], 4), ("12-flute", 73, [60, 72], 4), ("13-wooden-flute", 74, [60, 72], 4),
    ("14-bassoon", 70, [36, 48, 60], 4), ("15-choir", 52, [48, 60, 72], 4), ("16-vibraphone", 11, [60, 72], 4),
    ("17-music-box", 10, [60], 3), ("18-steel-drum", 114, [60], 3), ("19-marimba", 12, [60], 2),
    ("20-synth-lead", 80, [60], 4), ("21-synth-pad", 89, [60], 5)]

# The sound font's highest piano notes end too soon; these are lower ones, played faster.
MADE_FROM = {(0, 96): 90, (0, 108): 104}

# file, General MIDI drum note, seconds at most
DRUMS = [
    ("1-snare", 38, 0.7), ("2-bass-drum", 36, 0.6), ("3-side-stick", 37, 0.4), ("4-crash-cymbal", 49, 2.5), ("5-open-hi-hat", 46, 1.0),
    ("6-closed-hi-hat", 42, 0.3), ("7-tambourine", 54, 0.5), ("8-hand-clap", 39, 0.5), ("9-claves", 75, 0.3), ("10-wood-block", 76, 0.3),
    ("11-cowbell", 56, 0.5), ("12-triangle", 81, 2.0), ("13-bongo", 60, 0.5), ("14-conga", 63, 0.6), ("15-cabasa", 69, 0.4),
    ("16-guiro", 74, 0.7), ("17-vibraslap", 58, 1.2), ("18-cuica", 79, 0.6)]


def midi(channel, program, note, seconds):
    ticks = int(seconds * 960)  # 480 ticks a beat, 120 beats a minute
    def varlen(n):
        out = [n & 0x7F]
        while n := n >> 7: out.insert(0, n & 0x7F | 0x80)
        return bytes(out)
    track = b"\0" + bytes([0xC0 | channel, program]) + b"\0" + bytes([0x90 | channel, note, 100])
    track += varlen(ticks) + bytes([0x80 | channel, note, 0]) + varlen(960) + b"\xff\x2f\0"
    return b"MThd" + struct.pack(">IHHH", 6, 0, 1, 480) + b"MTrk" + struct.pack(">I", len(track)) + track


def render(channel, program, note, seconds):
    with tempfile.TemporaryDirectory() as folder:
        song, sound = folder + "/a.mid", folder + "/a.wav"
        open(song, "wb").write(midi(channel, program, note, seconds))
        subprocess.run(["fluidsynth", "-ni", "-R", "0", "-C", "0", "-g", "0.6", "-r", str(RATE), "-F", sound, SOUND_FONT, song],
                       check=True, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
        with wave.open(sound) as w:
            data = np.frombuffer(w.readframes(w.getnframes()), np.int16).reshape(-1, 2).astype(float) / 32768
    return data.mean(axis=1)


def cut(x, seconds, fade):
    """From the first to the last moment that is heard."""
    size = np.abs(x) / np.abs(x).max()
    start = max(0, np.argmax(size > 0.04) - int(0.002 * RATE))
    x = x[start:np.nonzero(size > 0.003)[0][-1] + 1][:int(seconds * RATE)].copy()
    x[:88] *= np.linspace(0, 1, 88)
    n = int(min(fade, len(x) / RATE / 4) * RATE)
    x[-n:] *= np.linspace(1, 0, n) ** 2
    return x


def level(x, wanted):
    """Short hard sounds stay a little quieter, else they would clip."""
    return x * min(10 ** ((wanted - loudness(x, RATE)) / 20), 0.89 / np.abs(x).max())


def save(path, x, rate, speed=1):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with tempfile.NamedTemporaryFile(suffix=".wav") as raw:
        with wave.open(raw.name, "wb") as w:
            w.setnchannels(1); w.setsampwidth(2); w.setframerate(RATE)
            w.writeframes((np.clip(x, -1, 1) * 32767).astype(np.int16).tobytes())
        subprocess.run(["sox", "-D", raw.name, "-r", str(rate), "-b", "16", path + ".wav", "speed", f"{speed:.6f}"], check=True, stderr=subprocess.DEVNULL)


def tone(frequencies, seconds, decay, glide=1.0):
    t = np.arange(int(seconds * RATE)) / RATE
    x = sum(np.sin(2 * np.pi * f * (t + (glide - 1) * t * t / (2 * seconds))) / (i + 1) for i, f in enumerate(frequencies))
    return x * np.exp(-t / decay) * np.minimum(1, t / 0.004)


def make():
    for folder, program, notes, seconds in INSTRUMENTS:
        for note in notes:
            source = MADE_FROM.get((program, note), note)
            x = render(0, program, source, seconds)
            x = level(cut(x, seconds, 0.25), -18)
            save(f"{OUT}/instruments/{folder}/{note}", x, 32000, speed=2 ** ((note - source - cents_off(x, source, RATE) / 100) / 12))
    for name, note, seconds in DRUMS:
        save(f"{OUT}/drums/{name}", level(cut(render(9, 0, note, seconds), seconds, 0.08), -18), 44100)
    interface = {
        "audio_drag": tone([660, 1320], 0.07, 0.02, 1.2),
        "audio_drop": tone([440, 880], 0.09, 0.03, 0.8),
        "audio_drop_connect": np.concatenate([tone([740, 1480], 0.05, 0.02), tone([1109, 2218], 0.12, 0.04)]),
        "audio_destroy": tone([520, 780], 0.22, 0.07, 0.45),
        "audio_start_btn": np.concatenate([tone([523, 1046], 0.08, 0.05), tone([784, 1568], 0.2, 0.07)]),
    }
    for name, x in interface.items():
        save(f"{OUT}/blocks/{name}", level(x, -26), 44100)
    pop = tone([380, 760], 0.16, 0.04, 2.2)
    save(f"{OUT}/../builtins/defaultSound", level(pop, -18), 22050)


if __name__ == "__main__":
    make()
