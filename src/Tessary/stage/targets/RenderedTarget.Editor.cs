using System.Numerics;
using Engine;
using SkiaSharp;

namespace Tessary.VM;

internal partial class RenderedTarget
{
    // A copy appears near the centre, but rarely on another one.
    private const double CopySpreadX = 100, CopySpreadY = 75;

    /// <summary>Updates the attribute panel and the palette with where the target is seen, also while it is dragged.</summary>
    public void UpdateAttributeInGUI()
    {
        var (x, y) = dragging ? (placement.X, placement.Y) : (X, Y);
        context.editorPanels.SetAttributes(x, y, Direction, Size, visible, GetName());
        context.toolbox.UpdateTargetTransform((float)x, (float)y);
    }

    /// <summary>The size of a frame around the rotation centre that holds the whole costume.</summary>
    public Vector2 GetEditorFrameSize() => costumeObject is not { } quad ? default : new Vector2(
        (quad.Width / 2 + Math.Abs(quad.CentreX)) * 2 * Math.Abs(placement.ScaleX),
        (quad.Height / 2 + Math.Abs(quad.CentreY)) * 2 * placement.ScaleY);

    /// <summary>The upright box around the costume where it is drawn, which differs from its bounds during a drag.</summary>
    public Rectangle GetCostumeObjectEngineBounds()
    {
        var box = getAABB(false);
        box.Move(placement.X - X, placement.Y - Y);
        return box;
    }

    /// <summary>That box in pixels from the stage's top left corner, shifted to where an overlay's tail attaches.</summary>
    /// <param name="scale">Pixels for each stage unit.</param>
    public SKRect GetAABBScreenRectTopLeft(float scale)
    {
        const float ShiftX = -30, ShiftY = 5;
        var box = GetCostumeObjectEngineBounds();
        float left = (float)(box.left - Rectangle.Stage.left) * scale, top = (float)(Rectangle.Stage.top - box.top) * scale;
        return SKRect.Create(left + ShiftX, top + ShiftY, (float)box.width * scale, (float)box.height * scale);
    }

    /// <summary>A picture of this target alone, hidden and faded ones included; null for an empty one.</summary>
    public Texture? GetOnlySelfTexture(bool clip) => context.renderHelper.StageViewCameraRender(getAABB(clip), this);

    /// <summary>
    /// A new sprite with copies of costumes, sounds, variables and scripts. The caller gives it to the target manager.
    /// Null once this target is disposed.
    /// </summary>
    public RenderedTarget? duplicate()
    {
        if (Sprite is null) return null;
        var copy = Sprite.duplicate().createClone(isStage);
        copy.X = MathUtil.DoubleRandom(-CopySpreadX, CopySpreadX);
        copy.Y = MathUtil.DoubleRandom(-CopySpreadY, CopySpreadY);
        copy.Direction = Direction;
        copy.draggable = draggable;
        copy.visible = visible;
        copy.CurrentCostume = CurrentCostume;
        copy.rotationStyle = rotationStyle;
        copy.setSize(Size);
        copy.setEffects(effects);
        copy.disguisedMap = new(disguisedMap);
        CopyData(copy);
        return copy;
    }

    private void CopyData(RenderedTarget copy)
    {
        var copies = duplicateVariables(fromClone: true);
        copy.variables = copies.Values.ToDictionary(variable => variable.id);
        copy.blocks = blocks?.Copy(copies.ToDictionary(entry => entry.Key, entry => entry.Value.id));
        copy.comments = comments.Values.Select(comment => comment.Copy(null)).ToDictionary(comment => comment.id);
    }
}
