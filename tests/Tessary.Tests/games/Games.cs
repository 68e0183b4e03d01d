namespace Tessary.Tests.Games;

/// <summary>Small games as children and their teachers make them.</summary>
internal static class Games
{
    /// <summary>The penguin eats fish, which then lie in the next corner, and runs from the dog.</summary>
    public static GameFile Chase => new GameFile("garden")
        .Sprite("Fish", "fish")
        .Sprite("Dog", "dog.png")
        .Sprite("Penguin", "penguin")
        .Show("eaten")
        .Scripts("Penguin", """
            flag size(60) gotoxy(0, 0) style('left-right')
            forever {
              if(pressed('right arrow')) { point(90) changex(5) }
              if(pressed('left arrow')) { point(-90) changex(-5) }
              if(pressed('up arrow')) { changey(5) }
              if(pressed('down arrow')) { changey(-5) }
            }
            """)
        .Scripts("Fish", """
            flag set(eaten, 0) size(80)
            data_deletealloflist(LIST:across) add(170, across) add(170, across) add(-170, across) add(-170, across)
            data_deletealloflist(LIST:up) add(110, up) add(-110, up) add(-110, up) add(110, up)
            forever {
              gotoxy(item(plus(1, mod(var(eaten), 4)), across), item(plus(1, mod(var(eaten), 4)), up))
              waituntil(touching(Penguin)) change(eaten, 1)
            }
            """)
        .Scripts("Dog", """
            flag size(60) gotoxy(0, 140) style('left-right') set(caught, no)
            forever {
              towards(Penguin) move(1.5)
              if(touching(Penguin)) { set(caught, yes) stop(all) }
            }
            """);

    /// <summary>An owl asks what its lists hold.</summary>
    public static GameFile Quiz => new GameFile("classroom.png")
        .Sprite("Owl", "owl", "owl-happy")
        .Show("right")
        .Scripts("Owl", """
            flag gotoxy(90, -70) costume(owl) set(right, 0) set(number, 0)
            data_deletealloflist(LIST:questions) add('What is 7 + 8?', questions)
            add('What is the English word for 猫?', questions) add('天空是什么颜色？', questions)
            data_deletealloflist(LIST:answers) add(15, answers) add(cat, answers) add(蓝色, answers)
            repeat(length(questions)) {
              change(number, 1) ask(item(var(number), questions))
              ifelse(eq(answer(), item(var(number), answers))) { change(right, 1) costume(owl-happy) sayfor(1, 'Right!') }
                { sayfor(2, join('No, it is ', item(var(number), answers))) }
              costume(owl)
            }
            say(join(join(var(right), ' of '), length(questions)))
            """);

    /// <summary>A pencil draws a tree, whose branches are trees, and a ring of squares around the sun.</summary>
    public static GameFile Drawing => new GameFile("paper")
        .Sprite("Pencil", "pencil")
        .Scripts("Pencil",
            """
            flag pen_clear() penup() gotoxy(-110, -160) point(0) pencolor('#8a5a3c') pendown() call(tree %s, 90)
            penup() gotoxy(130, 90) pencolor('#ffb638') pensize(3) pendown()
            repeat(12) { call(square %s, 45) right(30) }
            penup() gotoxy(20, -150)
            """,
            """
            definewarp(tree %s, length) if(gt(arg(length), 8)) {
              pensize(over(arg(length), 9)) move(arg(length))
              left(25) call(tree %s, times(arg(length), 0.7)) right(50) call(tree %s, times(arg(length), 0.7)) left(25)
              pensize(over(arg(length), 9)) move(minus(0, arg(length)))
            }
            """,
            "define(square %s, side) repeat(4) { move(arg(side)) right(90) }");

    /// <summary>A bird sings a tune of eight notes to a drum, three times, and any key sounds a bell.</summary>
    public static GameFile Band => new GameFile("stagelights")
        .Sprite("Drum", "drum", "drum-hit")
        .Sprite("Bird", "bird.png")
        .Scripts("Bird",
            """
            flag gotoxy(100, 20) tempo(120) instrument(1) set(verse, 0)
            data_deletealloflist(LIST:tune)
            add(60, tune) add(62, tune) add(64, tune) add(65, tune) add(67, tune) add(65, tune) add(64, tune) add(62, tune)
            repeat(3) {
              change(verse, 1) set(note, 1)
              repeat(length(tune)) { changey(8) playnote(item(var(note), tune), 1) changey(-8) change(note, 1) }
            }
            rest(4) broadcast(end)
            """,
            "key(space) playnote(84, 2)")
        .Scripts("Drum",
            """
            flag gotoxy(-60, -60) set(beats, 0)
            repeat(12) { costume(drum-hit) playdrum(2, 0.5) costume(drum) rest(1.5) change(beats, 1) }
            """,
            "receive(end) say('Bravo!')");

    /// <summary>Apples fall for half a minute, each a clone; the basket follows the mouse.</summary>
    public static GameFile Harvest => new GameFile("orchard.png")
        .Sprite("Apple", "apple")
        .Sprite("Basket", "basket")
        .Show("caught").Show("time")
        .Scripts("Stage", "flag sensing_resettimer() until(gt(sensing_timer(), 30)) { set(time, round(minus(30, sensing_timer()))) }")
        .Scripts("Basket", "flag sety(-140) forever { setx(sensing_mousex()) }")
        .Scripts("Apple",
            """
            flag hide set(fallen, 0) set(caught, 0) set(missed, 0)
            until(gt(sensing_timer(), 30)) {
              change(fallen, 1) gotoxy(minus(mod(times(var(fallen), 109), 400), 200), 150) clone(_myself_) wait(1)
            }
            """,
            """
            cloned show until(lt(motion_yposition(), -160)) {
              changey(-5) if(touching(Basket)) { change(caught, 1) deleteclone }
            }
            change(missed, 1) deleteclone
            """);

    /// <summary>Two friends walk from home through the forest into the night.</summary>
    public static GameFile Story => new GameFile("home", "forest", "night.png")
        .Sprite("Hare", "hare")
        .Sprite("Fox", "fox")
        .Scripts("Stage",
            "flag backdrop(home) wait(8) backdrop(forest) wait(8) looks_nextbackdrop() wait(4) broadcastwait(sleep) backdrop(home)")
        .Scripts("Fox",
            "flag show effect(GHOST, 0) gotoxy(-120, -110) sayfor(2, 'Shall we go for a walk?') broadcast(asked)",
            "event_whenbackdropswitchesto(BACKDROP:forest) gotoxy(-200, -120) glide(4, 100, -120) say('How dark it is!')",
            "event_whenbackdropswitchesto(BACKDROP:night) say('Good night.')",
            "receive(sleep) say('') repeat(20) { changeeffect(GHOST, 5) } hide")
        .Scripts("Hare",
            "flag show gotoxy(60, -100) wait(1) think('Hmm...')",
            "receive(asked) say('Yes, 我们走吧！')",
            "event_whenbackdropswitchesto(BACKDROP:forest) say('') gotoxy(-120, -110) glide(4, 180, -110)",
            "receive(sleep) wait(2) hide");
}
