#!/usr/bin/env python3
"""Writes the main sprite: two steps of its walk, and its portrait."""
import sys

BODY = "#ff8a5c"; SHADE = "#f0703f"; DARK = "#5b3a4b"; LEAF = "#4fbf8b"


def limb(x1, y1, x2, y2, width, colour):
    bend_x, bend_y = (x1 + x2) / 2 + (y2 - y1) * 0.12, (y1 + y2) / 2
    return f'<path d="M{x1} {y1} Q{bend_x:.1f} {bend_y:.1f} {x2} {y2}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round"/>'


def foot(x, y, tilt, colour=DARK):
    return f'<ellipse cx="{x + 5}" cy="{y}" rx="13" ry="7.5" fill="{colour}" transform="rotate({tilt} {x} {y})"/>'


def head(mouth):
    """The body with its face; limbs go around it."""
    # a sprout of two leaves
    parts = [f'<path d="M95 38 Q93 26 97 18" fill="none" stroke="{LEAF}" stroke-width="5" stroke-linecap="round"/>'
             f'<path d="M97 20 C82 22 74 12 74 3 C88 0 97 8 97 20Z" fill="{LEAF}"/><path d="M97 20 C98 8 108 2 121 6 C120 17 110 24 97 20Z" fill="#6fd6a4"/>']
    parts.append(f'<rect x="38" y="36" width="114" height="116" rx="38" fill="{BODY}"/>')
    parts.append(f'<path d="M38 100 V114 A38 38 0 0 0 76 152 H114 A38 38 0 0 0 152 114 V100 C152 128 130 140 95 140 C60 140 38 128 38 100Z" fill="{SHADE}" opacity=".55"/>')
    # mosaic tiles on the belly, far enough from the mouth not to look like teeth
    for x, y, tilt, colour in ((74, 128, 7, "#5aa9f0"), (95, 130, 0, "#ffd257"), (116, 128, -7, LEAF)):
        parts.append(f'<rect x="{x - 8}" y="{y - 8}" width="16" height="16" rx="5" fill="{colour}" transform="rotate({tilt} {x} {y})"/>')
    for x in (76, 118):
        parts.append(f'<ellipse cx="{x}" cy="76" rx="12.5" ry="14.5" fill="#fff"/><ellipse cx="{x + 3}" cy="77" rx="7" ry="8.5" fill="{DARK}"/>'
                     f'<circle cx="{x + 5.5}" cy="73" r="2.8" fill="#fff"/>')
    parts.append('<ellipse cx="60" cy="94" rx="7.5" ry="4.5" fill="#ff6f6f" opacity=".55"/><ellipse cx="131" cy="94" rx="7.5" ry="4.5" fill="#ff6f6f" opacity=".55"/>')
    return "\n".join([*parts, mouth])


def pose(back_leg, front_leg, back_arm, front_arm, lean):
    parts = ['<svg xmlns="http://www.w3.org/2000/svg" width="190" height="200" viewBox="0 0 190 200">']
    (bx, by, bt), (fx, fy, ft) = back_leg, front_leg
    parts += [limb(46, 96, *back_arm, 13, SHADE), f'<circle cx="{back_arm[0]}" cy="{back_arm[1]}" r="9" fill="{SHADE}"/>']
    parts += [limb(78, 148, bx, by, 13, "#d95f33"), foot(bx, by + 2, bt, "#4a2e3d"), limb(112, 148, fx, fy, 13, SHADE), foot(fx, fy + 2, ft)]
    parts.append(f'<g transform="rotate({lean} 95 150)">{head(SMILE)}</g>')
    parts += [limb(143, 99, *front_arm, 13, BODY), f'<circle cx="{front_arm[0]}" cy="{front_arm[1]}" r="9" fill="{BODY}"/>', '</svg>']
    return "\n".join(parts)


SMILE = f'<path d="M88 92 Q97 101 106 92" fill="none" stroke="{DARK}" stroke-width="4" stroke-linecap="round"/>'
LAUGH = f'<path d="M85 90 H110 Q108 105 97.5 105 Q87 105 85 90Z" fill="{DARK}"/><path d="M91 101 Q97 96 104 101 Q101 105 97.5 105 Q93 105 91 101Z" fill="#ff7d7d"/>'
DRAWINGS = {
    "walk-a": pose((58, 178, 12), (130, 184, -8), (26, 116), (168, 112), 2),
    "walk-b": pose((94, 186, 0), (100, 176, 18), (30, 124), (160, 128), -1),
    "portrait": f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="19 1 152 152">{head(LAUGH)}</svg>',
}
for name, text in DRAWINGS.items():
    open(f"{sys.argv[1]}/{name}.svg", "w").write(text)
