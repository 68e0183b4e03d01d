"""What backdrops are put together from. They are 480 x 360, with y downwards."""
import random
from draw import *

BRIGHT = ["#ff6f7f", "#ffc83d", "#4fd08b", "#4fb4f5", "#b48cff"]


def sky(*colours):
    return fade(0, 360, *(colours or ("#6cc4f7", "#d9f3ff", "#ffffff")))


def scatter(count, top, bottom, seed, left=6, right=474):
    """Places that cover the width evenly without standing in a row, each with a number from 0 to 1."""
    chance = random.Random(seed)
    return [(left + (right - left) * (i + chance.random()) / count, chance.uniform(top, bottom), chance.random()) for i in range(count)]


def hills(colour, *heights):
    return path(curve(*((480 * i / (len(heights) - 1), y) for i, y in enumerate(heights))) + "V360H0Z", colour)


def waves(y, colour, height=5, length=40, opacity=1):
    return path(f"M0 {y}" + f"q{length / 2:g} {2 * height} {length} 0" * (480 // length) + "V360H0Z", colour, opacity)


def cloud(x, y, size=1, colour="#fff"):
    return at(x, y, path("M-34 12a13 13 0 0 1 0-26 21 21 0 0 1 39-9 15 15 0 0 1 24 10 12.5 12.5 0 0 1 3 25Z", colour), size=size)


def glow(x, y, r, colour):
    return join(disc(x, y, r * 1.9, colour, 0.12), disc(x, y, r * 1.4, colour, 0.22), disc(x, y, r, colour))


def sun(x, y, r=26):
    return glow(x, y, r, "#ffe066")


def moon(x, y, r=26):
    return glow(x, y, r, "#fff4cf") + at(x, y, disc(-8, -7, 5, "#eedfae"), disc(9, 5, 7, "#eedfae"), disc(-7, 12, 3, "#eedfae"), size=r / 26)


def stars(bottom, count=50, seed=1):
    return [star(x, y, 4.5, "#fff3b8", 4, 0.3) if k > 0.84 else disc(x, y, 0.7 + k, "#fff", 0.85)
            for x, y, k in scatter(count, 5, bottom, seed)]


def birds(x, y, colour="#4a6a94"):
    return [at(x + dx, y + dy, line("M-8 0q4-5 8 1 4-6 8-1", colour, 1.6)) for dx, dy in ((0, 0), (22, -10), (36, 6))]


def tree(x, y, size=1, leaves="#4cb86b", fruit=None):
    crown = [disc(-22, -58, 22, shade(leaves, -0.12)), disc(22, -58, 22, shade(leaves, -0.12)), disc(0, -76, 30, leaves),
             disc(-10, -86, 12, shade(leaves, 0.18))]
    fruits = [disc(a, b, 4, fruit) for a, b in ((-26, -56), (12, -84), (24, -58), (-4, -64))] if fruit else ""
    return at(x, y, oval(0, 0, 24, 4, "#203040", 0.12), path("M-8 0-5-56H5L8 0Z", "#96603f"), crown, fruits, size=size)


def pine(x, y, size=1, colour="#2f9a68", snow=False):
    def tier(top, half):
        cap = soft(f"M0 {top}l{half * 0.5:g} 18-{half * 0.25:g}-3-{half * 0.25:g} 5-{half * 0.25:g}-5-{half * 0.25:g} 3Z", "#fff") if snow else ""
        return soft(f"M0 {top}l{half} 36H-{half}Z", shade(colour, (-top - 70) / 260)) + cap
    return at(x, y, box(-4, -16, 8, 16, "#7a4f3a"), tier(-50, 30), tier(-72, 24), tier(-92, 18), size=size)


def palm(x, y, size=1, sx=1):
    leaves = [at(22, -108, path("M0 0Q28-26 60 6 30-4 0 0", shade("#35b36a", tone)), turn=turn, sx=side)
              for side in (1, -1) for turn, tone in ((side * -42, 0.15), (side * -6, 0), (side * 30, -0.15))]
    return at(x, y, path("M-8 0Q-4-64 18-108h8Q8-60 9 0Z", "#b07a4a"), leaves, disc(17, -102, 6, "#7a4f3a"), disc(28, -101, 6, "#7a4f3a"),
              size=size, sx=sx)


def bush(x, y, size=1, colour="#3fae63"):
    return at(x, y, path("M-34 0a16 16 0 0 1 14-21 20 20 0 0 1 38-2 17 17 0 0 1 16 23Z", colour), disc(-5, -24, 7, shade(colour, 0.15)),
              size=size)


def fern(x, y, size, colour, turn=0):
    return at(x, y,
              [at(0, 0, path("M0 0Q-16-40 0-74 16-40 0 0", shade(colour, abs(a) / -300)), line("M0-6V-58", shade(colour, 0.25), 1.2),
                  turn=a)
               for a in (-56, 56, -28, 28, 0)],
              size=size, turn=turn)


def mountain(x, y, half, height, colour, snow=True):
    cap = path("M0-100 30-70 16-74 6-62-6-74-18-66-30-70Z", "#fff") if snow else ""
    return at(x, y, path("M-100 0 0-100 100 0Z", colour), path("M0-100 100 0H24L8-44 16-60Z", shade(colour, -0.14)), cap,
              sx=half / 100, sy=height / 100)


def flowers(count, top, bottom, seed=2):
    return [at(x, y, line("M0 0V10", "#3a9a55", 1.6),
               [disc(*polar(0, 0, 3.6, a), 2.8, ["#fff", "#ff8fb0", "#ffe066"][i % 3]) for a in range(-90, 270, 72)],
               disc(0, 0, 2.2, "#ff9f2e"), size=0.7 + (y - top) / (bottom - top) * 0.6)
            for i, (x, y, _) in enumerate(scatter(count, top, bottom, seed))]


def tufts(count, top, bottom, colour="#4aa852", seed=3):
    return line("".join(f"M{n(x)} {n(y)}l-4-6m4 6v-9m0 9 4-6" for x, y, _ in scatter(count, top, bottom, seed)), colour, 1.6)


def pebbles(count, top, bottom, colour, seed=4):
    return [oval(x, y, 2 + 5 * k, 1.2 + 2.2 * k, colour) for x, y, k in scatter(count, top, bottom, seed)]


def fence(left, right, y, colour="#fff"):
    return [line(f"M{left} {y - 9}H{right}M{left} {y - 21}H{right}", shade(colour, -0.1), 4),
            [path(f"M{x - 4} {y}v-28l4-5 4 5v28Z", colour) for x in range(left + 6, right, 20)]]


def rainbow(x, y, r, width=9):
    return [line(f"M{x - r + i * width} {y}a{r - i * width} {r - i * width} 0 0 1 {2 * (r - i * width)} 0", colour, width + 0.5)
            for i, colour in enumerate(BRIGHT)]


def skyline(y, colour, seed, tallest=130, lights=None):
    chance, parts, x = random.Random(seed), [], -8
    while x < 480:
        width, height = chance.choice((36, 48, 60)), chance.randint(tallest // 2, tallest)
        parts += [box(x, y - height, width, height, colour), box(x + 10, y - height - 7, width - 20, 8, colour)]
        windows = "".join(f"M{a} {b}h6v8h-6Z" for a in range(x + 9, x + width - 9, 12)
                          for b in range(y - height + 10, y - 12, 16) if chance.random() < 0.55)
        if lights: parts.append(path(windows, lights))
        x += width + 3
    return parts


def window(x, y, width, height, frame="#fff", view="", glass="#aee3ff"):
    bars = f"M{x} {y}h{width}v{height}h-{width}ZM{x + width / 2:g} {y}v{height}M{x} {y + height / 2:g}h{width}"
    return join(box(x, y, width, height, glass), view, line(bars, frame, max(2, width / 18)))


def awning(x, y, width, colour):
    return [path(f"M{n(x + i * width / 6)} {y}h{n(width / 6)}v14a{n(width / 12)} 6 0 0 1-{n(width / 6)} 0Z", "#fff" if i % 2 else colour)
            for i in range(6)]


def house(x, y, wall, roof, size=1, glass="#aee3ff"):
    return at(x, y, box(14, -82, 11, 24, shade(roof, -0.2)), box(-34, -48, 68, 48, wall), soft("M-42-47 0-80 42-47Z", roof),
              box(-24, -31, 18, 31, shade(wall, -0.4), 3), window(4, -34, 20, 18, glass=glass), size=size)


def tower(x, y, width, height, wall, roof):
    top = -height - width * 1.2
    return at(x, y, box(-width / 2, -height, width, height, wall), box(width / 4, -height, width / 4, height, shade(wall, -0.08)),
              line(f"M0 {n(top)}v-16", "#6b5a70", 1.5), path(f"M0 {n(top - 17)}l15 5-15 5Z", "#ffc83d"),
              soft(f"M{n(-width * 0.62)} {-height}L0 {n(top)} {n(width * 0.62)} {-height}Z", roof, 3),
              box(-5, 14 - height, 10, 18, "#5a4f8a", 5))


def bunting(y, sag=26):
    def height(x): return y + sag * (1 - ((x % 240) / 120 - 1) ** 2)
    return [line(f"M0 {y}q120 {2 * sag} 240 0q120 {2 * sag} 240 0", "#8a7a90", 1.5),
            [path(through((x - 11, height(x - 11)), (x + 11, height(x + 11)), (x, height(x) + 22)), BRIGHT[x // 30 % 5])
             for x in range(15, 480, 30)]]


def boards(y, colour="#e0aa6e"):
    seams = "".join(f"M{x} {y}L{n(240 + (x - 240) * 1.6)} 360" for x in range(0, 481, 40))
    return box(0, y, 480, 360 - y, colour) + line(seams, shade(colour, -0.12), 1.5)


def tiles(y, *colours, rows=4):
    def corner(column, row):
        depth = (row / rows) ** 1.3
        return 240 + (column - 6) * 40 * (1 + depth * 0.9), y + (360 - y) * depth
    return [path(through(corner(c, r), corner(c + 1, r), corner(c + 1, r + 1), corner(c, r + 1)),
                 colours[(c + r * (len(colours) // 2)) % len(colours)])
            for r in range(rows) for c in range(12)]


def room(wall, floor, y=262):
    return [box(0, 0, 480, y, wall), floor, box(0, y - 10, 480, 11, shade(wall, 0.6))]


def shelf(x, y, width):
    return box(x, y, width, 6, "#b9804f", 2)


def books(x, y, count):
    return [box(x + 10 * i, y - 22 - i * 7 % 9, 9, 22 + i * 7 % 9, BRIGHT[i * 2 % 5], 1.5) for i in range(count)]


def crowd(top, rows):
    skins = ["#ffd2ad", "#c98a5e", "#f3c39a", "#8d5a3c"]
    return [[box(0, top + 22 * r + 16, 480, 8, "#56679a"),
             [box(x - 7, y + 5, 14, 11, BRIGHT[int(k * 50) % 5], 5) + disc(x, y, 5.5, skins[int(k * 4)])
              for x, y, k in ((12 + 24 * i + r % 2 * 10, y, k) for i, (_, y, k) in enumerate(scatter(20, top + 22 * r, top + 22 * r + 2, r)))]]
            for r in range(rows)]


def crystal(x, y, size, colour):
    shard = path("M-9 0-11-36 0-52 11-36 9 0Z", colour) + path("M0 0V-52L11-36 9 0Z", shade(colour, 0.4))
    return at(x, y, disc(0, -22, 42, colour, 0.13), at(-8, 0, shard, turn=-30, size=0.7), at(8, 0, shard, turn=28, size=0.6), shard,
              size=size)


def seaweed(x, y, height, colour):
    return [line(curve(*((x + dx + 8 * (-1) ** i * (i > 0), y - height * part * i / 5) for i in range(6))), shade(colour, tone), 7)
            for dx, part, tone in ((-10, 0.7, -0.15), (10, 0.55, 0.15), (0, 1, 0))]


def lollipop(x, y, size, colour):
    return at(x, y, line("M0 0V-70", "#fff", 6), disc(0, -88, 28, colour),
              line("M0-88a4 4 0 0 1 8 0 9 9 0 0 1-18 0 14 14 0 0 1 28 0 19 19 0 0 1-38 0", "#fff", 4), size=size)


def planet(x, y, r, colour, rings=None):
    ball = disc(0, 0, 30, colour) + path("M21-21A30 30 0 0 1-21 21 38 38 0 0 0 21-21", shade(colour, -0.18)) + line("M-20-12h22M-24 0h14", shade(colour, 0.3), 4)
    if rings: ball = ring(0, 0, 52, 12, rings, 5) + ball + line("M-52 0a52 12 0 0 0 104 0", rings, 5)
    return at(x, y, ball, size=r / 30, turn=-18)
