#!/usr/bin/python3
"""Makes the drum and instrument samples and the interface sounds.

Needs Debian's fluidsynth, fluid-soundfont-gm, sox and python3-numpy. Every instrument sample is
measured and re-tuned to within two cents, cut to start at once, and brought to the same loudness.
"""
import os, struct, subprocess, sys, tempfile, wave
import numpy as np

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


def cents_off(x, note):
    """How far the sound is from the note, from its strongest low partials."""
    f0 = 440 * 2 ** ((note - 69) / 12)
    part = x[int(0.15 * RATE):int(1.6 * RATE)]
    size = 1 << 20
    power = np.abs(np.fft.rfft(part * np.hanning(len(part)), size))
    found = []
    for k in (range(1, 5) if f0 > 60 else range(2, 9)):
        low, high = (int(f0 * k * 2 ** (c / 1200) * size / RATE) for c in (-70, 70))
        if high >= len(power): break
        i = low + int(np.argmax(power[low:high]))
        found.append((power[i], 1200 * np.log2(i * RATE / size / (f0 * k))))
    best = max(f[0] for f in found)
    strong = [f for f in found if f[0] > best * 0.2]
    return sum(a * c for a, c in strong) / sum(a for a, c in strong)


def resample(x, factor):
    """Plays x faster by the factor."""
    at = np.arange(0, len(x) - 1, factor)
    return np.interp(at, np.arange(len(x)), x)


def cut(x, seconds, fade):
    loud = np.nonzero(np.abs(x) > np.abs(x).max() * 0.01)[0]
    x = x[max(0, loud[0] - 20):loud[-1] + 1][:int(seconds * RATE)].copy()
    x[:20] *= np.linspace(0, 1, min(20, len(x)))[:20]
    n = min(int(fade * RATE), len(x))
    x[-n:] *= np.linspace(1, 0, n) ** 2
    return x


def level(x, rms_db):
    window = int(0.05 * RATE)
    loudest = max(np.sqrt(np.mean(x[i:i + window] ** 2)) for i in range(0, max(1, len(x) - window), window))
    gain = min(10 ** (rms_db / 20) / loudest, 0.89 / np.abs(x).max())
    return x * gain


def save(path, x, rate):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with tempfile.NamedTemporaryFile(suffix=".wav") as raw:
        with wave.open(raw.name, "wb") as w:
            w.setnchannels(1); w.setsampwidth(2); w.setframerate(RATE)
            w.writeframes((np.clip(x, -1, 1) * 32767).astype(np.int16).tobytes())
        subprocess.run(["sox", "-D", raw.name, "-r", str(rate), "-b", "16", "--no-dither", path + ".wav"], check=True, stderr=subprocess.DEVNULL)


def tone(frequencies, seconds, decay, glide=1.0):
    t = np.arange(int(seconds * RATE)) / RATE
    x = sum(np.sin(2 * np.pi * f * (t + (glide - 1) * t * t / (2 * seconds))) / (i + 1) for i, f in enumerate(frequencies))
    return x * np.exp(-t / decay) * np.minimum(1, t / 0.004)


def make():
    for folder, program, notes, seconds in INSTRUMENTS:
        for note in notes:
            x = render(0, program, note, seconds)
            off = cents_off(x, note)
            x = resample(x, 2 ** (-off / 1200))
            x = level(cut(x, seconds, 0.25), -17)
            save(f"{OUT}/instruments/{folder}/{note}", x, 32000)
            print(f"{folder:20} {note:4}  was {off:+6.1f} cents, is {cents_off(x, note):+5.1f}   peak {np.abs(x).max():.2f}   {len(x) / RATE:.2f} s")
    for name, note, seconds in DRUMS:
        x = level(cut(render(9, 0, note, seconds), seconds, 0.08), -14)
        save(f"{OUT}/drums/{name}", x, 44100)
        print(f"{name:20} peak {np.abs(x).max():.2f}   {len(x) / RATE:.2f} s")
    interface = {
        "audio_drag": tone([660, 1320], 0.07, 0.02, 1.2),
        "audio_drop": tone([440, 880], 0.09, 0.03, 0.8),
        "audio_drop_connect": np.concatenate([tone([740, 1480], 0.05, 0.02), tone([1109, 2218], 0.12, 0.04)]),
        "audio_destroy": tone([520, 780], 0.22, 0.07, 0.45),
        "audio_start_btn": np.concatenate([tone([523, 1046], 0.08, 0.05), tone([784, 1568], 0.2, 0.07)]),
    }
    for name, x in interface.items():
        save(f"{OUT}/blocks/{name}", x / np.abs(x).max() * 0.3, 44100)
    pop = tone([380, 760], 0.16, 0.04, 2.2)
    save(f"{OUT}/../builtins/defaultSound", pop / np.abs(pop).max() * 0.6, 22050)


if __name__ == "__main__":
    make()
