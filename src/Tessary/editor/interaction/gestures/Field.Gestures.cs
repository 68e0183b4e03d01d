using Toolkit;

namespace Tessary.Blockwork;

internal abstract partial class Field
{
    // The block around the field gets the press next, and starts the gesture.
    partial void StartGesture(PointerDownEvent e)
    {
        if (WorkspaceSVG.TakesPress(e)) (SourceBlock?.Workspace as WorkspaceSVG)?.GetGesture(e)?.SetStartField(this);
    }
}
