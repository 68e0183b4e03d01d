/*
 * Checks the loudness meter and the sound recorder with samples written by hand into a test
 * microphone. Time passes only when a test advances the clock, so each loudness can be worked out
 * exactly. The recorder gets its sound in pieces, with a step of the main context after each.
 */
using Engine;
using Tessary.VM;

namespace Tessary.Tests.Storage;

public class MicrophoneTests
{
    private readonly TestClock _clock = new();
    private readonly TestAudio _audio;

    public MicrophoneTests() => _audio = new TestAudio(_clock);

    [Fact]
    public void Loudness_rises_at_once_and_fades()
    {
        using var manager = new AudioManager(_audio.System, _clock);
        Assert.Equal(0, Hear(manager, null)); // it has only just been started
        Assert.Equal(40, Hear(manager, 0.1f));
        Assert.Equal(100, Hear(manager, 1));
        Assert.Equal(99, Hear(manager, 0)); // 0.6 of the level before: the root of 0.6 x 1.63
        Assert.Equal(99, manager.GetLoudness()); // in the same frame
        // Fades by 0.6 once more: the root of 0.36 x 1.63 is about 0.77. The level fades from
        // 1.63, although the loudness shown stopped at 100.
        Assert.Equal(77, Hear(manager, 0));

        manager.PauseLoudness = true;
        Assert.Equal(77, Hear(manager, 0));
        manager.PauseLoudness = false;
        Assert.Equal(0, Hear(manager, null));
        Assert.Equal(40, Hear(manager, 0.1f));
    }

    [Fact]
    public void Without_a_microphone_nothing_is_heard_until_it_is_plugged_in()
    {
        using var manager = new AudioManager(_audio.System, _clock);
        _audio.HasMicrophone = false;
        Assert.Equal(-1, Hear(manager, null));
        _audio.HasMicrophone = true;
        _clock.Advance(2);
        // This question comes before any sound is written, since a microphone has to be running
        // before Hear can write to it.
        manager.GetLoudness();
        Assert.Equal(40, Hear(manager, -0.1f));
    }

    [Fact]
    public void A_recording_holds_what_was_said_from_start_to_stop()
    {
        using var main = new MainContext(_clock);
        using var recorder = new RecordSoundUtil(_audio, new Voice(_audio.Mixer));
        float[] speech = [.. Enumerable.Range(0, 150_000).Select(i => i % 1000 / 1000f)]; // longer than the microphone remembers
        // The second, shorter recording shows that nothing of the first is left in the clip.
        foreach (float[] said in new[] { speech, speech[..777] })
        {
            Assert.True(recorder.StartRecord());
            foreach (float[] part in said.Chunk(5000))
            {
                _audio.Microphone!.Write(part);
                main.Step();
            }

            recorder.StopRecord();
            Assert.Equal(said, recorder.clip!.Data);
        }

        // A WAV header takes 44 bytes and each sample two, 1598 in all.
        Assert.Equal(44 + 2 * 777, recorder.GetSoundData().Length);
        _audio.HasMicrophone = false;
        Assert.False(recorder.StartRecord());
        // A start that fails leaves the last clip as it was.
        Assert.Equal(777, recorder.clip!.Samples);
    }

    /// <summary>The loudness in the next frame, after a steady sound.</summary>
    private int Hear(AudioManager manager, float? level)
    {
        // The clock moves first, because a second question in the same frame gets the old answer.
        // 735 samples are a sixtieth of a second at 44100; null writes none and doesn't touch the
        // microphone.
        _clock.Advance(1 / 60.0);
        if (level is { } value) _audio.Microphone!.Write(Enumerable.Repeat(value, 735).ToArray());
        return manager.GetLoudness();
    }
}
