"""The sprites: name, Chinese name, tags, the drawings of its costumes around their middle, and its sound."""
from draw import *
import movers, people, scenery, walkers

ALL = []
MOVEMENTS = set()  # the names of those whose costumes are the steps of one movement
FRAMES = 6
COLOURS = ["#ff6f7f", "#fb9334", "#f5b91f", "#3fc380", "#45a8f0", "#a478f5"]
OWN_SOUNDS = {  # of still sprites that sound otherwise than their group
    "Chick": "Chirp", "Parrot": "Chirp", "Duck": "Quack", "Swan": "Quack", "Cow": "Moo", "Goat": "Baa", "Mouse": "Squeak",
    "Squirrel": "Squeak", "Tiger": "Roar", "T-rex": "Roar", "Zebra": "Gallop", "Kangaroo": "Boing", "Dolphin": "Splash", "Seal": "Splash",
    "Alien": "Teleport", "Trophy": "Win", "Medal": "Applause", "Finish flag": "Countdown", "Fire engine": "Siren", "Police car": "Siren",
    "Flying saucer": "Teleport", "Lightning": "Thunder", "Star": "Sparkle", "Alarm clock": "Alarm", "Door": "Knock", "House": "Doorbell"}


def rows(table):
    return (row.strip().split("/") for row in table.replace("\n", ";").split(";") if row.strip())


def moving(tags, table):
    """Rows of name/Chinese/sound; the name is that of the function which draws it."""
    for name, chinese, sound in rows(table):
        draw = next(getattr(module, name.lower()) for module in (walkers, people, movers) if hasattr(module, name.lower()))
        MOVEMENTS.add(name)
        ALL.append((name, chinese, tags.split(), [at(0, 0, draw(i / FRAMES), size=0.85) for i in range(FRAMES)], sound))


def still(tags, size, table, sound="Pop", mirrored=False):
    """Rows of name/Chinese, then the emoji of its costumes where they are named otherwise."""
    for name, chinese, *pictures in rows(table):
        pictures = pictures or [name.lower().replace(" ", "-")]
        ALL.append((name, chinese, tags.split(), [emoji(each, size=size, mirrored=mirrored) for each in pictures],
                    OWN_SOUNDS.get(name, sound)))


moving("Animals Moving", """
    Cat/小猫/Meow; Dog/小狗/Woof; Fox/狐狸/Yip; Pig/小猪/Oink; Sheep/绵羊/Baa; Pony/小马/Gallop; Elephant/大象/Trumpet; Lion/狮子/Roar
    Bunny/小兔/Boing; Frog/青蛙/Croak; Penguin/企鹅/Quack; Bird/小鸟/Chirp; Owl/猫头鹰/Hoot; Bat/蝙蝠/Squeak; Butterfly/蝴蝶/Sparkle
    Bee/蜜蜂/Buzz; Snake/小蛇/Hiss; Fish/小丑鱼/Bubbles; Shark/鲨鱼/Chomp; Whale/鲸鱼/Waves; Jellyfish/水母/Bubbles; Octopus/章鱼/Bubbles
    Crab/螃蟹/Click; Dinosaur/恐龙/Roar""")
moving("People Moving", "Boy/男孩/Footsteps; Girl/女孩/Footsteps; Dancer/舞者/Dance beat; Astronaut/宇航员/Beep; Hero/小英雄/Fanfare")
moving("People Moving", """
    Grandma/奶奶/Lullaby; Grandpa/爷爷/Footsteps; Teacher/老师/Bell; Doctor/医生/Beep; Cook/厨师/Chomp; Firefighter/消防员/Siren
    Farmer/农夫/Footsteps; Scientist/科学家/Bubbles""")
moving("Fantasy People Moving", "Princess/公主/Sparkle; Prince/王子/Fanfare; Pirate/海盗/Waves")
moving("Fantasy People Moving", "Knight/骑士/Fanfare; Wizard/魔法师/Magic; Ninja/忍者/Whoosh")
moving("Fantasy Moving", "Unicorn/独角兽/Magic; Dragon/飞龙/Roar; Robot/机器人/Robot talk; Ghost/小幽灵/Spooky; Slime/软泥怪/Boing")
moving("Vehicles Moving", "Car/小汽车/Horn; Rocket/火箭/Blast off; Helicopter/直升机/Rotor; Plane/飞机/Rotor; Sailboat/帆船/Waves")
moving("Things Moving", "Coin/金币/Coin; Campfire/篝火/Crackle; Firework/烟花/Boom")

# Most emoji look to the left, and sprites set out to the right.
still("Animals", 92, """
    Chick/小鸡/baby-chick; Rooster/公鸡; Duck/鸭子; Swan/天鹅; Parrot/鹦鹉; Flamingo/火烈鸟; Cow/奶牛; Goat/山羊; Mouse/老鼠; Hedgehog/刺猬
    Squirrel/松鼠/chipmunk; Monkey/猴子; Panda/熊猫; Koala/考拉; Tiger/老虎; Zebra/斑马; Giraffe/长颈鹿; Camel/骆驼; Kangaroo/袋鼠
    Turtle/乌龟; Dolphin/海豚; Seal/海豹; Snail/蜗牛; Ladybird/瓢虫/lady-beetle; Ant/蚂蚁; Caterpillar/毛毛虫/bug; T-rex/霸王龙""", mirrored=True)
still("People Moving", 84, """
    Smiley/笑脸/slightly-smiling-face/grinning-face-with-smiling-eyes/winking-face/face-with-open-mouth/crying-face/sleeping-face
    Hand/小手/raised-fist/victory-hand/raised-hand/thumbs-up""")
still("Animals Moving", 84, "Kitten/猫咪脸/grinning-cat/smiling-cat-with-heart-eyes/weary-cat/crying-cat/pouting-cat", "Meow")
still("Fantasy", 92, """
    Fairy/小仙子/woman-fairy; Mermaid/美人鱼/woman-merpeople; Alien/外星人; Monster/小怪物/alien-monster
    Snowman/雪人/snowman-without-snow; Castle/城堡""", "Magic")
still("Fantasy", 60, "Crown/王冠; Magic wand/魔法棒; Crystal ball/水晶球; Gem/宝石/gem-stone", "Magic")
still("Food", 60, """
    Apple/苹果/red-apple; Banana/香蕉; Orange/橘子/tangerine; Strawberry/草莓; Watermelon/西瓜; Grapes/葡萄; Peach/桃子; Cherries/樱桃
    Pineapple/菠萝; Carrot/胡萝卜; Cheese/奶酪/cheese-wedge; Pizza/比萨; Burger/汉堡/hamburger; Dumpling/饺子; Noodles/面条/steaming-bowl
    Moon cake/月饼; Cake/蛋糕/birthday-cake; Doughnut/甜甜圈; Ice cream/冰淇淋/soft-ice-cream; Lollipop/棒棒糖; Cookie/饼干""", "Chomp")
still("Sports", 56, """
    Football/足球/soccer-ball; Basketball/篮球; Tennis/网球; Baseball/棒球; Volleyball/排球; Table tennis/乒乓球/ping-pong; Badminton/羽毛球
    Skateboard/滑板; Trophy/奖杯; Medal/奖牌/1st-place-medal; Target/靶子/bullseye; Finish flag/终点旗/chequered-flag""", "Bounce")
for instrument in rows("Guitar/吉他/guitar; Piano/钢琴/musical-keyboard; Violin/小提琴/violin; Trumpet/小号/trumpet; Drum/鼓/drum; Bell/铃铛/bell"):
    still("Music", 84, "/".join(instrument), instrument[0])
still("Vehicles", 96, """
    Bus/公共汽车; Fire engine/消防车; Police car/警车; Racing car/赛车; Tractor/拖拉机; Train/火车/locomotive; Bicycle/自行车
    Flying saucer/飞碟""", "Horn", mirrored=True)
still("Nature", 88, """
    Tree/大树/deciduous-tree; Pine/松树/evergreen-tree; Palm/椰子树/palm-tree; Cactus/仙人掌; Sunflower/向日葵; Tulip/郁金香; Mushroom/蘑菇
    Rock/石头; Sun/太阳; Moon/月亮/crescent-moon; Earth/地球/globe-showing-asia-australia; Planet/行星/ringed-planet
    Lightning/闪电/high-voltage; Snowflake/雪花""")
still("Things", 60, """
    Star/星星; Heart/爱心/red-heart; Balloon/气球; Present/礼物/wrapped-gift; Key/钥匙; Pencil/铅笔; Book/书/open-book; Light bulb/灯泡
    Alarm clock/闹钟; Umbrella/雨伞; Basket/篮子; Teddy/玩具熊/teddy-bear; Lantern/灯笼/red-paper-lantern; Kite/风筝""")
still("Things", 120, "Door/门; House/房子")


def pill(width, height, colour):
    return box(-width / 2, -height / 2 + 3, width, height, shade(colour, -0.25), height / 2.4) + box(
        -width / 2, -height / 2, width, height, colour, height / 2.4)


ALL += [
    ("Cloud", "云朵", ["Nature"], [scenery.cloud(0, 0, 1.3, colour) for colour in ("#d8ecff", "#8f9bb8")], "Rain"),
    ("Rainbow", "彩虹", ["Nature"], [join(scenery.rainbow(0, 30, 72, 7), pair(scenery.cloud(58, 32, 0.6, "#e6f1ff")))], "Magic"),
    ("Ball", "小球", ["Sports", "Things"], [disc(0, 0, 18, colour) + oval(-6, -7, 6, 4, "#fff", 0.5) for colour in COLOURS], "Bounce"),
    ("Paddle", "挡板", ["Sports", "Things"], [pill(100, 14, COLOURS[4])], "Bounce"),
    ("Button", "按钮", ["Things"], [pill(110, 44, colour) + soft("M-7-11 12 0-7 11Z", "#fff") for colour in COLOURS[3:5]], "Click"),
    ("Arrow", "箭头", ["Things"], [soft("M-30-8H6V-22L32 0 6 22V8H-30Z", COLOURS[1], 6)], "Whoosh"),
]

for i, sign in enumerate("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789"):
    colour = COLOURS[i % len(COLOURS)]
    shape = lettering(sign, 0, 3, 90, shade(colour, -0.3)) + lettering(sign, 0, 0, 90, colour)
    ALL.append((f"Letter {sign}" if sign.isalpha() else f"Digit {sign}", ("字母" if sign.isalpha() else "数字") + sign, ["Letters"], [shape], "Pop"))
