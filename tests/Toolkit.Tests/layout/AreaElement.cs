using System.Numerics;

namespace Toolkit.Tests;

/// <summary>Behaves like text: wants 100 x 20, and more height in less width.</summary>
internal sealed class AreaElement : VisualElement
{
    public float Area { get; set; } = 2000;

    protected override Vector2 MeasureContent(float availableWidth, float availableHeight)
    {
        float width = MathF.Min(100, availableWidth);
        return new(width, Area / width);
    }
}
