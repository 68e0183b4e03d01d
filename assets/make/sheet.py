#!/usr/bin/python3
"""Puts all pictures side by side, on light and dark ground, at one and at two pixels a unit, to look at them together.

Usage: sheet.py OUT.png [FOLDER ...]. Needs Debian's python3-pil.
"""
import os, sys
from PIL import Image, ImageDraw

ASSETS = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), ".."))
GROUNDS = ["#ffffff", "#dfe7f5", "#4b8df8", "#1f2a3d"]
CELL, LARGEST, NAME = 100, 96, 14


def pictures(folders):
    for folder, _, files in sorted(os.walk(ASSETS)):
        if folders and not os.path.relpath(folder, ASSETS).startswith(tuple(folders)): continue
        yield from (os.path.join(folder, file) for file in sorted(files) if file.endswith(".png"))


def fitted(picture, pixels_a_unit):
    """Pictures are made at two pixels a unit; large ones are shown smaller."""
    scale = min(pixels_a_unit / 2, LARGEST / max(picture.size))
    return picture.resize([max(1, round(side * scale)) for side in picture.size], Image.LANCZOS)


def is_white(picture):
    return all(low > 250 for low, _ in Image.composite(picture, Image.new("RGBA", picture.size, "white"), picture.getchannel("A")).getextrema()[:3])


def row(path):
    picture = Image.open(path).convert("RGBA")
    # The program tints white pictures where the ground is light.
    ink = Image.new("RGBA", picture.size, "#4a5a78") if is_white(picture) else picture.copy()
    ink.putalpha(picture.getchannel("A"))
    strip = Image.new("RGBA", (CELL * 2 * len(GROUNDS), CELL + NAME), "white")
    draw = ImageDraw.Draw(strip)
    for i in range(2 * len(GROUNDS)):
        draw.rectangle([i * CELL, 0, (i + 1) * CELL - 1, CELL - 1], fill=GROUNDS[i // 2])
        small = fitted(ink if i < 4 else picture, 1 + i % 2)
        strip.alpha_composite(small, (i * CELL + (CELL - small.width) // 2, (CELL - small.height) // 2))
    draw.text((2, CELL + 1), f"{os.path.relpath(path, ASSETS)}  {picture.width} x {picture.height}", fill="black")
    return strip


def main():
    rows = [row(path) for path in pictures(sys.argv[2:])]
    half = (len(rows) + 1) // 2
    sheet = Image.new("RGB", (rows[0].width * 2 + 10, half * (CELL + NAME)), "white")
    for i, strip in enumerate(rows):
        sheet.paste(strip.convert("RGB"), (i // half * (strip.width + 10), i % half * strip.height))
    sheet.save(sys.argv[1])


main()
