"""Animals and people that walk to the right. Each drawing takes a moment of its cycle, from 0 to 1."""
import math
from draw import *

CREAM, PINK = "#fff3e0", "#ffa9b8"
RAINBOW = ["#ff7eb3", "#b48cff", "#62c6ff", "#ffd45e"]


def leg(hip, ground, t, stride, length, width, colour, shoe, knee=1, toe=3):
    """The foot pushes back along the ground for half of the cycle and swings forward through the air; the knee follows."""
    lift = max(0, -wave(t)) * stride * 0.62
    foot = (hip[0] + stride * wave(t + 0.25), ground - lift)
    dx, dy = foot[0] - hip[0], foot[1] - hip[1]
    reach = math.hypot(dx, dy)
    bend = knee * math.sqrt(max(0, length ** 2 - reach ** 2)) * 0.8 / reach
    joint = (hip[0] + dx / 2 + dy * bend, hip[1] + dy / 2 - dx * bend)
    sole = at(*foot, oval(toe, 1.5, width / 2 + toe, width / 2 - 0.5, shoe), turn=lift * 2)
    return line(curve(hip, joint, foot), colour, width) + sole


def on_four_legs(t, colour, head, tail, coat="", body=(42, 25), legs=(34, 13), shoe=None, leg_colour=None):
    (rx, ry), (length, width) = body, legs
    bob, near = 1.8 * wave(2 * t - 0.2), leg_colour or colour
    hips = ((-rx * 0.6, -1, 0), (rx * 0.55, 1, 0.5))

    def side(tone, lag, shift):
        return [leg((x + shift, 8 + bob), 8 + length, t + lag + phase, length * 0.36, length + 3, width, shade(near, tone),
                    shade(shoe or near, tone), knee, 1.5) for x, knee, phase in hips]

    return join(side(-0.2, 0.5, 5), at(-rx + 5, -8 + bob, tail, turn=13 * wave(t)), side(0, 0, -1),
                at(0, bob, box(-rx, -ry, 2 * rx, 2 * ry, colour, ry * 0.95), coat),
                at(rx * 0.88, -ry + 1.6 * wave(2 * t - 0.35), head, turn=3 * wave(t)))


def cat(t):
    fur, stripe = "#ffab4d", "#e8822e"
    ear = soft("M-26-10-24-37-5-23Z", fur) + soft("M-21-18-20-29-12-23Z", PINK, 2)
    head = [pair(ear), oval(0, 0, 32, 27, fur), line("M-4-25v8M4-26v10M12-24v7", stripe, 3.5), oval(7, 12, 15, 11, CREAM),
            eye(-6, -1, 4.6), eye(19, -1, 4.6), soft("M4 6h6l-3 3Z", "#f2708a", 2), smile(3, 12, 4), smile(11, 12, 4),
            line("M-17 8-34 6M-17 13-32 16M28 8 41 5M27 13 39 15", INK, 1.2, 0.6)]
    tail = line("M0 0C-26-2-12-30-26-42", fur, 11) + line("M-21-35Q-23-40-26-42", CREAM, 11)
    return on_four_legs(t, fur, head, tail, [line("M-22-22l2 13M-9-23l1 16M4-23l0 11", stripe, 4.5), oval(2, 17, 20, 8, CREAM)],
                        legs=(32, 12), shoe=CREAM)


def dog(t):
    fur, patch, flap = "#e9b57c", "#9c6239", 10 * wave(2 * t)
    ear = oval(0, 17, 10, 20, patch)
    head = [line("M-22 18Q-6 35 12 27", "#ee4f5e", 7), disc(2, 35, 5, "#ffd257"), at(19, -19, ear, turn=-32 - flap),
            oval(0, 0, 29, 27, fur), oval(-3, -5, 10, 11, shade(fur, -0.12)), box(12, 14, 10, 16, "#ff7d8a", 5),
            oval(17, 10, 19, 12, CREAM), oval(26, 4, 6, 4.6, INK), line("M26 8q0 9-12 7", INK, 2), eye(-1, -5, 4.4), eye(18, -7, 4.2),
            at(-17, -21, ear, turn=24 + flap)]
    tail = at(0, 0, line("M0 0Q-20-6-19-29", patch, 10), turn=14 * wave(2 * t))
    return on_four_legs(t, fur, head, tail, [path("M-22-25H6Q6-4-9-4T-22-25", patch), oval(2, 17, 20, 8, CREAM)], shoe=CREAM)


def fox(t):
    fur = "#ff7a3d"
    ear = soft("M-24-8-22-42-3-22Z", fur) + soft("M-18-18-18-32-10-23Z", "#5a3540", 2)
    head = [pair(ear), soft("M-32 9Q-28-24 0-24T28-2L45 8Q26 26-2 24-22 22-32 9", fur, 2),
            soft("M-32 9Q-12 1 2 10 24 14 45 8 26 26-2 24-22 22-32 9", "#fff8ef", 2), disc(44, 6, 4.4, INK),
            eye(0, -3), eye(20, -4, 3.7), line("M14 15q8 4 16 0", INK, 1.8)]
    tail = path("M4 6C-34 18-58-10-54-44-22-42-2-24 4-8", fur) + path("M-54-44Q-39-43-28-36L-37-31-35-21-45-22-49-13Q-56-27-54-44", CREAM)
    return on_four_legs(t, fur, head, tail, oval(26, 4, 14, 16, CREAM), (40, 21), (33, 10), "#5a3540")


def pig(t):
    skin, dark = "#ffb3c1", "#f58aa3"
    head = [pair(soft("M-24-12-27-32-7-24Z", dark, 6)), oval(0, 4, 30, 29, shade(skin, 0.18)), oval(12, 11, 13, 10, dark),
            oval(8, 11, 2, 3.4, "#b9506f"), oval(17, 11, 2, 3.4, "#b9506f"), eye(-6, -3), eye(19, -5), cheek(-13, 10), smile(6, 24, 4)]
    tail = line("M0 0C-22 4-24-18-14-16S-12 2-27-8", dark, 4)
    return on_four_legs(t, skin, at(4, 10, head), tail, [oval(-18, -12, 9, 7, dark, 0.6), disc(-5, -20, 4, dark, 0.6)], (45, 31), (34, 13),
                        "#c96a85")


def sheep(t):
    wool, skin = "#fbf7f0", "#6b5a70"
    tufts = [(40 * math.cos(i * math.pi / 6), 21 * math.sin(i * math.pi / 6) - 3) for i in range(12)]
    coat = [[disc(x, y, 15.5, "#ddd3ce") for x, y in tufts], [disc(x, y - 1, 13.5, wool) for x, y in tufts], oval(0, -3, 40, 22, wool)]
    head = [pair(at(17, -6, oval(10, 0, 12, 6, skin), oval(11, 0, 7, 3, PINK), turn=22)), oval(0, 5, 21, 24, skin),
            big_eye(-5, 2, 6.5), big_eye(11, 2, 6.5), smile(4, 17, 5, PINK),
            [disc(x, y, 10, "#ddd3ce") + disc(x, y - 1, 8.8, wool) for x, y in ((-12, -15), (12, -15), (0, -19))]]
    return on_four_legs(t, wool, at(10, 4, head), disc(-18, -2, 10, "#ddd3ce"), coat, legs=(42, 8), shoe=INK, leg_colour=skin)


def horse(t, fur, hair, muzzle, hoof, horn=""):
    mane = [oval(x, y + wave(t + i / 4), 12, 10, hair[i % len(hair)])
            for i, (x, y) in enumerate(((-23, 2), (-20, -12), (-16, -26), (-9, -39), (1, -49)))]
    head = [mane, line("M-6 12 8-26", fur, 28), soft("M0-44 1-63 13-48Z", fur), disc(14, -32, 20, fur),
            at(31, -22, oval(0, 0, 21, 15, fur), oval(8, 0, 13.5, 14, muzzle), turn=22), horn,
            path("M3-50Q22-60 30-42 14-38 3-50", hair[0]), eye(19, -33, 4.4), disc(43, -22, 1.8, INK), line("M31-14q5 5 11 3", INK, 1.8),
            cheek(13, -22)]
    tail = [line(f"M0-4C-{26 - 4 * i}-{16 - 5 * i} -{16 - 3 * i} 22 -{32 - 6 * i} {28 + 2 * i}", hair[i % len(hair)], 9) for i in range(3)]
    return on_four_legs(t, fur, head, tail, "", (43, 24), (46, 12), hoof)


def pony(t):
    return horse(t, "#c4834e", ["#5f3b2c", "#70483a"], "#f0cfa8", "#4d3330")


def unicorn(t):
    horn = soft("M17-50 35-78 28-45Z", "#ffcf4a", 3) + line("M22-56l7 4M27-65l5 3", "#f0a020", 2)
    return horse(t, "#efe6ff", RAINBOW, "#ffd3e4", "#b48cff", horn)


def dinosaur(t):
    skin, plate = "#5ccb8a", "#ffb347"
    head = [line("M-10 18Q12 0 8-42", skin, 25), oval(16, -50, 25, 18, skin), eye(14, -55, 4.2), disc(35, -54, 1.5, INK),
            line("M20-43q8 5 16-1", INK, 2), cheek(8, -44)]
    plates = [at(x, y, soft("M-7 0 0-11 7 0Z", plate), turn=x * 0.7) for x, y in ((-33, -23), (-17, -30), (0, -31), (16, -30))]
    spots = [disc(x, y, r, shade(skin, -0.14)) for x, y, r in ((-20, -10, 6), (-4, -16, 4), (-2, -2, 5), (13, -10, 3.5))]
    return on_four_legs(t, skin, head, path("M12-14Q-22 6-50-16-36 30 10 30Z", skin), [plates, spots], (46, 30), (36, 18))


def elephant(t):
    skin, swing = "#9db4d6", 7 * wave(t)
    head = [disc(4, 6, 32, skin), line(curve((26, 12), (48, 18), (42 + swing / 2, 46), (58 + swing, 42 - swing)), skin, 15),
            path("M20 24Q26 38 39 35 30 31 28 22Z", "#fffaf0"), eye(19, 0, 4.4), cheek(13, 15),
            at(0, 6, oval(-18, 0, 22, 30, shade(skin, -0.14)), oval(-16, 1, 14, 21, "#f3c2d2"), sx=1 + 0.1 * wave(t))]
    return on_four_legs(t, skin, head, line("M0 0Q-14 4-13 24", skin, 5) + oval(-13, 27, 4, 7, "#5e7296"), "", (50, 36), (44, 22))


def lion(t):
    fur, mane = "#ffc857", "#c9682f"
    head = [[disc(*polar(0, 0, 30, i * 36), 14, mane) for i in range(10)], pair(disc(18, -21, 8, fur), disc(18, -21, 4, "#e89a3c")),
            disc(1, 0, 27, fur), oval(6, 11, 14, 10, CREAM), eye(-6, -4), eye(16, -4), soft("M2 4h8l-4 4Z", "#7a3f2c", 3),
            smile(2, 12, 4), smile(10, 12, 4)]
    return on_four_legs(t, fur, head, line("M0 0C-24 4-14-24-28-30", fur, 6) + disc(-29, -31, 8, mane), oval(0, 17, 20, 8, CREAM),
                        legs=(34, 15))


def head(skin, behind="", above=""):
    return join(behind, oval(0, 0, 27, 25, skin), face(7, 3, 9, 3.5), above, disc(-23, 6, 5.5, skin))


def on_two_legs(t, top, shirt, trousers, shoes, hands, dress="", behind="", held="", sleeve=1):
    bob = -2 * wave(2 * t - 0.25)

    def arm(lag, tone, item=""):
        swing = 40 * wave(t + lag + 0.25) * (0.35 if item else 1) - (35 if item else 0)
        return at(0, -29 + bob, at(5, 26, item, turn=15 - swing) if item else "", line("M0 0Q-2 15 4 24", shade(hands, tone), 8),
                  line("M0 0Q-2 15 3 22" if sleeve else "M0 0 0 8", shade(shirt, tone - 0.08), 11), disc(5, 26, 6, shade(hands, tone)),
                  turn=swing)

    def step(lag, tone):
        return leg((0, bob), 36, t + lag, 17, 39, 12, shade(trousers, tone), shade(shoes, tone), toe=4)

    return join(at(0, bob, behind), arm(0.5, -0.18), step(0.5, -0.2), step(0, 0), at(0, bob, box(-15, -40, 30, 44, shirt, 12), dress),
                at(2, -60 + bob, top, turn=2 * wave(t)), arm(0, 0, held))


def fringe(colour):
    return path("M-27 8C-38-34 30-42 28-4Q20-8 16-15 4-5-12-9-14 2-20 8Z", colour)


def cape(t, colour):
    flutter = 4 * wave(2 * t)
    return soft(f"M-4-38Q-28-30-46 {n(-2 + flutter)}Q-32 {n(2 - flutter)}-24 14L0 0Z", colour)


def boy(t):
    cap = path("M-27-7C-28-38 26-38 27-9Z", "#ee4f5e") + line("M6-10H38", "#c93a4e", 6) + disc(-1, -30, 3.4, "#c93a4e")
    return on_two_legs(t, head("#ffd2ad", above=fringe("#6b4130") + cap), "#45b8f0", "#3c5a9a", "#ee4f5e", "#ffd2ad",
                       box(-15, -20, 30, 6, "#fff"), box(-28, -36, 18, 28, "#ffc23e", 7), sleeve=0)


def girl(t):
    hair, skin = "#3d2a35", "#c98a5e"
    tail = at(-24, -16, path("M2 0C-16-14-28 8-20 30-6 24-2 12 2 0", hair), disc(-2, 0, 5, "#ffd257"), turn=10 + 10 * wave(2 * t))
    skirt = soft("M-13-16H13L22 10H-22Z", "#ff6fa5") + join(disc(x, 4, 2.2, "#fff") for x in (-14, -5, 5, 14))
    return on_two_legs(t, head(skin, tail, fringe(hair)), "#ff6fa5", skin, "#8a5cf0", skin, skirt, sleeve=0)


def astronaut(t):
    suit = "#e4ebf7"
    helmet = [line("M-14-26-19-40", "#8a97b3", 2.5), disc(-19, -41, 3.5, "#ee4f5e"), disc(0, 0, 31, suit),
              box(-16, -19, 45, 39, "#41598f", 18), oval(7, 2, 18, 16, "#ffd2ad"), face(8, 0, 7, 3),
              line("M-8-9Q-4-14 2-15", "#fff", 2.5, 0.7), disc(-24, 2, 6, "#ff9440")]
    pack = box(-31, -40, 22, 36, "#a9b6cf", 6) + box(-31, -30, 22, 5, "#ff9440")
    return on_two_legs(t, helmet, suit, suit, "#ff9440", "#ff9440", [box(-15, -8, 30, 5, "#8a97b3"), disc(10, -24, 3, "#45b8f0")], pack)


def robot(t):
    metal = "#8fb8de"
    top = [line("M0-22V-36", "#5f7ba3", 3), disc(0, -38, 5, "#ff5d6c" if t < 0.5 else "#ffd257"), box(-28, -24, 56, 46, metal, 12),
           box(-14, -15, 38, 29, "#2d3b5e", 8), box(-6, -8, 7, 10, "#6ff5d8", 3), box(10, -8, 7, 10, "#6ff5d8", 3),
           smile(6, 6, 5, "#6ff5d8"), disc(-23, 0, 6, "#ffd257")]
    chest = [box(-20, -38, 40, 40, metal, 7), [disc(13, -28 + 9 * i, 3, RAINBOW[(i + round(t * 6)) % 3]) for i in range(3)]]
    return on_two_legs(t, top, "#6f90bb", "#6f90bb", "#ff8a5c", "#ffd257", chest)


def knight(t):
    steel = "#b8c4d9"
    plume = at(-2, -27, path("M4 2C4-24-28-22-36 2-24-6-12-4-4 4Z", "#ee4f5e"), turn=6 * wave(2 * t))
    top = [plume, box(-28, -29, 56, 54, steel, 24), box(-11, -10, 37, 28, "#ffd2ad", 11), face(8, 1, 8, 3.2),
           box(-18, -19, 48, 10, "#8d9bb8", 5), disc(-17, -13, 4, "#ffd257")]
    shield = at(0, -3, path("M-16-17H16V2Q14 16 0 22-14 16-16 2Z", "#ffd257"), path("M-12-13H12V2Q10 13 0 17-10 13-12 2Z", "#3f7de0"),
                star(0, 0, 7, "#fff"), turn=-15)
    return on_two_legs(t, top, steel, "#8d9bb8", "#5f6c8a", "#8d9bb8", box(-15, -8, 30, 6, "#8a5a3a"), cape(t, "#ee4f5e"), shield)


def wizard(t):
    robe = "#7a5ce0"
    beard = path("M-17 9Q6 20 26 9 26 36 8 44-14 34-17 9", "#eeeaf5") + smile(8, 20, 4)
    hat = soft("M-24-14Q-14-44-24-62 10-54 24-14Z", robe) + line("M-33-11Q0-18 34-13", shade(robe, -0.2), 8) + star(-1, -32, 7, "#ffd257")
    wand = at(0, 0, line("M0 4V-26", "#8a5a3a", 3.5), at(0, -31, star(0, 0, 9, "#ffd257"), turn=72 * t), turn=35)
    return on_two_legs(t, head("#ffd2ad", oval(-12, 6, 18, 22, "#eeeaf5"), beard + hat), robe, shade(robe, -0.2), "#8a5a3a", "#ffd2ad",
                       soft("M-13-20H13L22 20H-22Z", robe) + star(-9, 10, 4, "#ffd257"), held=wand)


def ninja(t):
    cloth, flutter = "#454b6b", 5 * wave(2 * t)
    ribbons = [line(curve((-24, -12), (-36, y - flutter), (-49, y + flutter)), "#ee4f5e", 5) for y in (-18, -4)]
    top = [ribbons, oval(0, 0, 27, 26, cloth), box(-10, -7, 36, 18, "#f3c39a", 9), eye(1, 2, 3.5), eye(17, 2, 3.5),
           line("M-23-12Q2-16 23-13", "#ee4f5e", 6)]
    return on_two_legs(t, top, cloth, cloth, "#2d3048", "#f3c39a", box(-16, -9, 32, 6, "#ee4f5e", 2))


def hero(t):
    hair, skin = "#e8703a", "#ffdcbd"
    top = head(skin, oval(-10 + wave(2 * t), 8, 24, 27, hair),
               fringe(hair) + line("M-14-17Q6-25 23-16", "#ffd257", 4) + star(8, -22, 5, "#fff"))
    return on_two_legs(t, top, "#2fc0b0", "#3c5a9a", "#ffc23e", "#ffc23e", [box(-15, -7, 30, 6, "#ffc23e"), star(8, -23, 6, "#fff")],
                       cape(t, "#ff5d8f"))


def dancer(t):
    skin, hair, sway, dip = "#b0744c", "#2d2233", wave(t), 5 * abs(wave(t))
    hip = 9 * sway

    def limbs(side):
        up = side * sway
        elbow = polar(13, -30, 21, 20 - 35 * up)
        hand = polar(*elbow, 19, 5 - 65 * up)
        foot = (17 + 9 * max(0, -up), 40 - 9 * max(0, -up))
        arm = at(side * hip, dip, line(through((13, -30), elbow, hand), skin, 8), disc(*hand, 6, skin))
        return at(0, 0, line(curve((7 + side * hip, dip), (21 + side * hip, 20), foot), "#8a5cf0", 13),
                  oval(foot[0] + 3, foot[1] + 2, 10, 6, "#2fc0b0"), arm, sx=side)

    top = [[disc(*polar(0, -5, 24, a), 13, hair) for a in range(150, 391, 30)], oval(0, 2, 25, 23, skin),
           line("M-21-12Q0-26 21-12", "#ff6fa5", 6), face(0, 2, 9, 3.5, laugh)]
    return join(limbs(-1), limbs(1),
                at(hip, dip, box(-16, -39, 32, 43, "#ffc23e", 12), star(0, -18, 8, "#fff"), at(0, -60, top, turn=-9 * sway)))
