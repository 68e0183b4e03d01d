using Engine;
using Tessary.Projects;

namespace Tessary.VM;

[CodeInterpreter("sound_sounds_menu")]
internal sealed class Sound_Sounds_Menu_Cmdtor() : FieldCmdtor("SOUND_MENU");

/// <summary>Starts one of the sprite's sounds.</summary>
internal abstract class PlaySoundCmdtor : VoidCmdtor
{
    /// <summary>Null, with a warning, when the sprite has no sound of that name.</summary>
    protected static SoundData? Find(BlockSkeleton block, RenderedTarget target, string name)
    {
        SoundData? sound = target.GetSoundByName(name);
        if (sound == null)
            ScriptLog.Warn($"Audio {name} dose not has sound data at target {target.GetName()} with stage {target.isStage}");
        return sound;
    }

    /// <param name="whenEnded">Called in any case, at once when nothing can be played.</param>
    protected static void Play(BlockSkeleton block, RenderedTarget target, SoundData sound, Action? whenEnded)
    {
        if (target.audioEventManager is not { } player) // the sprite is gone
        {
            whenEnded?.Invoke();
            return;
        }

        var clip = sound.asset?.assetObj as AudioClip;
        if (!player.PlayAudioClip(target, clip, whenEnded))
            ScriptLog.Warn($"Audio {sound.name} with clip {clip?.Name} get null audio event");
    }
}

[CodeInterpreter("sound_play")]
internal sealed class Sound_Play_Cmdtor : PlaySoundCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        string name = TextReturn(block, "SOUND_MENU", util);
        if (Find(block, util.Target, name) is { } sound) Play(block, util.Target, sound, null);
    }
}

[CodeInterpreter("sound_playuntildone")]
internal sealed class Sound_Playuntildone_Cmdtor : PlaySoundCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        string name = TextReturn(block, "SOUND_MENU", util);
        if (Find(block, util.Target, name) is not { } sound || util.Runtime.GetProcessByUtil(util) is not { } process) return;
        ScriptInterpreter interpreter = util.Runtime.Interpreter;
        interpreter.Pause(process);
        process.util.playing = name; // whoever stops the script also stops the sound
        Play(block, util.Target, sound, () =>
        {
            process.util.playing = null;
            interpreter.Resume(process);
        });
        // Else two scripts that end each other's sound would do so without a pause.
        if (process.util.playing != null) process.util.YieldFrame = true;
    }
}

[CodeInterpreter("sound_stopallsounds")]
internal sealed class Sound_Stopallsounds_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        var manager = util.Target.context.targetManager;
        foreach (RenderedTarget target in manager.targets) target.audioEventManager?.StopAllAudioEvent();
        util.Target.context.musicPlayManager.StopAll();
    }
}
