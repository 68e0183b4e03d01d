#!/usr/bin/env python3
"""Makes the pictures behind the lessons' 3D scene, in assets/Scenes. Needs Debian's librsvg2-bin."""
import os, subprocess

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "Scenes")
CLOUD = "M0 0a17 17 0 0 1 5-33 25 25 0 0 1 47-6 19 19 0 0 1 26 18 11 11 0 0 1-3 21Z"


def sky(top, bottom, sun):
    return (f'<linearGradient id="sky" x2="0" y2="1"><stop stop-color="{top}"/><stop offset="1" stop-color="{bottom}"/></linearGradient>'
            f'<rect width="960" height="540" fill="url(#sky)"/>'
            f'<circle cx="850" cy="112" r="50" fill="#fffbe0" opacity=".35"/><circle cx="850" cy="112" r="33" fill="{sun}"/>')


def clouds(*places):
    return "".join(f'<path d="{CLOUD}" transform="translate({x} {y}) scale({size})" fill="#fff" opacity="{opacity}"/>'
                   for x, y, size, opacity in places)


def cloud_bank(colour):
    rows = ((505, .35, 0), (548, .6, 47))
    return "".join(f'<g fill="{colour}" opacity="{opacity}">'
                   + "".join(f'<circle cx="{i * 84 - shift}" cy="{y + i * 37 % 29}" r="{52 + i * 23 % 19}"/>' for i in range(14)) + "</g>"
                   for y, opacity, shift in rows)


def tree(x, y, r):
    return (f'<path d="M{x} {y}v{-r * 1.3}" stroke="#9c7456" stroke-width="{r / 3.5:.1f}" stroke-linecap="round"/>'
            f'<circle cx="{x}" cy="{y - r * 1.8}" r="{r}" fill="#63b97a"/>'
            f'<circle cx="{x - r * .4}" cy="{y - r * 2.1}" r="{r * .42}" fill="#7ccb8f"/>')


def flower(x, y, pollen):
    petals = "".join(f'<circle cx="{x + dx}" cy="{y + dy}" r="4.5"/>' for dx, dy in ((-4.5, 0), (4.5, 0), (0, -4.5), (0, 4.5)))
    return f'<g fill="#fff">{petals}</g><circle cx="{x}" cy="{y}" r="3.400" fill="{pollen}"/>'


HIGH_CLOUDS = clouds((120, 130, 1.2, .6), (480, 96, 1, .85), (660, 140, .6, .7), (880, 168, .8, .9))
MEADOW = ('<path d="M0 320C140 260 300 280 440 312C600 350 760 250 960 286V540H0Z" fill="#c0e9ac"/>' + tree(740, 312, 20)
          + tree(900, 304, 28)
          + '<path d="M0 372C180 330 360 346 500 362C660 380 800 346 960 360V540H0Z" fill="#9ddc7a"/>'
          + '<path d="M0 470C200 440 420 480 620 476C760 472 860 452 960 462V540H0Z" fill="#8fd46e"/>'
          + flower(470, 500, "#ff9ec0") + flower(700, 512, "#ffd257") + flower(800, 480, "#ff9ec0") + flower(180, 490, "#ffd257"))
SCENES = {
    "IDE3D": sky("#8fd6fb", "#f4fcff", "#ffd95e") + HIGH_CLOUDS + MEADOW,
    "zedavuz/sky": sky("#86d0fa", "#dff4ff", "#ffe27e") + HIGH_CLOUDS + cloud_bank("#fff"),
    "zedavuz/sunset": sky("#b3b4f5", "#ffe0c8", "#fff0b8") + HIGH_CLOUDS + cloud_bank("#fff6f0"),
}

for name, drawing in SCENES.items():
    path = os.path.join(FOLDER, name + ".png")
    os.makedirs(os.path.dirname(path), exist_ok=True)
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="960" height="540">{drawing}</svg>'
    subprocess.run(["rsvg-convert", "-z", "2", "-o", path], input=svg.encode(), check=True)
