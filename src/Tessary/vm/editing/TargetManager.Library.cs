using Tessary.Core;
using Tessary.Projects;

namespace Tessary.VM;

internal sealed partial class TargetManager
{
    /// <summary>Gives the edited sprite a costume and puts it on.</summary>
    public void AddCostumeToCurrentTarget(CostumeData costume)
    {
        if (CurrentTarget is not { Sprite: { } sprite } target) return;
        sprite.addCostume(costume);
        target.CurrentCostume = target.CostumeCount - 1;
    }

    /// <summary>Gives the edited sprite a sound of the library, which may have to be downloaded first.</summary>
    /// <returns>False when the sound could not be had.</returns>
    public async Task<bool> AddSoundToCurrentTarget(SoundData sound)
    {
        // The child may choose another sprite meanwhile.
        if (CurrentTarget is not { } target) return false;
        using IDisposable? waiting = context.editorPanels.ShowLoading();
        var (success, loaded) = await LoadSound.LoadASound(sound, context);
        if (!success || target.Sprite == null) return false;
        target.addSound(loaded);
        context.editorPanels.SoundsChanged();
        return true;
    }

    /// <summary>The blocks of all scripts that can start.</summary>
    /// <param name="countTarget">Null for the whole project.</param>
    /// <param name="countInvisible">Also hidden sprites, and scripts that children don't see.</param>
    public int GetBlockCount(RenderedTarget? countTarget, bool countInvisible)
    {
        if (countTarget != null) return countTarget.blocks?.GetBlockCount(countInvisible) ?? 0;
        int count = 0;
        foreach (RenderedTarget target in targets)
        {
            if (!target.isOriginal || (target.targetStatus == Target.TargetStatus.HIDE && !countInvisible)) continue;
            count += GetBlockCount(target, countInvisible);
        }

        return count;
    }

    public void LanguageChange(Locale.LocaleLanguage language)
    {
        BroadcastMessageChangeLanguage();
        foreach (RenderedTarget target in targets)
        {
            if (target is { isOriginal: true, workspace: { } workspace }) workspace.Language = language;
        }
    }

    /// <summary>Removes messages that no script uses: the first one of each project has a name in the old language.</summary>
    public void BroadcastMessageChangeLanguage()
    {
        if (Stage is not { } stage) return;
        foreach (Variable message in stage.variables.Values.ToArray())
        {
            if (message.type != Variable.BROADCAST_MESSAGE_TYPE || targets.Exists(target => target.CheckVariableUsed(message.id))) continue;
            if (CurrentTarget?.workspace?.HistoryHasValue(message.id) == true) continue; // undo or redo would choose it again
            stage.variables.Remove(message.id);
            Variable.TableChanged();
        }
    }
}
