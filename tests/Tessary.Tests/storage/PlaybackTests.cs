/*
 * Plays sounds through block scripts, through a sprite's player and through the AudioManager, and
 * checks what is heard and when the end is told. The project tests build a HeardProject, add or
 * make a sound, let time pass with Listen, and then read the variable n, the recorded channels or
 * their callback counts. The scripts count in n, so its value shows whether a wait inside
 * playuntildone is over. The last test needs no project and drives the manager's pool of voices
 * directly.
 */
using Engine;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.Tests.Storage;

public class PlaybackTests
{
    // Each script plays half a second of a 440 Hz tone that reaches 0.8.
    [Theory]
    [InlineData("playuntildone(Tone)", 440, 0.8, 0.8, 0.5)]
    [InlineData("soundeffect(PITCH, 120) playuntildone(Tone)", 880, 0.8, 0.8, 0.25)]
    [InlineData("soundeffect(PITCH, -240) playuntildone(Tone)", 440, 0.8, 0.8, 0.5)] // backwards
    [InlineData("soundeffect(PITCH, -120) playuntildone(Tone)", 0, 0, 0, 0.5)] // stands still, and ends all the same
    [InlineData("soundeffect(PAN, -50) playuntildone(Tone)", 440, 0.8, 0.4, 0.5)]
    [InlineData("volume(25) playuntildone(Tone)", 440, 0.2, 0.2, 0.5)]
    [InlineData("play(Tone) soundeffect(PITCH, 120) playuntildone(Tone)", 880, 0.8, 0.8, 0.25)]
    [InlineData("clone(_myself_) playuntildone(Tone)", 440, 0.8, 0.8, 0.5)] // the clone changes only itself
    public void A_sprite_is_heard_as_it_is_set(string script, double hertz, double left, double right, double seconds)
    {
        // n turns 1 only after playuntildone lets the script go on. The second script gives clones
        // another pitch, side and volume, so the row with clone would miss its 440 Hz and 0.8 if a
        // clone's settings reached the sprite it came from.
        using var project = new HeardProject($"flag {script} set(n, 1)", "cloned soundeffect(PITCH, 60) soundeffect(PAN, 100) volume(10)");
        project.Cat.addSound(HeardProject.Sound("Tone", HeardProject.Tone(0.5)));
        // The end is caught between two looks at n: still 0 after the expected seconds, 1 after
        // 0.15 more. At pitch 120 the half second shrinks to 0.25, so the script must go on
        // between 0.25 and 0.4 seconds.
        const double before = 0.15; // settings take a slice each
        project.Flag().Listen(seconds);
        Assert.Equal("0", project["n"]);
        project.Listen(before);
        Assert.Equal("1", project["n"]);

        List<float> heard = project.Audio.Left;
        // The peak shows the volume of a side: volume 25 makes 0.8 * 0.25 = 0.2 on both, while pan
        // -50 halves the right side alone, to 0.4.
        Assert.Equal(left, heard.Max(), 0.01);
        Assert.Equal(right, project.Audio.Right.Max(), 0.01);
        // At pitch -120 no sample is loud, so FindIndex would give -1 and there would be no length
        // or wave to measure.
        if (hertz == 0) return;
        int first = heard.FindIndex(IsLoud), last = heard.FindLastIndex(IsLoud);
        Assert.InRange((last - first) / (double)Mixer.Frequency, seconds - 0.01, seconds + 0.04);
        // One upward crossing of zero is one wave. 4800 samples are a tenth of a second at 48000 a
        // second, hence the factor 10: 44 crossings make 440 Hz, and the tolerance of 20 allows
        // two crossings more or fewer.
        var end = heard.GetRange(last - 4800, 4800);
        Assert.Equal(hertz, end.Zip(end.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0) * 10, 20.0);
    }

    [Fact]
    public void Scripts_that_end_each_others_sound_do_so_once_a_frame()
    {
        const string script = "flag forever { playuntildone(Tone) change(n, 1) }";
        using var project = new HeardProject(script, script);
        project.Cat.addSound(HeardProject.Sound("Tone", HeardProject.Tone(0.5)));
        project.Clock.ReadingSeconds = 0.001; // else the frame would not end
        project.Flag().Listen(0.5);
        // Tone lasts as long as the whole listening, so undisturbed scripts could not reach 10.
        // The upper bound fails if the two set each other off again and again within a frame.
        Assert.InRange(int.Parse(project["n"]), 10, 60);
    }

    [Fact]
    public void A_sound_whose_file_is_missing_holds_up_no_script()
    {
        // A hundred waits have to pass within 0.1 seconds, so the missing sound may not cost a
        // frame per wait.
        using var project = new HeardProject("flag repeat(100) { playuntildone(Lost) } set(n, 1)");
        project.Cat.addSound(new SoundData { name = "Lost" });
        project.Flag().Listen(0.1);
        Assert.Equal("1", project["n"]);
    }

    [Theory]
    [InlineData("ends")]
    [InlineData("is stopped")]
    [InlineData("is stopped with all")]
    [InlineData("starts anew")]
    [InlineData("is forgotten")]
    [InlineData("ends with its scene")]
    [InlineData("was never there")]
    public void The_end_of_a_sound_is_told_once_when_it(string what)
    {
        using var project = new HeardProject();
        AudioClip? clip = what == "was never there" ? null : HeardProject.Tone(0.5);
        int ends = 0, others = 0;
        var player = project.Cat.audioEventManager!;
        // Without a clip the player answers false but still calls back, so whoever waits for the
        // end is let go.
        Assert.Equal(clip != null, player.PlayAudioClip(project.Cat, clip, () => ends++));
        // This one lasts 0.9 seconds and the test 0.8, so others stays 0 unless something cuts it
        // off. It shows that stopping the Cat's player leaves the Dog's alone.
        project.Sprite("Dog").audioEventManager!.PlayAudioClip(project.Cat, HeardProject.Tone(0.9), () => others++);
        project.Listen(0.2);
        switch (what)
        {
            case "is stopped": player.StopAudioClip(clip); break;
            case "is stopped with all": player.StopAllAudioEvent(); break;
            // The second start passes no callback, so the one that is counted belongs to the play
            // it replaced.
            case "starts anew": player.PlayAudioClip(project.Cat, clip, null); break;
            case "is forgotten": player.DisposeClear(); break;
            case "ends with its scene": project.Cat.context.Dispose(); break;
        }

        // After 0.2 of 0.5 seconds, stopping, replacing, disposing the context or having no clip
        // has already told the end. DisposeClear has not: its callback comes when the clip's time
        // is over.
        Assert.Equal(what is "ends" or "is forgotten" ? 0 : 1, ends);
        project.Listen(0.6);
        Assert.Equal((1, what == "ends with its scene" ? 1 : 0), (ends, others));
    }

    private static bool IsLoud(float sample) => Math.Abs(sample) > 0.05f;

    [Fact]
    public void Sounds_of_the_interface_play_side_by_side_and_a_voice_that_is_used_again_calls_back_only_its_own()
    {
        var clock = new TestClock();
        using var manager = new AudioManager(new TestAudio(clock).System, clock);
        var clip = new AudioClip("click", new float[1000], 1, 8000);
        var ended = new List<string>();
        Assert.Null(manager.PlayAudio(clip, () => ended.Add("silent skin")));

        manager.HasInterfaceSounds = true;
        Voice first = manager.PlayAudio(clip, () => ended.Add("first"))!;
        Assert.NotSame(first, manager.PlayAudio(clip, () => ended.Add("second")));
        // Stopping calls back "first" and frees the voice, which the next PlayAudio then takes
        // instead of a new one.
        manager.StopAudio(first);
        Assert.Same(first, manager.PlayAudio(clip, () => ended.Add("third")));
        Assert.NotSame(first, manager.GetAudioSource());
        first.Stop();

        // "second" is missing because its voice still plays, and "silent skin" because PlayAudio
        // gave null and dropped the callback while HasInterfaceSounds was off.
        Assert.Equal(["first", "third"], ended);
    }
}
