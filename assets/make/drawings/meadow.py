#!/usr/bin/env python3
"""Writes the backdrop by day and by night, one drawing in two sets of colours, and the same meadow standing upright."""
import sys

DAY = dict(sky=("#8fd6fb", "#e6f7ff"), far=("#c4ebb0", "#a5dc92"), near=("#9ddc7a", "#73c25e"), path="#f3dfb4", trunk="#9c7456",
           crown="#63b97a", shine="#7ccb8f", grass="#57a84a", petal="#fff", pollen=("#ffd257", "#ff9ec0"), cloud=("#fff", .92))
NIGHT = dict(sky=("#1d2a63", "#6f7fd0"), far=("#4f7fa0", "#43728f"), near=("#3d7a7c", "#2a5f68"), path="#a79bb8", trunk="#5b4a63",
             crown="#2f6a78", shine="#3f8088", grass="#23525c", petal="#dfe3ff", pollen=("#ffe08a", "#e9a6d6"), cloud=("#8f9ce0", .5))

SUN = '<circle cx="398" cy="70" r="46" fill="#fffbe0" opacity=".45"/><circle cx="398" cy="70" r="32" fill="#ffd95e"/>'
MOON = ('<circle cx="398" cy="70" r="46" fill="#fff" opacity=".1"/><circle cx="398" cy="70" r="31" fill="#fff2c4"/>'
        '<g fill="#ecd9a0"><circle cx="387" cy="61" r="7"/><circle cx="409" cy="80" r="5"/><circle cx="406" cy="57" r="3.500"/></g>')
STARS = [(30, 40, 5), (150, 26, 4), (192, 96, 5), (228, 112, 3), (312, 34, 5), (332, 120, 4), (300, 150, 3), (456, 130, 4), (36, 132, 4),
         (140, 140, 3), (456, 26, 3), (208, 30, 3)]


def gradient(name, colours):
    return (f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="{colours[0]}"/>'
            f'<stop offset="1" stop-color="{colours[1]}"/></linearGradient>')


def star(x, y, r):
    d = r * 0.28
    return f'<path d="M{x} {y - r}L{x + d} {y - d}L{x + r} {y}L{x + d} {y + d}L{x} {y + r}L{x - d} {y + d}L{x - r} {y}L{x - d} {y - d}Z"/>'


def flower(x, y, r, petal, pollen):
    petals = "".join(f'<circle cx="{x + dx * r}" cy="{y + dy * r}" r="{r}"/>' for dx, dy in ((-1, 0), (1, 0), (0, -1), (0, 1)))
    return f'<g fill="{petal}">{petals}</g><circle cx="{x}" cy="{y}" r="{r * 0.75}" fill="{pollen}"/>'


def tree(x, foot, height, r, c):
    top = foot - height
    return (f'<path d="M{x} {foot}V{top}" stroke="{c["trunk"]}" stroke-width="8" stroke-linecap="round"/>'
            f'<circle cx="{x}" cy="{top - r * 0.85}" r="{r}" fill="{c["crown"]}"/><circle cx="{x - r * 0.42}" cy="{top - r * 1.15}" r="{r * 0.45}" fill="{c["shine"]}"/>')


def meadow(c, lights):
    cloud, opacity = c["cloud"]
    return f'''<svg xmlns="http://www.w3.org/2000/svg" width="480" height="360" viewBox="0 0 480 360">
<defs>{gradient("sky", c["sky"])}{gradient("far", c["far"])}{gradient("near", c["near"])}</defs>
<rect width="480" height="360" fill="url(#sky)"/>
{lights}
<g fill="{cloud}" opacity="{opacity}">
<path d="M62 88a17 17 0 0 1 5-33 25 25 0 0 1 47-6 19 19 0 0 1 26 18 11 11 0 0 1-3 21Z"/>
<path d="M236 62a11 11 0 0 1 3-22 17 17 0 0 1 32-4 13 13 0 0 1 18 12 8 8 0 0 1-2 14Z" opacity=".8"/>
</g>
<path d="M0 236C70 190 150 196 222 222C300 250 380 180 480 206V360H0Z" fill="url(#far)"/>
{tree(78, 236, 26, 28, c)}{tree(420, 226, 20, 23, c)}
<path d="M0 268C90 236 180 250 250 262C330 276 400 250 480 262V360H0Z" fill="url(#near)"/>
<path d="M205 360C215 320 258 300 247 261.500L255 262.800C270 300 300 322 318 360Z" fill="{c["path"]}"/>
{flower(64, 306, 4, c["petal"], c["pollen"][0])}{flower(400, 320, 4, c["petal"], c["pollen"][1])}{flower(150, 332, 3.5, c["petal"], c["pollen"][1])}
<path d="M20 340q3-10 6 0M112 292q3-10 6 0M352 296q3-10 6 0M446 340q3-10 6 0" fill="none" stroke="{c["grass"]}" stroke-width="3" stroke-linecap="round"/>
</svg>
'''


def upright(c):
    """For the left side of the start page: quiet at the top, where words lie."""
    cloud, opacity = c["cloud"]
    return f'''<svg xmlns="http://www.w3.org/2000/svg" width="400" height="800" viewBox="0 0 400 800">
<defs>{gradient("sky", c["sky"])}{gradient("far", c["far"])}{gradient("near", c["near"])}</defs>
<rect width="400" height="800" fill="url(#sky)"/>
<g fill="{cloud}" opacity="{opacity * 0.8}">
<path d="M310 78a24 24 0 0 1 0-44 37 37 0 0 1 70-9 30 30 0 0 1 42 26 18 18 0 0 1-4 27Z"/>
<path d="M-40 452a22 22 0 0 1 6-43 35 35 0 0 1 66-6 27 27 0 0 1 36 25 17 17 0 0 1-4 24Z"/>
</g>
<path d="M0 548C70 520 130 532 190 556C260 584 330 572 400 544V800H0Z" fill="url(#far)"/>
<path d="M0 640C70 616 150 620 210 628C280 636 340 616 400 612V800H0Z" fill="url(#near)"/>
<path d="M100 800C125 740 205 690 196 627L213 628C222 690 285 730 310 800Z" fill="{c["path"]}"/>
{flower(60, 716, 8.5, c["petal"], c["pollen"][1])}{flower(354, 676, 6.5, c["petal"], c["pollen"][0])}
</svg>
'''


night_lights = f'<g fill="#fff4cf">{"".join(star(*s) for s in STARS)}</g>{MOON}'
for name, text in (("day", meadow(DAY, SUN)), ("night", meadow(NIGHT, night_lights)), ("start", upright(DAY))):
    open(f"{sys.argv[1]}/{name}.svg", "w").write(text)
