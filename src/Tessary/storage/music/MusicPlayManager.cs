using Engine;
using Tessary.Core;
using Tessary.Scenes;
using static Tessary.VM.Zedavuz3MusicBlocks;

namespace Tessary.VM;

/// <summary>
/// Plays the drums and notes of the music blocks, and the note that is picked in an editor. It only starts them:
/// the blocks wait for their beats themselves.
/// </summary>
internal sealed class MusicPlayManager : IDisposable
{
    private const int CONCURRENCY_LIMIT = 30;
    private const double PickedNoteSeconds = 0.25;
    private const double DefaultTempo = 60;

    private readonly Context _context;
    private readonly Mixer _mixer;
    private readonly List<MusicPlayer> musicPlayerList = [];
    private int _concurrencyCounter;

    public MusicPlayManager(Context context, Mixer mixer)
    {
        _context = context;
        _mixer = mixer;
        IDEEventDispatcher.Instance.RegisterEvent(this, EventNameDef.PLAY_NOTE_FOR_PICKER, HandlePlayNoteForPicker);
    }

    /// <summary>Does nothing: a rest has no sound, and its block does the waiting.</summary>
    public void RestForBeats() { }

    /// <summary>Plays the whole sample, however many beats the block waits. Nothing for an unknown drum.</summary>
    public void PlayDrumForBeats(Target target, string drumId, double beats)
    {
        string file = MusicDrumInfo.GetDrumFileName(drumId);
        if (file.Length == 0 || AssetLoad.LoadMusic("drums/" + file) is not { } clip) return;
        if (GetIdleMusicPlayer(drumId) is not { } player) return;
        player.Start(drumId, clip, target.EngineVolume);
        Follow(player);
    }

    public void PlayNoteForBeats(Target target, OneInstrument? instrumentInfo, int note, double durationSec)
    {
        if (instrumentInfo == null || !(durationSec > 0)) return;
        int sample = instrumentInfo.samples[SelectSampleIndexForNote(note, instrumentInfo.samples)];
        if (AssetLoad.LoadMusic($"instruments/{instrumentInfo.dirName}/{sample}") is not { } clip) return;
        string name = $"{instrumentInfo.id}_{note}";
        if (GetIdleMusicPlayer(name) is not { } player) return;
        player.Start(name, Tuned(clip, note - sample), target.EngineVolume, durationSec, instrumentInfo.releaseTime);
        Follow(player);
    }

    /// <summary>Beats a minute; the stage holds them for all sprites.</summary>
    public double getTempo() => _context.targetManager.Stage?.tempo ?? DefaultTempo;

    public float BeatsToSec(double beats) => (float)(60 / getTempo()) * (float)beats;

    public static double ClampBeats(double beats) => Math.Clamp(beats, BEAT_MIN, BEAT_MAX);

    /// <summary>The highest sample that is not above the note, else the lowest.</summary>
    public static int SelectSampleIndexForNote(int note, IReadOnlyList<int> samples)
    {
        int index = samples.Count - 1;
        while (index > 0 && samples[index] > note) index--;
        return index;
    }

    /// <summary>The factor of speed for an interval in semitones.</summary>
    public static float RatioForPitchInterval(float interval) => MathF.Pow(2, interval / 12);

    /// <summary>Ends every sound, also a note whose time is not over.</summary>
    public void StopAll()
    {
        foreach (MusicPlayer player in musicPlayerList) player.Stop();
    }

    public void Dispose()
    {
        IDEEventDispatcher.Instance.UnRegisterObject(this);
        StopAll();
        musicPlayerList.Clear();
    }

    /// <summary>Null when too many play, or the same sound has only just been started.</summary>
    private MusicPlayer? GetIdleMusicPlayer(string musicName)
    {
        if (_concurrencyCounter > CONCURRENCY_LIMIT) return null;
        if (musicPlayerList.Exists(player => player.isStarting && player.musicName == musicName)) return null;
        if (musicPlayerList.FindLast(player => !player.isPlaying) is { } idle) return idle;
        var made = new MusicPlayer(new Voice(_mixer) { Group = AudioManager.StageGroup(_mixer) }, _context.clock);
        made.PlayEndCallback = () => _concurrencyCounter--;
        musicPlayerList.Add(made);
        return made;
    }

    /// <summary>The same samples, played faster or slower. A voice's own rate doesn't reach two octaves.</summary>
    private static AudioClip Tuned(AudioClip clip, int semitones)
    {
        double frequency = Math.Round(clip.Frequency * RatioForPitchInterval(semitones));
        return new AudioClip(clip.Name, clip.Data, clip.Channels, (int)Math.Clamp(frequency, 1, int.MaxValue));
    }

    private void Follow(MusicPlayer player)
    {
        _concurrencyCounter++;
        CoroutineAgent.StartCoroutineWithOutCreateInstance(player.Play());
    }

    private void HandlePlayNoteForPicker(params object?[] param)
    {
        if (_context.targetManager.CurrentTarget is not { } target || param is not [int note, ..]) return;
        PlayNoteForBeats(target, MusicInstrumentInfo.GetInstrumentInfo(target.currentInstrument), note, PickedNoteSeconds);
    }
}
