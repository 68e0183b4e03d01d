using System.Text;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>
/// A node of an editable drawing: a group of nodes, or one path, text or image. Nodes know their children only, so one
/// node may stand in several trees.
/// </summary>
public sealed partial class SvgNode
{
    /// <summary>In drawing order, the backmost first. Null until the first child is added.</summary>
    public List<SvgNode>? children;
    public SvgMatrix transform = SvgMatrix.identity;
    public SvgGraphics? graph;
    public bool visible = true;

    /// <summary>
    /// Of a group as a whole, so that its shapes don't show through each other. Whoever takes the group apart calls
    /// <see cref="ShareOpacity"/> first.
    /// </summary>
    public float opacity = 1;

    /// <summary>An emptied group is still a group.</summary>
    public bool IsGroup => children != null;
    public bool IsPath => graph is SvgPath;
    public bool IsImage => graph is SvgImage;
    public bool IsText => graph is SvgText;

    public void AddChild(SvgNode? child)
    {
        if (child != null) (children ??= []).Add(child);
    }

    public void AddChildAt(SvgNode? child, int index)
    {
        if (child != null) (children ??= []).Insert(index, child);
    }

    /// <summary>0 as well when it is no child; that is logged.</summary>
    public int GetChildIndex(SvgNode child) => Math.Max(0, FindChild(child));

    public void RemoveChild(SvgNode? child)
    {
        if (child != null) children?.Remove(child);
    }

    public void SetChildIndex(SvgNode? child, int index)
    {
        if (child == null || children == null || index < 0 || index >= children.Count) return;
        if (children.Remove(child)) children.Insert(index, child);
    }

    public void ReplaceChild(SvgNode? child, SvgNode? newChild)
    {
        if (child == null || newChild == null || children == null) return;
        int index = children.IndexOf(child);
        if (index >= 0) children[index] = newChild;
    }

    public void RemoveAllChildren() => children?.Clear();

    public void BringToFront(SvgNode child) => MoveChild(child, _ => int.MaxValue);

    public void SendToBack(SvgNode child) => MoveChild(child, _ => 0);

    public void BringForward(SvgNode child) => MoveChild(child, index => index + 1);

    public void SendBackward(SvgNode child) => MoveChild(child, index => index - 1);

    public SvgNode Clone() => CloneWith(node => node.Clone(), graphic => graphic.Clone());

    public SvgNode Clone(uint fillColor) => CloneWith(node => node.Clone(fillColor), graphic => graphic.Clone(fillColor));

    public SvgNode Clone(uint strokeColor, float strokeWidth) =>
        CloneWith(node => node.Clone(strokeColor, strokeWidth), graphic => graphic.Clone(strokeColor, strokeWidth));

    public SvgNode Clone(uint fillColor, uint strokeColor, float strokeWidth) =>
        CloneWith(node => node.Clone(fillColor, strokeColor, strokeWidth), graphic => graphic.Clone(fillColor, strokeColor, strokeWidth));

    public SvgNode Clone(int gradientType, uint color1, uint color2, SvgNode root) =>
        CloneWith(node => node.Clone(gradientType, color1, color2, root), graphic => graphic.Clone(gradientType, color1, color2, root));

    /// <summary>All graphics of the subtree, in drawing order.</summary>
    public IEnumerable<SvgGraphics> Graphics()
    {
        foreach (SvgGraphics inner in children?.SelectMany(child => child.Graphics()) ?? []) yield return inner;
        if (graph != null) yield return graph;
    }

    public void UnSelect()
    {
        foreach (SvgNode child in children ?? []) child.UnSelect();
        if (graph != null) graph.Selected = false;
    }

    public void EnumerateGradients(List<SvgGradient> gradients)
    {
        foreach (SvgNode child in children ?? []) child.EnumerateGradients(gradients);
        SvgGradient? gradient = graph switch
        {
            SvgPath { hasFill: true } path => path.gradient,
            SvgText text => text.gradient,
            _ => null,
        };
        if (gradient != null) gradients.Add(gradient);
    }

    /// <summary>Gives texts and images the outlines by which they are hit. Needed once after a drawing is loaded.</summary>
    public void InitRectBoundPath()
    {
        foreach (SvgNode child in children ?? []) child.InitRectBoundPath();
        if (graph is not (SvgImage or SvgText)) return;
        graph.rectBoundPath = SvgBezierPath.MakeRectangle(graph.CalcBoundingRect());
        TransformPoints(graph.rectBoundPath, transform);
    }

    /// <summary>Cuts the eraser's area out of every path.</summary>
    public void Erase(SvgPath eraserPath)
    {
        foreach (SvgNode child in children ?? []) child.Erase(eraserPath);
        if (graph is SvgPath path && eraserPath.paths != null) path.Subtract(eraserPath.paths);
    }

    /// <summary>Gives the group's opacity to its children.</summary>
    public void ShareOpacity()
    {
        foreach (SvgNode child in children ?? [])
        {
            if (child.IsGroup) child.opacity *= opacity;
            else if (child.graph != null) child.graph.opacity *= opacity;
        }
        opacity = 1;
    }

    /// <summary>Writes the tree as SVG elements. The root writes the gradients first, and a group only when it is faded.</summary>
    public void ExportSvg(StringBuilder sb, bool isRoot)
    {
        if (isRoot) ExportGradients(sb);
        if (children == null)
        {
            graph?.ExportSvg(sb, transform);
            return;
        }
        bool isGroup = !isRoot || opacity != 1;
        if (isGroup) sb.Append(opacity == 1 ? "<g>\n" : $"<g opacity=\"{SvgWriter.Number(opacity)}\">\n");
        foreach (SvgNode child in children) child.ExportSvg(sb, false);
        if (isGroup) sb.Append("</g>\n");
    }

    private void ExportGradients(StringBuilder sb)
    {
        var gradients = new List<SvgGradient>();
        EnumerateGradients(gradients);
        if (gradients.Count == 0) return;
        sb.Append("<defs>\n");
        for (int i = 0; i < gradients.Count; i++)
        {
            gradients[i].id = $"color-{i + 1}";
            gradients[i].ExportSvg(sb);
        }
        sb.Append("</defs>\n");
    }

    private SvgNode CloneWith(Func<SvgNode, SvgNode> cloneChild, Func<SvgGraphics, SvgGraphics> cloneGraphic)
    {
        var copy = new SvgNode { transform = transform, opacity = opacity, graph = graph == null ? null : cloneGraphic(graph) };
        foreach (SvgNode child in children ?? []) copy.AddChild(cloneChild(child));
        return copy;
    }

    private void MoveChild(SvgNode child, Func<int, int> target)
    {
        int index = FindChild(child);
        if (index < 0 || children == null) return;
        children.RemoveAt(index);
        children.Insert(Math.Clamp(target(index), 0, children.Count), child);
    }

    private int FindChild(SvgNode child)
    {
        int index = children?.IndexOf(child) ?? -1;
        if (index < 0) SvgLog.Error("Cannot find child");
        return index;
    }

    private static void TransformPoints(SvgBezierPath? path, SvgMatrix matrix)
    {
        foreach (SvgBezierPoint point in path?.points ?? []) point.Transform(matrix);
    }
}
