"""Flat pictures of the 3D models, each for a cell of 30 by 30. A teacher sees the level made of these."""
DARK = "#4a3148"


def circle(x, y, r, colour): return f'<circle cx="{x}" cy="{y}" r="{r}" fill="{colour}"/>'
def rect(x, y, width, height, r, colour): return f'<rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{r}" fill="{colour}"/>'
def path(outline, colour): return f'<path d="{outline}" fill="{colour}"/>'
def eyes(y): return "".join(circle(x, y, 2.9, "#fff") + circle(x + .5, y + .2, 1.7, DARK) + circle(x + 1.1, y - .5, .55, "#fff")
                            for x in (11, 19))
def feet(colour): return rect(8, 26, 6, 3.4, 1.7, colour) + rect(16, 26, 6, 3.4, 1.7, colour)
def tile(rim, middle): return rect(0, 0, 30, 30, 0, rim) + rect(1, 1, 28, 28, 4, middle)
def scaled(drawing, size): return f'<g transform="scale({size / 30})">{drawing}</g>'


PICTURES = {
    "tess": feet(DARK) + path("M15 8C10 7 9 4 9 1C13 1 15 3 15 8Z", "#4fbf8b") + path("M15 8C15 3 18 1 22 2C21 6 19 7 15 8Z", "#6fd6a4")
    + rect(2, 16, 26, 4.4, 2.2, "#f0703f") + rect(5, 7, 20, 20, 6.5, "#ff8a5c") + eyes(14)
        + path("M12.600 18h4.800a2.400 2.400 0 0 1-4.800 0Z", DARK)
    + "".join(rect(x, 22, 2.8, 2.8, .8, colour) for x, colour in ((9.8, "#5aa9f0"), (13.6, "#ffd257"), (17.4, "#4fbf8b"))),
    "bolt": feet("#3d5a96") + rect(14.3, 3, 1.4, 5, 0, "#dce8f8") + circle(15, 3, 2.2, "#ff6680") + rect(8, 20, 14, 7, 2, "#4f8fe0")
    + rect(2.5, 11, 25, 6, 2, "#ffd257") + rect(5, 7, 20, 14, 4, "#7cc0ff") + rect(7.5, 10, 15, 8, 2, DARK)
    + rect(10, 11.5, 3, 5, 1.4, "#8dffe8") + rect(17, 11.5, 3, 5, 1.4, "#8dffe8"),
    "pip": feet("#ff8a3c") + circle(13, 4.5, 2.4, "#ff6680") + circle(16.5, 4, 2.8, "#ff6680") + rect(1.5, 15, 27, 5, 2.5, "#ffc233")
    + circle(15, 16, 11, "#ffd84f") + eyes(13) + path("M12 17h6l-3 4Z", "#ff8a3c"),
    "slime": path("M8 12 7 4l6 5ZM22 12l1-8-6 5Z", "#fff0c0") + path("M3 23C3 2 27 2 27 23q0 4-4 4H7q-4 0-4-4Z", "#a87cf0") + eyes(16)
    + rect(12.5, 21, 5, 2.4, 1.2, DARK),
    "coin": circle(15, 15, 9.5, "#ffbe2e") + circle(15, 15, 7, "#ffe070") + rect(13.8, 11, 2.4, 8, 1.2, "#ffb020"),
    "gem": path("M5 12l5-6h10l5 6-10 13Z", "#ff6fb1") + path("M5 12l5-6h10l5 6Z", "#ffc0de"),
    "goal": circle(15, 17, 11, "#fff") + circle(15, 17, 8, "#ffb3c0") + circle(15, 17, 4, "#fff") + rect(14, 2, 2, 16, 1, DARK)
        + path("M16 2l11 4.500L16 11Z", "#ff5470"),
    "log": rect(8, 3, 14, 22, 6, "#b98358") + circle(15, 21, 7, "#f3d3a0") + circle(15, 21, 4.4, "#dcae78")
        + circle(15, 21, 2.4, "#f3d3a0"),
    "apple": rect(14.2, 3, 1.6, 7, .8, "#9c7456") + path("M16 7c1-4 4-5 8-4-1 3-4 5-8 4Z", "#4fbf8b")
    + path("M15 9C4 4 1 17 7 25q4 4 8 2 4 2 8-2c6-8 3-21-8-16Z", "#ff5c6c") + circle(9.5, 14, 2, "#ffb3ba"),
    "eff_confetti": "".join(rect(x, y, 3, 2, 0, colour) for x, y, colour in ((3, 4, "#ffd257"), (24, 14, "#5aa9f0"), (4, 22, "#ff6680"))),
    "ground": tile("#8fd870", "#9de07c"),
    "path": tile("#eed29c", "#fbe9c0"),
    "water": rect(0, 0, 30, 30, 0, "#6fd0fb") + rect(5, 9, 10, 2, 1, "#c8f0ff") + rect(17, 20, 8, 2, 1, "#c8f0ff"),
    "wall": rect(1, 1, 28, 28, 4, "#b5bad6") + rect(3, 3, 24, 22, 3, "#d9dcf0"),
    "tree": rect(13, 18, 4, 10, 1, "#b98358") + circle(15, 12, 10.5, "#54c27f") + circle(11, 9, 1.8, "#ff6680")
        + circle(20, 14, 1.8, "#ff6680"),
    "pine": rect(13, 22, 4, 6, 1, "#b98358") + path("M3 24 15 8l12 16Z", "#37a87c") + path("M7 15 15 2l8 13Z", "#55c896"),
    "flowers": "".join(circle(x, y, 3.6, colour) + circle(x, y, 1.4, "#ffd257")
                       for x, y, colour in ((9, 10, "#fff"), (21, 13, "#ff8fa8"), (13, 22, "#b9a0ff"))),
    "mushroom": rect(12, 15, 6, 9, 2, "#fff3dc") + path("M6 17c0-13 18-13 18 0Z", "#ff6b6b") + circle(12, 12, 1.5, "#fff")
        + circle(18, 13, 1.5, "#fff"),
}
