/*
 * Checks mixing, voices and groups by what comes out of a mixer. The fixture joins the mixer to a
 * test clock, and Listen lets a stretch of sound pass, after which the tests look at the samples
 * of the left and right side or at the state of the voice. Most sounds come from Tone, a sine with
 * a peak of 0.8, so expected loudness is a share of 0.8 and pitch can be counted from zero
 * crossings.
 */
using System.Diagnostics;

namespace Engine.Tests;

public class MixerTests
{
    private const int ClipFrequency = 22050;

    private readonly TestAudio _audio = new(new TestClock());

    [Theory]
    [InlineData(1, 440)]
    [InlineData(2, 880)]
    [InlineData(-0.5f, 220)]
    [InlineData(9, 1584)] // as fast as 3.6
    public void Rate_changes_the_pitch(float rate, double expectedHertz)
    {
        new Voice(_audio.Mixer, Tone(440, seconds: 2)) { Rate = rate }.Play();
        _audio.Listen(0.5);
        // Half a second of 440 hertz crosses upwards about 220 times, and 220 / 0.5 is 440 again.
        // The two percent leave room for a cycle cut off at either end.
        Assert.InRange(CountUpwardCrossings(_audio.Left) / 0.5, expectedHertz * 0.98, expectedHertz * 1.02);
    }

    /// <summary>
    /// Volume and group volume multiply, while pan only lowers the side it turns away from: 0.5
    /// leaves the right at 1 and halves the left.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1, 1, 1)]
    [InlineData(0.5f, 0, 1, 0.5, 0.5)]
    [InlineData(1, -1, 1, 1, 0)]
    [InlineData(1, 0.5f, 1, 0.5, 1)]
    [InlineData(1, 0, 0.25f, 0.25, 0.25)]
    public void Volume_pan_and_group_decide_the_loudness_of_each_side(
        float volume, float pan, float groupVolume, double expectedLeft, double expectedRight)
    {
        var group = _audio.Mixer.Group("Music");
        group.Volume = groupVolume;
        new Voice(_audio.Mixer, Tone(440, seconds: 1)) { Volume = volume, Pan = pan, Group = group }.Play();
        _audio.Listen(0.5);
        Assert.Equal(expectedLeft * 0.8, _audio.Left.Max(), 0.02);
        Assert.Equal(expectedRight * 0.8, _audio.Right.Max(), 0.02);
    }

    [Theory]
    [InlineData("volume")]
    [InlineData("pan")]
    [InlineData("pause")]
    [InlineData("stop")]
    [InlineData("mute")]
    public void Changes_while_playing_do_not_click(string change)
    {
        // A constant level makes a jump between neighbouring samples come from the change under
        // test and not from the wave itself.
        var voice = _audio.Mixer.Play(new AudioClip("level", Enumerable.Repeat(0.8f, 48000).ToArray(), 1, 48000));
        _audio.Listen(0.1);
        switch (change)
        {
            case "volume": voice.Volume = 0; break;
            case "pan": voice.Pan = 1; break;
            case "pause": voice.IsPaused = true; break;
            case "stop": voice.Stop(); break;
            case "mute": _audio.Mixer.Master.IsMuted = true; break;
        }
        _audio.Listen(0.1);
        Assert.Equal(0, _audio.Left[^1]);
        // Falling from 0.8 to 0 in steps below 0.01 takes more than 80 samples, so the change has
        // to be a fade, yet one that is over within the 0.1 seconds heard.
        Assert.True(_audio.Left.Zip(_audio.Left.Skip(1), (a, b) => Math.Abs(a - b)).Max() < 0.01);
    }

    // Seconds of playing until the end of a clip of one second is heard of; none when it must go on.
    [Theory]
    [InlineData(1, false, 1.0)]
    [InlineData(2, false, 0.5)]
    [InlineData(-1, false, 1.0)]
    [InlineData(0, false, 1.0)]
    [InlineData(float.NaN, false, 1.0)]
    [InlineData(1, true, null)]
    [InlineData(-2, true, null)]
    public void End_is_reported_once_and_in_time(float rate, bool isLooping, double? expectedSeconds)
    {
        var ends = 0;
        // Rates of 0 and NaN are expected to end after one second, just as rate 1 does, so neither
        // can leave a voice hanging for good.
        var voice = new Voice(_audio.Mixer, Tone(440, seconds: 1)) { Rate = rate, IsLooping = isLooping };
        voice.Ended += () => ends++;
        voice.Play();
        if (expectedSeconds is not { } seconds)
        {
            _audio.Listen(5);
            Assert.True(voice.IsPlaying);
            // IsPlaying alone would not show that the loop goes on sounding, so the last samples
            // must be loud too.
            Assert.True(_audio.Left.TakeLast(4800).Max() > 0.5);
            return;
        }
        _audio.Listen(seconds - 0.05);
        Assert.Equal(0, ends);
        _audio.Listen(0.1);
        Assert.Equal(1, ends);
        Assert.False(voice.IsPlaying);
        // Stopping a voice that has already ended must not raise Ended a second time.
        voice.Stop();
        _audio.Listen(1);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void Restart_reports_the_first_end_before_the_second_play_starts()
    {
        var story = new List<string>();
        var voice = new Voice(_audio.Mixer, Tone(440, seconds: 1));
        // The handler notes the state at the moment of the event: the voice must already be
        // rewound and stopped when its listeners hear of the end.
        voice.Ended += () => story.Add($"end at {voice.Position:0.0}, playing: {voice.IsPlaying}");
        voice.Play();
        _audio.Listen(0.5);
        voice.Play();
        Assert.Equal(["end at 0.0, playing: False"], story);
        // The second play started at 0 and not at 0.5, so after 0.9 seconds it still runs, and
        // after 1.1 it is over.
        _audio.Listen(0.9);
        Assert.True(voice.IsPlaying);
        _audio.Listen(0.2);
        Assert.Equal(2, story.Count);
    }

    [Fact]
    public void A_voice_that_starts_anew_without_pause_does_not_hold_up_the_frame()
    {
        var voice = new Voice(_audio.Mixer, Tone(440, seconds: 1));
        for (var i = 0; i < 100_000; i++) voice.Play();
        // The watch starts after the loop, so only the Update that follows 100,000 restarts is
        // measured.
        var watch = Stopwatch.StartNew();
        _audio.Mixer.Update();
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 0.5);
    }

    [Fact]
    public void Voice_without_sound_still_ends()
    {
        var ends = 0;
        foreach (var clip in new[] { null, new AudioClip("empty", [], 2, 44100) })
        {
            // Looping is on to show that it can't keep a voice alive that has nothing to repeat,
            // be its clip null or empty.
            var voice = new Voice(_audio.Mixer, clip) { IsLooping = true };
            voice.Ended += () => ends++;
            voice.Play();
        }
        _audio.Listen(0.05);
        Assert.Equal(2, ends);
    }

    [Fact]
    public void Position_can_be_read_and_moved()
    {
        var voice = new Voice(_audio.Mixer, Tone(440, seconds: 2)) { Position = 0.5 };
        voice.Play();
        _audio.Listen(0.5);
        Assert.Equal(1.0, voice.Position, 0.02);
        voice.Position = 1.8;
        _audio.Listen(0.1);
        Assert.Equal(1.9, voice.Position, 0.02);
        // A position past the end of the two seconds counts as the end, so 0.4 seconds backwards
        // lead to 2 - 0.4 = 1.6.
        voice.Position = 9;
        voice.Rate = -1;
        _audio.Listen(0.4);
        Assert.Equal(1.6, voice.Position, 0.02);
    }

    [Fact]
    public void Stopping_a_group_leaves_the_others_playing()
    {
        var music = new Voice(_audio.Mixer, Tone(440, 1)) { Group = _audio.Mixer.Group("Music") };
        var speech = new Voice(_audio.Mixer, Tone(440, 1)) { Group = _audio.Mixer.Group("Voice") };
        music.Play();
        speech.Play();
        // IsPlaying has to change at once, as nothing is heard between this call and the check.
        // Stopping the master also reaches voices in other groups.
        music.Group.StopAll();
        Assert.Equal((false, true), (music.IsPlaying, speech.IsPlaying));
        _audio.Mixer.Master.StopAll();
        Assert.False(speech.IsPlaying);
    }

    private static AudioClip Tone(double hertz, double seconds) => new(
        "tone",
        Enumerable.Range(0, (int)(ClipFrequency * seconds))
            .Select(i => (float)(0.8 * Math.Sin(2 * Math.PI * hertz * i / ClipFrequency))).ToArray(),
        1,
        ClipFrequency);

    /// <summary>
    /// A sine passes from below zero to zero or above once in a cycle. Silence adds nothing,
    /// because the first sample of a pair must be negative.
    /// </summary>
    private static int CountUpwardCrossings(List<float> samples) =>
        samples.Zip(samples.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0);
}
