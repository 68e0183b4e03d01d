"""A lesson without a grid. It is judged by its blocks, which are compared with an answer."""
import json

from art import PICTURES, path, rect, scaled
from blocks import *
from project import Project, note

SET_UP = "#set up*"
MEADOW = rect(0, 0, 480, 360, 0, "#cdeeff") + path("M0 240C120 210 300 250 480 228V360H0Z", "#9ddc7a")


def answer_file(sprite, script):
    blocks = {}

    def write(script, parent):
        id, first = f"a{len(blocks)}", script[0]
        record = blocks[id] = {"opcode": first.opcode, "parent": parent, "topLevel": parent is None}
        record["fields"] = {name: {"name": name, "value": str(value)} for name, value in first.fields.items()}
        record["inputs"] = {name: {"name": name, "block": write(value if isinstance(value, list) else [menu("math_number", NUM=value)], id)}
                            for name, value in first.inputs.items()}
        record["next"] = write(script[1:], id) if script[1:] else None
        return id

    write(script, None)
    return json.dumps({"answer": json.dumps({sprite: {"blocks": blocks}})}).encode()


def walk_to_the_apple():
    task = "重复 24 次，每次移动 10 步。\nRepeat 24 times: move 10 steps."
    begin_anew = [say(""), tell(SET_UP)]
    lesson = Project({"events": ["event_whenflagclicked"], "motion": ["motion_movesteps"], "control": ["control_repeat"]})
    lesson.stage(MEADOW, [on_setup(put("#right*", 0), tell(SET_UP)), on("#correct*", put("#right*", 1))], {"#right*": 0})
    lesson.sprite("苹果 Apple", [scaled(PICTURES["apple"], 50)], 50, (195, -100), [on(SET_UP, SHOW), on("#eat*", play("hooray"), HIDE)])
    lesson.sprite("Tess", [scaled(PICTURES["tess"], 96)], 96, (-90, -80), [
        [block("event_whenflagclicked")],
        on(SET_UP, SHOW, go_to(-90, -80), face(90)),
        on_flag(wait(1.5), tell("#check*"), wait(.1),
                either(equal(variable("#right*"), 1), [tell("#eat*"), say("真好吃！\nYummy!"), wait(1.5), *begin_anew, *passed()],
                       [say(task), play("oh"), wait(2.5), *begin_anew, *failed()])),
    ], status="SHOW", disabled=True, comments=note(task))
    answer = [block("event_whenflagclicked"), block("control_repeat", TIMES=24, SUBSTACK=[block("motion_movesteps", STEPS=10)])]
    lesson.files["autoTest.json"] = answer_file("Tess", answer)
    return lesson
