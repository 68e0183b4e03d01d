namespace Toolkit;

internal enum StyleNeed : byte
{
    None,
    /// <summary>The matching rules still hold; put their values together again.</summary>
    Apply,
    Match,
    MatchSubtree,
}

public partial class VisualElement
{
    private InlineStyle? _inlineStyle;
    private StyleSheetList? _styleSheets;

    internal ComputedStyle Computed = ComputedStyle.Default;

    internal StyleRule[] MatchedRules = [];

    /// <summary>What code sets on this element; beats every sheet.</summary>
    public InlineStyle style => _inlineStyle ??= new(this);

    /// <summary>What holds for the element after sheets, inheritance and layout.</summary>
    public ResolvedStyle resolvedStyle
    {
        get
        {
            StyleResolver.Ensure(this);
            return new(this);
        }
    }

    public CustomStyle customStyle
    {
        get
        {
            StyleResolver.Ensure(this);
            return new(MatchedRules);
        }
    }

    /// <summary>Sheets that hold for this element and everything in it. Of equal rules the nearest and last sheet wins.</summary>
    public StyleSheetList styleSheets => _styleSheets ??= new(this);

    internal StyleSheetList? OwnStyleSheets => _styleSheets;

    internal StyleBlock? InlineBlock => _inlineStyle?.Block;

    internal StyleNeed StyleNeed { get; set; } = StyleNeed.MatchSubtree;

    internal bool DescendantsNeedStyle { get; set; }

    internal ElementState States { get; private set; }

    internal void RequestStyle(StyleNeed need)
    {
        if (need > StyleNeed) StyleNeed = need;
        for (VisualElement? above = _parent; above is { DescendantsNeedStyle: false }; above = above._parent)
        {
            above.DescendantsNeedStyle = true;
        }
        panel?.RequestUpdate();
    }

    internal void SetState(ElementState state, bool isOn)
    {
        ElementState states = isOn ? States | state : States & ~state;
        if (states == States) return;
        States = states;
        OnSelectorPartChanged((int)state);
    }

    internal void OnInlineStyleSet(StyleProperty property)
    {
        // Code beats sheets, so the value holds at once, without matching anything.
        StyleBlock.Copy(property, style.Block.Values, ref Computed);
        OnComputedChanged(property);
    }

    internal void OnInlineStyleUnset() => RequestStyle(StyleNeed.Apply);

    private void OnComputedChanged(StyleProperty property)
    {
        if (property <= StyleProperty.Display)
        {
            MarkLayoutDirty();
            if (property is StyleProperty.Display or StyleProperty.Position) OnFlowChanged();
            return;
        }
        if (property >= StyleProperty.Translate)
        {
            // What the element shows stays the same, and so does a picture of it.
            OnTransformChanged();
            panel?.RequestRepaint();
            return;
        }

        if (property <= StyleProperty.TextShadow)
        {
            OnTextStyleChanged();
            foreach (VisualElement child in _children) child.RequestStyle(StyleNeed.Apply);
        }
        else if (property == StyleProperty.Overflow)
        {
            OnTransformChanged();
        }
        MarkDirtyRepaint();
    }

    /// <summary>Takes over newly resolved values. True when children inherit something else than before.</summary>
    internal bool SetComputed(in ComputedStyle values)
    {
        bool isLayoutNew = !Computed.layout.HoldsSameAs(values.layout);
        bool isTextNew = Computed.text != values.text;
        bool isBoxNew = Computed.box != values.box;
        if (!isLayoutNew && !isTextNew && !isBoxNew) return false;
        bool isFlowNew = Computed.layout.display != values.layout.display
            || Computed.layout.position != values.layout.position;
        Computed = values;
        if (isLayoutNew) MarkLayoutDirty();
        if (isFlowNew) OnFlowChanged();
        if (isTextNew) OnTextStyleChanged();
        if (isBoxNew) OnTransformChanged();
        MarkDirtyRepaint();
        return isTextNew;
    }

    /// <summary>Font, size or another inherited value changed: text must be measured again.</summary>
    protected virtual void OnTextStyleChanged()
    {
        if (Kind.MeasuresContent) MarkLayoutDirty();
    }

    private void OnSelectorPartChanged(params ReadOnlySpan<int> ids)
    {
        foreach (int id in ids)
        {
            if (id != 0) StyleReach.Apply(this, id);
        }
    }

    private void OnParentChanged()
    {
        RequestStyle(StyleNeed.MatchSubtree);
        OnFlowChanged();
    }

    /// <summary>The element came into the flow or left it, which concerns its siblings.</summary>
    private void OnFlowChanged()
    {
        _parent?.MarkLayoutDirty();
        _parent?.MarkContentChanged();
        MarkBoundsDirty();
    }
}
