"""Scripts as nested lists, and short words for the blocks that the lessons use most."""
from dataclasses import dataclass


@dataclass
class Block:
    opcode: str
    fields: dict
    inputs: dict  # a number, a text, a block, or a list of blocks
    id: str = None
    shadow: bool = False


def block(opcode, fields=None, id=None, **inputs):
    return Block(opcode, fields or {}, inputs, id)


def menu(opcode, **fields):
    return Block(opcode, fields, {}, shadow=True)


def hidden(hat, *steps):
    """Students don't see a script with a block of the teacher's category in it."""
    return [hat, block("magicblocks_magicHideRelatives"), *steps]


def on_setup(*steps): return [block("magicblocks_magicPrecedentRunningHat"), *steps]
def on_flag(*steps): return hidden(block("event_whenflagclicked"), *steps)
def on(message, *steps): return hidden(block("event_whenbroadcastreceived", {"BROADCAST_OPTION": message}), *steps)
def tell(message): return block("event_broadcastandwait", BROADCAST_INPUT=menu("event_broadcast_menu", BROADCAST_OPTION=message))
def variable(name): return block("data_variable", {"VARIABLE": name})
def put(name, value): return block("data_setvariableto", {"VARIABLE": name}, VALUE=value)
def change(name, by): return block("data_changevariableby", {"VARIABLE": name}, VALUE=by)
def equal(a, b): return block("operator_equals", OPERAND1=a, OPERAND2=b)
def either(condition, then, otherwise): return block("control_if_else", CONDITION=condition, SUBSTACK=then, SUBSTACK2=otherwise)
def wait(seconds): return block("control_wait", DURATION=seconds)
def say(text): return block("looks_say", MESSAGE=text)
def face(degrees): return block("motion_pointindirection", DIRECTION=degrees)
def go_to(x, y): return block("motion_gotoxy", X=x, Y=y)
def step(direction, id=None): return block("challenge_moveonestep", {"CHOOSEDIR_OPTION": direction}, id)
def act(animation, seconds): return block("challenge_waitAndPlayAnimation", {"ANIMATION": animation}, DURATION=seconds)
def allow(attribute, value): return block("challenge_setTargetAttribute", {"ATTRIBUTE": attribute, "AVAILABLE": str(value)})
def play(sound): return block("sound_play", SOUND_MENU=menu("sound_sounds_menu", SOUND_MENU=sound))
def passed(): return [block("magicblocks_magicGoNext"), block("control_stop", {"STOP_OPTION": "all"})]
def failed(): return [block("magicblocks_magicNoticePassFail"), block("control_stop", {"STOP_OPTION": "all"})]


SHOW, HIDE = block("looks_show"), block("looks_hide")
