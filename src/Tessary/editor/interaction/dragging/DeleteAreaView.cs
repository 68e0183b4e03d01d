using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Lies over the tabs while something is dragged, and shows that a drop there deletes it.</summary>
internal sealed class DeleteAreaView : VisualElement
{
    private const string HighlightClass = "delete-area__highlight";
    private const string HoverClass = "delete-area__highlight__hover";
    private const string LockClass = "delete-area__lock";

    private bool _isLock;

    public DeleteAreaView() =>
        this.AddStyleSheet(AssetLoad.LoadStyleSheet(VEStaticData.isDravo ? "DravoDeleteAreaViewUss" : "DeleteAreaViewUss"));

    /// <summary>The host lets nothing be added or deleted.</summary>
    public bool IsLock
    {
        get => _isLock;
        set
        {
            if (value) ClosePalette();
            EnableInClassList(LockClass, _isLock = value);
        }
    }

    /// <summary>Only the skin of the lessons has one.</summary>
    public TrashCanView? TrashCanView => Q<TrashCanView>();

    public void SetHighlight(bool on)
    {
        if (IsLock) return;
        EnableInClassList(HighlightClass, on);
        if (!on)
        {
            SetHighlightHover(false);
            TrashCanView?.FadeOutAnim();
            return;
        }

        ClosePalette();
        TrashCanView?.FadeInAnim();
        if (Q<Label>("DeleteHint") is { } hint) hint.text = Texts.DropToDelete.In(VEStaticData.LocaleLanguage);
    }

    public void SetHighlightHover(bool on)
    {
        if (on == ClassListContains(HoverClass)) return;
        EnableInClassList(HoverClass, on);
        TrashCanView?.OpenTrashCan(on);
    }

    private static void ClosePalette() => UIHelper.ToolboxListPanel?.ShowFlyout(false, showAnim: false);
}
