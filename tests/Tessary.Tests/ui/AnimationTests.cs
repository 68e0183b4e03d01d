/*
 * Checks the things that move in the interface: Lottie animations, their keyframes and easing
 * curves, picture sequences, and the spotlight mask with its hole. Tests with a WidgetUi show an
 * element, let time pass with Step or Wait, and read its state, its callbacks or the drawn
 * picture. Keyframes and curves are tested without any interface, by asking for the value at a
 * given point.
 */
using Engine;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.Scenes.Trials;
using Toolkit;

namespace Tessary.Tests;

public class AnimationTests
{
    [Fact]
    public void The_layered_animations_look_as_drawn()
    {
        using WidgetUi ui = new(960, 240);
        ui.Root.style.backgroundColor = new(0x5A, 0x68, 0x82);
        // Six columns of 160 fill the width of 960. Each shows both animations a little later in
        // their course than the column before.
        for (int i = 0; i < 6; i++)
        {
            Show("Lotties/miniloading", new(160 * i + 24, 5), 0.2f * i);
            Show("Lotties/delete", new(160 * i, 80), 0.1f * i);
        }
        ui.Step();
        PictureAssert.Equal(
            Path.Combine(AppContext.BaseDirectory, "ui", "pictures", "spinner.png"), ui.Loop.ReadPicture(), mostOthers: 100);

        void Show(string name, System.Numerics.Vector2 place, float seconds)
        {
            LottieElement element = new();
            element.LottieInit(LottieContent.Load(name));
            // The animation is moved to its moment by hand and then stopped, so ui.Step cannot
            // carry it on and the picture is the same on each run.
            element.Update(seconds);
            element.Stop();
            element.translate = place;
            ui.Root.Add(element);
        }
    }

    [Fact]
    public void An_animation_ends_once_and_plays_again_from_the_start()
    {
        using WidgetUi ui = new();
        LottieElement element = new();
        int ends = 0;
        element.CompleteCallback = () => ends++;
        element.LottieInit(LottieContent.Load("Lotties/delete"), loop: false, speed: 2); // 18 frames at 30 a second: 0.3 s
        ui.Show(element);
        ui.Wait(0.2);
        Assert.Equal(0, ends);
        // By now 0.7 seconds have passed, more than twice the length of 0.3. A count of 1 shows
        // that the animation neither loops nor reports its end again.
        ui.Wait(0.5);
        Assert.Equal((1, false), (ends, element.playing));
        // Play after the end starts from the first frame, so after 0.2 seconds it still runs, and
        // after 0.4 it has ended a second time.
        element.Play();
        ui.Wait(0.2);
        Assert.Equal((1, true), (ends, element.playing));
        ui.Wait(0.2);
        Assert.Equal(2, ends);
    }

    /// <summary>The value is 10 at frame 5, 20 at frame 15 and 0 at frame 25.</summary>
    [Theory]
    [InlineData(0, 10, false)]
    [InlineData(10, 15, false)]
    [InlineData(20, 10, false)] // after a stall: a keyframe was passed over
    [InlineData(99, 0, true)]
    public void A_property_follows_its_keyframes(float frame, float value, bool isCompleted)
    {
        var motion = MotionProps.MotionSetup([new() { t = 5, sf = 10 }, new() { t = 15, sf = 20 }, new() { t = 25, sf = 0 }]);
        // A single call goes straight to the frame. Frame 10 is halfway from 5 to 15 and gives 15;
        // frame 20 is halfway from 15 to 25 and gives 10. Before the first keyframe its value
        // holds, and after the last one the last value, with completed set.
        motion.UpdateProperty(frame);
        Assert.Equal((value, isCompleted), (motion.Value1, motion.completed));
    }

    [Fact]
    public void An_animation_looks_the_same_in_a_scene_as_in_the_interface()
    {
        LottieContent content = LottieContent.Load("Lotties/loading")!;
        Texture inScene = Play(loop => new LottieAnimator(loop, content) { Center = new(content.w / 2, content.h / 2) });
        Texture inInterface = Play(_ => new TestLottieElement(content));

        int[] sceneBlue = Blue(inScene), interfaceBlue = Blue(inInterface);
        // Two blank pictures would agree as well, so first make sure that the sprite is there:
        // orange has little blue, white has full blue.
        Assert.InRange(sceneBlue.Count(blue => blue < 128), 5000, 15000); // the orange sprite on white
        int different = sceneBlue.Zip(interfaceBlue).Count(pair => Math.Abs(pair.First - pair.Second) > 64);
        Assert.InRange(different, 0, 1000); // its edges, for the two may be a frame apart

        // Reads the upper left corner, as large as the animation, row by row from the top. Rows of
        // the picture count from the bottom, hence the subtraction from Height.
        int[] Blue(Texture picture) =>
            [.. Enumerable.Range(0, content.w * content.h)
                .Select(i => (int)picture[i % content.w, picture.Height - 1 - i / content.w].B)];

        // Both players run in the same kind of host for the same number of steps, so what differs
        // comes from how they draw.
        static Texture Play(Func<FrameLoop, Component> player)
        {
            using var loop = new TestLoop(1280, 800);
            using var scenes = new SceneHost(loop.Loop);
            scenes.AddLasting(new UIDocumentInstance(loop.Loop)).root.Add(new VisualElement());
            scenes.AddLasting(player(loop.Loop));
            loop.Step(28); // in the second of its two poses
            return loop.ReadPicture();
        }
    }

    /// <summary>
    /// The curve runs from (0, 0) to (1, 1), and the result is its height at x. With both control
    /// points at the ends it is a straight line, so 0.3 gives 0.3.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, 1, 0.3, 0.3)]
    [InlineData(0.25, 0.1, 0.25, 1, 0.5, 0.8024)] // the "ease" of CSS
    [InlineData(0.42, 0, 1, 1, 0.5, 0.3153)] // "ease-in"
    public void Curves_between_keyframes_are_those_of_sheets(float x1, float y1, float x2, float y2, float x, float expected) =>
        Assert.Equal(expected, BezierTiming.Ease(new(x1, y1), new(x2, y2), x), 0.0005f);

    [Fact]
    public void Pictures_are_played_in_time_and_then_gone()
    {
        using WidgetUi ui = new();
        // Twelve pictures at 24 a second last 0.5 seconds, and the 40 steps below go past that. At
        // step 25, 0.42 * 24 gives picture 10, with one to spare either way.
        Picture[] frames = [.. Enumerable.Range(0, 12).Select(_ => new ImagePicture(new Texture(20, 10)))];
        FrameAnimView view = ui.Show(new FrameAnimView { FrameRate = 24, AnimFrameList = frames });
        int ends = 0;
        view.Start(_ => ends++);
        List<int> seen = [];
        for (int i = 0; i < 40; i++)
        {
            ui.Step(1);
            // The index is -1 when the background is none of the pictures, which is how the
            // emptied view at the end is seen.
            int shown = Array.IndexOf(frames, view.Q("anim-core")!.resolvedStyle.backgroundImage);
            // Noting only changes makes the list prove that no picture was skipped, repeated or
            // shown out of order.
            if (seen.Count == 0 || seen[^1] != shown) seen.Add(shown);
            if (i == 25) Assert.InRange(shown, 9, 11); // after 0.42 of 0.5 s
        }
        Assert.Equal([.. Enumerable.Range(0, 12), -1], seen);
        Assert.Equal(1, ends);
    }

    /// <summary>A spotlight 100 wide at (50, 50): where a child presses and lets go, and who hears of it.</summary>
    [Theory]
    [InlineData(50, 50, 60, 60, "below")] // the left and upper edges belong to the hole
    [InlineData(150, 60, 200, 60, "mask")] // the right one does not
    [InlineData(10, 10, 60, 60, "")]
    [InlineData(60, 60, 10, 10, "below")]
    public void A_spotlight_lets_presses_through(float fromX, float fromY, float toX, float toY, string expected)
    {
        using WidgetUi ui = new(300, 200);
        List<string> told = [];
        VisualElement below = ui.Show(new VisualElement());
        below.style.flexGrow = 1;
        below.RegisterCallback<PointerDownEvent>(_ => told.Add("below"));
        // The mask is added last and lies on top. It reports a press only when the release is
        // outside the hole too, so going from (10, 10) to (60, 60) tells nobody.
        ui.Show(new LocMask { ClickMaskCallBack = () => told.Add("mask") });
        // Drag takes a distance as its second argument, not the target.
        ui.Drag(new(fromX, fromY), new(toX - fromX, toY - fromY));
        Assert.Equal(expected, string.Join(' ', told));
        Texture picture = ui.Loop.ReadPicture();
        // Both points are at the same height, one beside the hole and one in it, so the mask must
        // be visible.
        Assert.NotEqual(picture[10, 100], picture[100, 100]);
    }
}
