"""Shapes as SVG text. Only what the paint editor can edit afterwards: paths, plain shapes, gradients and transforms."""
import json, math, os, zlib
from fontTools.pens.svgPathPen import SVGPathPen
from fontTools.pens.transformPen import TransformPen
from fontTools.ttLib import TTFont

PACKAGES = os.path.join(os.environ.get("ICONS_FROM", "."), "node_modules")
INK = "#3b2f45"
_emoji = json.load(open(f"{PACKAGES}/@iconify-json/fluent-emoji-flat/icons.json"))["icons"]
_font = TTFont(f"{PACKAGES}/@fontsource/fredoka/files/fredoka-latin-600-normal.woff")


def n(value):
    return f"{round(value, 1) + 0:g}"


def wave(turns):
    return math.sin(2 * math.pi * turns)


def shade(colour, amount):
    """Lighter above 0, darker below."""
    towards = (255, 255, 255) if amount > 0 else (40, 20, 60)
    parts = bytes.fromhex(colour[1:] if len(colour) == 7 else "".join(digit * 2 for digit in colour[1:]))
    return "#" + "".join(f"{round(part + (goal - part) * abs(amount)):02x}" for part, goal in zip(parts, towards))


def _paint(fill, opacity):
    return f'fill="{fill}"' + (f' fill-opacity="{opacity:.2g}"' if opacity < 1 else "")


def path(d, fill, opacity=1):
    return f'<path d="{d}" {_paint(fill, opacity)}/>'


def line(d, colour, width, opacity=1):
    faint = f' stroke-opacity="{opacity:.2g}"' if opacity < 1 else ""
    return f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{n(width)}" stroke-linecap="round" stroke-linejoin="round"{faint}/>'


def soft(d, fill, radius=4):
    """A filled path whose corners are round."""
    return f'<path d="{d}" fill="{fill}" stroke="{fill}" stroke-width="{n(radius)}" stroke-linejoin="round"/>'


def oval(x, y, rx, ry, fill, opacity=1):
    return f'<ellipse cx="{n(x)}" cy="{n(y)}" rx="{n(rx)}" ry="{n(ry)}" {_paint(fill, opacity)}/>'


def disc(x, y, r, fill, opacity=1):
    return f'<circle cx="{n(x)}" cy="{n(y)}" r="{n(r)}" {_paint(fill, opacity)}/>'


def ring(x, y, rx, ry, colour, width):
    return f'<ellipse cx="{n(x)}" cy="{n(y)}" rx="{n(rx)}" ry="{n(ry)}" fill="none" stroke="{colour}" stroke-width="{width}"/>'


def box(x, y, width, height, fill, corner=0, opacity=1):
    rounded = f' rx="{n(corner)}"' if corner else ""
    return f'<rect x="{n(x)}" y="{n(y)}" width="{n(width)}" height="{n(height)}"{rounded} {_paint(fill, opacity)}/>'


def through(*points):
    return "M" + " ".join(f"{n(x)} {n(y)}" for x, y in points)


def curve(*points):
    """From the first point to the last, drawn towards those between."""
    d = through(points[0])
    for i in range(1, len(points) - 1):
        (x, y), (x2, y2) = points[i], points[i + 1]
        end = (x2, y2) if i == len(points) - 2 else ((x + x2) / 2, (y + y2) / 2)
        d += f"Q{n(x)} {n(y)} {n(end[0])} {n(end[1])}"
    return d


def polar(x, y, r, degrees):
    return x + r * math.cos(math.radians(degrees)), y + r * math.sin(math.radians(degrees))


def star(x, y, r, fill, points=5, inner=0.5):
    corners = [polar(x, y, r * (inner if i % 2 else 1), i * 180 / points - 90) for i in range(2 * points)]
    return soft(through(*corners) + "Z", fill, r / 5)


def join(*parts):
    return "".join(part if isinstance(part, str) else join(*part) for part in parts)


def at(x, y, *parts, turn=0, size=1, sx=1, sy=1):
    """The parts with their origin at a place."""
    transform = f"translate({n(x)} {n(y)})" + (f" rotate({n(turn)})" if turn else "")
    if (size * sx, size * sy) != (1, 1): transform += f" scale({size * sx:.4g} {size * sy:.4g})"
    return f'<g transform="{transform}">{join(*parts)}</g>'


def pair(*parts):
    """The parts and their mirror image."""
    return join(*parts) + at(0, 0, *parts, sx=-1)


def fade(y, height, *colours, x=0, width=480):
    """A rectangle whose colour changes from top to bottom."""
    name = f"fade{zlib.crc32(str(colours).encode()):x}"
    stops = "".join(f'<stop offset="{i / (len(colours) - 1):.2g}" stop-color="{colour}"/>' for i, colour in enumerate(colours))
    return f'<defs><linearGradient id="{name}" x2="0" y2="1">{stops}</linearGradient></defs>' + box(x, y, width, height, f"url(#{name})")


def emoji(name, x=0, y=0, size=32, mirrored=False, turn=0):
    """With its middle at a place."""
    body = _emoji[name]["body"]
    assert "<filter" not in body and "<mask" not in body, f"{name} needs more than we draw"
    return at(x, y, at(-16, -16, body), size=size / 32, sx=-1 if mirrored else 1, turn=turn)


def prop(name, x, ground, size, mirrored=False):
    """An emoji that stands on the ground."""
    return emoji(name, x, ground - size * 14 / 32, size, mirrored)


def eye(x, y, r=4):
    return oval(x, y, r * 0.88, r * 1.1, INK) + disc(x + r * 0.3, y - r * 0.4, r * 0.36, "#fff")


def big_eye(x, y, r):
    return disc(x, y, r, "#fff") + eye(x + r * 0.2, y, r * 0.58)


def smile(x, y, half=5, colour=INK):
    return line(curve((x - half, y), (x, y + half), (x + half, y)), colour, 2)


def laugh(x, y, half=6):
    mouth = path(f"M{-half} 0H{half}A{half} {half * 1.1:g} 0 0 1 {-half} 0", INK)
    return at(x, y, mouth, oval(0, half * 0.72, half * 0.55, half * 0.34, "#ff7d8a"))


def cheek(x, y, r=5):
    return oval(x, y, r, r * 0.65, "#ff6f7f", 0.45)


def face(x, y, apart=10, r=4, mouth=smile):
    cheeks = [cheek(x + side * (apart + r * 1.3), y + r * 2, r * 1.1) for side in (-1, 1)]
    return join(cheeks, eye(x - apart, y, r), eye(x + apart, y, r), mouth(x, y + r * 2, r * 1.3))


def outline(text):
    """The path of a text whose letters are 1000 high, centred above the origin."""
    glyphs, names = _font.getGlyphSet(), [_font.getBestCmap()[ord(sign)] for sign in text]
    pen, x = SVGPathPen(glyphs, ntos=n), -sum(glyphs[name].width for name in names) / 2
    for name in names:
        glyphs[name].draw(TransformPen(pen, (1, 0, 0, -1, x, 0)))
        x += glyphs[name].width
    return pen.getCommands()


def lettering(text, x, y, size, colour):
    return at(x, y, path(outline(text), colour), size=size / 1000)
