"""A level that a teacher changes in the editor: its drawing is a stack of blocks, and its own scripts build the level from it."""
from art import rect, scaled
from blocks import *
from level import BEGIN, BLANK, CELL, COLUMNS, LEFT, MAP, MAP_SIDE, MARGIN, ON_GRASS, ROWS, Level, centre, ground_of, picture_of
from project import note

DRAWING, BUILD, WIPE, PLACE = "#drawing*", "#build*", "#wipe*", "#place*"
SIGNS, GROUNDS, TOPS = "#signs*", "#grounds*", "#tops*"  # the legend
CELLS = "#cells*"  # the sign of each cell of the map that no sprite has taken yet
X, Y, SIGN, INDEX, LINE, COLUMN, ROW = "#x*", "#y*", "#sign*", "#index*", "#line*", "#column*", "#row*"
LEGEND = [*ON_GRASS, *"=~SGcdx"]
NOWHERE = 1  # the column and row of a sprite that is not in the drawing: wherever a sprite stands, even hidden, the hero may walk

HELP = """Change the rows, then click the stack.
修改每一行，再点击这组积木。

=  path 小路      ~  water 小河      #  wall 墙
.  grass 草地      T P  trees 树      f m  flowers 花
S  hero 主角      G  flag 旗子
c  coin 金币      d  gem 宝石      x  slime 捣蛋鬼

Rows are equally long, up to 12. Duplicate a coin for more.
各行等长，最多 12 格。复制金币可以得到更多金币。"""


class OwnLevel(Level):
    def __init__(self, task, allowed, drawing):
        super().__init__(task, allowed, drawing)
        self.add_builder(drawing.split())

    def add_stage(self, scene):
        lists = {MAP: self.models(), DRAWING: [], CELLS: [],
                 SIGNS: LEGEND, GROUNDS: [*map(ground_of, LEGEND)], TOPS: [ON_GRASS.get(sign, "") for sign in LEGEND]}
        scripts = [on_setup(*BEGIN), *self.bumps("#off the path*")]
        self.stage(self.backdrop(), scripts, {"#stage_id*": scene, LEFT: 0}, lists, ChessboardMode=str(CELL))

    def backdrop(self):
        """An empty board. The builder lays the landscape on it."""
        return BLANK + "".join(rect((MARGIN + x) * CELL + 1, y * CELL + 1, CELL - 2, CELL - 2, 4, "#e2f5ff")
                               for x in range(MAP_SIDE) for y in range(ROWS))

    def go_home(self, cell):
        return go_to(variable(COLUMN), variable(ROW))

    def appear(self, *steps):
        return [either(equal(variable(COLUMN), NOWHERE), [HIDE], [SHOW, *steps])]

    def add_thing(self, name, model, cell, scripts, variables=None, **record):
        """It takes the first free cell that has its sign."""
        sign, index = self.cells[cell], variable(INDEX)
        take = [put(COLUMN, plus(remainder(plus(index, -1), MAP_SIDE), MARGIN + 1)), put(ROW, rounded("ceiling", divided(index, MAP_SIDE)))]
        if sign != "G": take.append(replace(CELLS, index, ""))  # flag and confetti share their cell
        place = on(PLACE, put(INDEX, position(CELLS, sign)), either(equal(index, 0), [put(COLUMN, NOWHERE), put(ROW, NOWHERE)], take))
        home = {INDEX: 0, COLUMN: cell[0] + 1, ROW: cell[1] + 1}
        super().add_thing(name, model, cell, [*scripts, place], {**home, **(variables or {})}, **record)

    def add_builder(self, rows):
        x, y, line, sign, index = map(variable, (X, Y, LINE, SIGN, INDEX))
        ground, on_map = item(GROUNDS, sign), plus(x, -MARGIN)
        myself = menu("control_create_clone_of_menu", CLONE_OPTION="_myself_")
        wipe = [tell(WIPE), block("looks_gotofrontback", {"FRONT_BACK": "back"}),
                clear(MAP), clear(CELLS), block("challenge_setStageType", {"TYPE": str(CELL)}),
                repeat(MAP_SIDE ** 2, add(MAP, ""), add(MAP, ""), add(CELLS, ""))]
        lay = [put(INDEX, plus(times(plus(y, -1), MAP_SIDE), on_map)), replace(CELLS, index, item(SIGNS, sign)),
               replace(MAP, index, ground), replace(MAP, plus(index, MAP_SIDE ** 2), item(TOPS, sign)),
               when(equal(ground, "path"), mark(x, y, "Road")), when(equal(ground, "water"), mark(x, y, "Object")),
               go_to(x, y), wear(sign), block("control_create_clone_of", CLONE_OPTION=myself)]
        letter = block("operator_letter_of", LETTER=variable(COLUMN), STRING=line)
        is_on_map = both(between(0, on_map, MAP_SIDE + 1), between(0, y, ROWS + 1))
        left = centred(COLUMNS, block("operator_length", STRING=item(DRAWING, 1)))
        lay_cell = [change(COLUMN, 1), put(X, plus(left, variable(COLUMN))),
                    put(SIGN, position(SIGNS, letter)), when(both(is_on_map, less(0, sign)), *lay)]
        lay_row = [change(ROW, 1), change(Y, -1), put(LINE, item(DRAWING, variable(ROW))), put(COLUMN, 0),
                   repeat(block("operator_length", STRING=line), *lay_cell)]
        height = length(DRAWING)
        build = on(BUILD, *wipe, put(ROW, 0), put(Y, plus(plus(centred(ROWS, height), height), 1)), repeat(height, *lay_row),
                   go_to(NOWHERE, NOWHERE), tell(PLACE), *BEGIN)
        drawing = [clear(DRAWING), *(add(DRAWING, row) for row in rows), tell(BUILD)]
        # Clones and not stamps: one pen block in a project gives the student all of them.
        preview = [hidden(block("control_start_as_clone"), SHOW), on(WIPE, block("control_delete_this_clone"))]
        tiles = [scaled(picture_of(sign), 4 * CELL) for sign in LEGEND]
        variables = dict.fromkeys((X, Y, LINE, SIGN, INDEX, COLUMN, ROW), 0)
        self.sprite("地图 Map", tiles, 4 * CELL, centre((0, 0)), [drawing, build, *preview], variables,
                    places=[(90, 280), (1200, 40), (800, 40), (800, 300)], size=25, visible=False,
                    comments=note(HELP, place=(90, 24), scale=.6))
        self.targets.insert(1, self.targets.pop())  # the first sprite is the one that a teacher sees


def centred(room, size):
    return rounded("floor", divided(block("operator_subtract", NUM1=room, NUM2=size), 2))
