"""What flies, swims, hops and spins. Each drawing takes a moment of its cycle, from 0 to 1."""
from draw import *


def beat(t):
    """1 with the wings up, -1 with them down; never quite 0, where a wing seen from the side would vanish."""
    height = wave(t + 0.25)
    return height if abs(height) > 0.3 else 0.3


def bird(t):
    blue, up = "#4aa8f5", beat(t)

    def wing(colour):
        return path("M14 0C20-26 0-50-26-54-22-46-28-44-30-42-22-36-30-32-30-29-20-24-26-16-16 0Z", colour)

    return at(0, 4 * up, at(8, -6, wing(shade(blue, -0.3)), sy=up, turn=14 * up),
              at(-26, 0, soft("M4-6-30-16-24-3-32 8 4 10Z", shade(blue, -0.15)), turn=-8 * up), oval(0, 2, 34, 23, blue),
              path("M-18 21Q4 0 33 6 22 32-18 21", "#fff3e0"), soft("M44-18 60-11 44-5Z", "#ffb03a", 3), disc(27, -12, 20, blue),
              line("M24-31q-2-8-8-9M28-31q1-8-3-11", blue, 3), big_eye(33, -15, 7), cheek(28, -3),
              at(-2, -1, wing(shade(blue, 0.35)), sy=up, turn=-10 * wave(t)))


def owl(t):
    brown, up = "#a9724c", wave(t + 0.25)
    wing = at(24, -4, path("M0-12Q34-28 58-8 54 2 46 0 44 12 34 8 30 20 20 14 10 22 0 14Z", shade(brown, -0.18)), turn=-38 * up)
    return at(0, 4 * up, pair(wing, soft("M12-34 29-46 28-22Z", brown), line("M11 34v9M11 38l-5 4M11 38l5 4", "#ffb03a", 3)),
              oval(0, 0, 32, 38, brown), oval(0, 16, 20, 19, "#f7dfbc"), [smile(x, y, 3, brown) for x, y in ((-8, 14), (8, 14), (0, 23))],
              pair(disc(13, -14, 14, "#f7dfbc")), big_eye(-13, -14, 10), big_eye(13, -14, 10), soft("M-4-6H4L0 3Z", "#ffb03a", 3))


def bat(t):
    fur, up = "#6b55a3", wave(t + 0.25)
    wing = at(13, 0, soft("M0-6Q26-34 62-12 50-6 50 8 38 0 30 14 18 4 2 14Z", "#8f76cf", 2),
              line("M0-6Q26-34 62-12M28-20 48 6M28-20 30 11", fur, 2.5), turn=-36 * up, sx=1 - 0.12 * abs(wave(t)))
    return at(0, 5 * up, pair(wing, soft("M5-24 19-40 20-14Z", fur), soft("M11-24 16-31 17-21Z", "#ffa9b8", 2), line("M6 24v7", fur, 4)),
              oval(0, 10, 15, 17, fur), oval(0, -9, 22, 19, fur), big_eye(-8, -11, 6.5), big_eye(8, -11, 6.5),
              smile(0, 0, 6, "#fff"), pair(path("M2 2h4l-2 5Z", "#fff")))


def butterfly(t):
    wing = [path("M0 2C34-4 56 14 44 34S6 40 0 2", "#b07cf5"), path("M0 0C4-40 50-58 60-34S40 6 0 0", "#ff7eb3"),
            disc(39, -27, 11, "#ffd45e"), disc(39, -27, 5, "#fff"), disc(19, -13, 4.5, "#fff"), disc(29, 22, 8, "#7fe0ff")]
    feeler = line("M3-32Q5-46 13-49", INK, 2) + disc(13, -49, 3, INK)
    return at(0, 3 * wave(t), pair(at(2, 0, wing, sx=0.66 + 0.34 * wave(t + 0.25), turn=-5 * wave(t)), feeler),
              oval(0, 7, 6.5, 25, "#6b55a3"), disc(0, -23, 12, "#ffd9a0"), face(0, -25, 4.5, 2))


def bee(t):
    wing = oval(0, -19, 12, 20, "#9fd8f7") + oval(0, -19, 9.5, 17.5, "#e3f6ff")
    swing = 26 * wave(t + 0.25)
    return at(0, 3 * wave(t), at(2, -16, wing, turn=5 + swing), at(-4, -16, wing, turn=-32 + swing), soft("M-32-4-45 1-32 6Z", INK, 2),
              line("M20-20q0-14 7-17M27-16q5-12 12-12", INK, 2), disc(27, -37, 3, INK), disc(39, -28, 3, INK),
              oval(0, 0, 36, 26, "#ffd03e"),
              path("M-25-18.700Q-21-21.5-16-23.3-22 0-16 23.3-21 21.5-25 18.7-30 0-25-18.700M-7-25.5 3-26Q-4 0 3 26L-7 25.500Q-13 0-7-25.5",
                   INK),
              face(19, -3, 7, 3.3))


def dragon(t):
    skin, belly, up = "#f2605f", "#ffdf9e", beat(t)

    def wing(colour):
        return soft("M12 0Q20-38-4-62-30-58-50-38-34-38-32-22-18-26-14 0Z", colour, 3) + line("M12 0Q20-38-4-62L-30-24", shade(skin, -0.2), 3.5)

    tail = at(-24, 8, soft("M-46-14-60-32-38-28Z", "#ffb347"), path("M6-18Q-28 10-44-24-50 26 8 18Z", skin), turn=-9 * wave(t))
    top = [soft("M-12-14-24-34-2-20ZM2-19-3-40 12-18Z", belly, 3), disc(0, 0, 23, skin), oval(20, 6, 22, 15, skin), big_eye(6, -6, 8),
           disc(34, 0, 2, INK), line("M14 11q10 7 21 1", INK, 2), path("M24 14h5l-2 5Z", "#fff")]
    return at(0, 5 * up, at(10, -12, wing("#e8933a"), sy=up, turn=16 * up), tail,
              line("M-12 22l-6 15h7M20 18l3 14h6", shade(skin, -0.12), 10), oval(0, 4, 37, 26, skin),
              path("M-18 26Q6 4 36 2 34 36-18 26", belly), line("M22-4 36-26", skin, 24), at(42, -36, top, turn=3 * up),
              at(-4, -8, wing("#ffb347"), sy=up, turn=-10 * wave(t)))


def fish(t):
    skin, fin, sway = "#ff8f3d", "#f2662e", wave(t)
    return at(0, 0, at(-32, 0, soft("M4 0-26-22Q-17 0-26 22Z", fin, 6), sx=0.8 + 0.25 * wave(t + 0.25), turn=14 * sway),
              soft("M-20-18Q-8-44 16-24ZM-12 22-12 35 6 24Z", fin), oval(0, 0, 40, 28, skin),
              line("M8-24Q0 0 8 24M-19-21Q-25 0-19 21", "#fff8ef", 7), big_eye(22, -7, 8), line("M26 10q6 4 11-2", INK, 2),
              at(1, 7, oval(-9, 0, 11, 6.5, fin), turn=-20 - 24 * sway), turn=-3 * sway)


def shark(t):
    skin, sway = "#6f96c4", wave(t)
    jaw = 19 + 4 * wave(t + 0.25)
    return at(0, 0, at(-52, 0, soft("M14-8-4-8-26-34Q-22-10-14 0L-24 24-2 7 14 9Z", skin), turn=15 * sway),
              soft("M-18-22Q-16-40-22-50 6-44 14-24Z", skin), path("M-58-5C-20-34 48-40 76-2 60 36-20 38-58 6Z", skin),
              path("M-42 15Q14 4 75 0C58 34-8 35-42 15", "#e9f1fa"), path(f"M30 9 64 6Q52 {n(jaw + 10)} 30 9", "#7a2f4a"),
              path("M34 8.500l4 6 4-6.5 4 6 4-7 4 6 4-6.500Z", "#fff"), big_eye(44, -10, 6.5),
              line("M18-10q-3 6 0 12M11-10q-3 6 0 12", shade(skin, -0.25), 2),
              at(2, 14, soft("M8 0Q0 20-20 26L-10 0Z", shade(skin, -0.15)), turn=-12 * sway), turn=-2.5 * sway)


def whale(t):
    skin, height = "#4f8fe8", 12 + 26 * t
    spout = pair(line(curve((0, 0), (1, -height - 10), (8 + 14 * t, -height + 4)), "#8fdcff", 5),
                 disc(14 + 17 * t, -height + 6 + 12 * t, 3, "#8fdcff"))
    tail = at(-48, 10, path("M14-14Q-10-4-14-26L-26-24Q-26 18 16 22Z", skin),
              at(-20, -26, pair(path("M0 8Q24 2 22-18 6-18 0-6Z", skin))), turn=12 * wave(t))
    return at(0, 2 * wave(t), at(18, -38, spout), tail, path("M-50 4C-30-10-26-42 18-42S70-10 66 10 40 40 6 40-46 30-50 4", skin),
              path("M-30 33Q20 18 66 11C60 42 0 46-30 33", "#d8ebff"), eye(38, -4, 4.6), cheek(31, 7), line("M45 8q9 5 17-1", INK, 2),
              at(4, 18, oval(-6, 9, 9, 15, shade(skin, -0.18)), turn=30 + 16 * wave(t)))


def tentacle(x, spread, length, t, colour, width):
    return line(curve(*((x + spread * i * i / 16 + 1.8 * i * wave(t - i / 4 + x / 60), length * i / 4) for i in range(5))), colour, width)


def jellyfish(t):
    push = wave(t)
    bell = [path("M-38 4C-40-52 40-52 38 4Z", "#f79ad3"), [disc(x, 4, 7.7, "#f79ad3") for x in range(-30, 31, 15)],
            line("M-24-18Q-19-28-9-30", "#fff", 4, 0.6), face(0, -10, 11)]
    return at(0, -4 * push,
              [tentacle(x, x * 0.3 * push, 56 + 6 * push, t, "#c79af7" if x % 24 else "#ffc2e6", 5) for x in range(-24, 25, 12)],
              at(0, 0, bell, sx=1 - 0.09 * push, sy=1 + 0.1 * push))


def octopus(t):
    skin = "#a678f0"
    arms = [tentacle(x, x * (1.3 + 0.35 * wave(t)), 52 - abs(x) * 0.55, t, shade(skin, -0.18 * (i % 2)), 11)
            for i, x in enumerate(range(-24, 25, 8))]
    return at(0, 3 * wave(t), arms, oval(0, -20, 36, 34, skin),
              [disc(x, y, r, shade(skin, 0.3)) for x, y, r in ((-16, -41, 5), (-4, -46, 3))], big_eye(-12, -17, 8), big_eye(12, -17, 8),
              cheek(-23, -5), cheek(23, -5), laugh(0, -4))


def crab(t):
    shell = "#f55d4e"

    def side(lag):
        snap, half = 14 + 14 * wave(t + lag), path("M0 4C-18 0-16-22-1-26Z", shell)
        legs = [line(curve((22, 4 + 5 * i), (52 - 7 * i, 2 + 7 * i - 6 * wave(t + lag + i / 3)),
                           (52 - 10 * i + 4 * wave(t + lag + i / 3 + 0.25), 27 + 3 * i - 5 * max(0, wave(t + lag + i / 3)))),
                      shade(shell, -0.15), 5) for i in range(3)]
        claw = at(26, -6, line("M0 0Q18-2 21-18", shell, 7), at(21, -20, pair(at(0, 0, half, turn=-snap))), turn=10 * wave(t + lag))
        return join(legs, claw, line("M11-16V-28", shell, 5))

    return join(side(0), at(0, 0, side(0.5), sx=-1), oval(0, 2, 35, 23, shell), pair(disc(11, -31, 9.5, shell)),
                big_eye(-11, -31, 7.5), big_eye(11, -31, 7.5), laugh(0, 1, 8), pair(oval(19, 0, 5, 3.4, "#ffb0a0")))


def hop(t):
    """How high, how far stretched and how tilted: crouch, push, rise, fall, land, sit."""
    return [(0, -0.15, 4), (10, 0.8, -24), (27, 1, -10), (24, 0.6, 10), (6, 0.25, 18), (0, 0, 0)][round(t * 6)]


def frog(t):
    (height, stretch, tilt), skin = hop(t), "#62c94f"
    knee, heel = (4 - 40 * stretch, 8 + 12 * stretch), (-24 - 34 * stretch, 25 - 2 * stretch)
    hind = line(through((-20, 12), knee, heel), shade(skin, -0.16), 12) + line(through(heel, polar(*heel, 20, 130 * stretch + 4)), shade(skin, -0.16), 7)
    return at(0, -height, line("M26 8l6 20h7", shade(skin, -0.25), 7), at(0, 0, oval(0, 2, 34, 22, skin), turn=-18),
              oval(20, -12, 27, 19, skin), path("M-2 22Q14-4 45-5 36 16-2 22", "#e4f7b0"), disc(9, -29, 11, skin), disc(31, -29, 11, skin),
              big_eye(9, -29, 8), big_eye(31, -29, 8), line("M14-10q14 9 29-2", INK, 2), cheek(7, -11),
              disc(-16, -6, 4, shade(skin, -0.16)), hind, line(f"M12 8l{n(5 + 8 * stretch)} 21h8", shade(skin, -0.08), 7), turn=tilt,
              sy=1 + min(0, stretch) * 0.6)


def bunny(t):
    (height, stretch, tilt), fur = hop(t), "#d9c7bd"
    ear = oval(0, -22, 8, 24, fur) + oval(0, -21, 4, 17, "#ffb3c1")
    top = [at(5, -14, ear, turn=4 - 38 * stretch), at(-7, -13, ear, turn=-16 - 40 * stretch), oval(0, 0, 24, 21, fur),
           oval(12, 8, 12, 9, "#fff8ef"), eye(6, -4), oval(21, 3, 3.4, 2.6, "#f2708a"), smile(15, 10, 3.5), cheek(-2, 7)]
    return at(0, -height, disc(-35, -2, 11, "#f3ece6"), line(f"M22 10l{n(4 + 14 * stretch)} 17", shade(fur, -0.15), 9),
              oval(0, 3, 32 + 5 * stretch, 24 - 3 * stretch, fur), disc(-14, 12, 16, shade(fur, -0.08)),
              at(-23 - 4 * stretch, 25 - 4 * stretch, line("M0 0H22", shade(fur, -0.08), 11), turn=135 * max(0, stretch)),
              line(f"M14 12l{n(3 + 14 * stretch)} 16", fur, 9), at(27, -18, top), turn=tilt, sy=1 + min(0, stretch) * 0.6)


def slime(t):
    height, stretch, _ = hop(t)
    tall = [0.72, 1.22, 1.08, 1, 1.12, 0.88][round(t * 6)]
    return at(0, -height, path("M-40-10C-40-44-12-52 0-66 10-52 40-44 40-10Q40 0 26 0H-26Q-40 0-40-10", "#4fd6b8"),
              line("M-27-27Q-23-38-13-43", "#fff", 5, 0.6), face(4, -25, 11, 4.4, laugh if stretch > 0.5 else smile), sy=tall,
              sx=1 / tall ** 0.7)


def penguin(t):
    coat, rock = "#3f4a73", wave(t)
    flipper = at(27, -52, oval(4, 19, 8, 23, coat), turn=-26 - 14 * wave(2 * t))
    feet = [oval(side * 15, -2 - 7 * max(0, -side * rock), 13, 6, "#ffa63d") for side in (-1, 1)]
    return join(feet, at(0, -3, pair(flipper), oval(0, -36, 33, 36, coat), disc(0, -65, 27, coat), oval(0, -29, 24, 26, "#fff"),
                         pair(disc(10, -63, 13, "#fff")), eye(-9, -65), eye(10, -65), soft("M-5-58H6L1-52Z", "#ffa63d", 3),
                         line("M-23-47Q0-38 23-47M14-43l4 16", "#ee4f5e", 7), turn=9 * rock))


def snake(t):
    spine = [(-66 + 15 * i, 11 * wave(i / 4.5 + t) * min(1, (8 - i) / 3)) for i in range(8)] + [(50, -8), (50, -26)]
    tongue = line("M72-26h11l4-4M83-26l4 4", "#ee4f5e", 2) if t < 0.5 else ""
    spots = [disc((a[0] + 6 * b[0] + c[0]) / 8, (a[1] + 6 * b[1] + c[1]) / 8, 3.5, "#ffe27a")
             for a, b, c in zip(spine, spine[1:], spine[2:])]
    return join(line(curve(*spine), "#4fbf6b", 16), spots, tongue, oval(56, -31, 19, 14, "#4fbf6b"), big_eye(51, -40, 6.5),
                big_eye(64, -40, 6), smile(62, -27, 6))


def ghost(t):
    hem = "".join(f"Q{n(25.5 - 17 * i + 3 * wave(t))} {n(40 + 9 * wave(t + i / 2))} {17 - 17 * i} 34" for i in range(4))
    sheet, arm = f"M-34 34V-12C-34-58 34-58 34-12V34{hem}Z", at(30, 0, oval(8, 0, 14, 8, "#c9cdf0"), oval(8, 0, 12, 6, "#f6f6ff"), turn=-15 + 25 * wave(t))
    return at(0, 5 * wave(t + 0.25), pair(arm), soft(sheet, "#c9cdf0", 4), path(sheet, "#f6f6ff"), face(3, -14, 11, 5, laugh),
              turn=3 * wave(t))


def flame(t, size=1):
    def tongue(scale, colour, lag):
        tip, top = 9 * wave(t + lag), -78 - 9 * wave(2 * t + lag)
        return at(0, 0,
                  path(f"M0 0C-36 0-34-32-22-{n(52 + 6 * wave(t))}L-14-38Q-14-60 {n(tip)} {n(top)}Q10-56 16-44L23-{n(54 - 6 * wave(t))}C36-26 34 0 0 0",
                       colour),
                  size=scale)
    return at(0, 0, tongue(1, "#ff6b3d", 0), tongue(0.7, "#ffa93d", 0.2), tongue(0.4, "#ffe980", 0.4), size=size)


def campfire(t):
    return join(pair(line("M-32 10 30-4", "#8a5a3a", 13), disc(-32, 10, 5, "#e0b080")), flame(t),
                disc(14 * wave(t), -84 - 14 * t, 2.5, "#ffa93d"))


def rocket(t):
    return join(at(-40, 0, flame(t, 0.52), turn=-90),
                at(0, 0, pair(soft("M14 6Q36 22 34 48L14 34Z", "#ee4f5e")), box(-13, 32, 26, 10, "#6f7fa3", 3),
                   path("M0-62C28-38 26 10 17 35H-17C-26 10-28-38 0-62", "#e4ebf7"), path("M0-62Q13-51 18-33H-18Q-13-51 0-62", "#ee4f5e"),
                   disc(0, -11, 13, "#6f7fa3"), disc(0, -11, 9.5, "#7fd8ff"), line("M0 16V44", "#c93a4e", 5), turn=90))


def helicopter(t):
    paint, span = "#ffb52e", 16 + 50 * abs(wave(t / 2 + 0.25))
    return at(0, 1.5 * wave(t), line("M-8 24-12 38M20 24 24 38M-28 38H40q7 0 9-6M4-26V-39", "#5f6c8a", 4),
              soft("M-20-12-74-12-74-6-20 14Z", paint), oval(6, 0, 40, 29, paint), path("M12-22Q38-19 41 3H18Q12 3 12-3Z", "#bfeaff"),
              box(-18, -16, 22, 18, "#bfeaff", 6), line("M-26 13H36", "#ee4f5e", 4), oval(4, -41, 68, 4, "#9fb0d0", 0.3),
              oval(4, -41, span, 3.4, "#5f6c8a"), at(-74, -10, line("M-14 0H14", "#5f6c8a", 4), turn=180 * t), disc(-74, -10, 4, "#ee4f5e"))


def car(t):
    paint = "#ee4f5e"
    wheel = at(0, 0, disc(0, 0, 16, INK), disc(0, 0, 9.5, "#dfe6f2"), line("M-7 0H7M0-7V7", "#8a97b3", 3), turn=90 * t)
    return join(disc(-70 - 16 * t, 12 - 10 * t, 4 + 5 * t, "#b9c3d6", 1 - t * 0.8),
                at(0, 1.2 * wave(t), soft("M-42-10Q-36-40-8-40T34-10Z", paint), box(-62, -14, 124, 36, paint, 15),
                   path("M-33-13Q-29-33-9-34V-13ZM-3-34Q16-33 25-13H-3Z", "#cdeeff"), oval(56, -2, 5, 6, "#ffe27a"),
                   line("M-1-3h8", "#a82f45", 3), line("M52 17h11M-63 17h9", "#c5cfdf", 6)),
                at(-33, 22, wheel), at(33, 22, wheel))


def plane(t):
    paint, span = "#45a8f0", 5 + 17 * abs(wave(t / 2 + 0.25))
    return at(0, 2 * wave(t), soft("M-40-8-56-36H-66L-62-2Z", "#ee4f5e"), line("M22 16 26 32", "#5f6c8a", 3), disc(26, 34, 7, INK),
              oval(12, -17, 19, 14, "#cdeeff"), path("M-64-8Q-10-20 40-18 58-16 58 0T40 18Q-10 24-64 2Z", paint),
              line("M-44-3H-16", "#fff", 4), oval(10, 7, 27, 6, "#ffc83d"), oval(-56, -2, 14, 4, "#ffc83d"),
              oval(61, 0, 3.5, 23, "#9fb0d0", 0.3), oval(61, 0, 3, span, "#5f6c8a"), disc(60, 0, 5.5, "#ee4f5e"), turn=2 * wave(t + 0.25))


def sailboat(t):
    belly = 6 * wave(t)
    return at(0, 0, line("M0 22V-70", "#8a5a3a", 4), soft(f"M-6-62Q{n(-34 + belly)}-30-46 12H-6Z", "#ffc83d"),
              soft(f"M6-52Q{n(40 + belly)}-24 42 12H6Z", "#ff6f7f"), path(f"M2-72l18 {n(5 + belly / 3)}-18 6Z", "#45a8f0"),
              soft("M-52 22H58Q48 46 30 46H-36Q-48 42-52 22", "#3f7de0"), [disc(x, 33, 4, "#fff") for x in (-22, 0, 22)], turn=5 * wave(t))


def coin(t):
    width = max(0.14, abs(wave(t / 2 + 0.25)))
    edge = 5 * wave(t / 2) * (1 if t <= 0.5 else -1)
    return join(oval(-edge, 0, 26 * width, 26, "#d98a1a"), box(-abs(edge), -26, 2 * abs(edge) + 0.1, 52, "#d98a1a"),
                at(edge, 0, disc(0, 0, 26, "#ffc72e"), disc(0, 0, 20, "#f5ab1f"), star(0, 1, 12, "#ffe98a"), sx=width))


def firework(t):
    t = (t + 0.5) % 1  # it begins open, so that its first costume shows what it is
    reach, colours = 16 + 58 * t ** 0.7, ["#ff5d8f", "#ffc72e", "#45c8f0"]
    rays = [line(through(polar(0, 0, reach * (0.3 + 0.6 * t), a), polar(0, 0, reach * 0.9, a)), colours[a // 30 % 3], 5 - 3 * t)
            for a in range(0, 360, 30)]
    return join(rays,
                [star(*polar(0, 0, reach * (0.7 if a % 60 == 15 else 1), a), 3 + 4 * wave(t / 2), colours[a // 30 % 3])
                 for a in range(15, 360, 30)])
