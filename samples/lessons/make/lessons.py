#!/usr/bin/env python3
"""The sample lessons. Run this file to write them into the folder above; it needs only Python.

A level is drawn with north at the top:
    =  path        .  grass       ~  water (can be jumped over)       #  wall       T P f m  tree, pine, flowers, mushroom
    S  the hero    G  the goal    c d  a coin, a gem to pick up       x  a slime    L  the places where the log may lie
"""
import course
from blocks import block, step
from level import Level
from own_level import OwnLevel

STEP, STEPS, JUMP = "challenge_moveonestep", "challenge_movesteps", "challenge_jump"
PICK_UP, ATTACK, LOOK = "challenge_pickup", "challenge_attack", "challenge_istargetingrid"

Level("带我去旗子那里！点「运动」，把积木拖到黄色积木下面。\nTake me to the flag! Tap Motion and drag blocks under the yellow one.",
      {"motion": [STEP]}, """
    .T..P..
    P.f...T
    .S==G..
    f....m.
""").save("1 Three steps 走三步")

Level("用「拿起」捡金币。点积木上的白点可以换方向。\nPick up the coins! Tap a block's white dot to choose the way.",
      {"motion": [STEP, STEPS], "challenge": [PICK_UP]}, """
    P.#####P
    ..#c==G.
    T.#=....
    .f.=..f.
    S=c=.m~~
    .f...~~~
""").save("2 Coins 捡金币")

Level("跳过小河，拿到宝石！\nJump the rivers and get the gem!", {"motion": [STEP, STEPS, JUMP], "challenge": [PICK_UP]}, """
    .P~T...P
    T.~..G=.
    ..~.f.=m
    .f~~~~~~
    S=~=d==.
    ..~...f.
""", hero="pip").save("3 Rivers 跳过小河")

Level("用「攻击」赶走捣蛋鬼！试试「重复执行」。\nAttack the slimes in my way! Can you do it with repeat?",
      {"motion": [STEP, STEPS, JUMP], "control": ["control_repeat"], "challenge": [ATTACK]}, """
    P..T..P..
    ..f..m..G
    #######.~
    S=x=x=x==
    ...f....m
""", hero="bolt", scene="sunset").save("4 Slimes 捣蛋鬼")

Level("木头每次都换地方，先看再走！\nThe log moves. Look before I go!",
      {"motion": [STEP, JUMP], "control": ["control_repeat", "control_if_else", "control_repeat_until"], "challenge": [LOOK]}, """
    P.T.~~.P.T
    .f.~~~~...
    S=LLLLLL=G
    ...m~~~.f.
""", scene="sunset", corner=(220, 110)).save("5 The log 会跑的木头")

# The editor knows the guided lessons by the ends of their file names, and finds three blocks in each by their ids.
Level(None, {"motion": [STEP]}, """
    P..T..
    .f...P
    S==G..
    ..m.f.
""", begun=[block("challenge_whenStart", id="aBPcvLttW1lr-ITscBC5"), step("Right"), step("Right", id="Mu~zy)RZsWK(=Gb:j(p*")],
      loose=step("Right", id="MEbZZtFHeAGM1d6`12.5"), corner=(40, 40)
      ).save("guided/A First steps 第一课 0add73b0-104a-48ae-a09c-e8465d1c735630002036")

Level(None, {"motion": [STEP, JUMP], "challenge": [PICK_UP]}, """
    T..P.~.P
    .f.==~G.
    .S=c.~..
    m....~f.
""", hero="pip", corner=(40, 270),  # this lesson begins scrolled down by 230
      begun=[block("challenge_whenStart", id="m_Fq:iNSJTADLV^.veUK"), step("Right"), block(PICK_UP, {"CHOOSEGRID_OPTION": "Right"}),
             step("Right"), step("Up"), step("Right", id="vEyx=Y,dc=@Y$!q`[6:*")],
      loose=block(JUMP, {"CHOOSEDIR_OPTION": "Right"}, id="P|+mfA8a4mk:j1.=S|}g")
      ).save("guided/B Over the river 过小河 d570ae50-6bb4-441f-8701-7f8cdb4aa23c30002036")

OwnLevel("捡起宝物，再去旗子那里！\nPick up the treasures on my way!",
         {"motion": [STEP, STEPS, JUMP], "control": ["control_repeat"], "challenge": [PICK_UP, ATTACK]}, """
    T..P~..P.f
    .f.c~.=xdG
    S=c=~=x.c.
    .m..~.cd..
""").save("teachers/Your own level 自己做关卡")

course.walk_to_the_apple().save("6 The apple 去摘苹果")
