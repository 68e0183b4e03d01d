/*
 * Drives tween actions with hand-made time and checks where the animated value stands. Single
 * actions are started on a plain Box and stepped directly, so their timing can be read step by
 * step. Chains built through TweenManager run on a WidgetUi element instead, where Wait lets the
 * interface's time pass. The manager is set up on the interface's root before a tween is made, and
 * a chain does nothing until Start. The remaining tests cover the easing curves and the rounding
 * and sharing of a whole-number property.
 */
using System.Numerics;
using Tessary.Core;
using Tessary.TweenAnim;
using Tessary.TweenAnim.Actions;
using Toolkit;
using Action = Tessary.TweenAnim.Actions.Action;

namespace Tessary.Tests;

public class TweenTests
{
    /// <summary>Steps of 0.1 s until the action says it is done, and what the number under change was at each.</summary>
    [Theory]
    [InlineData("to 0.25", "0 4 8 10")] // the first step counts no time
    [InlineData("to 0", "0")]
    [InlineData("by 0.25", "0 4 8 10")]
    [InlineData("delay 0.1, call", "0 100")]
    [InlineData("delay 0.25, call", "0 0 0 0 100")] // the delay ends in the fourth step, with no time left
    [InlineData("nothing", "0")]
    [InlineData("twice delay 0.2", "0 0 0 0 0 0 0")]
    [InlineData("no times delay 0.2", "0")]
    [InlineData("side by side", "0 5 10 10")]
    [InlineData("twice as fast", "0 8 16 20")]
    [InlineData("backwards", "0 4 8 10")] // a negative speed is no speed
    public void Actions_take_their_time(string kind, string expected)
    {
        Box box = new();
        Action action = kind switch
        {
            "to 0.25" => new ToAction<Box, float>(0.25f, Number(10)),
            "to 0" => new ToAction<Box, float>(0, Number(10)),
            "by 0.25" => new ByAction<Box, float>(0.25f, Number(10)),
            "delay 0.1, call" => new SequenceAction([new DelayAction(0.1f), new CallAction<Box>(b => b.Number = 100)]),
            "delay 0.25, call" => new SequenceAction([new DelayAction(0.25f), new CallAction<Box>(b => b.Number = 100)]),
            "nothing" => new SequenceAction([]),
            "twice delay 0.2" => new RepeatAction(new DelayAction(0.2f), 2),
            "no times delay 0.2" => new RepeatAction(new DelayAction(0.2f), 0),
            "side by side" => new ParallelAction([new ToAction<Box, float>(0.2f, Number(10)), new DelayAction(0.25f)]),
            "twice as fast" => new SpeedAction(new ToAction<Box, float>(0.5f, Number(20)), 2),
            _ => new SpeedAction(new ToAction<Box, float>(0.25f, Number(10)), -3),
        };

        List<float> seen = [];
        // Start comes before the first Step, and that first step only marks the beginning. For "to
        // 0.25" the steps therefore stand at 0, 0.1, 0.2 and 0.25 s, which gives 0, 4, 8 and 10.
        action.Start(box);
        // The body runs before IsDone is asked, so even an empty sequence leaves one entry. The
        // limit of 20 ends the loop for an action that never finishes, and the comparison then
        // fails instead of hanging.
        do
        {
            action.Step(0.1f);
            // Rounding hides float noise, which would otherwise show up in the joined text.
            seen.Add(MathF.Round(box.Number, 3));
        }
        while (!action.IsDone && seen.Count < 20);
        Assert.Equal(expected, string.Join(' ', seen));
    }

    [Fact]
    public void A_chain_moves_repeats_and_calls_once()
    {
        using WidgetUi ui = new();
        VisualElement element = ui.Show(new VisualElement());
        int calls = 0;
        TweenManager tweens = TweenManager.Init(ui.Root);
        // Repeat takes in the move before it, while Call comes after it and stays outside: three
        // moves by 10 end at 30, with one call.
        tweens.TweenUI(element).MoveBy(0.1f, new(10, 0)).Repeat(3).Call(_ => calls++).Start();
        ui.Wait(0.5);
        Assert.Equal((new Vector2(30, 0), 1), (element.translate, calls));

        // FadeBy counts from where FadeTo ended, so the opacity goes to 0 and then up by 0.5.
        tweens.TweenUI(element).FadeTo(0.1f, 0).FadeBy(0.1f, 0.5f).Start();
        ui.Wait(0.4);
        Assert.Equal(0.5f, element.resolvedStyle.opacity, 0.0001f);
    }

    [Theory]
    [InlineData("pause, resume all", false)]
    [InlineData("pause all, resume all", true)]
    [InlineData("pause all, resume", true)]
    [InlineData("pause all, pause, resume all", true)] // while all rest, a single pause does nothing
    [InlineData("disable", false)]
    [InlineData("disable, enable", true)]
    public void Tweens_rest_and_go_on(string steps, bool arrives)
    {
        using WidgetUi ui = new();
        VisualElement element = ui.Show(new VisualElement());
        TweenManager tweens = TweenManager.Init(ui.Root);
        TweenUI tween = tweens.TweenUI(element).MoveTo(0.1f, new(10, 0));
        // No time passes between Start and the first step of the row, so a tween paused at once
        // must still be at 0.
        tween.Start();
        foreach (string step in steps.Split(", "))
        {
            switch (step)
            {
                case "pause": tween.Pause(); break;
                case "resume": tween.Resume(); break;
                case "pause all": tweens.PauseAll(); break;
                case "resume all": tweens.ResumeAll(); break;
                case "disable": element.SetEnabled(false); break;
                case "enable": element.SetEnabled(true); break;
            }
            // Twice the length of the tween, so a tween that is free to run has arrived before the
            // next step.
            ui.Wait(0.2);
        }
        Assert.Equal(arrives ? 10 : 0, element.translate.X);
    }

    [Fact]
    public void Callbacks_may_stop_and_restart_tweens()
    {
        using WidgetUi ui = new();
        VisualElement first = ui.Show(new VisualElement()), second = ui.Show(new VisualElement());
        TweenManager tweens = TweenManager.Init(ui.Root);
        tweens.TweenUI(second).MoveTo(0.5f, new(100, 0)).Start();
        int runs = 0;
        // The callback below uses this variable to restart its own tween, so it has to exist
        // before the chain is built.
        TweenUI again = null!;
        again = tweens.TweenUI(first).Delay(0.1f).Call(_ =>
        {
            // Stops another tween from inside a callback, while the manager is busy with its
            // tweens.
            tweens.StopAllForTarget(second);
            // The counter goes up first, so runs 1 and 2 restart the tween and run 3 lets it end.
            if (++runs < 3) again.Start();
        });
        again.Start();
        ui.Wait(1);
        Assert.Equal(3, runs);
        // Stopped after about 0.1 of 0.5 s, the second element should be near 20 of 100. The wide
        // range leaves room for frame timing, yet rules out both no movement and a full run.
        Assert.InRange(second.translate.X, 1, 50);
    }

    /// <summary>
    /// The expected values follow the usual formulas: CubicOut at 0.5 is 1 - 0.5³ = 0.875. BackIn
    /// falls below 0 and ElasticOut rises above 1, so results must not be clamped. Enum.Parse also
    /// takes digits, which is how "31" gets through; that row expects t back unchanged.
    /// </summary>
    [Theory]
    [InlineData("QuadInOut", 0.5f, 0.5f)]
    [InlineData("CubicOut", 0.5f, 0.875f)]
    [InlineData("SineIn", 1, 1)]
    [InlineData("ExpoInOut", 0.25f, 0.015625f)]
    [InlineData("CircInOut", 0.5f, 0.5f)]
    [InlineData("ElasticOut", 0.15f, 1.3535534f)]
    [InlineData("ElasticInOut", 0.5f, 0.5f)]
    [InlineData("BackIn", 0.5f, -0.0876975f)]
    [InlineData("BackInOut", 0.25f, -0.0996818f)]
    [InlineData("BounceOut", 0.7f, 0.930625f)]
    [InlineData("BounceInOut", 1, 1)]
    [InlineData("31", 0.3f, 0.3f)]
    public void Curves_run_as_they_are_known(string easing, float t, float expected) =>
        Assert.Equal(expected, EasingExecutor.Execute(t, Enum.Parse<Easing>(easing)), 0.0001f);

    [Fact]
    public void Whole_numbers_are_cut_and_clones_share_their_property()
    {
        Box box = new();
        PropInt<Box> prop = new(b => b.Whole, (b, value) => b.Whole = value, -3);
        ToAction<Box, int> action = new(0.2f, prop);
        action.Start(box);
        action.Step(0.1f);
        action.Step(0.1f);
        // Half of the way from 0 to -3 is -1.5, cut towards zero to -1; rounding down would give
        // -2.
        Assert.Equal(-1, box.Whole);

        box.Whole = -7;
        action.Clone().Start(box); // reads the start again, for both
        // Adds no time, so the first action is still halfway, now between the new start -7 and the
        // end -3: that makes -5.
        action.Step(0);
        Assert.Equal(-5, box.Whole);
    }

    private static PropFloat<Box> Number(float end) => new(b => b.Number, (b, value) => b.Number = value, end);

    private sealed class Box
    {
        public float Number;
        public int Whole;
    }
}
