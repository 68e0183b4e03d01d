/*
 * Drives the sound recorder through the editor's buttons, with samples written straight into the
 * test microphone. Record makes one finished take, Recorder finds the open panel or null, and
 * Heard gives the level being played. Takes have a constant level, so one sample is enough to tell
 * which of them sounds.
 */
using Engine;
using Tessary.IDEGUI;
using Tessary.Tests.Blocks;
using Toolkit;

namespace Tessary.Tests.Ide;

[Collection(EditorCollection.Name)]
public sealed class RecorderTests
{
    /// <summary>
    /// At 22,050 samples a second half a second is 11,025. A take of 0.3 s has 6,615 samples and is
    /// filled up to 11,025; 1.2 s has 26,460 and becomes 33,075, and an empty take still gets one
    /// half second.
    /// </summary>
    [Theory]
    [InlineData(0, 11_025)]
    [InlineData(0.3, 11_025)]
    [InlineData(1.2, 33_075)]
    public void Recording_is_filled_up_with_silence_to_whole_half_seconds(double seconds, int samples)
    {
        using var editor = new TestPanels();
        editor.OpenSounds();
        Record(editor, seconds);
        editor.Click(Recorder(editor)!, "SaveBtn");
        editor.Reopen();
        var clip = (AudioClip)editor.Dog.getSounds()[0].asset!.assetObj!;
        Assert.Equal((samples, 1, 22_050), (clip.Samples, clip.Channels, clip.Frequency));
        Assert.Equal((int)(seconds * 22_050), clip.Data.Count(sample => sample != 0));
    }

    [Fact]
    public void Recording_is_heard_again_saved_and_played_by_a_block()
    {
        using var editor = new TestPanels(["flag play(recording2)"]);
        editor.OpenSounds();
        // The two levels differ so that the block's sound at the end can only be the second take.
        foreach (float level in (float[])[0.5f, 0.25f])
        {
            Record(editor, 1, level);
            editor.Click("RecordBtn");
            Assert.Equal(level, Heard(editor), 0.01);
            editor.Click(Recorder(editor)!, "SaveBtn");
            Assert.Equal(0, Heard(editor));
        }
        Assert.Equal("recording2", editor.Row(1).textField.value);
        editor.Click(editor.Dialog, "CloseBtn");
        editor.Program.Flag();
        Assert.Equal(0.25f, Heard(editor), 0.01);
    }

    [Fact]
    public void Unsaved_recording_goes_only_after_a_question()
    {
        using var editor = new TestPanels();
        editor.OpenSounds();
        editor.Click("DiyAudioBtn");
        editor.Click("RecordBtn");
        Assert.True(editor.Screen.Sb3Changed); // closing the window asks too
        editor.Click(Recorder(editor)!, "CloseBtn");
        // Pressing close ends the pause of the loudness at once, while the question is still open.
        Assert.False(editor.Program.Context.audioManager.PauseLoudness);
        editor.Answer(yes: false);
        Assert.Equal(RecordSoundPanel.RecordBtnDisplayState.Play, Recorder(editor)!.curRecordBtnState);

        // A single place makes this a press and release outside the recorder, which must ask just
        // as its close button does.
        editor.Drag(2, new System.Numerics.Vector2(1200, 300));
        editor.Answer(yes: true);
        Assert.Equal((null, 0, true), (Recorder(editor), editor.Dog.SoundCount, editor.Dialog.IsOpen));
    }

    [Fact]
    public void Without_a_microphone_the_recorder_says_so()
    {
        using var editor = new TestPanels();
        editor.Program.Audio.HasMicrophone = false;
        editor.OpenSounds();
        editor.Click("DiyAudioBtn");
        editor.Click("RecordBtn");
        Assert.StartsWith("No microphone", ((Label)editor["Problem"]).text);
        Assert.Equal(RecordSoundPanel.RecordBtnDisplayState.Record, Recorder(editor)!.curRecordBtnState);
    }

    private static RecordSoundPanel? Recorder(TestPanels editor) => editor.Screen.Root!.Q<RecordSoundPanel>();

    /// <summary>
    /// Leaves a finished take in the open recorder, where the next press on RecordBtn plays it. The
    /// microphone is read only after the first press, which starts the recording.
    /// </summary>
    private static void Record(TestPanels editor, double seconds, float level = 0.5f)
    {
        editor.Click("DiyAudioBtn");
        editor.Click("RecordBtn");
        editor.Program.Audio.Microphone!.Write([.. Enumerable.Repeat(level, (int)(seconds * 22_050))]);
        editor.Program.Wait(1); // two clicks are no double click
        editor.Click("RecordBtn");
        editor.Program.Wait(1);
    }

    private static float Heard(TestPanels editor)
    {
        editor.Program.Audio.Listen(0.1);
        return editor.Program.Audio.Left[^1];
    }
}
