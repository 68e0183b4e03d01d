"""How models move. Each movement is its seconds and a pose for each share t of them; joints that a model lacks are left out."""
from math import cos, pi, sin


def wave(t, times=1):
    return sin(2 * pi * times * t)


def arch(t, start=0, end=1):
    return sin(pi * (t - start) / (end - start)) if start < t < end else 0


def ease(t, end=1):
    return (1 - cos(pi * min(t / end, 1))) / 2


def squash(amount):
    return 1 + amount / 2, 1 - amount, 1 + amount / 2


def arms(forward=0, out=0, swing=0):
    return {"left arm.turn": (swing - forward, 0, out), "right arm.turn": (-swing - forward, 0, -out)}


def legs(swing):
    return {"left leg.turn": (-swing, 0, 0), "right leg.turn": (swing, 0, 0)}


def hop(height):
    return {"body.at": (0, height, 0), "shadow.size": (1 - height * .4, 1, 1 - height * .4)}


CHARACTER = {
    "idle": (2.4, lambda t: {"body.size": squash(.025 * wave(t, 2)), "top.turn": (0, 0, 9 * wave(t)), **arms(out=5 * wave(t, 2))}),
    "moving": (.53, lambda t: {**hop(.08 * abs(wave(t))), "body.turn": (4, 0, 6 * wave(t)), "top.turn": (-14, 0, -12 * wave(t)),
                               **legs(42 * wave(t)), **arms(swing=45 * wave(t))}),
    "jumping": (1, lambda t: {**hop(4.6 * t * (1 - t)), "body.size": squash(.2 * arch(t, .86, 1) - .15 * arch(t, 0, .45)),
                              "body.turn": (-14 * wave(t), 0, 0), **arms(out=115 * arch(t)), **legs(35 * arch(t))}),
    "turning": (.3, lambda t: {**hop(.04 * abs(wave(t))), **legs(20 * wave(t)), **arms(out=22)}),
    "attacking": (.5, lambda t: {"body.at": (0, .1 * arch(t, .25, .7), .36 * arch(t, .25, .9) - .12 * arch(t, 0, .3)),
                                 "body.turn": (22 * arch(t, .25, .9) - 16 * arch(t, 0, .3), 0, 0), **arms(forward=110 * arch(t, .15, 1))}),
    "underattacking": (.5, lambda t: {"body.size": squash(.4 * arch(t, .3, 1)), "body.turn": (-18 * arch(t, .3, 1), 0, 14 * wave(t, 3)),
                                      **arms(out=90 * arch(t))}),
    "picking": (.5, lambda t: {"body.at": (0, 0, .14 * arch(t)), "body.turn": (30 * arch(t, 0, .7), 0, 0),
                               **arms(forward=75 * arch(t, 0, .6) + 150 * arch(t, .45, 1))}),
    "bepicking": (.5, lambda t: {**hop(.9 * ease(t)), "body.turn": (0, 540 * t, 0), "body.size": (1.2 - ease(t),) * 3}),
    "celebrating": (1.2, lambda t: {**hop(.42 * abs(wave(t))), "body.turn": (-4, 360 * ease(t, .5), 0), "top.turn": (0, 0, 20 * wave(t, 2)),
                                    "body.size": squash(.1 * cos(4 * pi * t)), **arms(out=125 + 20 * wave(t, 4))}),
    "losing": (1.4, lambda t: {"body.size": squash(.16 * ease(t, .3)), "body.turn": (10 * ease(t, .3), 22 * wave(t, 2) * arch(t), 0),
                               "top.turn": (0, 0, 65 * ease(t, .5)), **arms(forward=20 * ease(t, .3))}),
    "none": (1, lambda t: {"body.at": (0, 0, 0)}),
}

TREASURE = {
    "idle": (3, lambda t: {"body.at": (0, .05 * wave(t, 2), 0), "body.turn": (0, 42 * wave(t), 0)}),
    "bepicking": CHARACTER["bepicking"],
}

FLAG = {"idle": (2, lambda t: {"cloth.turn": (0, 16 * wave(t), 0)})}
