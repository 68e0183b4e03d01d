#!/usr/bin/env python3
"""Makes the built-in default assets and the default project from make/drawings and make/sounds.py.

Needs Debian's librsvg2-bin and sox. Files of the project are named by the MD5 of their content.
"""
import hashlib, json, os, shutil, subprocess, tempfile

HERE = os.path.dirname(os.path.abspath(__file__))
ASSETS = os.path.join(HERE, "..")
PROJECT = os.path.join(ASSETS, "DefaultProject")


def store(data, extension):
    name = hashlib.md5(data).hexdigest()
    open(f"{PROJECT}/{name}.{extension}", "wb").write(data)
    return name


def picture(svg, zoom, extra=()):
    return subprocess.run(["rsvg-convert", "-z", str(zoom), *extra, svg], check=True, capture_output=True).stdout


def block(opcode, next=None, parent=None, inputs=None, fields=None, **more):
    return {"opcode": opcode, "next": next, "parent": parent, "inputs": inputs or {}, "fields": fields or {},
            "shadow": False, "topLevel": parent is None, **more}


def main():
    shutil.rmtree(PROJECT, ignore_errors=True)
    os.makedirs(PROJECT)
    folder = tempfile.mkdtemp()
    subprocess.run(["python3", f"{HERE}/drawings/mascot.py", folder], check=True)
    poses = [(name, store(picture(f"{folder}/{file}.svg", 1), "png"))
             for name, file in (("step 1", "walk-a"), ("step 2", "walk-b"), ("hurray", "cheer"))]
    meadow = store(picture(f"{HERE}/drawings/meadow.svg", 2), "png")

    sounds = []
    for name, source, seconds in (("pop", "builtins/defaultSound", None), ("hello", "Music/instruments/19-marimba/60", 0.6)):
        with tempfile.NamedTemporaryFile(suffix=".wav") as target:
            cut = [] if seconds is None else ["trim", "0", str(seconds), "fade", "t", "0", str(seconds), "0.1", "gain", "-n", "-3"]
            subprocess.run(["sox", "-D", f"{ASSETS}/{source}.wav", "-r", "22050", "-b", "16", target.name, *cut], check=True)
            data = open(target.name, "rb").read()
        sounds.append({"name": name, "assetId": store(data, "wav"), "dataFormat": "wav", "format": "", "rate": 22050,
                       "sampleCount": (len(data) - 44) // 2})
    for sound in sounds:
        sound["md5ext"] = sound["assetId"] + ".wav"

    def costume(name, digest, x, y):
        return {"assetId": digest, "name": name, "bitmapResolution": 2, "md5ext": digest + ".png", "dataFormat": "png",
                "rotationCenterX": x, "rotationCenterY": y}

    common = {"variables": {}, "lists": {}, "broadcasts": {}, "comments": {}}
    stage = {"isStage": True, "name": "Stage", **common, "blocks": {}, "currentCostume": 0,
             "costumes": [costume("meadow", meadow, 480, 360)], "sounds": [sounds[0]], "volume": 100, "layerOrder": 0,
             "tempo": 60, "videoTransparency": 50, "videoState": "on", "textToSpeechLanguage": None}
    # Flag: greet, then walk to and fro with changing steps. Click: cheer.
    blocks = {
        "flag": block("event_whenflagclicked", next="greet", x=40, y=40),
        "greet": block("looks_sayforsecs", parent="flag", next="walk",
                       inputs={"MESSAGE": [1, [10, "Hi! 你好! Click me!"]], "SECS": [1, [4, "2"]]}),
        "walk": block("control_forever", parent="greet", inputs={"SUBSTACK": [2, "step"]}),
        "step": block("motion_movesteps", parent="walk", next="pose", inputs={"STEPS": [1, [4, "8"]]}),
        "pose": block("looks_nextcostume", parent="step", next="turn"),
        "turn": block("motion_ifonedgebounce", parent="pose", next="rest"),
        "rest": block("control_wait", parent="turn", inputs={"DURATION": [1, [5, "0.15"]]}),
        "click": block("event_whenthisspriteclicked", next="pop", x=40, y=520),
        "pop": block("sound_play", parent="click", next="grow", inputs={"SOUND_MENU": [1, "menu"]}),
        "menu": {**block("sound_sounds_menu", parent="pop", fields={"SOUND_MENU": ["hello", None]}), "shadow": True},
        "grow": block("looks_changesizeby", parent="pop", next="hop", inputs={"CHANGE": [1, [4, "20"]]}),
        "hop": block("control_wait", parent="grow", next="shrink", inputs={"DURATION": [1, [5, "0.2"]]}),
        "shrink": block("looks_changesizeby", parent="hop", inputs={"CHANGE": [1, [4, "-20"]]}),
    }
    tess = {"isStage": False, "name": "Tess", **common, "blocks": blocks, "currentCostume": 0,
            "costumes": [costume(name, digest, 95, 100) for name, digest in poses], "sounds": sounds, "volume": 100, "layerOrder": 1,
            "visible": True, "x": 0, "y": -70, "size": 100, "direction": 90, "draggable": False, "rotationStyle": "left-right"}
    document = {"targets": [stage, tess], "monitors": [], "extensions": [], "meta": {"semver": "3.0.0", "vm": "0.2.0", "agent": "Tessary"}}
    json.dump(document, open(f"{PROJECT}/project.json", "w", encoding="utf-8"), ensure_ascii=False, indent=1)

    with open(f"{ASSETS}/builtins/defaultBitmap.png", "wb") as file:
        file.write(picture(f"{HERE}/drawings/missing.svg", 1))
    shutil.copy(f"{HERE}/drawings/missing.svg", f"{ASSETS}/builtins/defaultVector.svg")


main()
