using Tessary.Blockwork;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>Whether the project has unsaved changes, and the question before they are lost.</summary>
internal sealed partial class UIManager
{
    private bool sb3Changed;
    private bool attributeGUIDirty;
    private ConfirmPanel? _changesQuestion;

    /// <summary>While set, changes don't count as the child's: the screen itself is changing.</summary>
    public bool preventToGreen { get; set; }

    /// <summary>Grows with every change, so that a save can tell whether it has all of them.</summary>
    public int ChangeCount { get; private set; }

    /// <summary>The project has unsaved changes.</summary>
    public bool Sb3Changed
    {
        get => sb3Changed;
        set
        {
            attributeGUIDirty = true;
            if (TopContainer is not { } bar || (value && preventToGreen)) return;
            if (value) ChangeCount++;
            sb3Changed = value;
            bar.ShowChanged(value);
        }
    }

    public LocalProjectFiles LocalFiles => field ??= new LocalProjectFiles(context);

    public bool HasOpenQuestion => _panel?.root.Q<ConfirmPanel>() is not null;

    /// <summary>Called in every frame: after a change, the attribute bar reads the edited sprite anew.</summary>
    public void UpdateAttributeGUI()
    {
        if (context.targetManager.CurrentTarget is { } target && (attributeGUIDirty || target.dragging)) target.UpdateAttributeInGUI();
        attributeGUIDirty = false;
    }

    /// <summary>Clears the mark, unless something has changed since the save began.</summary>
    /// <param name="changeCount"><see cref="ChangeCount"/> when the project was taken for saving.</param>
    public void MarkSaved(int changeCount)
    {
        if (changeCount == ChangeCount) Sb3Changed = false;
    }

    /// <summary>Goes on at once when nothing would be lost. Else it asks over whatever is open, be that another question.</summary>
    public void AskAboutChanges(LanguageId question, Action goOn)
    {
        _changesQuestion?.ClickCancel(); // the latest wish counts
        VisualElement? focused = _panel?.focusedElement;
        focused?.Blur(); // a text that is being typed counts too
        StoreOpenDrawing();
        if (!sb3Changed || IsPlayer || _panel is null)
        {
            goOn();
            return;
        }

        _changesQuestion = Scenes.ConfirmUtil.AddOverAll(_panel.root, new ConfirmPanel());
        _changesQuestion.Show(
            ConfirmPanel.ConfirmPanelType.BothBtn, context.Text(question), context.Text(LanguageId.confirm),
            context.Text(LanguageId.cancel), _ => goOn(), () => focused?.Focus());
    }
}
