namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>A node of an editable drawing: a group of nodes, or one path, text or image.</summary>
internal sealed partial class SvgNode
{
    /// <summary>In drawing order, the backmost first. Null until the first child is added.</summary>
    public List<SvgNode>? children;

    public void AddChild(SvgNode? child)
    {
        if (child != null) (children ??= []).Add(child);
    }
}
