namespace Toolkit;

/// <summary>One selector with what it sets. A list of selectors makes several rules that share their values.</summary>
internal sealed class StyleRule(Selector selector, StyleBlock block, CustomValue[] customValues, int order)
{
    public Selector Selector { get; } = selector;
    public StyleBlock Block { get; } = block;

    /// <summary>Values of the properties that begin with "--".</summary>
    public CustomValue[] CustomValues { get; } = customValues;

    /// <summary>Place in the sheet.</summary>
    public int Order { get; } = order;
}
