/*
 * Puts a single label into the fold-out's background and takes the focus once the panel is shown.
 */
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A fold-out that shows one text.</summary>
internal sealed class AnswerFoldoutView : LocNormalFoldout
{
    private LocLabel? _label;

    public AnswerFoldoutView()
    {
        isUseArrow = isUseMiddle = isNoList = true;
        this.AddStyleSheet(IDEGUI.UiAssetLink.StyleSheetOfAnswerFoldoutUss);
    }

    public void SetText(string text)
    {
        // Made with the first text and reused afterwards, so repeated calls do not pile up labels.
        if (_label == null) Background.Add(_label = new LocLabel { unEllipsis = true });
        _label.SetText(text);
    }

    public override void ShowPanel(Rect rect)
    {
        base.ShowPanel(rect);
        Focus();
    }
}
