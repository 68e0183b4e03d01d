using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>What a line between two elements hangs on. Documents name it; it draws nothing.</summary>
internal sealed class LinkLine : VisualElement
{
    public VisualElement? parentAnchor { get; set; }

    public VisualElement? line { get; set; }

    public VisualElement? childAnchor { get; set; }

    public Vector2 startPoint { get; set; }

    public Vector2 endPoint { get; set; }

    // There is no line to grow or to move, so these do nothing.

    public void AddChild() { }

    public void ParentMove(Vector2 pos) { }

    public void ChildMove(Vector2 pos) { }
}
