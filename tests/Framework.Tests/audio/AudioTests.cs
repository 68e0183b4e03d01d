/*
 * Plays sounds and bank events in a test app and judges them by the state of their instances or by
 * what the left and right channels put out. The app is given small sound files and one packed
 * bank, made anew for each test case. Sounds go through Play, which finishes loading before it
 * plays.
 */
using Engine;
using Tessary.Core;

namespace Tessary.Framework.Tests;

public sealed class AudioTests : IDisposable
{
    /// <summary>
    /// Half a second of a constant 0.5: 4000 samples at 8000 a second.
    /// </summary>
    private static readonly byte[] Tone = new AudioClip("", [.. Enumerable.Repeat(0.5f, 4000)], 1, 8000).ToWav();

    private readonly TestApp _app = new(
        ("sound/a.WAV.bytes", Tone), ("sound/b.wav.bytes", Tone), ("sound/c.flac.bytes", Tone), ("sound/d.ogg.bytes", Tone),
        ("sound/e.ogg.bytes", File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "audio", "tone.ogg"))),
        ("audio/Desktop/Master.bytes", Bundle.Pack(
            [new("tone.wav", Tone), new("events.json", """{ "Hum": { "sound": "tone.wav", "loop": true } }"""u8.ToArray())])));

    public void Dispose() => _app.Dispose();

    [Theory]
    [InlineData(AudioChannel.SFX, true, true)]
    [InlineData(AudioChannel.Voice, false, true)]
    [InlineData(AudioChannel.Music, false, false)]
    public void New_play_ends_earlier_ones_as_its_channel_says(AudioChannel channel, bool sameGoesOn, bool otherGoesOn)
    {
        // The third play repeats the first sound and differs from the second. SFX lets both
        // earlier ones go on, Voice ends only the same sound, and Music ends both.
        ISoundInstance same = Play("sound/a.WAV", channel)!, other = Play("sound/b.wav", channel)!, last = Play("sound/a.WAV", channel)!;
        Assert.Equal((sameGoesOn, otherGoesOn), (same.IsPlaying, other.IsPlaying));

        MornakEngine.Instance.OnApplicationPause();
        _app.Loop.Step(60);
        // Sixty steps would outlast the half second of sound, so it can only still be playing
        // because the pause holds it.
        Assert.True(last.IsPlaying);
        MornakEngine.Instance.OnApplicationResume();
        _app.Loop.Step(60);
        Assert.Equal((false, true), (last.IsPlaying, last.Paused));
    }

    /// <summary>
    /// The flac file and d.ogg hold WAV bytes under another ending, and none.wav does not exist.
    /// Loading these throws nothing, so silence is how the failure shows.
    /// </summary>
    [Theory]
    [InlineData("sound/e.ogg", true)]
    [InlineData("sound/d.ogg", false)]
    [InlineData("sound/c.flac", false)]
    [InlineData("sound/none.wav", false)]
    public void Only_whole_sounds_of_known_kinds_are_heard(string url, bool isHeard)
    {
        Play(url, AudioChannel.Master);
        _app.Loop.Audio.Listen(0.1);
        Assert.Equal(isHeard, _app.Loop.Audio.Left.Max() > 0.1f);
    }

    [Fact]
    public void Event_of_a_bank_loops_at_its_place_until_it_has_faded()
    {
        // No bank is loaded yet, so the event is unknown, and the message names its full path
        // rather than the short name passed in.
        Assert.Contains("'event:/Hum'", Assert.Throws<KeyNotFoundException>(() => AudioModule.PlayOneShot("Hum")).Message);
        _app.Loop.Finish(AudioModule.LoadBank("Master", loadSamples: true));
        IAudioEventInstance hum = AudioModule.CreateEventInstance("Hum");
        hum.Set3DAttributes(new(1, 0, 0));
        hum.Start();
        _app.Loop.Audio.Listen(1);
        // The tone lasts half a second, so sound at the end of a whole second proves the loop. Its
        // place at X = 1 puts it in the right channel alone.
        Assert.True(_app.Loop.Audio.Right[^1] > 0.4f && _app.Loop.Audio.Left[^1] < 0.01f);
        hum.Stop(fadeout: true);
        _app.Loop.Step(30);
        _app.Loop.Audio.Listen(0.1);
        Assert.Equal(0, _app.Loop.Audio.Right.Max());
    }

    private ISoundInstance? Play(string url, AudioChannel channel)
    {
        _app.Loop.Finish(AudioModule.LoadSound(url));
        return AudioModule.PlaySound(url, channel);
    }
}
