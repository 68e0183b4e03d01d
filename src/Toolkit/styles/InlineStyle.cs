/*
 * Stores what code sets on an element and tells the element about changes. The block pairs the
 * values with a set of flags, and a value counts only while its flag is up. Setters end in
 * MarkSet, which calls OnInlineStyleSet; giving a property back ends in OnInlineStyleUnset.
 */
using SkiaSharp;

namespace Toolkit;

public sealed partial class InlineStyle
{
    private readonly VisualElement _owner;
    private readonly StyleBlock _block = new();

    internal InlineStyle(VisualElement owner) => _owner = owner;

    internal StyleBlock Block => _block;

    /// <summary>Gives a property back to the sheets. Null does the same, except for pictures.</summary>
    public void Unset(StyleProperty property)
    {
        if (!_block.Set.Remove(property)) return;
        // Clears the old value as well as the flag, since the getters of fontFamily and
        // backgroundImage read the field without checking the flag.
        StyleBlock.Copy(property, default, ref _block.Values);
        _owner.OnInlineStyleUnset();
    }

    /// <summary>All four margins; null unsets them.</summary>
    public void SetMargin(Length? all) => marginLeft = marginTop = marginRight = marginBottom = all;

    /// <summary>All four paddings; null unsets them.</summary>
    public void SetPadding(Length? all) => paddingLeft = paddingTop = paddingRight = paddingBottom = all;

    /// <summary>All four border widths; null unsets them.</summary>
    public void SetBorderWidth(float? all) =>
        borderLeftWidth = borderTopWidth = borderRightWidth = borderBottomWidth = all;

    /// <summary>All four border colours; null unsets them.</summary>
    public void SetBorderColor(SKColor? all) =>
        borderLeftColor = borderTopColor = borderRightColor = borderBottomColor = all;

    /// <summary>All four corners; null unsets them.</summary>
    public void SetBorderRadius(Length? all) =>
        borderTopLeftRadius = borderTopRightRadius = borderBottomRightRadius = borderBottomLeftRadius = all;

    /// <summary>Sets everything that <paramref name="block"/> sets.</summary>
    internal void TakeOver(StyleBlock block)
    {
        foreach (StyleProperty property in block.Set)
        {
            // Copies without comparing, so the owner is told even of values that were already the
            // same.
            StyleBlock.Copy(property, block.Values, ref _block.Values);
            MarkSet(property);
        }
    }

    private T? Get<T>(StyleProperty property, T value) where T : struct =>
        _block.Set.Contains(property) ? value : null;

    private void Set<T>(StyleProperty property, ref T field, T? value) where T : struct
    {
        if (value is not { } set)
        {
            Unset(property);
            return;
        }
        // Equality alone is not enough: a fresh flexGrow field already holds 0, yet setting 0 must
        // raise the flag.
        if (_block.Set.Contains(property) && EqualityComparer<T>.Default.Equals(field, set)) return;
        field = set;
        MarkSet(property);
    }

    private void SetPicture(Picture? value)
    {
        // The flag tells a picture set to null from one that was not set.
        if (_block.Set.Contains(StyleProperty.BackgroundImage) && Equals(_block.Values.box.backgroundImage, value)) return;
        _block.Values.box.backgroundImage = value;
        MarkSet(StyleProperty.BackgroundImage);
    }

    private void SetFontFamily(string? value)
    {
        // Null doubles as "not set" here, so comparing the field suffices.
        if (_block.Values.text.fontFamily == value) return;
        if (value == null)
        {
            Unset(StyleProperty.FontFamily);
            return;
        }
        _block.Values.text.fontFamily = value;
        MarkSet(StyleProperty.FontFamily);
    }

    private void MarkSet(StyleProperty property)
    {
        // The flag goes up first, so the owner finds the block complete when called.
        _block.Set.Add(property);
        _owner.OnInlineStyleSet(property);
    }
}
