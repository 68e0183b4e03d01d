using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>Gives the selected items another look. All changes while one colour pop-up is open are one step.</summary>
internal sealed class Restyling(PaintEditor context)
{
    private readonly Dictionary<SVGItem, SvgNode> _oldContents = [];

    public bool IsChangingColor { get; private set; }

    public void Begin() => IsChangingColor = true;

    /// <param name="restyle">Makes a new node and leaves the old one as it is.</param>
    public void Apply(Func<SvgNode, SvgNode> restyle)
    {
        foreach (SVGItem item in context.GetSelectedItems())
        {
            _oldContents.TryAdd(item, item.SVGContent);
            context.ChangeSVGItemContent(item, restyle(item.SVGContent));
        }

        if (!IsChangingColor) End();
    }

    public void End()
    {
        IsChangingColor = false;
        context.PushGroup(_oldContents.Select(old => context.MakeModifyCommand(old.Key, old.Value)));
        _oldContents.Clear();
    }

    public void ApplyVectorOutline() => Apply(node => node.Clone(context.VectorStrokeColor, context.VectorStrokeWidth));

    /// <summary>Each shape gets a gradient over its own extent. Only while a pop-up is open.</summary>
    public void ApplyFillGradient()
    {
        if (!IsChangingColor) return;
        Gradient fill = context.FillGradient;
        var (start, end) = fill.Ends;
        bool isPlain = fill.IsTransparent || fill.type == GradientType.Solid;
        Apply(node => isPlain ? node.Clone(Color32Utils.Normalize(start)) : node.Clone((int)fill.type, start, end, node));
    }
}
