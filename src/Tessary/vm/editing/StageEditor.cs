/*
 * Relays stage changes to the screen, panels, palette and block events, and keeps no state beyond
 * the context.
 */
using Tessary.Blockwork;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>Passes changes on the stage on to the editor.</summary>
internal sealed class StageEditor(Context context) : IStageEditor
{
    public void ProjectChanged()
    {
        context.screen.Sb3Changed = true;
        context.toolbox.RequestRefresh();
    }

    public void CostumeChanged(RenderedTarget target) => context.editorPanels.CostumeChanged(target);

    public void RotationStyleChanged(RenderedTarget target)
    {
        // The panel shows the edited target alone, so another sprite's change must not reach it.
        if (target == context.targetManager.CurrentTarget) context.editorPanels.SetDirStyle(target.RotaionMode);
    }

    /// <summary>
    /// Goes through the manager, whose flag keeps two palette builds from overlapping.
    /// </summary>
    public void RefreshToolbox(bool showFlyout) => context.targetManager.RefreshToolbox(showFlyout, languageChanged: false);

    public void VariableCreated(Variable variable) => Events.Fire(new EventsVarCreate(variable));

    public void VariableRenaming(Variable variable, string newName) => Events.Fire(new EventsVarRename(variable, newName));
}
