"""The sounds: name, Chinese name, tag and samples. Voices and effects are synthesised; tunes are played on the sound font."""
import functools
import numpy as np
import sounds
from sounds import RATE, tone

render = functools.cache(sounds.render)  # each call starts the synthesiser, and tunes repeat their notes

ALL = []
PICTURES = {  # the emoji by which a child finds a sound without reading
    "Meow": "cat-face", "Woof": "dog-face", "Yip": "fox", "Oink": "pig-face", "Baa": "ewe", "Moo": "cow-face", "Roar": "lion",
    "Croak": "frog", "Quack": "duck", "Chirp": "bird", "Hoot": "owl", "Squeak": "mouse-face", "Buzz": "honeybee", "Hiss": "snake",
    "Gallop": "horse", "Pop": "balloon", "Boing": "kangaroo", "Bounce": "basketball", "Jump": "person-cartwheeling", "Fall": "hole",
    "Coin": "coin", "Power up": "glowing-star", "Laser": "water-pistol", "Boom": "collision", "Chomp": "red-apple",
    "Right": "check-mark-button", "Wrong": "cross-mark", "Win": "trophy", "Lose": "crying-face", "Countdown": "hourglass-not-done",
    "Click": "computer-mouse", "Magic": "magic-wand", "Sparkle": "sparkles", "Spooky": "ghost", "Whoosh": "dashing-away",
    "Teleport": "flying-saucer", "Robot talk": "robot", "Bubbles": "bubbles", "Drip": "droplet", "Splash": "sweat-droplets",
    "Rain": "cloud-with-rain", "Thunder": "cloud-with-lightning", "Wind": "leaf-fluttering-in-wind", "Waves": "water-wave",
    "Crackle": "fire", "Horn": "automobile", "Siren": "police-car-light", "Rotor": "helicopter", "Blast off": "rocket", "Beep": "pager",
    "Alarm": "alarm-clock", "Doorbell": "house", "Knock": "door", "Footsteps": "footprints", "Applause": "clapping-hands",
    "Piano": "musical-keyboard", "Guitar": "guitar", "Violin": "violin", "Trumpet": "trumpet", "Drum": "drum", "Bell": "bell",
    "Fanfare": "postal-horn", "Drum roll": "circus-tent", "Dance beat": "mirror-ball", "Jungle beat": "long-drum",
    "Happy tune": "musical-notes", "Lullaby": "crescent-moon", "Birthday": "birthday-cake"}
_chance = np.random.default_rng(7)


def line(seconds, *values):
    """Goes through the values at even steps."""
    return np.interp(np.linspace(0, 1, int(seconds * RATE)), np.linspace(0, 1, len(values)), values)


def wobble(seconds, times, depth):
    return 1 + depth * np.sin(2 * np.pi * times * line(seconds, 0, seconds))


def whistle(pitch):
    return np.sin(2 * np.pi * np.cumsum(pitch) / RATE)


def voice(pitch, *formants):
    """A buzzing tone whose overtones are strong near the formants, as a throat makes it."""
    return sum(whistle(pitch * k) * (pitch * k < 9000) / k ** 0.7 * (0.03 + sum(1 / (1 + ((pitch * k - f) / (0.16 * f)) ** 2) for f in formants))
               for k in range(1, 40))


def beeps(seconds, *pitches):
    return np.concatenate([np.tanh(3 * whistle(line(seconds, p, p))) * line(seconds, 0, *[1] * 8, 0) for p in pitches])


def hiss(seconds, low, high):
    spectrum = np.fft.rfft(_chance.standard_normal(int(seconds * RATE)))
    pitch = np.fft.rfftfreq(int(seconds * RATE), 1 / RATE) + 1
    x = np.fft.irfft(spectrum / (1 + (low / pitch) ** 4) / (1 + (pitch / high) ** 4), int(seconds * RATE))
    return x / np.abs(x).max()


def shaped(x, *levels):
    return x * np.interp(np.linspace(0, 1, len(x)), np.linspace(0, 1, len(levels)), levels)


def struck(x, decay):
    return x * np.exp(-np.arange(len(x)) / RATE / decay)


def mix(*parts):
    """Pairs of a start in seconds and samples."""
    x = np.zeros(max(int(start * RATE) + len(part) for start, part in parts))
    for start, part in parts: x[int(start * RATE):][:len(part)] += part
    return x


def again(x, times, every):
    return mix(*[(i * every, x) for i in range(times)])


def tune(program, beat, notes, held=1.0):
    """MIDI notes, one a beat; "-" holds the one before, "+" joins a chord."""
    steps = notes.split()
    lengths = [next((k for k, later in enumerate(steps[i + 1:], 1) if later != "-"), len(steps) - i) for i in range(len(steps))]
    return mix(*[(i * beat, render(0, program, int(note), lengths[i] * beat * held))
                 for i, step in enumerate(steps) if step != "-" for note in step.split("+")])


def drums(beat, **lines):
    """For each drum "x" where it is struck."""
    keys = {"bass": 36, "snare": 38, "hat": 42, "clap": 39, "crash": 49, "tom": 45, "bongo": 60, "block": 76}
    return mix(*[(i * beat, render(9, 0, keys[drum], 0.2)) for drum, hits in lines.items() for i, hit in enumerate(hits) if hit == "x"])


def add(tag, *rows):
    ALL.extend((name, chinese, [tag], samples) for name, chinese, samples in rows)


add("Animals",
    ("Meow", "猫叫", shaped(voice(line(0.8, 480, 700, 720, 600, 430), line(0.8, 500, 1100, 1200, 700), line(0.8, 2800, 2000, 1100)), 0, 0.8, 1, 0.7, 0)),
    ("Woof", "狗叫", again(shaped(voice(line(0.2, 260, 380, 170), line(0.2, 400, 800, 450), 1300) + hiss(0.2, 300, 1600), 0, 1, 0.6, 0.2, 0), 2, 0.32)),
    ("Yip", "狐狸叫", again(shaped(voice(line(0.13, 600, 980, 700), 1200, 2600), 0, 1, 0.6, 0), 3, 0.2)),
    ("Oink", "猪叫", again(shaped(voice(line(0.22, 95, 170, 110), line(0.22, 500, 350), line(0.22, 900, 2100)) * wobble(0.22, 45, 0.8), 0, 1, 1, 0), 2, 0.32)),
    ("Baa", "羊叫", shaped(voice(line(0.9, 270, 320, 300, 270) * wobble(0.9, 9, 0.05), 750, 1750) * wobble(0.9, 9, 0.6), 0, 1, 1, 0.8, 0.6, 0)),
    ("Moo", "牛叫", shaped(voice(line(1.3, 105, 135, 135, 95), line(1.3, 220, 420, 380, 250), 800), 0, 0.7, 1, 0.9, 0)),
    ("Roar", "吼叫", shaped((voice(line(1.3, 70, 115, 95, 55), line(1.3, 350, 700, 350)) + hiss(1.3, 100, 1100) * 2) * wobble(1.3, 28, 0.6), 0, 1, 0.8, 0.4, 0)),
    ("Croak", "蛙叫", again(shaped(voice(line(0.2, 150, 210), 600, 1900) * wobble(0.2, 38, 1), 0, 1, 1, 0), 2, 0.28)),
    ("Quack", "鸭叫", again(shaped(voice(line(0.19, 270, 215), line(0.19, 800, 1200, 1000), 2300), 0, 1, 0.9, 0.6, 0), 2, 0.27)),
    ("Chirp", "鸟叫", again(shaped(whistle(line(0.09, 2600, 4200, 3300)), 0, 1, 0), 4, 0.14)),
    ("Hoot", "猫头鹰叫", mix((0, shaped(whistle(line(0.25, 390, 420, 380)), 0, 1, 0)), (0.4, shaped(whistle(line(0.6, 390, 410, 350)), 0, 1, 0.7, 0)))),
    ("Squeak", "吱吱叫", again(shaped(whistle(line(0.07, 3200, 4600, 4200)), 0, 1, 0), 2, 0.12)),
    ("Buzz", "嗡嗡", shaped(voice(line(1.4, 210, 240, 200, 230) * wobble(1.4, 6, 0.02), 500, 1500, 3000), 0, 1, 0.6, 1, 0)),
    ("Hiss", "嘶嘶", shaped(hiss(1, 4500, 9000), 0, 1, 0.8, 0)),
    ("Gallop", "马蹄声", drums(0.09, block="xxx..xxx..xxx..xxx")))

add("Games",
    ("Pop", "啵", tone([380, 760], 0.16, 0.04, 2.2)),
    ("Boing", "弹跳", struck(whistle(line(0.6, 140, 330, 380) * wobble(0.6, 17, 0.16)), 0.2)),
    ("Bounce", "拍球", tone([170, 410], 0.18, 0.04, 0.6)),
    ("Jump", "跳跃", shaped(np.tanh(3 * whistle(line(0.24, 260, 400, 820))), 1, 0.8, 0)),
    ("Fall", "掉落", shaped(whistle(line(0.9, 1500, 900, 300)), 0.6, 1, 1, 0)),
    ("Coin", "金币", mix((0, tone([1175], 0.08, 0.2)), (0.07, tone([1760, 3520], 0.45, 0.12)))),
    ("Power up", "能量满满", beeps(0.06, 392, 494, 587, 523, 659, 784, 698, 880, 1047)),
    ("Laser", "激光", struck(np.tanh(2 * whistle(line(0.3, 2200, 800, 350, 180))), 0.12)),
    ("Boom", "爆炸", struck(hiss(1.4, 30, 450) + 0.2 * hiss(1.4, 400, 3000), 0.3)),
    ("Chomp", "咬一口", again(struck(hiss(0.12, 500, 3500), 0.03), 2, 0.15)),
    ("Right", "答对了", tune(11, 0.11, "79 84 88 -")),
    ("Wrong", "答错了", beeps(0.22, 196, 147)),
    ("Win", "胜利", tune(61, 0.13, "60 64 67 72 - 67 72+76 - - -", 0.9)),
    ("Lose", "失败", tune(57, 0.32, "58 57 56 55 - -", 0.9)),
    ("Countdown", "倒计时", mix(*[(i * 0.7, beeps(0.15, 440)) for i in range(3)], (2.1, beeps(0.5, 880)))),
    ("Click", "咔嗒", struck(hiss(0.06, 1200, 4000) + tone([1500], 0.06, 0.02), 0.012)))

add("Fantasy",
    ("Magic", "魔法", tune(46, 0.045, "60 62 64 67 69 72 74 76 79 81 84 - - - - -")),
    ("Sparkle", "闪闪发光", tune(9, 0.07, "88 84 91 86 93 96 - -")),
    ("Spooky", "幽灵", shaped(whistle(line(1.8, 330, 620, 520, 660, 300) * wobble(1.8, 6, 0.03)), 0, 1, 1, 1, 0)),
    ("Whoosh", "嗖", shaped(hiss(0.45, 500, 2600), 0, 0.3, 1, 0.3, 0)),
    ("Teleport", "传送", shaped(whistle(line(0.9, 200, 700, 2400) * wobble(0.9, 24, 0.25)), 0, 1, 1, 0)),
    ("Robot talk", "机器人说话", beeps(0.07, 880, 440, 1320, 660, 990, 330, 1175, 587, 1480)))

add("Nature",
    ("Bubbles", "泡泡", mix(*[(i * 0.11 + _chance.random() * 0.05, tone([300 + 500 * _chance.random()], 0.09, 0.03, 2.4)) for i in range(9)])),
    ("Drip", "水滴", tone([700], 0.18, 0.04, 3)),
    ("Splash", "水花", shaped(hiss(0.9, 500, 5000), 0, 1, 0.5, 0.4, 0.2, 0.1, 0.05, 0)),
    ("Rain", "下雨", shaped(hiss(4, 900, 7000), 0, *[1] * 8, 0)),
    ("Thunder", "打雷", shaped(hiss(3, 30, 260), 0, 1, 0.5, 0.9, 0.4, 0.5, 0.2, 0.1, 0)),
    ("Wind", "刮风", shaped(hiss(3.5, 350, 650), 0, 0.6, 1, 0.5, 0.8, 0.3, 0)),
    ("Waves", "海浪", shaped(hiss(4, 150, 2200), 0, 0.4, 1, 0.4, 0.15, 0.5, 0.9, 0.3, 0)),
    ("Crackle", "噼啪", mix((0, shaped(hiss(2.5, 60, 400), 0, 0.2, 0.2, 0.2, 0)),
                          *[(2.3 * _chance.random(), struck(hiss(0.03, 1200, 6000), 0.005)) for _ in range(40)])))

add("Things",
    ("Horn", "汽车喇叭", again(beeps(0.2, 370) + beeps(0.2, 466), 2, 0.28)),
    ("Siren", "警笛", shaped(np.tanh(2 * whistle(line(2.4, 600, 1100, 600, 1100, 600))), 0, *[1] * 8, 0)),
    ("Rotor", "螺旋桨", shaped(hiss(2.5, 60, 700) * wobble(2.5, 13, 1) ** 2, 0, 1, 1, 1, 0)),
    ("Blast off", "发射", shaped(hiss(2.6, 40, 900) + 0.1 * whistle(line(2.6, 90, 500)), 0, 0.6, 1, 0.7, 0)),
    ("Beep", "哔", beeps(0.2, 988)),
    ("Alarm", "闹铃", again(again(beeps(0.06, 1900), 4, 0.11), 2, 0.8)),
    ("Doorbell", "门铃", tune(14, 0.5, "76 72 -")),
    ("Knock", "敲门", again(tone([190, 420, 730], 0.1, 0.018), 3, 0.17)),
    ("Footsteps", "脚步声", again(struck(hiss(0.14, 90, 900), 0.03), 4, 0.36)),
    ("Applause", "掌声", shaped(render(0, 126, 60, 3)[:3 * RATE], 1, 1, 1, 0)))

add("Music",
    ("Piano", "钢琴", tune(0, 0.18, "60 64 67 72 - -")),
    ("Guitar", "吉他", mix(*[(i * 0.025, render(0, 25, note, 1.6)) for i, note in enumerate((43, 47, 50, 55, 59, 67))])),
    ("Violin", "小提琴", tune(40, 0.3, "69 73 76 - -")),
    ("Trumpet", "小号", tune(56, 0.15, "67 72 - - -", 0.9)),
    ("Drum", "鼓声", drums(0.14, snare="xx..", tom="..x.", bass="...x")),
    ("Bell", "铃声", tune(14, 1.2, "79")),
    ("Fanfare", "号角", tune(56, 0.14, "60 60 60 65 - 69 - 72 - - -", 0.85)),
    ("Drum roll", "滚奏", drums(0.05, snare="x" * 24, crash="." * 25 + "x")),
    ("Dance beat", "舞曲节奏", mix((0, drums(0.25, bass="x.x." * 4, clap="..x." * 4, hat=".x" * 8)),
                               (0, tune(38, 0.25, "36 48 36 48 33 45 33 45 29 41 29 41 31 43 31 43", 0.7)))),
    ("Jungle beat", "丛林节奏", mix((0, drums(0.17, bongo="x.xx.x.x" * 3, tom="x...x..." * 3)),
                                (0, tune(12, 0.34, "72 69 67 69 72 - 74 72 69 67 69 -")))),
    ("Happy tune", "欢快的曲子", mix((0, tune(12, 0.22, "72 76 79 76 77 81 79 - 76 79 77 74 72 74 72 -")),
                                (0, tune(32, 0.44, "48 43 41 43 48 43 48 -")))),
    ("Lullaby", "摇篮曲", tune(10, 0.42, "72 72 79 79 81 81 79 - 77 77 76 76 74 74 72 -")),
    ("Birthday", "生日歌", tune(11, 0.2, "67 67 69 - 67 - 72 - 71 - - - 67 67 69 - 67 - 74 - 72 - - -")))
