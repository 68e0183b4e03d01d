using Engine;
using Tessary.Tests.Blocks;
using Tessary.Tests.Ide;
using Tessary.Tests.VM;
using Tessary.VM;
using static Tessary.Tests.Games.Games;

namespace Tessary.Tests.Games;

/// <summary>Opens each game in the program and plays it with mouse and keys for a minute of the scripts' time.</summary>
[Collection(EditorCollection.Name)]
public sealed class GameTests : IDisposable
{
    private const int Second = 60; // frames

    private TestProgram _program = null!; // each test opens its game first

    public void Dispose() => _program.Dispose();

    [Fact]
    public void Penguin_eats_while_it_runs_and_is_caught_when_it_rests()
    {
        Play(nameof(Chase), Chase);
        // A way around the garden takes 7.5 seconds and passes the four corners, in each of which lies a fish.
        Hold(Key.Right, penguin => penguin.X >= 170);
        Hold(Key.Up, penguin => penguin.Y >= 110);
        for (int round = 1; round <= 7; round++)
        {
            Hold(Key.Down, penguin => penguin.Y <= -110);
            Hold(Key.Left, penguin => penguin.X <= -170);
            Hold(Key.Up, penguin => penguin.Y >= 110);
            Hold(Key.Right, penguin => penguin.X >= 170);
        }
        Assert.Equal(("29", "no"), (this["eaten"], this["caught"]));
        Wait(8);
        Assert.Equal(("29", "yes", false), (this["eaten"], this["caught"], _program.Runner.IsRunning));
    }

    [Fact]
    public void Owl_counts_the_right_answers()
    {
        Play(nameof(Quiz), Quiz);
        Answer("What is 7 + 8?", "15");
        Answer("What is the English word for 猫?", "dog");
        Wait(50); // nobody has to hurry
        Answer("天空是什么颜色？", "蓝色");
        Wait(3);
        Assert.Equal("2 of 3", Says("Owl"));
    }

    [Fact]
    public void Pencil_draws_a_tree_and_a_ring_of_squares()
    {
        Play(nameof(Drawing), Drawing);
        Wait(60);
        Assert.False(_program.Runner.IsRunning);
        Assert.Equal((20, -150, 0), (_program["Pencil"].X, _program["Pencil"].Y, _program["Pencil"].Direction));
        Assert.Equal("bark", At(-110, -120));
        Assert.Equal("bark", At(-123, -42)); // half-way up the first branch to the left
        Assert.Equal("bark", At(-97, -42));
        Assert.Equal("gold", At(130, 112)); // the left side of the first square
        Assert.Equal("gold", At(152, 135));
        Assert.Equal("paper", At(0, -70));
    }

    [Fact]
    public void Band_plays_its_tune_and_then_what_is_pressed()
    {
        Play(nameof(Band), Band);
        _program["Bird"].Volume = 0;
        Assert.True(Loudness(2) > 0.01); // the drum alone
        _program["Bird"].Volume = 100;
        Assert.True(Loudness(8) > 0.01);
        Wait(8);
        Assert.Equal(("3", "12", "Bravo!"), (this["verse"], this["beats"], Says("Drum")));
        Assert.Equal(0, Loudness(2), 0.0001);
        _program.Input.TapKey(Key.Space);
        Assert.True(Loudness(1) > 0.01);
        Wait(39);
        Assert.False(_program.Runner.IsRunning);
    }

    [Fact]
    public void Basket_catches_every_apple_that_it_follows()
    {
        Play(nameof(Harvest), Harvest);
        for (int frame = 0; frame < 33 * Second; frame++)
        {
            if (_program.Targets.targets.Where(target => !target.isOriginal).MinBy(apple => apple.Y) is { } lowest) PointAt(lowest.X);
            _program.Step();
        }
        Assert.InRange(int.Parse(this["fallen"]), 28, 30); // a second each, and the time of the blocks between
        Assert.Equal((this["fallen"], "0", "0"), (this["caught"], this["missed"], this["time"]));

        _program.Flag(); // stops the basket
        _program.Flag();
        PointAt(0);
        Wait(33);
        Assert.Equal("11", this["caught"]); // those that fall within 70 units of the middle
        Assert.Equal(1, _program.Targets.targets.Count(target => target.GetName() == "Apple"));
    }

    [Fact]
    public void Story_is_told_in_order()
    {
        Play(nameof(Story), Story);
        string told = "";
        double second = 0;
        foreach (double next in (double[])[1.5, 3, 9, 13, 17, 30, 60])
        {
            Wait(next - second);
            second = next;
            told += $"{next}: {_program.Targets.Stage!.getCurrentCostume().name}, {Tell("Fox")}, {Tell("Hare")}\n";
        }
        Assert.Equal(
            """
            1.5: home, "Shall we go for a walk?", "Hmm..."
            3: home, here, "Yes, 我们走吧！"
            9: forest, here, here
            13: forest, "How dark it is!", here
            17: night, "Good night.", here
            30: home, gone, gone
            60: home, gone, gone

            """, told);
        Assert.Equal(180, _program["Hare"].X);

        string Tell(string sprite) => !_program[sprite].visible ? "gone" : Says(sprite) is { } text ? $"\"{text}\"" : "here";
    }

    private string this[string variable] => _program.Targets.Stage!.variables[ScriptText.IdOf(variable)].value.ToString();

    private string? Says(string sprite) => _program[sprite].textBubble?.Text;

    private void Wait(double seconds) => _program.Step((int)Math.Round(seconds * Second));

    private void Hold(Key key, Func<RenderedTarget, bool> isThere)
    {
        _program.Input.KeyDown(key);
        for (int frame = 0; frame < 10 * Second && !isThere(_program["Penguin"]); frame++) _program.Step();
        _program.Input.KeyUp(key);
    }

    private void Answer(string question, string answer)
    {
        for (int frame = 0; frame < 5 * Second && _program.Runner.CurrentQuestion != question; frame++) _program.Step();
        Assert.Equal(question, _program.Runner.CurrentQuestion);
        _program.Step(3); // the line for the answer gets the caret
        _program.Input.Type(answer);
        _program.Input.TapKey(Key.Return);
        _program.Step(3);
    }

    private void PointAt(double stageX)
    {
        var stage = _program.Context.uiManager.StageGesture.stageArea;
        _program.Input.MoveTo(stage.center.X + (float)stageX * stage.width / 480, 200);
    }

    /// <summary>The stage's colour at a place. Pens keep hues and not colours, so one step of a channel may be lost.</summary>
    private string At(int x, int y)
    {
        var seen = _program.Context.renderHelper.GetFullStageViewTex()![x + 240, y + 180];
        return IsNear(0x8A, 0x5A, 0x3C) ? "bark" : IsNear(0xFF, 0xB6, 0x38) ? "gold" : IsNear(0xFF, 0xFD, 0xF6) ? "paper" : seen.ToString();

        bool IsNear(int r, int g, int b) => Math.Abs(seen.R - r) <= 1 && Math.Abs(seen.G - g) <= 1 && Math.Abs(seen.B - b) <= 1;
    }

    /// <summary>The mean strength of what is heard from now on.</summary>
    private double Loudness(double seconds)
    {
        var audio = _program.Audio;
        audio.Left.Clear();
        audio.IsRecording = true;
        Wait(seconds);
        audio.IsRecording = false;
        return audio.Left.Average(Math.Abs);
    }

    private void Play(string name, GameFile game)
    {
        string folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "TestResults")).FullName;
        string file = Path.Combine(folder, name + ".sb3"); // the program can open it in a window, too
        File.WriteAllBytes(file, game.Build());
        _program = new TestProgram(file);
        _program.Save(Path.Combine(folder, name + ".png"));
        _program.Flag();
        _program.Loop.HasChanged = () => false; // thousands of pictures that nobody sees
    }
}
