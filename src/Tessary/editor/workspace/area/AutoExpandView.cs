using System.Numerics;
using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A layer of a canvas. Its box covers what lies in it, and its children keep their places while it grows.</summary>
internal class AutoExpandView : VisualElement
{
    public const string styleClassName = "blockwork-auto-expand-view";

    private readonly VisualElement m_contentContainer = new() { name = "content-container", pickingMode = PickingMode.Ignore };

    public AutoExpandView()
    {
        AddToClassList(styleClassName);
        pickingMode = PickingMode.Ignore;
        style.position = m_contentContainer.style.position = Position.Absolute;
        hierarchy.Add(m_contentContainer);
    }

    /// <summary>The colour has no effect.</summary>
    public AutoExpandView(SKColorF color) : this() { }

    /// <summary>The coordinates of this element are those of the workspace.</summary>
    public override VisualElement contentContainer => m_contentContainer;

    /// <summary>Takes the position as the result when it lies higher, or about as high and further left.</summary>
    public static void FindTopLeftPos(Vector2 pos, ref Vector2 result)
    {
        if (pos.Y < result.Y || (MathF.Abs(pos.Y - result.Y) <= 1 && pos.X < result.X)) result = pos;
    }

    /// <summary>Fits the layer to its children and returns what they cover.</summary>
    public virtual Rect OnResize()
    {
        Rect? union = null;
        for (int i = 0; i < childCount; i++)
        {
            Rect bounds = this[i].boundingBoxInParentSpace;
            union = union?.Union(bounds) ?? bounds;
        }
        Rect covered = union ?? Rect.Zero;
        this.SetLocBoundSize(covered.size);
        translate = covered.position;
        m_contentContainer.translate = -covered.position;
        return covered;
    }

    /// <summary>The corner of the topmost child.</summary>
    public Vector2 FindStartPos()
    {
        var best = new Vector2(float.MaxValue);
        foreach (VisualElement child in Children()) FindTopLeftPos(child.boundingBoxInParentSpace.position, ref best);
        return best;
    }

    public void AddTestBlock(VisualElement element) => Scatter(element, 4, 0, 1000);

    /// <summary>Adds coloured boxes at random places, to try scrolling and zooming without blocks.</summary>
    internal static void Scatter(VisualElement element, int count, int from, int to)
    {
        for (int i = 0; i < count; i++)
        {
            var box = new VisualElement();
            box.style.position = Position.Absolute;
            box.style.left = Random.Shared.Next(from, to);
            box.style.top = Random.Shared.Next(from, to);
            box.style.backgroundColor = new SKColor((uint)Random.Shared.Next()).WithAlpha(255);
            box.SetLocBoundSize(100, 30);
            element.Add(box);
        }
    }
}
