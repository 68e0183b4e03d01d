/*
 * Keeps the sounds that a sprite shares with its clones; renaming and reordering change the list
 * in place, then report the project as changed.
 */
using Tessary.Core;
using Tessary.Projects;

namespace Tessary.VM;

internal sealed partial class Sprite
{
    public readonly List<SoundData> sounds = [];

    /// <summary>A new array.</summary>
    public SoundData[] getSounds() => [.. sounds];

    /// <summary>An empty record when there is no such sound.</summary>
    public SoundData getSound(int index) => IsIndexOf(sounds, index) ? sounds[index] : default;

    /// <summary>Returns the name finally given, which no other sound has.</summary>
    public string SetSoundsName(int index, string name)
    {
        if (!IsIndexOf(sounds, index)) return name;
        var sound = sounds[index];
        string oldName = sound.name;
        if (name == oldName) return name;
        // The sound's own old name doesn't count as taken.
        sound.name = StringUtil.unusedName(name, sounds.Select(other => other.name).Where(other => other != oldName));
        // The record is a value, so the renamed copy must go back into the list.
        sounds[index] = sound;
        context.targetManager.OnSoundNameChange(oldName, sound.name);
        context.tracker.Track_SoundNameChange(index);
        TargetDataChange();
        return sound.name;
    }

    public void ChangeSoundsOrder(int currentIndex, int targetIndex)
    {
        if (currentIndex == targetIndex) return;
        // The target index counts after the removal: moving 0 to 2 turns A, B, C into B, C, A.
        Move(sounds, currentIndex, targetIndex);
        TargetDataChange();
    }
}
