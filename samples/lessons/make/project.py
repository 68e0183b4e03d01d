"""Writes a lesson as a project file."""
import hashlib, io, json, math, os, struct, wave, zipfile

from blocks import Block

FOLDER = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
CORNER = (276, 110)  # of the first script: beside the blocks of the open palette, through which it shows
NUMBER, TEXT, RATE = 4, 10, 11025
TUNES = {"ding": (16, 23), "pop": (7, -5), "hooray": (0, 4, 7, 12, 7, 12, 16), "oh": (2, -2, -5)}  # semitones from C

# What a block holds when it is taken from the palette.
DEFAULTS = {"challenge_movesteps": {"STEPS": 2}, "control_repeat": {"TIMES": 3}, "motion_movesteps": {"STEPS": 10},
            "control_wait": {"DURATION": 1}}
CONDITIONS = ("operator_equals", "operator_lt", "operator_and", "challenge_istargetingrid")
LOG = "木头 Log"
TARGET_MENU = ('<value name="CHALLENGETARGET_OPTION"><shadow type="challenge_targetoptions">'
               f'<field name="CHALLENGETARGET_OPTION">{LOG}</field></shadow></value>')


def white_list(allowed):
    def palette_block(opcode):
        values = "".join(f'<value name="{name}"><shadow type="math_number"><field name="NUM">{number}</field></shadow></value>'
                         for name, number in DEFAULTS.get(opcode, {}).items())
        return f'<block type="{opcode}">{values}{TARGET_MENU if opcode == "challenge_istargetingrid" else ""}</block>'
    lists = {category: f'<category id="{category}">{"".join(map(palette_block, opcodes))}</category>'
             for category, opcodes in allowed.items()}
    # The one category that is shown unless the list says otherwise.
    return {"challenge": '<category id="challenge" hidden="true"></category>', **lists}


def note(task, place=(700, 96), scale=1):
    """The task stands in a comment above the level, where the open palette does not cover it."""
    if not task: return {}
    lines = task.split("\n")
    width = 50 + 10.5 * max(len(line.encode("gbk")) for line in lines)  # a Chinese character is as wide as two letters
    return {"task": {"blockId": None, "x": place[0], "y": place[1], "width": round(scale * width),
                     "height": round(scale * (80 + 30 * len(lines))), "text": task}}


def chime(tones):
    def sample(time):
        ages = [(time - .09 * i, 523.25 * 2 ** (tone / 12)) for i, tone in enumerate(tones)]
        return sum(math.sin(2 * math.pi * pitch * age) * math.exp(-14 * age) * min(1, 300 * age) for age, pitch in ages if age > 0)
    samples = [round(7000 * sample(i / RATE)) for i in range(int((.09 * len(tones) + .35) * RATE))]
    file = io.BytesIO()
    with wave.open(file, "wb") as sound:
        sound.setparams((1, 2, RATE, 0, "NONE", ""))
        sound.writeframes(struct.pack(f"<{len(samples)}h", *samples))
    return file.getvalue()


class Project:
    def __init__(self, allowed, corner=CORNER):
        self.left, self.top = corner
        self.targets, self.files, self.broadcasts = [], {"project.xml": json.dumps(white_list(allowed), indent=1).encode()}, {}

    def stage(self, backdrop, scripts, variables, lists=None, **record):
        lists = {name: [name, items] for name, items in (lists or {}).items()}
        self.target("Stage", [backdrop], (480, 360), scripts, variables, isStage=True, lists=lists, broadcasts=self.broadcasts, **record)

    def sprite(self, name, costumes, side, place, scripts, variables=None, **record):
        """It belongs to the lesson, and is not among the student's sprites, unless its status is SHOW."""
        defaults = {"x": place[0], "y": place[1], "visible": True, "size": 100, "direction": 90, "rotationStyle": "don't rotate",
                    "status": "HIDE"}
        self.target(name, costumes, (side, side), scripts, variables or {}, isStage=False, **{**defaults, **record})

    def target(self, name, drawings, extent, scripts, variables, places=None, **record):
        own = {variable: f"{name}/{variable}" if self.targets else variable for variable in variables}
        blocks = {}
        # The top belongs to the first script and the note. The others stand in one row, where they may be of any length.
        places = places or [(self.left, self.top), *((self.left + 900 * i, self.top + 500) for i in range(len(scripts) - 1))]
        for script, (x, y) in zip(scripts, places):
            blocks[self.write(script, None, blocks, own)] |= {"topLevel": True, "x": x, "y": y}
        costumes = [self.costume(f"{name} {i + 1}" if i else name, drawing, *extent) for i, drawing in enumerate(drawings)]
        played = sorted({each["fields"]["SOUND_MENU"][0] for each in blocks.values() if "SOUND_MENU" in each["fields"]})
        sounds = [{**self.asset(tune, data, "wav"), "rate": RATE, "sampleCount": (len(data) - 44) // 2} for tune in played
                  for data in [chime(TUNES[tune])]]
        self.targets.append({"name": name, "variables": {own[key]: [key, value] for key, value in variables.items()}, "blocks": blocks,
                             "costumes": costumes, "currentCostume": 0, "sounds": sounds, "volume": 100, "layerOrder": len(self.targets),
                             **record})

    def costume(self, name, drawing, width, height):
        svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}">{drawing}</svg>'
        return {**self.asset(name, svg.encode(), "svg"), "bitmapResolution": 1, "rotationCenterX": width / 2, "rotationCenterY": height / 2}

    def asset(self, name, data, extension):
        digest = hashlib.md5(data).hexdigest()
        self.files[f"{digest}.{extension}"] = data
        return {"name": name, "assetId": digest, "md5ext": f"{digest}.{extension}", "dataFormat": extension}

    def write(self, script, parent, blocks, own):
        """Returns the id of its first block."""
        first, rest = script[0], script[1:]
        id = first.id or f"{len(self.targets)}-{len(blocks)}"
        record = blocks[id] = {"opcode": first.opcode, "next": None, "parent": parent, "shadow": first.shadow, "topLevel": False}
        record["fields"] = {name: [value, self.field_id(name, value, own)] for name, value in first.fields.items()}
        record["inputs"] = {name: self.input(name, value, id, blocks, own) for name, value in first.inputs.items()}
        if rest: record["next"] = self.write(rest, id, blocks, own)
        return id

    def field_id(self, name, value, own):
        if name == "BROADCAST_OPTION": return self.broadcasts.setdefault(value, value)
        return own.get(value, value) if name in ("VARIABLE", "LIST") else None

    def input(self, name, value, parent, blocks, own):
        if isinstance(value, list): return [2, self.write(value, parent, blocks, own)]
        if not isinstance(value, Block): return [1, [TEXT if isinstance(value, str) else NUMBER, str(value)]]
        id = self.write([value], parent, blocks, own)
        return [1, id] if value.shadow else [2, id] if value.opcode in CONDITIONS else [3, id, [TEXT, ""]]

    def save(self, name):
        document = {"targets": self.targets, "monitors": [], "extensions": ["magicblocks"],
                    "meta": {"semver": "3.0.0", "vm": "0.2.0", "agent": "Tessary"}}
        path = os.path.join(FOLDER, name + ".sb3")
        os.makedirs(os.path.dirname(path), exist_ok=True)
        with zipfile.ZipFile(path, "w") as archive:
            for entry, data in {"project.json": json.dumps(document, ensure_ascii=False).encode(), **self.files}.items():
                archive.writestr(zipfile.ZipInfo(entry), data, zipfile.ZIP_DEFLATED)  # without a date: the same bytes each time
