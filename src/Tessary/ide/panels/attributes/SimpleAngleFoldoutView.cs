/*
 * Puts a direction dial into a fold-out, keeps the fold-out from running past the right edge of
 * its root panel, and then calls a hook in which subclasses finish the showing.
 */
using System.Numerics;
using Tessary.Blockwork;

namespace Tessary.IDEGUI;

/// <summary>A pop-up with a direction dial.</summary>
internal class SimpleAngleFoldoutView : LocNormalFoldout
{
    public virtual AngleEditor AngleEditor { get; } = new();

    public void SetMoveArrowPosByAngle(float angle) => AngleEditor.SetCurrentAngle(angle);

    protected override void CreateElement()
    {
        isUseArrow = isUseMiddle = isNoList = true;
        Background.Add(AngleEditor);
        Arrow.BringToFront();
    }

    protected override void Show()
    {
        base.Show();
        // Without a RootPanel the width counts as infinite and nothing moves. A right edge at 1300
        // in a root 1280 wide shifts the pop-up 20 to the left.
        float beyondEdge = worldBound.xMax - (RootPanel?.layout.width ?? float.PositiveInfinity);
        if (beyondEdge > 0) translate -= new Vector2(beyondEdge, 0);
        RegisterEvent_Standby();
    }

    /// <summary>Called whenever the pop-up has been placed.</summary>
    protected virtual void RegisterEvent_Standby() { }
}
