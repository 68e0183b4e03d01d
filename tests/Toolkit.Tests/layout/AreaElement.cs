using System.Numerics;

namespace Toolkit.Tests;

/// <summary>Behaves like text: wants 100 x 20, and more height in less width.</summary>
internal sealed class AreaElement : VisualElement
{
    public float Area { get; set; } = 2000;

    public void Change(float area)
    {
        Area = area;
        MarkLayoutDirty();
    }

    protected override Vector2 MeasureContent(float availableWidth, float availableHeight)
    {
        float width = Math.Clamp(availableWidth, 1, 100);
        return new(width, Area / width);
    }
}
