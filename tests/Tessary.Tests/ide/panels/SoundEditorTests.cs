/*
 * Tests the sound editor on generated sounds whose sample values show what was done to them. Edit
 * puts sounds on the dog and opens the first; the tests press effect buttons and read the result
 * back with Clip, as samples, or File, as stored bytes. Both look the sound up anew at each call,
 * so they also work after Reopen has replaced the program. The last test needs no editor and
 * checks the points of the drawn curve.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Projects;
using Tessary.Tests.Blocks;
using Tessary.VM;

namespace Tessary.Tests.Ide;

[Collection(EditorCollection.Name)]
public sealed class SoundEditorTests
{
    /// <summary>
    /// The ramp has 22,050 samples from 0 to just under 0.5. Faster and slower divide and multiply
    /// the length by about 1.26 and keep the end values; louder gives 0.5 * 1.25 = 0.625, softer
    /// 0.5 * 0.75 = 0.375, and reverse swaps the ends.
    /// </summary>
    [Theory]
    [InlineData("btnFaster", 17_501, 0, 0.5)]
    [InlineData("btnSlower", 27_781, 0, 0.5)]
    [InlineData("btnLouder", 22_050, 0, 0.625)]
    [InlineData("btnSofter", 22_050, 0, 0.375)]
    [InlineData("btnReverse", 22_050, 0.5, 0)]
    public void Effect_is_in_the_saved_sound(string button, int samples, double first, double last)
    {
        using var editor = Edit(TestSounds.Of("ramp", TestSounds.Ramp()));
        editor.Screen.Change(() => editor.Click(button));
        editor.Reopen();
        float[] data = Clip(editor.Dog).Data;
        Assert.Equal((samples, samples), (data.Length, editor.Dog.getSounds()[0].sampleCount));
        Assert.Equal(first, data[0], 0.001);
        Assert.Equal(last, data[^1], 0.001);
    }

    [Fact]
    public void Every_step_is_undone_and_redone_and_the_start_is_the_own_file_in_stereo()
    {
        using var editor = Edit(TestSounds.Of("ramp", TestSounds.Ramp(), channels: 2));
        // Holds the bytes before the first effect and after each one, eight entries for seven
        // effects. Undo must pass through them backwards and redo forwards, byte for byte.
        List<byte[]> files = [File(editor.Dog)];
        foreach (string effect in (string[])["btnRobot", "btnEcho", "btnFaster", "btnSlower", "btnLouder", "btnSofter", "btnReverse"])
        {
            editor.Click(effect);
            Assert.NotEqual(files[^1], File(editor.Dog));
            files.Add(File(editor.Dog));
        }
        // AsEnumerable is needed because List has a Reverse of its own that works in place and
        // returns nothing.
        foreach (byte[] file in files[..^1].AsEnumerable().Reverse()) Step("btnUndo", file);
        Assert.Equal((2, true), (Clip(editor.Dog).Channels, ((StrongerButton)editor["btnUndo"]).IsDisable));
        foreach (byte[] file in files[1..]) Step("btnRedo", file);

        // A new effect after an undo drops the undone step, so there is nothing left to redo.
        editor.Click("btnUndo");
        editor.Click("btnLouder");
        Assert.True(((StrongerButton)editor["btnRedo"]).IsDisable);

        void Step(string button, byte[] expected)
        {
            editor.Click(button);
            Assert.Equal(expected, File(editor.Dog));
        }
    }

    [Fact]
    public void Only_the_last_99_steps_are_kept()
    {
        using var editor = Edit(TestSounds.Of("short", [0.5f, 0.25f, 0]));
        var sounds = SoundEditor.Open(editor.Program.Context);
        sounds.Show(null, editor.Dog, editor.Dog.getSounds()[0]);
        // With 99 steps kept, the last undo finds nothing to take back. One softening stays: 0.5 *
        // 0.75 = 0.375.
        for (int i = 0; i < 100; i++) sounds.OnClickSofter();
        for (int i = 0; i < 100; i++) sounds.OnClickUndo();
        Assert.Equal(0.375f, Clip(editor.Dog).Data[0]);
    }

    [Fact]
    public void Much_louder_stays_at_full_level_and_never_wraps()
    {
        using var editor = Edit(TestSounds.Of("ramp", TestSounds.Ramp()));
        // Ten times 1.25 would lift the top from 0.5 to about 4.7. Samples that wrapped would fall
        // below earlier ones, so a ramp still in order shows that they stop at 1.
        for (int i = 0; i < 10; i++) editor.Click("btnLouder");
        editor.Reopen();
        float[] data = Clip(editor.Dog).Data;
        Assert.Equal(data.Order(), data);
        Assert.Equal(1, data[^1], 0.001);
    }

    /// <summary>
    /// On the ramp, twice the value is the place in the sound from 0 to 1, so the ends of the
    /// result tell where it was cut. The handles begin at 0.05 and 0.95; a drag by 0.25 moves the
    /// first to 0.30, and one past the left edge stops at 0.
    /// </summary>
    [Theory]
    [InlineData(0, 0.05, 0.95)]
    [InlineData(0.25, 0.30, 0.95)]
    [InlineData(-0.1, 0, 0.95)]
    [InlineData(1, 0.939, 0.95)] // it stops short of the other one
    public void Trimming_keeps_what_lies_between_the_handles(float dragged, double start, double end)
    {
        using var editor = Edit(TestSounds.Of("ramp", TestSounds.Ramp()));
        editor.Click("btnCut");
        Vector2 handle = editor["trimHead"].Q("handle")!.worldBound.center;
        // Drag ends one pixel to the right of its last place, hence the -1. The 200 downwards must
        // not affect the cut.
        editor.Drag(2, handle, handle + new Vector2(dragged * editor["waveFormContainer"].layout.width - 1, 200));
        editor.Click("btnCut");
        float[] data = Clip(editor.Dog).Data;
        Assert.Equal(start, 2 * data[0], 0.002);
        Assert.Equal(end, 2 * data[^1], 0.002);
    }

    [Fact]
    public void Edited_mp3_opens_again_and_a_copied_sprite_keeps_its_own()
    {
        // System.IO is written out because the File method of this class hides the type.
        byte[] mp3 = System.IO.File.ReadAllBytes(Beside("../../../Engine.Tests/audio/files/tone.mp3"));
        var asset = new Asset(AssetType.Sound, null, DataFormat.MP3, mp3, generateId: true, AudioClip.Decode(mp3));
        using var editor = Edit(new SoundData { name = "tone", asset = asset, md5 = asset.assetId, dataFormat = "WAV" });
        // The copy is made before the edit, so its mp3 bytes must survive the change to the dog's
        // sound.
        editor.Program.Targets.Add(editor.Dog.duplicate()!);
        int samples = Clip(editor.Dog).Samples;
        editor.Click("btnReverse");

        editor.Reopen();
        Assert.Equal((".wav", samples), (Path.GetExtension(editor.Dog.getSounds()[0].md5), Clip(editor.Dog).Samples));
        Assert.Equal(mp3, File(editor.Program["Dog2"]));
    }

    [Fact]
    public void New_name_is_a_free_one_and_later_changes_keep_it()
    {
        using var editor = Edit(TestSounds.Level("one", 0.5f), TestSounds.Level("two", 0.25f));
        // The second sound already has this name, so the first becomes "two2".
        editor.Screen.Change(() => editor.Write(editor["soundNameTextField"], "two"));
        editor.Click("btnSofter");
        Assert.Equal(("two2", "two2"), (editor.Shown("soundNameTextField"), editor.Row(0).textField.value));
        Assert.Equal(("two2", 0.375f), (editor.Dog.getSounds()[0].name, Clip(editor.Dog).Data[0]));
    }

    [Fact]
    public void Effect_that_would_be_too_large_is_refused()
    {
        using var editor = Edit(TestSounds.Of("long", new float[2_000_000]));
        // Slower would make about 2.5 million samples of the 2 million. The refusal must leave the
        // sound as it was.
        editor.Click("btnSlower");
        Assert.Equal("The amount of audio data is too large to continue editing", editor.Program.Dialog?.MessageText.text);
        Assert.Equal(2_000_000, Clip(editor.Dog).Samples);
    }

    /// <summary>
    /// Points start at -600 and lie 1200 / levels apart: 5 levels end at -600 + 4 * 240 = 360. From
    /// 6 to 99 levels each gap is drawn in five steps, so 6 give 5 * 5 + 1 = 26 points and 99 give
    /// 491; with 5 or with 100 there is one point for each level.
    /// </summary>
    [Theory]
    [InlineData(5, 5, 360)]
    [InlineData(6, 26, 400)]
    [InlineData(99, 491, 587)]
    [InlineData(100, 100, 588)]
    public void Waveform_is_smoothed_for_short_sounds_only(int levels, int points, float lastX)
    {
        var curve = WaveFormView.UpperCurve([.. Enumerable.Repeat(0.5f, levels)], 1200, 320);
        Assert.Equal((points, -600, lastX), (curve.Length, curve[0].X, curve[^1].X));
        // Half level is half of the 160 above the middle line, and smoothing must not make a flat
        // curve bulge.
        Assert.All(curve, point => Assert.Equal(80, point.Y, 0.001));
    }

    /// <summary>
    /// The caller owns the returned editor and must dispose it. The first sound given is the one
    /// opened, and Clip and File read that same one.
    /// </summary>
    private static TestPanels Edit(params SoundData[] sounds)
    {
        var editor = new TestPanels();
        foreach (SoundData sound in sounds) editor.Dog.addSound(sound);
        editor.OpenSounds();
        editor.Click(editor.Row(0), "MidBtnOfAudio");
        return editor;
    }

    private static AudioClip Clip(RenderedTarget target) => (AudioClip)target.getSounds()[0].asset!.assetObj!;

    private static byte[] File(RenderedTarget target) => target.getSounds()[0].asset!.data!;

    /// <summary>
    /// Resolves a path against the folder of this source file, which the compiler fills in, so the
    /// sources must still lie there when the tests run.
    /// </summary>
    private static string Beside(string path, [CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, path);
}
