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
def less(a, b): return block("operator_lt", OPERAND1=a, OPERAND2=b)
def both(a, b): return block("operator_and", OPERAND1=a, OPERAND2=b)
def between(low, value, high): return both(less(low, value), less(value, high))
def plus(a, b): return block("operator_add", NUM1=a, NUM2=b)
def times(a, b): return block("operator_multiply", NUM1=a, NUM2=b)
def divided(a, b): return block("operator_divide", NUM1=a, NUM2=b)
def remainder(a, b): return block("operator_mod", NUM1=a, NUM2=b)
def rounded(how, number): return block("operator_mathop", {"OPERATOR": how}, NUM=number)
def add(name, value): return block("data_addtolist", {"LIST": name}, ITEM=value)
def clear(name): return block("data_deletealloflist", {"LIST": name})
def replace(name, index, value): return block("data_replaceitemoflist", {"LIST": name}, INDEX=index, ITEM=value)
def item(name, index): return block("data_itemoflist", {"LIST": name}, INDEX=index)
def position(name, value): return block("data_itemnumoflist", {"LIST": name}, ITEM=value)
def length(name): return block("data_lengthoflist", {"LIST": name})
def repeat(count, *steps): return block("control_repeat", TIMES=count, SUBSTACK=[*steps])
def when(condition, *steps): return block("control_if", CONDITION=condition, SUBSTACK=[*steps])
def either(condition, then, otherwise): return block("control_if_else", CONDITION=condition, SUBSTACK=then, SUBSTACK2=otherwise)
def wait(seconds): return block("control_wait", DURATION=seconds)
def say(text): return block("looks_say", MESSAGE=text)
def wear(costume): return block("looks_switchcostumeto", COSTUME=costume)
def mark(x, y, kind): return block("challenge_setGridTips", {"TIPS": kind}, X=x, Y=y, SOURCE="")
def face(degrees): return block("motion_pointindirection", DIRECTION=degrees)
def go_to(x, y): return block("motion_gotoxy", X=x, Y=y)
def step(direction, id=None): return block("challenge_moveonestep", {"CHOOSEDIR_OPTION": direction}, id)
def act(animation, seconds): return block("challenge_waitAndPlayAnimation", {"ANIMATION": animation}, DURATION=seconds)
def allow(attribute, value): return block("challenge_setTargetAttribute", {"ATTRIBUTE": attribute, "AVAILABLE": str(value)})
def play(sound): return block("sound_play", SOUND_MENU=menu("sound_sounds_menu", SOUND_MENU=sound))
def passed(): return [block("magicblocks_magicGoNext"), block("control_stop", {"STOP_OPTION": "all"})]
def failed(): return [block("magicblocks_magicNoticePassFail"), block("control_stop", {"STOP_OPTION": "all"})]


SHOW, HIDE = block("looks_show"), block("looks_hide")
