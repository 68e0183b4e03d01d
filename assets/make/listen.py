#!/usr/bin/python3
"""Prints how every shipped sound is heard: pitch, peak, loudness, start and length. Ends with 1 when one is out of bounds."""
import os, sys, wave
import numpy as np
from hearing import cents_off, loudness

ASSETS = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), ".."))
# folder: quietest and loudest, in decibels; shortest, in seconds
BOUNDS = {"Music/instruments": (-19, -17, 0.5), "Music/drums": (-20.5, -17, 0.09), "Music/blocks": (-27, -25, 0.05)}


def read(path):
    with wave.open(path) as file:
        return np.frombuffer(file.readframes(file.getnframes()), np.int16).astype(float) / 32768, file.getframerate()


def main():
    faults = 0
    print(f"{'':38}  cents   peak  loudness  start ms  length s")
    for folder, _, files in sorted(os.walk(ASSETS)):
        for name in sorted((file[:-4] for file in files if file.endswith(".wav")), key=lambda name: (len(name), name)):
            x, rate = read(f"{folder}/{name}.wav")
            place = os.path.relpath(folder, ASSETS)
            low, high, shortest = next((bounds for start, bounds in BOUNDS.items() if place.startswith(start)), (-99, 0, 0))
            off = cents_off(x, int(name), rate) if name.isdigit() else None
            peak, heard, start, seconds = np.abs(x).max(), loudness(x, rate), np.argmax(np.abs(x) > 0.02) / rate * 1000, len(x) / rate
            wrong = [what for what, is_wrong in (("out of tune", off is not None and abs(off) > 5), ("clipped", peak > 0.99),
                     ("quiet", heard < low), ("loud", heard > high), ("late", start > 25), ("short", seconds < shortest)) if is_wrong]
            faults += len(wrong)
            print(f"{place + '/' + name:38} {'' if off is None else f'{off:+.1f}':>6} {peak:6.2f} {heard:9.1f} {start:9.1f} {seconds:9.2f}  {', '.join(wrong)}")
    print(f"{faults} faults")
    sys.exit(faults > 0)


main()
