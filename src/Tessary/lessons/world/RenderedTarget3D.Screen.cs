using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Simulation3D;
using Toolkit;

namespace Tessary.VM;

/// <summary>What is shown around the model: its speech and the editor's frame.</summary>
internal sealed partial class RenderedTarget3D
{
    private const float LeastMovement = 0.01f;

    /// <summary>Null while it says nothing, and for a sprite without a model, which has its bubble on the flat stage.</summary>
    public WorldBubble? TextBubble3D { get; private set; }

    /// <summary>Inside out without a model.</summary>
    public Box3D BoundingBox => Get3DModelObject()?.Bounds ?? Box3D.Empty;

    /// <summary>Where the model is seen, in stage units from its bottom left corner on.</summary>
    public Rect RectInStageCoord
    {
        get
        {
            if (context.stageWorld is not SimulationScene scene || BoundingBox is not { IsEmpty: false } box) return Rect.Zero;
            SKRect seen = scene.Camera.View.Project(box), stage = scene.StagePlace;
            float units = Rectangle.StageWidth / stage.Width;
            return new((seen.Left - stage.MidX) * units, (stage.MidY - seen.Bottom) * units, seen.Width * units, seen.Height * units);
        }
    }

    public override void ShowTextBubble(Bubble.EBubbleType type, string text, int frames = -1, double duration = -1)
    {
        base.ShowTextBubble(type, text, frames, duration);
        ChooseBubble();
    }

    public override void RemoveTextBubble()
    {
        base.RemoveTextBubble();
        TextBubble3D = null;
    }

    public void UpdateTextBubble3D(Node3D model)
    {
        if (TextBubble3D?.Follow(model.Position, visible) == true) context.targetManager.OnLookChanged();
    }

    public void UpdateSelectFrameUI(Vector3 movement)
    {
        if (movement.Length() > LeastMovement && context.targetManager.CurrentTarget == this) context.editorPanels.ModelMoved();
    }

    private void ChooseBubble()
    {
        if (textBubble is null) return;
        textBubble.IsOnFlatStage = Renderable || isStage;
        TextBubble3D = textBubble.IsOnFlatStage ? null : TextBubble3D ?? new WorldBubble(textBubble);
    }
}
