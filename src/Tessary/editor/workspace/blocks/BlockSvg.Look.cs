using SkiaSharp;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Colours, the greyed look, the glow of a running script, and the looks of a drag.</summary>
internal partial class BlockSvg
{
    private bool useFixedBorderColor;
    private float opacity = 1;

    public bool isBleak { get; private set; }

    /// <summary>Of a top block: its script glows.</summary>
    public bool isGlowingStack { get; private set; }

    public override void SetColour(SKColorF colour, SKColorF colourSecondary, SKColorF colourTertiary)
    {
        base.SetColour(colour, colourSecondary, colourTertiary);
        Recolour();
    }

    public void SetFiedColor(SKColorF color)
    {
        foreach (Input input in inputList)
        {
            foreach (Field field in input.fieldRow) field.SetColor(color);
        }
    }

    /// <summary>A block that is filled with a picked colour keeps a white edge.</summary>
    public void UseFixedBorderColor() => useFixedBorderColor = true;

    public override void BlockChangeToBleak(bool toBleak)
    {
        foreach (BlockSvg block in GetDescendants(false).Cast<BlockSvg>())
        {
            if (block.blockView is not { } view) continue;
            block.isBleak = toBleak;
            view.ChangeToBleak(toBleak);
            block.comment?.ChangeToBleak(toBleak);
            foreach (Input input in block.inputList)
            {
                input.outlinePath?.ChangeToBleak(toBleak);
                foreach (Field field in input.fieldRow) field.FieldChangeToBleak(toBleak);
            }

            if (!toBleak) block.Recolour();
        }
    }

    public override void UpdateGlowingStack(bool isGlowing)
    {
        if (Workspace == null || !IsHaveUI || isGlowing == isGlowingStack && isGlowing == isRunning) return;
        isGlowingStack = isGlowing;
        foreach (BlockSvg block in GetDescendants(false).Cast<BlockSvg>())
        {
            block.isRunning = isGlowing;
            block.ShowGlowOf(this);
        }
    }

    /// <summary>Where this block's glow lies; null for a reporter inside another block, which has none.</summary>
    public VisualElement? GetShadowLayer() =>
        parentBlock != null && outputConnection != null ? null : (GetRootBlock() as BlockSvg)?.blockView?.ShadowLayer;

    public void SetOpacity(float opacity) => this.opacity = opacity;

    public float GetOpacity() => opacity;

    /// <summary>Disabled blocks look like the others.</summary>
    public void UpdateDisabled() { }

    public void SetMouseThroughStyle(bool letMouseThrough) =>
        blockView?.EnableInClassList("blockworkDraggingMouseThrough", letMouseThrough);

    public void SetDeleteStyle(bool enable) => blockView?.EnableInClassList("blockworkDraggingDelete", enable);

    /// <summary>A halo shows that a drop would take this block's place.</summary>
    public void HighlightForReplacement(bool add) => ShowHalo(blockView, add);

    /// <summary>A halo shows that a drop would fill this empty input.</summary>
    public void HighlightShapeForInput(Connection conn, bool add) => ShowHalo(GetInputWithConnection(conn)?.outlinePath, add);

    private static void ShowHalo(BlockView? view, bool isShown)
    {
        if (isShown) view?.ShowShadow();
        else view?.HideShadow();
    }

    private void Recolour()
    {
        if (blockView is not { } view || IsInsertionMarker()) return;

        // A teacher sees which blocks are disguised.
        bool standsOut = isFake && Workspace?.DataBridge?.TeacherMode() == true;
        SKColorF own = realtype == Constants.PROCEDURES_PROTOTYPE_BLOCK_TYPE ? GetColourSecondary() : GetColour();
        if (own.Alpha == 0) own = SKColors.White; // the block around a picked colour has none of its own
        SKColorF ground = standsOut ? new SKColorF(0, 1, 1) : own.Solid();
        view.ChangeImageColor(ground);
        view.ChangeBorderColor((IsShadow() ? parentBlock ?? this : this).GetColourTertiary(), useFixedBorderColor);
        view.ChangeInk(ground);
        SetFiedColor(ground);
    }

    private void ShowGlowOf(BlockSvg root)
    {
        if (blockView is not { } view) return;
        bool glows = root.isGlowingStack && (root == this || outputConnection == null);
        if (!glows)
        {
            view.RemoveShadow(BlockShadow.ShadowType.Yellow);
            return;
        }

        view.AddShadow(BlockShadow.ShadowType.Yellow, root.blockView?.ShadowLayer);
        view.UpdateShadowSize();
    }
}
