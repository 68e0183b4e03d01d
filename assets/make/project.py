#!/usr/bin/env python3
"""Makes the built-in default assets, the default project and the window's icon from make/drawings and the samples of make/sounds.py.

Needs Debian's librsvg2-bin and sox. Files of the project are named by the MD5 of their content.
"""
import hashlib, json, os, shutil, subprocess, tempfile

HERE = os.path.dirname(os.path.abspath(__file__))
ASSETS = os.path.normpath(os.path.join(HERE, ".."))
PROJECT = os.path.join(ASSETS, "DefaultProject")


def store(data, extension):
    name = hashlib.md5(data).hexdigest()
    with open(f"{PROJECT}/{name}.{extension}", "wb") as file:
        file.write(data)
    return name


def picture(svg, *size):
    return subprocess.run(["rsvg-convert", *size, svg], check=True, capture_output=True).stdout


def costume(name, svg, width, height, *size):
    """Costumes have two pixels a unit; the middle is in pixels."""
    digest = store(picture(svg, *size), "png")
    return {"assetId": digest, "name": name, "bitmapResolution": 2, "md5ext": digest + ".png", "dataFormat": "png",
            "rotationCenterX": width // 2, "rotationCenterY": height // 2}


def sound(name, sources, *effects):
    """Mixes the sources, each a file with its effects."""
    with tempfile.TemporaryDirectory() as folder:
        parts = [f"{folder}/{i}.wav" for i in range(len(sources))]
        for part, (source, *own) in zip(parts, sources):
            subprocess.run(["sox", "-D", f"{ASSETS}/{source}.wav", "-r", "22050", "-b", "16", part, *own], check=True)
        mix = ["-m"] if len(parts) > 1 else []
        subprocess.run(["sox", "-D", *mix, *parts, f"{folder}/mix.wav", *effects], check=True, stderr=subprocess.DEVNULL)
        with open(f"{folder}/mix.wav", "rb") as file:
            data = file.read()
    digest = store(data, "wav")
    return {"name": name, "assetId": digest, "dataFormat": "wav", "format": "", "rate": 22050, "sampleCount": (len(data) - 44) // 2,
            "md5ext": digest + ".wav"}


def number(value, kind=4):
    return [1, [kind, str(value)]]


def script(blocks, name, x, y, *steps):
    """Adds a stack to the blocks. A step is an opcode, its inputs and the steps inside it."""
    for i, (opcode, inputs, *inside) in enumerate(steps):
        own = f"{name}{i + 1}"
        block = {"opcode": opcode, "next": f"{name}{i + 2}" if i + 1 < len(steps) else None, "parent": f"{name}{i}" if i else None,
                 "inputs": dict(inputs), "fields": {}, "shadow": False, "topLevel": i == 0 and x is not None}
        if block["topLevel"]: block |= {"x": x, "y": y}
        blocks[own] = block
        if inside:
            script(blocks, own + "-", None, None, *inside)
            blocks[own + "-1"]["parent"] = own
            block["inputs"]["SUBSTACK"] = [2, own + "-1"]
        if opcode == "sound_play":
            sound_name = block["inputs"].pop("SOUND_MENU")
            blocks[own + "-menu"] = {"opcode": "sound_sounds_menu", "next": None, "parent": own, "inputs": {},
                                     "fields": {"SOUND_MENU": [sound_name, None]}, "shadow": True, "topLevel": False}
            block["inputs"]["SOUND_MENU"] = [1, own + "-menu"]
    return blocks


def say(text):
    return "looks_sayforsecs", {"MESSAGE": [1, [10, text]], "SECS": number(2)}


def jump(height):
    return "control_repeat", {"TIMES": number(8, 6)}, ("motion_changeyby", {"DY": number(height)})


def document(drawings):
    hello = [("Music/instruments/19-marimba/60", "speed", f"{2 ** (tone / 12):.6f}", "pad", f"{0.09 * i:.2f}")
             for i, tone in enumerate((0, 4, 7, 12))]
    sounds = [sound("pop", [("builtins/defaultSound",)]),
              sound("hello", hello, "trim", "0", "0.9", "fade", "t", "0", "0.9", "0.3", "gain", "-n", "-9")]
    common = {"variables": {}, "lists": {}, "broadcasts": {}, "comments": {}, "volume": 100, "currentCostume": 0}

    # Without scripts: they would go on working, out of sight, in the child's own game.
    stage = {"isStage": True, "name": "Stage", **common, "blocks": {}, "sounds": sounds[:1], "layerOrder": 0,
             "costumes": [costume(name, f"{drawings}/{name}.svg", 960, 720, "-z", "2") for name in ("day", "night")],
             "tempo": 60, "videoTransparency": 50, "videoState": "on", "textToSpeechLanguage": None}

    # Numbers and texts that are fun to change: greeting, speed, height of the jump. Both scripts fit beside the palette, and
    # stay apart with the larger blocks of the lessons.
    blocks = script({}, "walk", 64, 24, ("event_whenflagclicked", {}), ("motion_gotoxy", {"X": number(0), "Y": number(-70)}),
                    say("Hello! Click me!"),
                    ("control_forever", {}, ("motion_movesteps", {"STEPS": number(8)}), ("looks_nextcostume", {}),
                     ("motion_ifonedgebounce", {}), ("control_wait", {"DURATION": number(0.15, 5)})))
    script(blocks, "jump", 336, 240, ("event_whenthisspriteclicked", {}), ("sound_play", {"SOUND_MENU": "hello"}),
           ("motion_sety", {"Y": number(-70)}), jump(10), jump(-10))
    tess = {"isStage": False, "name": "Tess", **common, "blocks": blocks, "sounds": sounds, "layerOrder": 1,
            "costumes": [costume(f"walk {i + 1}", f"{drawings}/walk-{letter}.svg", 190, 200) for i, letter in enumerate("ab")],
            "visible": True, "x": 0, "y": -70, "size": 100, "direction": 90, "draggable": False, "rotationStyle": "left-right"}
    return {"targets": [stage, tess], "monitors": [], "extensions": [], "meta": {"semver": "3.0.0", "vm": "0.2.0", "agent": "Tessary"}}


def write_documents(project):
    """The default project, and the same with one more script for trying the editor."""
    write_json("project", project)
    blocks = script(project["targets"][1]["blocks"], "key", 64, 760, ("event_whenkeypressed", {}), ("looks_nextcostume", {}),
                    ("motion_sety", {"Y": number(-70)}), jump(15), jump(-15))
    blocks["key1"]["fields"]["KEY_OPTION"] = ["space", None]
    write_json("projecttestoutput", project)


def write_json(name, content):
    with open(f"{PROJECT}/{name}.json", "w", encoding="utf-8") as file:
        json.dump(content, file, ensure_ascii=False, indent=1)
        file.write("\n")


def main():
    shutil.rmtree(PROJECT, ignore_errors=True)
    os.makedirs(PROJECT)
    os.makedirs(f"{ASSETS}/Icons/Screen", exist_ok=True)
    with tempfile.TemporaryDirectory() as drawings:
        for script_name in ("mascot", "meadow"):
            subprocess.run(["python3", f"{HERE}/drawings/{script_name}.py", drawings], check=True)
        write_documents(document(drawings))
        with open(f"{ASSETS}/Icons/window.png", "wb") as file:
            file.write(picture(f"{drawings}/portrait.svg", "-w", "256", "-h", "256"))
        for name, drawing, width in (("meadow", "start", "800"), ("mascot", "walk-a", "475")):  # of the start page
            with open(f"{ASSETS}/Icons/Screen/{name}.png", "wb") as file:
                file.write(picture(f"{drawings}/{drawing}.svg", "-w", width))

    with open(f"{ASSETS}/builtins/defaultBitmap.png", "wb") as file:
        file.write(picture(f"{HERE}/drawings/missing.svg"))
    shutil.copy(f"{HERE}/drawings/missing.svg", f"{ASSETS}/builtins/defaultVector.svg")


main()
