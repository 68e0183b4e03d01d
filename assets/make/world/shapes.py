"""Convex bodies and the nodes that hold them. Y is up, a model faces +z, and a cell of the map is one unit wide."""
import math
from dataclasses import dataclass, field


@dataclass
class Node:
    name: str = "part"
    at: tuple = (0, 0, 0)
    turn: tuple = (0, 0, 0)  # degrees about x, y and z
    faces: list = field(default_factory=list)  # colour and corners, counter-clockwise from outside
    children: list = field(default_factory=list)
    extras: dict = None

    def paint(self, colour, corners):
        """A detail on one of its faces."""
        self.faces.append((colour, corners))
        return self


def group(name, *children, at=(0, 0, 0), turn=(0, 0, 0)):
    return Node(name, at, turn, children=list(children))


def loft(colour, rings, at, turn, top=None):
    """Joins level rings from the bottom up. A ring of one point is a tip."""
    count = max(map(len, rings))
    faces = [(colour, rings[0][::-1])] if len(rings[0]) > 1 else []
    for low, high in zip(rings, rings[1:]):
        for i in range(count):
            corners = [low[i % len(low)], low[(i + 1) % len(low)], high[(i + 1) % len(high)], high[i % len(high)]]
            faces.append((colour, list(dict.fromkeys(corners))))
    if len(rings[-1]) > 1:
        faces.append((top or colour, rings[-1]))
    return Node(at=at, turn=turn, faces=faces)


def circle(radius, y=0, sides=10, depth=1, x=0, z=0):
    angles = [2 * math.pi * (i + .5) / sides for i in range(sides if radius else 1)]
    return [(x + radius * math.sin(a), y, z + radius * depth * math.cos(a)) for a in angles]


def oblong(width, depth, y=0, corner=0, steps=2):
    """A level rectangle, with round corners if asked."""
    points = []
    for quarter, (x, z) in enumerate(((1, 1), (1, -1), (-1, -1), (-1, 1))):
        for step in range(steps + 1 if corner else 1):
            angle = math.pi / 2 * (quarter + step / steps)
            points.append((x * (width / 2 - corner) + corner * math.sin(angle), y, z * (depth / 2 - corner) + corner * math.cos(angle)))
    return points


def upright(ring, x, y, z):
    """Stands a level ring up, facing +z."""
    return [(x + px, y - pz, z) for px, _, pz in ring]


def box(colour, width, height, depth, at=(0, 0, 0), turn=(0, 0, 0), top=None):
    """It stands on its place, as do all bodies but the ball."""
    return loft(colour, [oblong(width, depth), oblong(width, depth, height)], at, turn, top)


def cushion(colour, width, height, depth, radius, at=(0, 0, 0), turn=(0, 0, 0), steps=2, top=None):
    """A box with round edges."""
    rim = [(radius * .75 * (1 - math.sin(a)), radius * .75 * (1 - math.cos(a)))
           for a in (math.pi / 2 * i / steps for i in range(steps + 1))]
    levels = [rim[0], rim[-1]] + [(inset, height - y) for inset, y in rim[::-1]]
    rings = [oblong(width - 2 * inset, depth - 2 * inset, y, radius - inset, steps) for inset, y in levels]
    return loft(colour, rings, at, turn, top)


def lathe(colour, profile, at=(0, 0, 0), turn=(0, 0, 0), sides=8, depth=1, top=None):
    """The profile is pairs of radius and height."""
    return loft(colour, [circle(radius, y, sides, depth) for radius, y in profile], at, turn, top)


def ball(colour, radius, at=(0, 0, 0), turn=(0, 0, 0), tall=1, depth=1, sides=8, bands=4):
    angles = [math.pi * i / bands for i in range(bands + 1)]
    return lathe(colour, [(round(radius * math.sin(a), 5), -radius * tall * math.cos(a)) for a in angles], at, turn, sides, depth)


def shadow(radius):
    return Node("shadow", faces=[("#2c4a5a38", circle(radius, .004, 14))])
