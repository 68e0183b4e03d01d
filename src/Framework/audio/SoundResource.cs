/*
 * Joins a decoded clip to its current plays. The plays of all resources share one list in
 * ProgramState, and each resource filters it by owner. NewInstance adds to it, and the engine's
 * frame update removes what has ended.
 */
using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>A loaded sound.</summary>
public sealed class SoundResource(AudioClip clip)
{
    public AudioClip sound => clip;

    public string path { get; init; } = "";

    private static List<SoundInstance> AllInstances => ProgramState.Of<State>().Instances;

    /// <summary>
    /// Evaluated lazily over the shared list, so a loop over it must not add or remove plays.
    /// </summary>
    private IEnumerable<SoundInstance> Instances => AllInstances.Where(instance => instance.resource == this);

    /// <summary>Forgets the plays that have ended.</summary>
    public static void UpdateAllInstances() => AllInstances.RemoveAll(static instance => !instance.IsPlaying);

    public SoundInstance NewInstance(Voice channel)
    {
        AllInstances.Add(new SoundInstance(this, channel));
        return AllInstances[^1];
    }

    public void RemoveInstance(SoundInstance instance) => AllInstances.Remove(instance);

    public void SetInstancesPaused(bool paused)
    {
        foreach (SoundInstance instance in Instances) instance.Paused = paused;
    }

    public void StopAll()
    {
        foreach (SoundInstance instance in Instances) instance.Stop();
        // Removal waits until the loop is over, since changing the list during it would throw.
        UpdateAllInstances();
    }

    public void Release() => StopAll();

    private sealed class State
    {
        public List<SoundInstance> Instances { get; } = new(32);
    }
}
