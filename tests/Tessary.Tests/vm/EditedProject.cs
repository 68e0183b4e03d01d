using Tessary.Blockwork;
using Tessary.IDEGUI;
using Tessary.Scenes;
using Tessary.Tests.Stage;
using Tessary.VM;

namespace Tessary.Tests.VM;

/// <summary>A stage and sprites that are edited on a screen in memory.</summary>
internal sealed class EditedProject : IDisposable
{
    private readonly WidgetUi _ui = new(); // first, because the stage sets its language
    private readonly TestStage _stage = new();

    public EditedProject()
    {
        Context.stageEditor = new StageEditor(Context);
        Context.uiManager = new UIManager(Context);
        Context.uiManager.Init(_ui.Panel);
    }

    public Context Context => _stage.Context;

    public TargetManager Targets => _stage.Manager;

    public RenderedTarget Stage => _stage.Stage;

    /// <summary>The text of the open dialog; null without one.</summary>
    public string? Question => Dialog?.MessageText.text;

    private ConfirmPanel? Dialog => Context.uiManager.Root!.Q<ConfirmPanel>();

    /// <param name="scripts">As <see cref="ScriptText"/> reads them.</param>
    public RenderedTarget Sprite(string name, params string[] scripts)
    {
        RenderedTarget sprite = _stage.AddSprite(name);
        foreach (string script in scripts) ScriptText.Store(sprite, script);
        return sprite;
    }

    /// <summary>Makes the sprite the edited one and gives what its workspace works with.</summary>
    public StageDataProvider Edit(RenderedTarget sprite)
    {
        Targets.ChangeTarget(sprite.Sprite, targetsListChanged: false, showFrameAnim: false);
        return (StageDataProvider)sprite.workspace!.DataBridge!;
    }

    /// <summary>Clicks the button that agrees.</summary>
    public void Confirm()
    {
        _ui.Step();
        _ui.Click(Dialog!.ConfirmBtn!);
    }

    public void Dispose()
    {
        Targets.Clear();
        Context.uiManager.Dispose();
        _ui.Dispose();
        _stage.Dispose();
    }
}
