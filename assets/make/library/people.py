"""People who are known by their clothes. They walk as those in walkers.py do."""
from draw import *
from walkers import cape, fringe, head, on_two_legs

GOLD, WHITE, HEM = "#ffc83d", "#f4f6fc", "#c9d2e6"
LIGHT, TAN, BROWN = "#ffd2ad", "#e8b186", "#b87b52"


def coat(colour, length=14):
    return soft(f"M-14-30H14L18 {length}H-18Z", colour, 3)


def long_hair(colour, t):
    return oval(-11 + wave(2 * t), 12, 22, 28, colour)


def glasses(colour=INK):
    return join(ring(-2, 3, 7, 7, colour, 1.8), ring(16, 3, 7, 7, colour, 1.8), line("M5 2h4M-9 2-21 0", colour, 1.8))


def crown():
    return at(0, -23, soft("M-15 0-18-17-8-9 0-21 8-9 18-17 15 0Z", GOLD, 3), disc(0, -6, 3, "#ee4f5e"), turn=-6)


def cook(t):
    puffs = ((-17, -36, 12), (0, -42, 14), (17, -36, 12))
    hat = [[disc(x, y, r + 1.5, HEM) for x, y, r in puffs], box(-21.5, -34, 43, 20, HEM, 4), [disc(*puff, "#fff") for puff in puffs],
           box(-20, -34, 40, 18.5, "#fff", 3)]
    spoon = line("M0 4V-20", "#b9804f", 3.5) + oval(0, -25, 5, 7, "#b9804f")
    apron = [coat("#ee4f5e", 12), box(-2, -12, 14, 11, "#ff8f98", 3)]
    return on_two_legs(t, head(TAN, above=[fringe("#4a3030"), hat]), WHITE, "#4a5470", INK, TAN, apron, held=at(0, 0, spoon, turn=35))


def doctor(t):
    hair, gown = "#2d2233", "#6fd0c4"
    cap = [box(-22, -33, 44, 19, "#fff", 7), line("M2-28v9M-2.5-23.5h9", "#35b36a", 3.5)]
    listening = [line("M4-37Q6-22 11-20", "#4a5470", 2), disc(11, -18, 3.5, "#dfe6f2")]
    return on_two_legs(t, head(BROWN, disc(-27, -6, 11, hair), [fringe(hair), cap]), gown, "#3f8f9a", WHITE, BROWN, [coat(gown), listening])


def firefighter(t):
    suit, red = "#f28f3b", "#e2434f"
    helmet = [path("M-27-10C-28-42 28-42 27-10Z", red), line("M-35-7Q0-15 34-11", shade(red, -0.2), 7), star(9, -24, 6, GOLD)]
    stripes = [box(-15, -24, 30, 5, "#fff3a0"), box(-15, -7, 30, 5, "#fff3a0")]
    return on_two_legs(t, head(LIGHT, above=helmet), suit, suit, INK, GOLD, stripes, box(-29, -40, 16, 36, red, 8))


def teacher(t):
    hair = "#6b4130"
    book = at(0, -3, box(-10, -13, 20, 26, "#45a8f0", 2), box(-5, -8, 11, 6, "#fff", 1), turn=-10)
    top = head(LIGHT, long_hair(hair, t), [fringe(hair), glasses("#c9486b")])
    return on_two_legs(t, top, GOLD, LIGHT, "#c9486b", LIGHT, soft("M-14-8H14L20 16H-20Z", "#3c5a9a"), held=book)


def farmer(t):
    straw, jeans = "#f2cd6b", "#4a7fd0"
    hat = [path("M-21-14C-22-42 22-42 21-14Z", straw), line("M-20-19H20", "#ee4f5e", 5), line("M-39-9Q0-19 39-11", shade(straw, -0.08), 7)]
    bib = [box(-15, -20, 30, 24, jeans, 6), line("M9-20V-36M-7-20V-37", jeans, 4), disc(9, -18, 2, GOLD)]
    return on_two_legs(t, head(TAN, above=[fringe("#8a5a3a"), hat]), "#ee6f5e", jeans, "#3f9a58", TAN, bib, sleeve=0)


def scientist(t):
    hair, gown = "#3d2a35", "#e4ebf7"
    curls = [disc(*polar(-2, -4, 23, angle), 11, hair) for angle in range(150, 331, 30)]
    flask = at(0, -4, soft("M-3-20H3V-10L11 4H-11L-3-10Z", "#bfe6ff"), soft("M-6-4H6L10 4H-10Z", "#4fd08b", 3),
               disc(3 * wave(t), -26 - 8 * t, 2.5, "#4fd08b"), turn=-10)
    return on_two_legs(t, head(BROWN, curls, [fringe(hair), glasses("#45a8f0")]), gown, "#7a5ce0", INK, BROWN, coat(gown), held=flask)


def grandma(t):
    hair, dress = "#cfd0dc", "#b48cff"
    skirt = soft("M-13-20H13L21 20H-21Z", dress) + join(disc(x, y, 2.2, "#fff") for x, y in ((-12, 13), (0, 8), (12, 13)))
    top = head(LIGHT, disc(-14, -29, 12, shade(hair, -0.1)), [fringe(hair), glasses("#8a5a3a")])
    return on_two_legs(t, top, dress, LIGHT, "#8a5a3a", LIGHT, skirt)


def grandpa(t):
    hair, wool = "#cfd0dc", "#5aa878"
    top = head(TAN, above=[oval(-19, -3, 9, 13, hair), glasses(), oval(2, 12, 6, 3, hair), oval(12, 12, 6, 3, hair)])
    return on_two_legs(t, top, wool, "#8a6f5a", INK, TAN, [disc(10, y, 1.8, "#fff") for y in (-26, -17, -8)])


def princess(t):
    hair, silk, sway = "#f2b040", "#ff8fc0", 2 * wave(t)
    gown = [soft(f"M-12-18H12Q26 4 {n(29 + sway)} 27H{n(-29 + sway)}Q-26 4-12-18", silk), line("M-13-14H13", "#fff", 4),
            [disc(x + sway, 27, 5.5, "#ffd6e9") for x in range(-27, 28, 9)]]
    return on_two_legs(t, head(LIGHT, long_hair(hair, t), [fringe(hair), crown()]), silk, LIGHT, "#a478f5", LIGHT, gown, sleeve=0)


def prince(t):
    sash = [line("M-10-34 12-9", GOLD, 5), box(-15, -7, 30, 6, GOLD)]
    top = head(BROWN, above=[fringe("#2d2233"), crown()])
    return on_two_legs(t, top, "#4f7fe8", "#dfe6f2", "#6b4130", BROWN, sash, cape(t, "#a478f5"))


def pirate(t):
    hat = [soft("M-34-11Q-24-20-18-32 0-44 18-32 24-20 36-13Z", "#3f4260"), line("M-33-11Q0-17 35-13", GOLD, 2.5), star(2, -27, 6, "#fff")]
    patch = [line("M-20-6 24 4", INK, 1.5), oval(-2, 3, 6, 6, INK)]
    stripes = [[box(-15, y, 30, 4, "#fff") for y in (-29, -20)], box(-15, -9, 30, 7, "#8a5a3a"), box(6, -9, 7, 7, GOLD)]
    return on_two_legs(t, head(TAN, above=[fringe("#a8502e"), patch, hat]), "#ee4f5e", "#3f4260", "#8a5a3a", TAN, stripes, sleeve=0)
