#!/usr/bin/env python3
"""Makes the models of the lessons' 3D scene, in assets/model. Needs only Python."""
import os

import gltf
from movements import CHARACTER, FLAG, TREASURE
from shapes import Node, ball, box, circle, cushion, group, lathe, oblong, shadow, upright

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "model")
DARK, WHITE, GOLD, PINK, BLUE, LEAF, WOOD, SOIL = "#4a3148", "#ffffff", "#ffd257", "#ff8fa8", "#5aa9f0", "#4fbf8b", "#b98358", "#d9a673"
SIDES = (("left", 1), ("right", -1))


def eyes(x, y, z, radius=.105):
    """They bulge, so that they show where a character faces from every side."""
    return [part for _, side in SIDES for part in (
        ball(WHITE, radius, (side * x, y, z), (90, 0, 0), tall=.5, depth=1.15, sides=10),
        lathe(DARK, [(radius * .6, 0), (radius * .5, .03)], (side * x * .96, y + .012, z + radius * .36), (80, 0, 0), sides=10, depth=1.2)
        .paint(WHITE, circle(radius * .17, .03, 6, x=.015, z=-.025)))]


def smile(y, z, width=.08):
    return [(width * x, y + width * drop, z) for x, drop in ((1, 0), (-1, 0), (-.75, -.6), (-.3, -.9), (.3, -.9), (.75, -.6))]


def character(parts, top, arm, foot, shoulder=.37):
    """All share their joints, and so their movements. They lean back, for a camera that looks from above."""
    limbs = []
    for name, side in SIDES:
        hand = cushion(arm, .13, .27, .15, .06, (0, -.25, 0), steps=1)
        limbs.append(group(f"{name} arm", hand, at=(side * shoulder, .52, 0), turn=(0, 0, side * 20)))
        limbs.append(group(f"{name} leg", cushion(foot, .2, .15, .3, .07, (0, -.26, .06), steps=1), at=(side * .15, .265, 0)))
    return [shadow(.38), group("body", *parts, top, *limbs, at=(0, .02, .06), turn=(-10, 0, 0))], CHARACTER


def tess():
    body = cushion("#ff8f60", .72, .72, .62, .17, (0, .16, 0)).paint(DARK, smile(.33, .31))
    for x, colour in ((-.12, BLUE), (0, GOLD), (.12, LEAF)):
        body.paint(colour, upright(oblong(.085, .075, corner=.02, steps=1), x, .18, .31))
    leaves = [ball(colour, .085, (side * .12, .19, 0), (0, 0, -side * 58), tall=1.7, depth=.6, sides=6)
              for colour, side in ((LEAF, -1), ("#6fd6a4", 1))]
    sprout = group("top", lathe(LEAF, [(.028, 0), (.022, .15)], sides=5), *leaves, at=(0, .88, 0))
    return character([body, *eyes(.145, .64, .32)], sprout, "#ff7f4f", DARK)


def bolt():
    trunk = cushion("#4f8fe0", .56, .3, .46, .08, (0, .16, 0), steps=1).paint(GOLD, upright(circle(.06), 0, .15, .23))
    head = cushion("#7cc0ff", .72, .48, .58, .11, (0, .47, 0)).paint(DARK, upright(oblong(.5, .31, corner=.05), 0, .24, .29))
    ears = [lathe(GOLD, [(.11, 0), (.08, .07)], (side * .36, .72, 0), (0, 0, -side * 90)) for _, side in SIDES]
    lamps = [cushion("#8dffe8", .11, .17, .08, .035, (side * .125, .64, .325), steps=1) for _, side in SIDES]
    aerial = group("top", lathe(WHITE, [(.02, 0), (.02, .16)], sides=5), ball("#ff6680", .075, (0, .23, 0)), at=(0, .95, 0))
    return character([trunk, head, *ears, *lamps], aerial, "#dce8f8", "#3d5a96", shoulder=.34)


def pip():
    body = ball("#ffd84f", .39, (0, .54, 0), tall=1.04, sides=12, bands=7)
    beak = lathe("#ff8a3c", [(.11, 0), (0, .19)], (0, .52, .37), (90, 0, 0), sides=6, depth=.7)
    tail = lathe("#ffc233", [(.13, 0), (0, .24)], (0, .42, -.33), (-55, 0, 0), sides=5)
    comb = group("top", *[ball("#ff6680", .065, (0, .07, z), (z * 300, 0, 0), tall=1.6, sides=6) for z in (-.1, 0, .1)], at=(0, .93, 0))
    return character([body, beak, tail, *eyes(.15, .69, .335, .1)], comb, "#ffc233", "#ff8a3c", shoulder=.39)


def blob(colour, horn):
    body = lathe(colour, [(.34, .01), (.42, .13), (.4, .34), (.3, .54), (.14, .65)], sides=12)
    horns = group("top", *[lathe(horn, [(.075, 0), (0, .22)], (side * .17, 0, 0), (0, 0, -side * 24), sides=6) for _, side in SIDES],
                  at=(0, .61, 0))
    mouth = ball(DARK, .075, (0, .21, .405), tall=.55, depth=.4)
    return [shadow(.47), group("body", body, horns, mouth, *eyes(.14, .42, .36))], CHARACTER


def coin():
    disc = lathe("#ffbe2e", [(.25, -.055), (.3, -.02), (.3, .02), (.25, .055)], turn=(70, 0, 0), sides=14, top="#ffe070")
    disc.paint("#ffb020", circle(.18, .055, 14)).paint("#fff6c8", oblong(.07, .2, .055, .03, 1))
    return [shadow(.24), group("body", disc, at=(0, .45, 0))], TREASURE


def gem():
    stone = lathe("#ff6fb1", [(0, -.3), (.31, .07), (.19, .24)], sides=6, top="#ffc0de")
    return [shadow(.22), group("body", stone, at=(0, .48, 0))], TREASURE


def goal():
    pad = Node(faces=[(WHITE, circle(.45, .006, 16)), ("#ff6680", circle(.35, .006, 16)), (WHITE, circle(.23, .006, 16)),
                      (GOLD, circle(.12, .006, 12))])
    cloth = lathe("#ff5470", [(.24, 0), (0, .62)], (0, 0, 0), (0, 0, 90), sides=4, depth=.12)
    pole = group("pole", lathe(WHITE, [(.035, 0), (.03, 1.3)], sides=6), ball(GOLD, .08, (0, 1.37, 0)),
                 group("cloth", cloth, at=(0, 1.08, 0), turn=(0, 180, 0)), at=(.4, .008, .4))
    return [pad, pole], FLAG


def log():
    trunk = lathe(WOOD, [(.22, -.42), (.22, .42)], (0, .21, 0), (-90, 0, 0), sides=10, top="#f3d3a0")
    trunk.paint("#dcae78", circle(.14, .42)).paint("#f3d3a0", circle(.08, .42))
    return [shadow(.36), trunk, ball(LEAF, .07, (.04, .48, .1), (0, 0, -30), tall=1.6, sides=5)], {}


def tile(side, rim, middle):
    """Its lighter middle lets a child count the cells."""
    return [box(SOIL, 1, .76, 1), box(side, 1, .24, 1, (0, .76, 0), top=rim).paint(middle, oblong(.92, .92, .24, .1, 1))], {}


def water():
    surface = box("#62c4f5", 1, .82, 1, top="#6fd0fb")
    for x, z, width in ((-.16, .2, .34), (.2, -.16, .26)):
        surface.paint("#c8f0ff", [(px + x, y, pz + z) for px, y, pz in oblong(width, .07, .82, .03, 1)])
    return [surface], {}


def wall():
    stones = [cushion("#b9c0e0", .96, .24, .96, .07, steps=1), cushion("#d9dcf0", .86, .2, .86, .07, (0, .24, 0), steps=1)]
    return stones, {}


def tree():
    return [shadow(.42), lathe(WOOD, [(.11, 0), (.08, .42)], sides=6), ball("#54c27f", .44, (0, .82, 0), sides=9, bands=5),
            *[ball("#ff6680", .065, at, sides=6, bands=3) for at in ((.24, .98, -.35), (-.2, .8, -.41), (-.3, 1.12, -.16))]], {}


def pine():
    tiers = [lathe(colour, [(radius, 0), (tip, height)], (0, y, 0))
             for colour, radius, tip, y, height in (("#37a87c", .45, .2, .2, .38), ("#43b888", .35, .13, .58, .34),
                 ("#55c896", .25, 0, .92, .42))]
    return [shadow(.42), lathe(WOOD, [(.1, 0), (.09, .2)], sides=6), *tiers], {}


def flowers():
    parts = []
    for x, z, colour, height in ((-.22, .16, WHITE, .2), (.24, .2, PINK, .26), (.04, -.22, "#b9a0ff", .16)):
        bloom = lathe(colour, [(.04, 0), (.13, .05)], (x, height, z), sides=6).paint(GOLD, circle(.05, .05, 6))
        parts += [lathe(LEAF, [(.02, 0), (.02, height)], (x, 0, z), sides=4), bloom]
    return parts, {}


def mushroom():
    cap = lathe("#ff6b6b", [(.27, 0), (.25, .1), (.15, .2)], (0, .2, 0), sides=10)
    for x, z in ((-.06, .04), (.07, .03), (0, -.07)):
        cap.paint(WHITE, circle(.04, .2, 6, x=x, z=z))
    return [shadow(.28), lathe("#fff3dc", [(.12, 0), (.09, .2)]), cap], {}


def crate():
    return [box("#f0c98a", 1, 1, 1).paint("#f8dba8", oblong(.8, .8, 1, .08, 1))], {}


def effect(colours, particle, height, **settings):
    emitters = []
    for i, colour in enumerate(colours):
        emitter = particle(colour)
        emitter.turn, emitter.extras = (0, 360 * i / len(colours),
                                        0), {"particles": {**settings, "speed": settings["speed"] * (1 - .07 * i)}}
        emitters.append(emitter)
    return [group("emitters", *emitters, at=(0, height, 0))], {}


MODELS = {
    "tess": tess(), "bolt": bolt(), "pip": pip(), "slime": blob("#a87cf0", "#fff0c0"), "buddy": blob("#5fd4c4", PINK),
    "coin": coin(), "gem": gem(), "goal": goal(), "log": log(),
    "ground": tile("#7ccb62", "#8fd870", "#9de07c"), "path": tile("#ecc98c", "#eed29c", "#fbe9c0"), "water": water(), "wall": wall(),
    "tree": tree(), "pine": pine(), "flowers": flowers(), "mushroom": mushroom(), "crate": crate(),
    "eff_sparkle": effect([GOLD, WHITE], lambda colour: ball(colour, .1, sides=4, bands=2), .7, count=6, speed=2.6, life=.6, gravity=6),
    "eff_puff": effect([WHITE, "#e4d8ff"], lambda colour: ball(colour, .2, sides=6, bands=3), .2, count=5, speed=1.7, life=.6, gravity=2),
    "eff_confetti": effect([GOLD, "#ff6680", BLUE, LEAF], lambda colour: box(colour, .16, .02, .1), .9, count=10, speed=4, life=1.5,
                           gravity=6),
}

os.makedirs(FOLDER, exist_ok=True)
for name, (nodes, movements) in MODELS.items():
    gltf.write(os.path.join(FOLDER, name + ".glb"), nodes, movements)
