"""Turns the drawing of a level into a project: its grid, its 3D map, and the hidden scripts that set it up and judge each try."""
import json

from art import PICTURES, rect, scaled
from blocks import *
from project import CORNER, LOG, Project, note

COLUMNS, ROWS, CELL, MAP_SIDE = 16, 12, 30, 12  # the 3D map covers the middle 12 columns
MARGIN = (COLUMNS - MAP_SIDE) // 2
BLANK = rect(0, 0, 480, 360, 0, "#cdeeff")
BACKGROUND, ROAD, OBJECT = 0, 1, 2
ON_GRASS = {".": "", "#": "wall", "T": "tree", "P": "pine", "f": "flowers", "m": "mushroom"}
HEROES = {"tess": "Tess", "pip": "Pip", "bolt": "Bolt"}
TREASURES = {"c": ("coin", "金币 Coin"), "d": ("gem", "宝石 Gem")}
FLAG = "旗子 Flag"
MAP, MODEL, ACTION, LEFT, SET_UP = "#map*", "#model_id*", "#action*", "#left*", "#set up*"
BEGIN = [put(LEFT, 0), tell(SET_UP)]  # treasures count themselves, so a teacher may delete and duplicate them


def ground_of(sign):
    return "water" if sign == "~" else "ground" if sign in ON_GRASS else "path"


def centre(cell):
    return (cell[0] + .5 - COLUMNS / 2) * CELL, (cell[1] + .5 - ROWS / 2) * CELL


def picture_of(sign):
    return PICTURES[ground_of(sign)] + PICTURES.get(ON_GRASS.get(sign), "")


class Level(Project):
    def __init__(self, task, allowed, drawing, hero="tess", scene="sky", begun=None, loose=None, corner=CORNER):
        super().__init__({"events": ["challenge_whenStart"], **allowed}, corner)
        rows = drawing.split()[::-1]
        left, bottom = (COLUMNS - len(rows[0])) // 2, (ROWS - len(rows)) // 2
        self.cells = {(left + x, bottom + y): sign for y, row in enumerate(rows) for x, sign in enumerate(row)}

        self.add_stage(scene)
        self.add_goal(*self.find("G"))
        for i, cell in enumerate(self.find("cd")): self.add_treasure(i + 1, cell)
        for i, cell in enumerate(self.find("x")): self.add_slime(i + 1, cell)
        if self.find("L"): self.add_log(self.find("L"))
        self.add_hero(hero, task, [begun or [block("challenge_whenStart")], *([[loose]] if loose else [])])
        self.files["challengeMap.json"] = json.dumps(self.grid()).encode()

    def find(self, signs):
        return sorted(cell for cell, sign in self.cells.items() if sign in signs)

    def grid(self):
        sources = [ground_of(self.cells[x, y]) if (x, y) in self.cells else "" for x in range(COLUMNS) for y in range(ROWS)]
        tips = [{"path": ROAD, "water": OBJECT}.get(source, BACKGROUND) for source in sources]
        cells = [{"overlap": tip == ROAD, "passable": tip != BACKGROUND, "tip": tip, "source": source}
                 for tip, source in zip(tips, sources)]
        return {"x": COLUMNS, "y": ROWS, "gridInfos": cells}

    def add_stage(self, scene):
        scripts = [on_setup(*BEGIN), *self.bumps("#off the path*")]
        self.stage(self.backdrop(), scripts, {"#stage_id*": scene, LEFT: 0}, {MAP: self.models()}, ChessboardMode=str(CELL))

    def backdrop(self):
        return BLANK + "".join(f'<g transform="translate({x * CELL} {(ROWS - 1 - y) * CELL})">{picture_of(sign)}</g>'
                               for (x, y), sign in self.cells.items())

    def models(self):
        models = [""] * (2 * MAP_SIDE ** 2)
        for (x, y), sign in self.cells.items():
            index = y * MAP_SIDE + x - MARGIN
            models[index], models[index + MAP_SIDE ** 2] = ground_of(sign), ON_GRASS.get(sign, "")
        return models

    def go_home(self, cell):
        return go_to(cell[0] + 1, cell[1] + 1)

    def appear(self, *steps):
        return [SHOW, *steps]

    @staticmethod
    def bumps(message):
        return [hidden(block(hat), tell(message)) for hat in ("challenge_whenMoveFail", "challenge_whenJumpFail")]

    def add_thing(self, name, model, cell, scripts, variables=None, **record):
        """Its costume is larger than a cell, for its tile in the list of sprites."""
        variables = {MODEL: model, ACTION: "", "#rotation_z*": 180, **(variables or {})}
        self.sprite(name, [scaled(PICTURES[model], 4 * CELL)], 4 * CELL, centre(cell), scripts, variables, size=25, **record)

    def add_goal(self, cell):
        self.add_thing(FLAG, "goal", cell, [on(SET_UP, self.go_home(cell))], {"#rotation_z*": 0})
        scripts = [on(SET_UP, self.go_home(cell), put(ACTION, "eff_stop"), HIDE),
                   on("#won*", SHOW, put(ACTION, "eff_play"), wait(2.4), HIDE)]
        self.add_thing("彩带 Confetti", "eff_confetti", cell, scripts, visible=False)

    def add_treasure(self, number, cell):
        model, name = TREASURES[self.cells[cell]]
        self.add_thing(f"{name} {number}", model, cell, [
            on(SET_UP, self.go_home(cell), put(MODEL, model), allow("Pickable", True), *self.appear(change(LEFT, 1))),
            hidden(block("challenge_whenbepickedup"), allow("Pickable", False), change(LEFT, -1), play("ding"), act("BePicking", .4),
                   *self.vanish("eff_sparkle"))])

    def add_slime(self, number, cell):
        self.add_thing(f"捣蛋鬼 Slime {number}", "slime", cell, [
            on(SET_UP, self.go_home(cell), put(MODEL, "slime"), allow("Attackable", True), allow("Overlap", False),
               allow("Passable", False), *self.appear()),
            hidden(block("challenge_whenbeattacked"), allow("Attackable", False), act("UnderAttacking", .5), play("pop"),
                   allow("Overlap", True), allow("Passable", True), *self.vanish("eff_puff")),
            *self.bumps("#in the way*")], {"#rotation_z*": -155})

    @staticmethod
    def vanish(effect):
        return [put(MODEL, effect), put(ACTION, "eff_play"), wait(.5), HIDE]

    def add_log(self, cells):
        column = block("operator_random", FROM=cells[0][0] + 1, TO=cells[-1][0] + 1)
        scripts = [on(SET_UP, go_to(column, cells[0][1] + 1), allow("Overlap", False)), *self.bumps("#in the way*")]
        self.add_thing(LOG, "log", cells[2], scripts, {"#rotation_z*": 0})

    def add_hero(self, model, task, student_scripts):
        begin_anew = [say(""), *BEGIN, wait(.2)]  # the next try is planned, and a draft is saved, on the level as it begins

        def lose(text):
            return [say(text), play("oh"), act("Losing", 1.8), *begin_anew, *failed()]

        start, = self.find("S")
        arrived = block("challenge_istargetingrid", {"CHOOSEGRID_OPTION": "Center"},
                        CHALLENGETARGET_OPTION=menu("challenge_targetoptions", CHALLENGETARGET_OPTION=FLAG))
        win = [tell("#won*"), *begin_anew, *passed()]
        self.add_thing(HEROES[model], model, start, [
            *student_scripts,
            on(SET_UP, SHOW, self.go_home(start), face(180)),
            on_flag(block("control_forever", SUBSTACK=[put("#rotation_z*", block("motion_direction")), wait(0)])),
            on_flag(wait(.3), block("challenge_start"), face(180),
                    either(arrived, [either(equal(variable(LEFT), 0), win, lose("还有宝物没拿起来呢。\nI still have something to pick up."))],
                           lose("还没到旗子呢。\nI'm not at the flag yet."))),
            on("#won*", say("成功啦！\nHooray!"), play("hooray"), act("Celebrating", 2.4)),
            on("#off the path*", *lose("那边没有路。\nI can't go there.")),
            on("#in the way*", *lose("有东西挡住我了！\nSomething is in my way!")),
        ], status="SHOW", disabled=True, direction=180, comments=note(task))
