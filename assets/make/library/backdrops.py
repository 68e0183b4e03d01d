"""The scenes. Each keeps its middle and foreground free for sprites."""
from scenery import *

ALL = []
NIGHT = ("#171a4a", "#35357e", "#6a55a3")


def backdrop(name, chinese, tags, *parts):
    ALL.append((name, chinese, tags.split(), join(*parts)))


backdrop("Meadow", "草地", "Nature", sky(), sun(400, 62), cloud(90, 64, 1.2), cloud(270, 100, 0.8), birds(190, 56),
         hills("#b4e3a0", 200, 150, 215, 170, 190), house(372, 196, "#fff3dc", "#ee6f5e", 0.5), tree(330, 200, 0.35),
         hills("#8fd673", 215, 205, 250, 215, 225), path("M356 224C300 250 380 270 250 360H350C430 280 330 252 368 224Z", "#f5e2ad"),
         tree(62, 262, 1.45, fruit="#ff6f6f"), bush(455, 262), tufts(14, 270, 350), flowers(13, 285, 345))

backdrop("Forest", "森林", "Nature", sky("#bfeedd", "#f6fbd2"), [pine(x, 235, 1.5 + k * 0.6, "#9bd6b0") for x, _, k in scatter(9, 0, 0, 5)],
         hills("#86cc7c", 225, 210, 235, 215, 228), [tree(x, 246, s, "#62bd77") for x, s in ((130, 1.2), (345, 1.35))],
         hills("#68bb62", 265, 250, 272, 262), path("M228 262Q250 300 130 360H330Q300 300 262 263Z", "#e3cd96"),
         path("M170 0h40l120 290h-90ZM250 0h22l118 280h-50Z", "#fffbd0", 0.25),
         path("M8 320Q30 200 20 0H62Q56 200 82 320ZM410 310Q432 180 424 0h40Q460 200 480 310Z", "#8a5a3c"), oval(42, 170, 9, 14, "#5a3a2c"),
         [disc(x, y, 42 + 16 * k, shade("#35a05f", k * 0.2 - 0.1)) for x, y, k in scatter(12, -26, 12, 7)], bush(20, 335, 1.4),
         bush(460, 330, 1.5), prop("mushroom", 96, 338, 36), prop("mushroom", 390, 330, 26), tufts(10, 285, 350))

backdrop("Campsite", "露营地", "Nature Night", sky(*NIGHT), stars(190), moon(380, 66), mountain(120, 240, 170, 130, "#454590", False),
         mountain(330, 240, 190, 100, "#3d3d85", False), [pine(x, 256, 0.6 + k * 0.5, "#23506a") for x, _, k in scatter(13, 0, 0, 8)],
         hills("#2f6b62", 250, 238, 256, 244), oval(370, 312, 90, 26, "#ffc060", 0.18), soft("M30 300 105 205 190 300Z", "#ff9447"),
         path("M105 203 192 302H140Z", "#e5732f"), path("M105 232 128 302H76Z", "#ffe9a0"),
         line("M350 316l42-8M350 308l42 8", "#7a4f3a", 8), prop("fire", 371, 310, 48), pine(462, 310, 1.6, "#1f5a58"),
         tufts(12, 300, 352, "#4a9078"))

backdrop("Beach", "海滩", "Nature Water", sky(), sun(90, 60), cloud(240, 70), cloud(390, 44, 0.7), birds(150, 112),
         fade(170, 110, "#2fa8e0", "#7fe3e8"), prop("sailboat", 250, 186, 46),
         line("M40 196h36M130 210h44M320 200h34M220 226h40", "#fff", 2, 0.6), hills("#fff", 246, 228, 262, 236, 250),
         hills("#ffe6a8", 254, 238, 272, 244, 258), palm(440, 300, 1.6, -1), prop("umbrella-on-ground", 70, 312, 104),
         emoji("spiral-shell", 350, 330, 26), at(170, 334, star(0, 0, 12, "#ff8a6b"), turn=20), pebbles(16, 285, 352, "#efcd85"))

backdrop("Under the sea", "海底", "Nature Water", sky("#5fd4f0", "#2a8fd8", "#1f62b0"),
         path("M70 0h50L60 300H0V240ZM200 0h40l10 300H150ZM330 0h46l90 300H370Z", "#fff", 0.1),
         hills("#2a78bd", 250, 200, 290, 260, 215, 250),
         [at(x, y, path("M-9 0q9-9 18 0-9 9-18 0l-6-5v10Z", "#1f6fb5")) for x, y, _ in scatter(7, 110, 160, 3, 270, 400)],
         hills("#f2dca0", 305, 290, 322, 296, 308), seaweed(34, 325, 160, "#35c08a"), seaweed(446, 322, 140, "#35c08a"),
         seaweed(128, 312, 64, "#7fd66b"), bush(400, 330, 1, "#7a7fc0"), prop("coral", 80, 338, 74), prop("coral", 358, 328, 48, True),
         at(250, 338, star(0, 0, 11, "#ff8a6b"), turn=14),
         [disc(x, y, 3 + 5 * k, "#fff", 0.3) + disc(x - k * 2, y - k * 2, 1 + k, "#fff", 0.8) for x, y, k in scatter(14, 20, 240, 9)],
         pebbles(12, 328, 354, "#dcc080"))

backdrop("Pond", "池塘", "Nature Water", sky(), cloud(110, 52), cloud(360, 70, 1.2), hills("#a8df96", 160, 120, 170, 140),
         tree(400, 180, 1.1), tree(60, 176, 0.8, "#ff9fc0"), box(0, 172, 480, 188, "#86d070"),
         [bush(x, 184, 0.7) for x in (130, 180, 320, 462)], oval(240, 282, 270, 88, "#d9cf9a"), oval(240, 282, 260, 80, "#62c4ea"),
         line("M150 236h50M290 250h60M190 310h70", "#fff", 2, 0.5),
         [at(x, y, path("M0 0 26-7A30 11 0 1 0 29 3Z", "#3fb268"), size=s)
          for x, y, s in ((96, 270, 1), (370, 300, 1.3), (300, 226, 0.7), (150, 330, 1.1))],
         prop("lotus", 366, 302, 40),
         [line(f"M{x} 360q-2-60 {d}-{h}", "#3a9a55", 3) + line(f"M{x + d} {360 - h}v-18", "#8a5a3c", 8)
          for x, d, h in ((14, -3, 110), (30, 4, 130), (44, 12, 90), (452, -8, 100), (468, 0, 124))])

backdrop("Desert", "沙漠", "Nature", sky("#7fcdf2", "#ffefc4", "#ffd89a"), sun(110, 70, 32), mountain(330, 220, 92, 104, "#f0b866", False),
         mountain(420, 220, 62, 66, "#e8aa58", False), hills("#f7cf86", 215, 180, 235, 210, 216),
         prop("two-hump-camel", 170, 212, 34, True), hills("#f2bd6b", 270, 275, 225, 262), hills("#fad794", 290, 262, 330, 300),
         prop("cactus", 56, 310, 116), prop("cactus", 430, 282, 58), line("M170 322q24-8 48 0M290 338q24-8 48 0", "#e8b866", 2),
         pebbles(9, 318, 352, "#d9a35c"))

backdrop("Mountain lake", "高山湖泊", "Nature Water", sky(), cloud(60, 60), cloud(420, 48, 0.9), mountain(90, 210, 140, 120, "#9db4e0"),
         mountain(400, 210, 150, 130, "#9db4e0"), mountain(245, 210, 160, 172, "#7f97d0"),
         [pine(x, 214, 0.3 + k * 0.2) for x, _, k in scatter(26, 0, 0, 2)], fade(210, 100, "#8fd8f2", "#4aaee0"),
         path("M110 210H380L245 290Z", "#6f8fd0", 0.25), line("M120 236h50M290 250h60M200 268h44", "#fff", 2, 0.6),
         hills("#7fcc68", 270, 296, 312, 298, 276), pine(36, 312, 1.6), pine(450, 316, 1.3), prop("rock", 396, 326, 36),
         flowers(10, 318, 346))

backdrop("Winter", "雪地", "Nature", sky("#8fbcf0", "#e6f1ff"), mountain(130, 220, 160, 130, "#b4c8ee"),
         mountain(350, 220, 170, 100, "#a5bce8"), hills("#e3eefc", 215, 190, 232, 205), house(350, 236, "#c9784f", "#fff", 1, "#ffe28a"),
         pine(430, 242, 0.9, snow=True), pine(150, 226, 0.6, snow=True), hills("#fafdff", 262, 238, 280, 250),
         oval(270, 320, 110, 20, "#c4e6fa"), line("M220 320l24-8M280 326l34-11", "#fff", 2), pine(44, 306, 1.7, snow=True),
         prop("snowman-without-snow", 430, 326, 76), [disc(x, y, 1.5 + 2 * k, "#fff", 0.9) for x, y, k in scatter(54, 4, 270, 6)])

backdrop("Farm", "农场", "Nature Town", sky(), sun(60, 54), cloud(220, 60), cloud(410, 44, 0.8), hills("#b4e3a0", 190, 160, 205, 180),
         path("M0 205Q110 180 250 226H0Z", "#f5d56b"), box(0, 222, 480, 138, "#8fd673"), box(412, 128, 44, 116, "#cfd8e8"),
         path("M410 130a24 24 0 0 1 48 0Z", "#8a9bbd"), path("M284 246V172l22-38 44-20 44 20 22 38v74Z", "#e2524f"),
         line("M280 176l24-44 46-21 46 21 24 44", "#fff", 7), window(338, 142, 24, 22), box(320, 188, 60, 58, "#b83d42"),
         line("M320 245V188h60v57ZM320 188l60 57M380 188l-60 57", "#fff", 4), tree(110, 228, 0.85, fruit="#ff6f6f"), fence(0, 280, 250),
         prop("tractor", 200, 214, 40), [prop("sunflower", x, y, 52) for x, y in ((22, 330), (58, 344))],
         box(410, 280, 56, 34, "#f5cd5c", 7), line("M426 281v32M450 281v32", "#d9a23c", 2), tufts(14, 270, 350))

backdrop("Jungle", "丛林", "Nature", sky("#9fe6c4", "#e6fac8"),
         [palm(x, 250, 1.2 + k * 0.4, 1 if k > 0.5 else -1) for x, _, k in scatter(5, 0, 0, 11)],
         box(0, 0, 480, 360, "#c8f2c8", opacity=0.5), soft("M180 260 196 112Q250 92 306 114L326 260Z", "#8fa59a", 10),
         fade(104, 160, "#bff0ff", "#6fcdf0", x=226, width=52), line("M238 120v50M254 160v70M268 116v44", "#fff", 2.5, 0.7),
         bush(204, 116, 0.8), bush(300, 118, 0.8), [bush(x, 262, 1.5, "#49b06a") for x in (40, 140, 360, 450)],
         hills("#6cc261", 258, 250, 262, 252), oval(252, 266, 84, 16, "#6fcdf0"), cloud(252, 256, 0.8),
         line("M0 20Q90 110 190 0M290 0Q390 100 480 30M96 0q-12 80 4 140M404 0q12 60-2 120", "#3a8a4f", 4),
         fern(10, -10, 1.5, "#2a9a5a", 140), fern(470, -10, 1.5, "#2a9a5a", -140), fern(24, 366, 1.7, "#23905a", 14),
         fern(456, 366, 1.6, "#23905a", -14), emoji("hibiscus", 84, 330, 36), emoji("hibiscus", 410, 338, 30), tufts(9, 295, 350))

backdrop("Savanna", "草原落日", "Nature", sky("#f2708a", "#ffb35c", "#ffe9a0", "#ffe9a0"), glow(250, 196, 52, "#fff3c0"),
         cloud(110, 70, 1.1, "#ffb99a"), birds(300, 84, "#8a4048"), path("M0 230 70 176h50l90 54ZM300 230l70-34h40l70 26v8Z", "#e08a6b"),
         hills("#e8aa52", 228, 220, 232, 224),
         [at(x, y, line("M0 0Q4-40-4-60L-30-88M-2-54 26-90", "#6b3f38", 7), oval(-26, -94, 40, 11, "#6b7038"),
             oval(24, -98, 46, 13, "#7d8240"), size=s)
          for x, y, s in ((400, 268, 1.35), (130, 232, 0.5))],
         prop("giraffe", 60, 244, 54, True), hills("#d9963f", 290, 270, 300, 262), tufts(26, 280, 355, "#a86a30"))

backdrop("Volcano", "火山", "Nature Fantasy", sky("#8f6fc0", "#ffab8a", "#ffe0a8"),
         [cloud(x, y, s, "#b9a0c0") for x, y, s in ((310, 72, 0.7), (344, 46, 1), (400, 28, 1.3))],
         mountain(80, 250, 140, 100, "#b98aa0", False), path("M130 256Q240 180 272 96h56Q360 190 470 256Z", "#7d5a70"),
         soft("M272 96h56l12 30q-10 8-16-4l-4 50q-8 10-12-2l-6-40q-8-6-12 20-8 6-10-22l-20-2Z", "#ff7040"), oval(300, 96, 28, 6, "#ffd04a"),
         hills("#7fb060", 250, 232, 262, 244), palm(50, 280, 1.3), hills("#68a055", 300, 280, 312, 290), fern(446, 340, 1.1, "#2f8a55"),
         fern(14, 362, 0.9, "#2f8a55"), prop("nest-with-eggs", 370, 338, 46), prop("bone", 130, 342, 26), pebbles(9, 310, 352, "#558848"))

backdrop("Autumn park", "秋天的公园", "Nature Town", sky("#a8d8f2", "#fff0d0"), cloud(250, 54), skyline(215, "#d4d8e8", 4, 100),
         hills("#d4cf78", 215, 200, 220, 208),
         [tree(x, y, s, c)
          for x, y, s, c in ((170, 222, 0.75, "#ffc83d"), (310, 222, 0.85, "#f2704a"), (54, 268, 1.8, "#ff9a3d"), (436, 264, 1.6, "#e85a48"))],
         path("M0 300Q240 262 480 296v46Q240 304 0 350Z", "#f2dfb8"), line("M206 268v-34M274 268v-34", "#5a4a58", 4),
         line("M198 236h84M198 245h84M194 256h92", "#b9784a", 6),
         [emoji("maple-leaf", x, y, 13 + 8 * k, turn=k * 300) for x, y, k in scatter(11, 110, 350, 12)])

backdrop("Rainbow sky", "彩虹天空", "Nature Fantasy", sky("#58b4f5", "#bfe8ff", "#ffe6f2"), sun(420, 54), rainbow(240, 290, 190, 13),
         cloud(70, 70), cloud(330, 40, 0.6), birds(130, 50), [cloud(x, y, 1.9, "#e6efff") for x, y, _ in scatter(6, 296, 316, 3)],
         cloud(70, 290, 1.8), cloud(410, 290, 1.8), [cloud(x, 348, 2.1) for x in range(0, 500, 96)])

backdrop("Street", "街道", "Town", sky(), cloud(100, 40, 0.9), cloud(380, 34, 0.7), skyline(230, "#bcd8f0", 2, 180),
         [at(x, 256, box(0, -h, 104, h, c), box(-4, -h - 8, 112, 10, shade(c, -0.22), 2),
             [window(12 + 30 * i, -y, 20, 24) for i in range(3) for y in range(h - 14, 84, -38)], box(10, -46, 52, 36, "#dff4ff", 3),
             emoji(sign, 36, -25, 24), box(70, -46, 24, 46, shade(c, -0.4), 2), awning(4, -62, 96, shade(c, -0.25)))
          for x, h, c, sign in ((8, 150, "#ff9f8a", "bread"), (128, 118, "#ffd470", "books"), (248, 156, "#7fd0c0", "soft-ice-cream"), (368, 120, "#b9a5f2", "tulip"))],
         box(0, 256, 480, 28, "#dfe3ec"), box(0, 282, 480, 5, "#b4bccf"), box(0, 287, 480, 73, "#66708c"),
         [box(x, 322, 40, 5, "#fff", 2) for x in range(14, 480, 70)],
         [line(f"M{x} 274V196", "#4a5470", 3.5) + disc(x, 192, 7, "#fff3b8") for x in (120, 360)])

backdrop("City at night", "城市夜景", "Town Night", sky(*NIGHT), stars(150), moon(90, 60), skyline(262, "#403f8a", 7, 180),
         skyline(262, "#262a5e", 3, 125, "#ffdf80"), fade(262, 60, "#35408f", "#232a66"),
         [box(x, y, 14 + 22 * k, 2.5, "#ffdf80", 1, 0.55) for x, y, k in scatter(22, 266, 304, 5)], box(0, 314, 480, 46, "#4a4a80"),
         line("M0 292H480" + "".join(f"M{x} 292v22" for x in range(10, 480, 23)), "#191c45", 3),
         [line(f"M{x} 326V232", "#191c45", 5) + glow(x, 226, 10, "#ffe9a0") for x in (46, 434)])

backdrop("Playground", "游乐场", "Town Sports", sky(), sun(240, 48, 22), cloud(90, 56), cloud(400, 66),
         [tree(x, 222, 0.8 + k * 0.3) for x, _, k in scatter(5, 0, 0, 21)], box(0, 218, 480, 142, "#8fd673"), fence(0, 480, 226, "#ffe9c0"),
         oval(240, 302, 250, 52, "#f7dfa8"), line("M22 292 46 160 70 292M150 292l24-132 24 132", "#4f9ff0", 7),
         line("M44 160H176", "#ff6f7f", 8), line("M92 164v92M128 164v92", "#7a7f99", 2), box(85, 254, 50, 8, "#ffb52e", 4),
         line("M400 290V176M446 290V176M400 226h46M400 248h46M400 270h46", "#4fc08b", 5), soft("M390 176l33-32 33 32Z", "#ff6f7f"),
         box(394, 204, 58, 8, "#b48cff", 3), line("M398 208C350 208 350 286 296 286", "#ffb52e", 13), prop("bucket", 250, 330, 26),
         pebbles(10, 305, 338, "#e8c888"))

backdrop("Lantern festival", "灯会", "Town Night", sky("#241a52", "#6a3578", "#d9627a"), stars(140, 30), moon(240, 110, 36),
         hills("#532f6e", 220, 170, 236, 186, 220),
         [at(x, 276,
             [at(0, -52 * i, box(-44, -40, 88, 40, "#c93f45"), [window(a, -32, 16, 22, "#8a2535", glass="#ffd980") for a in (-34, -8, 18)],
                 path("M-68-48Q-44-44-32-62H32Q44-44 68-48 60-36 46-36H-46Q-60-36-68-48", "#2f2f5e"), size=1 - 0.14 * i)
              for i in range(floors)])
          for x, floors in ((70, 3), (412, 2))],
         tiles(274, "#7d5a80", "#73527a"), line("M0 10q120 60 240 0 120 60 240 0", "#ffc860", 1.5),
         [disc(x, y + 20, 25, "#ffb050", 0.2) + emoji("red-paper-lantern", x, y + 19, 44)
          for x, y in ((40, 27), (120, 40), (200, 27), (280, 27), (360, 40), (440, 27))])

backdrop("Bedroom", "卧室", "Indoors", room("#cfe6fa", boards(262)), [star(x, y, 5, "#e9f4ff") for x, y, _ in scatter(20, 12, 230, 4)],
         window(190, 50, 110, 104, view=cloud(232, 88, 0.7) + bush(268, 154, 0.8)),
         at(245, 0, pair(path("M44 42h30V172H56Q68 110 44 42", "#ffc45c"))), line("M164 42H326", "#b9804f", 5), shelf(30, 110, 110),
         books(38, 110, 5), prop("rocket", 116, 110, 36), box(8, 182, 14, 116, "#b9804f", 6), box(166, 222, 12, 76, "#b9804f", 6),
         box(20, 236, 148, 42, "#fff", 6), box(24, 218, 44, 22, "#fff8e6", 10), box(62, 226, 106, 54, "#ff8a9a", 10),
         [disc(x, 242 + x % 3 * 10, 4, "#fff") for x in range(78, 160, 16)], box(364, 180, 100, 104, "#7fcfb8", 6),
         [box(372, y, 84, 26, "#a5e3d0", 4) + disc(414, y + 13, 3.5, "#fff") for y in (188, 219, 250)], prop("teddy-bear", 392, 181, 48),
         prop("alarm-clock", 442, 181, 26), emoji("framed-picture", 410, 84, 56), oval(262, 320, 112, 25, "#b9a5f2"),
         ring(262, 320, 90, 17, "#fff", 2))

backdrop("Classroom", "教室", "Indoors", room("#fff0cf", boards(262, "#d9b080")), box(0, 200, 480, 52, "#a8dcc4"),
         box(112, 56, 256, 130, "#b9804f", 6), box(120, 64, 240, 114, "#35705f", 2),
         line("M142 88l6-5v26M162 97h16M170 89v16M192 89c4-10 20-6 14 5l-14 15h17M222 93h14M222 101h14M250 85c18-6 18 11 5 11 16 0 13 19-5 12",
              "#fff", 2.5),
         line("M296 160v-26l20-18 20 18v26ZM310 160v-15h12v15", "#ffe27a", 2), line("M142 140h80M142 156h56", "#bfe6ff", 2, 0.7),
         box(150, 180, 20, 5, "#fff", 2), bunting(2, 14), window(16, 72, 76, 100, view=tree(60, 172, 0.7)), disc(424, 86, 26, "#ff6f7f"),
         disc(424, 86, 21, "#fff"), line("M424 71v15l10 6", INK, 2.5), box(390, 160, 80, 116, "#b9804f", 3),
         [box(396, y - 32, 68, 32, "#8a5a3a") + join(books(398, y, 6)) for y in (198, 235, 271)], prop("potted-plant", 430, 161, 42),
         box(22, 226, 112, 62, "#d9965c", 3), box(14, 218, 128, 11, "#b9804f", 4), prop("globe-showing-asia-australia", 48, 219, 38),
         prop("red-apple", 110, 219, 20))

backdrop("Kitchen", "厨房", "Indoors", room("#e0f4ea", tiles(268, "#fff8ec", "#f5cfa8"), 268), box(0, 124, 384, 70, "#fff"),
         line("M0 147H384M0 170H384" + "".join(f"M{x} 124v70" for x in range(0, 385, 24)), "#d8e8f0", 1.5),
         window(146, 44, 100, 92, "#ffd470", cloud(190, 76, 0.6)),
         [box(x, 34, 58, 78, "#ff9f8a", 4) + disc(x + d, 98, 3, "#fff") for x, d in ((8, 49), (69, 9))], shelf(270, 92, 104),
         prop("honey-pot", 290, 92, 30), prop("teapot", 346, 92, 38), box(0, 196, 384, 82, "#f08a78"),
         [box(x, 206, 60, 64, "#ff9f8a", 4) + box(x + 20, 214, 20, 4, "#fff", 2) for x in (8, 74, 140, 206)],
         box(0, 188, 386, 11, "#b9804f", 3), box(276, 188, 96, 90, "#dfe6f2", 3), box(288, 218, 72, 48, "#4a5470", 6),
         [disc(x, 204, 4, "#6f7fa3") for x in range(294, 360, 20)], box(300, 162, 48, 26, "#ee4f5e", 6),
         line("M296 163h56M324 157v4", "#b83d42", 5), line("M196 188v-24q0-12 12-12t12 10", "#9fb0d0", 5), prop("bread", 40, 189, 34),
         prop("pineapple", 92, 189, 44), box(392, 84, 82, 198, "#8fcff2", 10), line("M393 156h80", "#62aedc", 3),
         line("M404 118v24M404 172v36", "#fff", 5), emoji("strawberry", 446, 190, 20))

backdrop("Theatre", "剧场", "Indoors", sky("#2a2260", "#5a3f9a"), stars(240, 34, 5), boards(256, "#d9a066"),
         path("M110 0h20L330 290H170ZM350 0h20L310 290H150Z", "#fff6c0", 0.16), oval(240, 292, 104, 24, "#fff6c0", 0.45),
         at(240, 0,
            pair(path("M130 0H240V300H178Q200 230 206 186 140 120 130 0", "#d9354f"),
                 line("M160 20Q168 120 214 182M196 20Q198 110 222 180M216 196 204 294", "#ad2545", 4), line("M204 188h36", "#ffc83d", 8))),
         [oval(x, 8, 46, 38, "#ffc83d") + oval(x, 4, 46, 37, "#e8455c") for x in range(40, 480, 80)], box(0, 332, 480, 28, "#7a4238"),
         [glow(x, 334, 6, "#ffe9a0") for x in range(30, 480, 60)])

backdrop("Party", "派对", "Indoors", room("#ffe3ee", boards(266, "#f0c48f"), 266),
         [box(x, 0, 24, 256, "#ffd6e6") for x in range(12, 480, 48)], bunting(8), bunting(50, 20),
         [line(f"M{x} {y}Q{x} {y + 70} {foot} 280", "#a890b0", 1.2) + oval(x, y, 19, 23, BRIGHT[i]) + oval(x - 7, y - 9, 4, 6, "#fff", 0.5)
          for i, (x, y, foot) in enumerate(((28, 150, 52), (78, 158, 52), (54, 124, 52), (446, 128, 462), (462, 160, 462)))],
         line("M336 250v44M428 250v44", "#b9804f", 7), box(322, 228, 120, 12, "#fff", 4), awning(322, 236, 120, "#7fcff5"),
         prop("birthday-cake", 382, 230, 66), prop("wrapped-gift", 48, 304, 52), prop("wrapped-gift", 96, 308, 34),
         [at(x, y, box(-3, -1.5, 7, 3, BRIGHT[int(k * 5)]), turn=k * 900) for x, y, k in scatter(44, 100, 352, 8)])

backdrop("Disco", "舞厅", "Indoors Night", sky("#1c1445", "#55288a"),
         [path(through((240, 56), (x - 34, 270), (x + 34, 270)), BRIGHT[i], 0.2) for i, x in enumerate(range(20, 480, 110))],
         stars(220, 36, 9), tiles(250, "#ff6fa5", "#6a4fd0", "#45c8f0", "#4a35a0", "#ffc83d"), line("M240 0V34", "#b4bccf", 2),
         emoji("mirror-ball", 240, 56, 68),
         [at(x, 276, box(-32, -122, 64, 122, "#231c42", 7),
             [disc(0, y, r, "#4a4278") + disc(0, y, r * 0.45, "#45c8f0") for y, r in ((-92, 16), (-38, 25))])
          for x in (46, 434)])

backdrop("Football field", "足球场", "Sports", sky(), cloud(240, 34, 0.7),
         [line(f"M{x} 90V30", "#8a97b3", 4) + box(x - 20, 14, 40, 20, "#fff8d0", 4) for x in (50, 430)], box(0, 70, 480, 100, "#6f82b8"),
         crowd(82, 3), [box(80 * i, 150, 80, 24, BRIGHT[i % 5]) for i in range(6)],
         [box(0, y, 480, 360 - y, "#5cc060" if i % 2 else "#6fcd6b") for i, y in enumerate((174, 194, 218, 246, 280, 318))],
         line("M0 214H480M110 214 60 290H420L370 214M180 290q60 40 120 0", "#fff", 3), box(156, 128, 168, 84, "#fff", opacity=0.3),
         line("".join(f"M{x} 128v84" for x in range(168, 324, 12)) + "".join(f"M156 {y}h168" for y in range(140, 212, 12)), "#fff", 1, 0.8),
         line("M156 214V128H324v86", "#fff", 6), oval(240, 264, 6, 3, "#fff"))

backdrop("Basketball court", "篮球场", "Sports Indoors", box(0, 0, 480, 230, "#dbe6f7"), [window(x, 22, 70, 46) for x in (20, 106, 304, 390)],
         box(0, 104, 480, 90, "#6f82b8"), crowd(116, 3), box(0, 184, 480, 40, "#3f6fd0"), boards(222, "#f0bd78"),
         path("M196 232H284L316 300H164Z", "#ee6f5e", 0.8),
         line("M0 232H480M196 232 164 300H316L284 232M164 300q76 44 152 0M70 232C-10 390 490 390 410 232", "#fff", 3),
         box(235, 110, 10, 118, "#4a5470"), box(192, 50, 96, 68, "#ee4f5e", 6), box(197, 55, 86, 58, "#fff", 3),
         line("M224 104V80h32v24", "#ee4f5e", 3), line("M222 108l8 30 10-30 10 30 8-30M231 108l9 30 9-30", "#fff", 1.6),
         ring(240, 107, 20, 4, "#ff8a2e", 3.5))

TRACK = "M130 300H360C450 300 450 190 390 176S420 56 340 58 290 150 230 140 200 56 120 60C30 64 30 300 130 300Z"
backdrop("Race track", "赛车道", "Sports Games", box(0, 0, 480, 360, "#7fd06b"), tufts(30, 10, 355, "#62b858"), line(TRACK, "#fff", 70),
         line(TRACK, "#ee4f5e", 65), line(TRACK, "#66708c", 58), line(TRACK, "#fff", 1.5, 0.5),
         [box(230 + 8.3 * c, 271 + 8.3 * r, 8.3, 8.3, INK if (r + c) % 2 else "#fff") for r in range(7) for c in range(3)],
         oval(290, 222, 56, 24, "#6fcdf0"),
         [tree(x, y, 0.45) for x, y in ((140, 170), (170, 236), (246, 66), (456, 60), (22, 350), (458, 352), (24, 52))],
         prop("chequered-flag", 214, 258, 32))

backdrop("Outer space", "太空", "Space Night", sky("#0f1238", "#2a1f66", "#4a2580"),
         [at(250, 190, oval(0, 0, 280 - 40 * i, 80 - 16 * i, "#b47cf5", 0.07), turn=-24) for i in range(4)], stars(355, 90),
         planet(390, 80, 36, "#ffb35c", "#ffe6b0"), planet(40, 330, 84, "#5c9ff5"), planet(110, 70, 15, "#ff7f8f"),
         planet(420, 290, 20, "#6fdcb4"), line("M214 46l54-22", "#fff", 2.5, 0.4), star(212, 47, 6, "#fff3b8"))

backdrop("On the Moon", "月球表面", "Space Night", sky("#0c0f30", "#2c3070"), stars(230, 70, 3), disc(380, 80, 46, "#6fc4ff", 0.2),
         emoji("globe-showing-asia-australia", 380, 80, 88), hills("#8f93b8", 230, 180, 250, 225, 195, 235),
         hills("#c4c7de", 262, 236, 256, 248),
         [oval(x, y, r, r * 0.3, "#dfe1f0") + oval(x, y + 1, r * 0.82, r * 0.21, "#9a9ec2")
          for x, y, r in ((90, 318, 52), (300, 280, 30), (400, 330, 44), (190, 272, 18), (236, 342, 20))],
         prop("satellite-antenna", 50, 266, 64), line("M440 272V206", "#fff", 3), path("M441 206h34v24h-34Z", "#ff6f7f"),
         star(458, 218, 6, "#fff"), pebbles(12, 275, 352, "#aaaed0"))

backdrop("Spaceship", "飞船船舱", "Space Indoors", sky("#12154a", "#3a2a85"), stars(200, 50, 7), planet(310, 112, 36, "#ff8f70", "#ffd9a0"),
         planet(150, 84, 14, "#6fdcb4"),
         path("M0 0V270H480V0ZM110 30H370Q420 30 420 80v60q0 50-50 50H110Q60 190 60 140V80Q60 30 110 30", "#c4d0e8"),
         line("M110 30H370Q420 30 420 80v60q0 50-50 50H110Q60 190 60 140V80Q60 30 110 30", "#7d8fb8", 9), tiles(268, "#8494bd", "#92a2c8"),
         soft("M84 210H396l22 44H62Z", "#56679a", 8), box(70, 256, 340, 24, "#43527f"), box(200, 214, 80, 34, "#1f2a4f", 5),
         line("M206 232h16l6-11 9 20 8-14 5 5h24", "#6ff5d8", 2),
         [disc(x + 20 * i, y, 5.5, BRIGHT[(i + y) % 5]) for x in (100, 300) for i in range(5) for y in (222, 241)],
         [box(x, 60, 18, 130, "#7d8fb8", 9) + box(x + 5, 66, 8, 118, "#8ff5f0", 4) for x in (16, 446)])

backdrop("Castle", "城堡", "Fantasy", sky("#8fb8f7", "#ffdff0", "#fff"), rainbow(330, 240, 170, 7), cloud(70, 70, 1.1), cloud(420, 50, 0.8),
         mountain(60, 240, 130, 100, "#c0b4ea"), hills("#a8df96", 250, 230, 205, 232, 245), tower(240, 200, 44, 104, "#f7eefc", "#ff7fa8"),
         box(160, 166, 160, 76, "#e9dff5"), [box(x, 156, 12, 12, "#e9dff5") for x in range(176, 300, 19)],
         tower(156, 244, 38, 104, "#f7eefc", "#7f8ff0"), tower(324, 244, 38, 104, "#f7eefc", "#7f8ff0"),
         path("M218 244V212a22 22 0 0 1 44 0v32Z", "#96603f"), line("M240 191v52", "#6b4130", 2), hills("#8fd673", 262, 238, 240, 262),
         path("M218 241Q230 290 150 360H330Q256 290 262 241Z", "#f5e2c0"), tree(44, 290, 1.2, "#ff9fc0"), tree(440, 288, 1.1),
         flowers(12, 300, 346))

backdrop("Candy land", "糖果王国", "Fantasy", sky("#ffc4e4", "#fff0dc"), cloud(90, 56, 1.2), cloud(300, 44, 0.8, "#e0f2ff"),
         prop("soft-ice-cream", 300, 230, 130), prop("cupcake", 180, 222, 84), hills("#c4aef7", 215, 190, 232, 196, 215),
         hills("#fff", 248, 220, 268, 236), hills("#9fe8cf", 258, 232, 280, 246),
         path("M250 254C180 290 300 300 170 360H300C390 300 230 290 282 256Z", "#a8694a"), lollipop(54, 300, 1.5, "#ff6f9f"),
         lollipop(116, 262, 0.7, "#ffb52e"), lollipop(424, 290, 1.25, "#5cb8f5"), prop("doughnut", 390, 340, 50),
         [at(x, y, box(-5, -2, 10, 4, BRIGHT[int(k * 5)], 2), turn=k * 900) for x, y, k in scatter(26, 282, 354, 2)])

backdrop("Crystal cave", "水晶洞穴", "Fantasy", box(0, 0, 480, 360, "#2a2358"),
         [oval(240, 200, 250 - 50 * i, 180 - 34 * i, shade("#3a3078", i * 0.06)) for i in range(4)],
         [soft(through((x - 24, 0), (x, 36 + 70 * k), (x + 24, 0)), "#1f1a45", 6) for x, _, k in scatter(14, 0, 0, 4)],
         hills("#4f4490", 262, 280, 262, 284, 258), oval(250, 306, 100, 15, "#5fd8f0", 0.6), hills("#352c6b", 305, 330, 346, 330, 300),
         crystal(50, 316, 1.9, "#b47cf5"), crystal(430, 312, 1.6, "#45d0f0"), crystal(140, 276, 0.7, "#ff7fb8"),
         crystal(346, 278, 0.6, "#6ff0b8"), [star(x, y, 2 + 3 * k, "#d8f4ff", 4, 0.3) for x, y, k in scatter(16, 100, 260, 6)])

backdrop("Spooky house", "幽灵古屋", "Fantasy Night", sky("#241a4f", "#6a3f8f", "#c0709a"), stars(150, 26), moon(320, 100, 56),
         cloud(400, 132, 1.2, "#5a3f85"), birds(180, 70, "#1c1438"), hills("#352a5e", 260, 256, 200, 240),
         tower(366, 232, 30, 84, "#2a2050", "#1c1438"), house(316, 234, "#2a2050", "#1c1438", 1.15, "#ffd060"),
         box(361, 162, 10, 18, "#ffd060", 5), hills("#43386e", 280, 262, 296, 272),
         line("M56 300Q70 210 52 150L22 112M60 204l50-44 6-36M54 156l22-52M106 164l34-6", "#1c1438", 10), fence(330, 480, 294, "#241c48"),
         prop("jack-o-lantern", 106, 324, 50), prop("jack-o-lantern", 420, 330, 36), oval(240, 330, 240, 14, "#fff", 0.07),
         tufts(12, 305, 352, "#2a2050"))

backdrop("Platforms", "跳跳平台", "Games", sky(), cloud(80, 56), cloud(270, 40, 0.7), mountain(130, 320, 170, 150, "#bfe0f2"),
         mountain(370, 320, 170, 190, "#b0d6ee"), hills("#b4e8b0", 300, 250, 310, 270, 290),
         [box(x + 3, y, w - 6, h, "#b9784a", 6) + box(x, y - 4, w, 12, "#55c25c", 6)
          + join(disc(a, y + 15 + a % 3, 2, "#965c38") for a in range(x + 14, x + w - 8, 19))
          for x, y, w, h in ((-10, 322, 500, 50), (50, 252, 96, 24), (190, 196, 96, 24), (60, 132, 80, 24), (340, 136, 116, 24))],
         prop("triangular-flag", 428, 133, 44), bush(400, 318, 0.8))

backdrop("Maze", "迷宫", "Games", box(0, 0, 480, 360, "#f7ecc8"), pebbles(40, 14, 346, "#ecdcab"), disc(48, 48, 26, "#8fd8f7"),
         disc(432, 312, 26, "#ffd470"), star(432, 313, 15, "#fff"),
         line("M6 6H474V354H6ZM96 6V180M6 268H96M96 180H192M192 92V268M192 92H288M288 180H384V92M288 180V354M384 268H474", "#2f9a58", 16))

backdrop("Coordinates", "坐标网格", "Games", box(0, 0, 480, 360, "#fff"),
         line("".join(f"M{x} 0V360" for x in range(0, 481, 20)) + "".join(f"M0 {y}H480" for y in range(0, 361, 20)), "#e6edf8", 1),
         line("".join(f"M{x} 0V360" for x in (40, 140, 340, 440)) + "M0 80H480M0 280H480", "#b9c9e6", 1.2),
         line("M0 180H477l-9-6m9 6-9 6M460 152l10 13m0-13-10 13", "#fb7a34", 2.2),
         line("M240 360V3l-6 9m6-9 6 9M256 8l5 10m5-10-8 18", "#3577e0", 2.2), disc(240, 180, 4, INK),
         [lettering(str(x), 240 + x, 198, 13, "#fb7a34") for x in (-200, -100, 100, 200)],
         [lettering(str(y), 218, 175 - y, 13, "#3577e0") for y in (-100, 100)])
