/*
 * Presents the pen drawing as a target that fills the stage and stays in place, with bounds,
 * matrix and size fixed and the pixels and drawing taken from the board.
 */
using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>Gives the pen layer its place among the targets, so that sprites touch its colours.</summary>
internal sealed class PenRenderedTarget : RenderedTarget
{
    private readonly Drawingboard _board;

    public PenRenderedTarget(Context context, Drawingboard board) : base(DRAW_TYPE.PEN, context)
    {
        _board = board;
        drawable.setPen(board);
        // Set once: the board refills this same texture, so touching sees the drawing as of the
        // last UpdateBoardTex.
        drawable.silhouette.setTexture(board.ReadableTexture);
        drawable.setSkinSize(Drawingboard.WIDTH, Drawingboard.HEIGHT);
    }

    public override Rectangle getAABB(bool clip) => Rectangle.Stage;

    public override Matrix3x2 GetModelMatrix() => Matrix3x2.Identity;

    public override Texture? getCostumeTexture() => _board.ReadableTexture;

    public override void Draw(SKCanvas canvas) => _board.Draw(canvas);
}
