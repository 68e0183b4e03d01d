/*
 * Checks sound settings, waiting for sounds and the length of music. Scripts run in a TestProject,
 * and lengths are counted in slices of two frames, 1/30 second each. Where a script waits for a
 * sound, Player takes the place of the audio output: it keeps clips with their callbacks until
 * something stops them, and the callback lets the script go on. Player and the sounds have to be
 * in place before the flag is clicked.
 */
using Engine;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.Tests.VM;

public class SoundTests
{
    /// <summary>
    /// Pan and volume stop at their limits: 150 gives a pan of 1 and a volume of 100. The pan
    /// change in small letters has no effect, so the two together make -0.5 and not -1. A pitch of
    /// 60 gives 1.5 and 120 gives 2, but 600 ends at 3.6.
    /// </summary>
    [Theory]
    [InlineData("soundeffect(PITCH, 120)", 2, 0, 100)]
    [InlineData("soundeffect(PITCH, 600)", 3.6f, 0, 100)]
    [InlineData("soundeffect(PITCH, -600)", -3.6f, 0, 100)]
    [InlineData("changesoundeffect(PITCH, 60)", 1.5f, 0, 100)]
    [InlineData("soundeffect(PAN, 150)", 1, 1, 100)]
    [InlineData("changesoundeffect(PAN, -50) changesoundeffect(pan, -50)", 1, -0.5f, 100)]
    [InlineData("soundeffect(PAN, 50) soundeffect(PITCH, 60) sound_cleareffects", 1, 0, 100)]
    [InlineData("volume(150)", 1, 0, 100)]
    [InlineData("changevolume(-30.5)", 1, 0, 69.5)]
    [InlineData("changevolume(-200)", 1, 0, 0)]
    public void Sounds_change(string script, float pitch, float pan, double volume)
    {
        using var project = new TestProject("flag " + script);
        project.Flag().Frames(6);
        Assert.Equal((pitch, pan, volume), (project.Cat.currentPitch, project.Cat.currentPan, project.Cat.currentVolume));
    }

    [Fact]
    public void A_setting_ends_the_turn_but_clearing_does_not()
    {
        // The first script loses its turn after volume, before it adds a. The second clears and
        // adds b in the same turn, so the list reads ba.
        using var project = new TestProject("flag volume(50) add(a, L)", "flag sound_cleareffects add(b, L)");
        Assert.Equal("ba", project.Flag().Frames(3)["L"]);
    }

    /// <summary>
    /// Player ends no clip by itself, so n becomes 1 only if the sound is stopped, the same clip is
    /// played anew or there is no clip to wait for. Bark is another clip and leaves Meow playing,
    /// hence 0.
    /// </summary>
    [Theory]
    [InlineData("flag playuntildone(Meow) set(n, 1)", "flag wait(0.1) sound_stopallsounds", "1")]
    [InlineData("flag playuntildone(Meow) set(n, 1)", "flag wait(0.1) playuntildone(Meow) set(n, 2)", "1")] // takes over
    [InlineData("flag playuntildone(Meow) set(n, 1)", "flag wait(0.1) play(Meow)", "1")]
    [InlineData("flag playuntildone(Meow) set(n, 1)", "flag wait(0.1) play(Bark)", "0")]
    [InlineData("flag playuntildone(Silence) set(n, 1)", "flag", "1")] // a sound without a clip
    [InlineData("flag playuntildone(Nothing) set(n, 1)", "flag", "1")]
    public void A_script_waits_for_its_sound(string player, string other, string expected)
    {
        using var project = new TestProject(player, other);
        project.Cat.audioEventManager = new Player();
        project.Cat.addSound(Sound("Meow", new AudioClip("Meow", new float[10], 1, 44100)));
        project.Cat.addSound(Sound("Bark", new AudioClip("Bark", new float[10], 1, 44100)));
        project.Cat.addSound(Sound("Silence", null));
        Assert.Equal(expected, project.Flag().Slices(6)["n"]);
    }

    [Fact]
    public void Stopping_a_script_stops_the_sound_it_waits_for()
    {
        using var project = new TestProject("flag playuntildone(Meow) set(n, 1)", "flag wait(0.1) stop(other scripts in sprite)");
        var player = new Player();
        project.Cat.audioEventManager = player;
        project.Cat.addSound(Sound("Meow", new AudioClip("Meow", new float[10], 1, 44100)));
        // Two slices are 1/15 second, so the wait of 0.1 seconds is still on and Meow plays. Four
        // more lead past the stop.
        project.Flag().Slices(2);
        Assert.Single(player.Playing);
        project.Slices(4);
        Assert.Empty(player.Playing);
        // Ending the sound must not let the stopped script go on to set(n, 1).
        Assert.Equal("0", project["n"]);
    }

    /// <summary>
    /// One beat at the starting tempo of 60 lasts a second, 30 slices. With 100 beats at a tempo of
    /// 500 it is 100 * 60 / 500 = 12 seconds, 360 slices.
    /// </summary>
    [Theory]
    [InlineData("music_restForBeats(BEATS=1)", 30)]
    [InlineData("music_restForBeats(BEATS=-1)", 1)]
    [InlineData("music_setTempo(TEMPO=10) music_restForBeats(BEATS=1)", 90)] // 20 beats a minute are the least
    [InlineData("music_changeTempo(TEMPO=60) music_playDrumForBeats(DRUM=music.drumBass, BEATS=1)", 15)]
    [InlineData("music_changeTempo(TEMPO=1000) music_playNoteForBeats(NOTE=60, BEATS=200)", 360)] // 100 beats at 500
    [InlineData("music_playNoteForBeats(NOTE=60, BEATS=0)", 1)]
    public void Music_lasts_its_beats(string script, int slices)
    {
        using var project = new TestProject($"flag {script} set(n, 1)");
        // Checks both sides of the limit: one slice fewer is too short, the full number is enough.
        // For slices = 1 no frame runs before this check.
        Assert.Equal("0", project.Flag().Slices(slices - 1)["n"]);
        Assert.Equal("1", project.Slices(1)["n"]);
    }

    /// <summary>
    /// Lengths must not be rounded up one by one: 80 rests of 2.25 slices are 180 slices, 6
    /// seconds, while 3 slices each would take 8. In the last case a turn has 15 slices of rest and
    /// 16 of waiting, so four make 124, about 4.13 seconds.
    /// </summary>
    [Theory]
    [InlineData("music_restForBeats(BEATS=0.25)", 32, 60, "8")]
    [InlineData("music_restForBeats(BEATS=1)", 8, 60, "8")]
    [InlineData("move(1) music_playDrumForBeats(DRUM=music.drumBass, BEATS=0.25)", 32, 60, "8")] // drawing takes a slice
    [InlineData("call(beat)", 32, 60, "8")]
    [InlineData("music_restForBeats(BEATS=0.125)", 80, 100, "6")] // 2.25 slices each
    [InlineData("music_restForBeats(BEATS=0.5) wait(0.5)", 4, 60, "4.1332")] // each wait lasts 16 slices
    public void The_parts_of_a_song_stay_together(string part, int times, int tempo, string seconds)
    {
        // Doubled braces give single ones in an interpolated string, here those around the body of
        // repeat.
        using var project = new TestProject(
            $"flag music_setTempo(TEMPO={tempo}) repeat({times}) {{ {part} }} set(n, sensing_timer())",
            "define(beat) music_restForBeats(BEATS=0.25)");
        // The longest cases take 8 seconds, 240 slices, so 260 leave a margin.
        Assert.Equal(seconds, project.Flag().Slices(260)["n"]);
    }

    [Fact]
    public void A_note_is_heard_in_the_chosen_instrument()
    {
        using var project = new TestProject(
            "flag instrument(music_menu_INSTRUMENT(INSTRUMENT:music.instrumentFlute)) music_playNoteForBeats(NOTE=60, BEATS=0.25)");
        var audio = project.Audio;
        project.Flag().Frames(2);
        // Comes after the frames, because the script has to start the note first.
        audio.Listen(0.2);
        Assert.Equal(11, project.Cat.currentInstrument);
        Assert.True(audio.Left.Max() > 0.01);
        project.Cat.context.musicPlayManager.Dispose();
    }

    /// <summary>
    /// A null clip makes a sound that is known by name but has nothing to play.
    /// </summary>
    internal static SoundData Sound(string name, AudioClip? clip) =>
        new() { name = name, asset = new Asset(AssetType.Sound, name + ".wav", DataFormat.WAV, assetObj: clip) };

    /// <summary>Sounds that go on until they are stopped.</summary>
    private sealed class Player : IAudioEventManager
    {
        /// <summary>
        /// The clips that are sounding, each with the callback to run at its end. A clip is a key,
        /// so it sounds once at most.
        /// </summary>
        public Dictionary<AudioClip, Action?> Playing { get; } = [];

        public bool PlayAudioClip(Target target, AudioClip? clip, Action? endCallback)
        {
            // Must come before the new entry: it runs the callback of an earlier start of this
            // clip, which would otherwise be overwritten and leave its script waiting.
            StopAudioClip(clip);
            if (clip != null) Playing[clip] = endCallback;
            else endCallback?.Invoke();
            return clip != null;
        }

        public void StopAudioClip(AudioClip? clip)
        {
            // The entry is gone before the callback runs, so a callback that starts the same clip
            // again does not meet the old one.
            if (clip != null && Playing.Remove(clip, out Action? ended)) ended?.Invoke();
        }

        public void StopAllAudioEvent()
        {
            // Works on a copy of the keys, as stopping removes entries and a callback may add
            // some.
            foreach (AudioClip clip in Playing.Keys.ToArray()) StopAudioClip(clip);
        }

        /// <summary>
        /// Drops the callbacks without running them, unlike StopAllAudioEvent.
        /// </summary>
        public void DisposeClear() => Playing.Clear();

        public void Dispose() => DisposeClear();

        public void UpdatePitch(Target target, float pitch) { }

        public void UpdatePan(Target target, float pan) { }

        public void UpdateVolume(Target target, float volume) { }
    }
}
