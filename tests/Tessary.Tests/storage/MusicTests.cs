/*
 * Checks notes, drums and instruments by what comes out of the mixer. Each test makes a
 * HeardProject, starts sounds through the music manager or a script, lets frames pass with Listen,
 * and examines the left channel that was recorded. Listen adds to the same record each time, so
 * later checks look at its end. Pitch is measured by correlation, rhythm by the places where
 * silence breaks.
 */
using Engine;
using Tessary.VM;

namespace Tessary.Tests.Storage;

public class MusicTests
{
    [Theory]
    [InlineData(0, 69, 440, 0.5)] // between two samples of the piano
    [InlineData(11, 50, 146.83, 0.01)] // below the lowest of the flute
    [InlineData(11, 90, 1479.98, 0.01)] // above the highest
    [InlineData(3, 96, 2093, 0.5)] // three octaves above the only one of the guitar
    [InlineData(7, 55, 196, 0.1)] // cello
    [InlineData(16, 72, 523.25, 0.25)] // music box, which has one sample
    public void A_note_is_in_tune_and_fades_after_its_time(int instrument, int note, double hertz, double release)
    {
        using var project = new HeardProject();
        project.Music.PlayNoteForBeats(project.Cat, MusicInstrumentInfo.GetInstrumentInfo(instrument), note, 0.4);
        project.Listen(0.4);
        float[] sounding = [.. project.Audio.Left.Skip(2400)];
        // Tries seven pitches, each a third of a semitone apart, from a semitone below to one
        // above. For 440 the nearest rivals are about 431.6 and 448.6, and the middle one must
        // win.
        double strongest = Enumerable.Range(-3, 7).MaxBy(step => Strength(sounding, hertz * Math.Pow(2, step / 36.0)));
        Assert.Equal(0, strongest); // thirds of a semitone
        project.Listen(release + 0.05);
        Assert.True(project.Audio.Left.TakeLast(800).All(sample => sample == 0));
    }

    [Theory]
    [InlineData(60)]
    [InlineData(47)] // a display or machine of its own speed
    public void A_rhythm_keeps_the_time_of_the_scripts_for_a_minute(double framesPerSecond)
    {
        using var project = new HeardProject("flag forever { music_playDrumForBeats(DRUM=music.drumClaves, BEATS=0.25) }");
        // The 240th beat begins at 59.75 seconds and the next would at 60, so stopping at 59.9
        // gives a definite count.
        project.Flag().Listen(59.9, framesPerSecond);
        List<int> starts = [];
        for (int i = 0; i < project.Audio.Left.Count; i++)
        {
            // A sample that isn't silent starts a new beat only if more than a tenth of a second
            // has passed since the last start. This skips the rest of the same stroke, while beats
            // lie 0.25 seconds apart.
            if (project.Audio.Left[i] != 0 && (starts.Count == 0 || i - starts[^1] > Mixer.Frequency / 10)) starts.Add(i);
        }

        Assert.Equal(240, starts.Count);
        const double slice = 1 / 30.0; // each note begins with one
        const double early = 0.008; // so much before its time a slice may begin
        double[] delays = [.. starts.Select((start, i) => start / (double)Mixer.Frequency - i * 0.25)];
        // Only the spread of the delays counts, so a constant lag does no harm. At 60 frames a
        // second the limit is about 0.059 seconds, at 47 about 0.064.
        Assert.InRange(delays.Max() - delays.Min(), 0, slice + 1 / framesPerSecond + early + 0.001);
    }

    [Fact]
    public void The_same_drum_sounds_once_at_a_time_and_others_beside_it()
    {
        float once = Loudness("music.drumSnare");
        Assert.True(once > 0);
        // Two snares sounding together would add up to a higher peak, so an equal one means that a
        // single snare is heard.
        Assert.Equal(once, Loudness("music.drumSnare", "music.drumSnare"));
        Assert.NotEqual(once, Loudness("music.drumSnare", "music.drumCowbell"));
        Assert.Equal(0, Loudness("music.drumUnknown"));
        Assert.Equal((once, 0), (Loudness("1"), Loudness("19")));
    }

    /// <summary>
    /// Numbers in the text count from 1 and lose their fraction, so "2.9" becomes 2 and gives index
    /// 1. Numbers out of range fall back to index 0.
    /// </summary>
    [Theory]
    [InlineData("music.instrumentFlute", 11)]
    [InlineData("12", 11)]
    [InlineData("2.9", 1)]
    [InlineData("１２", 11)] // as Chinese input methods type it
    [InlineData("0", 0)]
    [InlineData("22", 0)]
    public void An_instrument_is_chosen_by_its_name_or_its_number(string text, int instrument)
    {
        using var project = new HeardProject($"flag instrument('{text}')");
        Assert.Equal(instrument, project.Flag().Listen(0.1).Cat.currentInstrument);
    }

    [Fact]
    public void Thirty_one_notes_sound_together_and_the_next_one_after_they_end()
    {
        using var project = new HeardProject();
        OneInstrument? organ = MusicInstrumentInfo.GetInstrumentInfo(2);
        // Notes 40 to 70 take up all 31 places without a sound, as volume is taken when a note
        // starts. Only the 32nd would be loud, so silence shows that it was turned away.
        project.Cat.Volume = 0;
        for (int note = 40; note < 71; note++) project.Music.PlayNoteForBeats(project.Cat, organ, note, 0.2);
        project.Cat.Volume = 100;
        project.Music.PlayNoteForBeats(project.Cat, organ, 72, 0.2);
        project.Listen(1);
        Assert.Equal(0, project.Audio.Left.Max());
        project.Music.PlayNoteForBeats(project.Cat, organ, 72, 0.2);
        project.Listen(0.2);
        Assert.True(project.Audio.Left.Max() > 0.05);
    }

    [Theory]
    [InlineData("stop(all)")]
    [InlineData("sound_stopallsounds()")]
    public void A_long_note_ends_when_everything_is_to_be_quiet(string order)
    {
        // Both scripts start with the flag. The first check comes before the order at 0.5 seconds,
        // the second at 0.8, when the note would otherwise still sound.
        using var project = new HeardProject("flag playnote(60, 3)", $"flag wait(0.5) {order}");
        Assert.True(project.Flag().Listen(0.4).Audio.Left.Max() > 0.05);
        project.Listen(0.4);
        Assert.Equal(0, project.Audio.Left.TakeLast(800).Max());
    }

    /// <summary>
    /// Gives the highest sample within a tenth of a second, from a new project each time, so that
    /// no drum of an earlier call is mixed in.
    /// </summary>
    private static float Loudness(params string[] drums)
    {
        using var project = new HeardProject();
        foreach (string drum in drums) project.Music.PlayDrumForBeats(project.Cat, drum, 1);
        project.Listen(0.1);
        return project.Audio.Left.Max();
    }

    /// <summary>How much of a frequency is in the sound.</summary>
    private static double Strength(float[] samples, double hertz)
    {
        // Sine and cosine are both summed, and their squares added, so that the result doesn't
        // depend on where in its swing the sound begins.
        double sine = 0, cosine = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            double angle = i * hertz * Math.Tau / Mixer.Frequency;
            double fade = Math.Sin(Math.PI * i / samples.Length); // without it, loud edges count for every frequency
            sine += samples[i] * fade * Math.Sin(angle);
            cosine += samples[i] * fade * Math.Cos(angle);
        }

        return sine * sine + cosine * cosine;
    }
}
