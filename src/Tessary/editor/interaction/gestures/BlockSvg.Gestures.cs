/*
 * Lets a press on a block outside the palette start a gesture: BindPointer registers OnMouseDown
 * unless the workspace is read-only, and a press that is taken travels no further.
 */
using Toolkit;

namespace Tessary.Blockwork;

internal partial class BlockSvg
{
    public void OnMouseDown(PointerDownEvent evt)
    {
        if (!WorkspaceSVG.TakesPress(evt) || (Workspace as WorkspaceSVG)?.GetGesture(evt) is not { } gesture) return;
        gesture.HandleBlockStart(evt, this);
        evt.StopPropagation();
    }

    // In the palette a press goes to the flyout.
    partial void BindPointer()
    {
        if (!isInFlyout && Workspace is { Options.readOnly: false }) blockView?.RegisterCallback<PointerDownEvent>(OnMouseDown);
    }
}
