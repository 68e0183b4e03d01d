/*
 * Holds a partial style: values for some properties, and the set of those that count. The readers
 * in StyleProperties fill a block by writing Values and adding to Set; StyleResolver then lays
 * blocks over a ComputedStyle with ApplyTo, the weakest rule first and the element's inline block
 * last. ApplyTo hands each property in Set to Copy, which moves that one field. What a block does
 * not set stays as it was in the target, and so several blocks can add up to one style.
 */
namespace Toolkit;

/// <summary>Values together with the note of which of them are set: one rule of a sheet, or what code sets on an element.</summary>
internal sealed class StyleBlock
{
    /// <summary>
    /// Decides what ApplyTo copies. A value written without its property here has no effect, and a
    /// property added here without a value overwrites the target with whatever Values holds.
    /// </summary>
    public PropertySet Set;
    /// <summary>
    /// Only fields whose property is in Set mean anything. An opacity of 0 that is in Set hides
    /// what weaker blocks gave; the same 0 outside Set just means that nothing was given.
    /// </summary>
    public ComputedStyle Values;

    /// <summary>
    /// Several blocks on one target must be applied from weak to strong, because the last writer of
    /// a property wins. If this block sets Width but not Height, the target keeps the height it
    /// had.
    /// </summary>
    public void ApplyTo(ref ComputedStyle target)
    {
        // The order within the set does not matter, since no two properties share a field in Copy.
        foreach (StyleProperty property in Set) Copy(property, Values, ref target);
    }

    /// <summary>
    /// Moves one property and does not look at any Set; the caller decides whether the value
    /// counts. The target is passed by ref so that the write lands in the caller's own variable.
    /// </summary>
    public static void Copy(StyleProperty property, in ComputedStyle from, ref ComputedStyle to)
    {
        // There is no default case: a member added to StyleProperty without a line here still
        // compiles and can be put in Set, but its value would silently not be copied.
        switch (property)
        {
            case StyleProperty.Width: to.layout.width = from.layout.width; break;
            case StyleProperty.Height: to.layout.height = from.layout.height; break;
            case StyleProperty.MinWidth: to.layout.minWidth = from.layout.minWidth; break;
            case StyleProperty.MinHeight: to.layout.minHeight = from.layout.minHeight; break;
            case StyleProperty.MaxWidth: to.layout.maxWidth = from.layout.maxWidth; break;
            case StyleProperty.MaxHeight: to.layout.maxHeight = from.layout.maxHeight; break;
            case StyleProperty.Left: to.layout.left = from.layout.left; break;
            case StyleProperty.Top: to.layout.top = from.layout.top; break;
            case StyleProperty.Right: to.layout.right = from.layout.right; break;
            case StyleProperty.Bottom: to.layout.bottom = from.layout.bottom; break;
            // Each edge is a property of its own, so a block that sets only the left margin leaves
            // the other three to weaker blocks.
            case StyleProperty.MarginLeft: to.layout.marginLeft = from.layout.marginLeft; break;
            case StyleProperty.MarginTop: to.layout.marginTop = from.layout.marginTop; break;
            case StyleProperty.MarginRight: to.layout.marginRight = from.layout.marginRight; break;
            case StyleProperty.MarginBottom: to.layout.marginBottom = from.layout.marginBottom; break;
            case StyleProperty.PaddingLeft: to.layout.paddingLeft = from.layout.paddingLeft; break;
            case StyleProperty.PaddingTop: to.layout.paddingTop = from.layout.paddingTop; break;
            case StyleProperty.PaddingRight: to.layout.paddingRight = from.layout.paddingRight; break;
            case StyleProperty.PaddingBottom: to.layout.paddingBottom = from.layout.paddingBottom; break;
            case StyleProperty.BorderLeftWidth: to.layout.borderLeftWidth = from.layout.borderLeftWidth; break;
            case StyleProperty.BorderTopWidth: to.layout.borderTopWidth = from.layout.borderTopWidth; break;
            case StyleProperty.BorderRightWidth: to.layout.borderRightWidth = from.layout.borderRightWidth; break;
            case StyleProperty.BorderBottomWidth: to.layout.borderBottomWidth = from.layout.borderBottomWidth; break;
            case StyleProperty.FlexBasis: to.layout.flexBasis = from.layout.flexBasis; break;
            case StyleProperty.FlexGrow: to.layout.flexGrow = from.layout.flexGrow; break;
            case StyleProperty.FlexShrink: to.layout.flexShrink = from.layout.flexShrink; break;
            case StyleProperty.FlexDirection: to.layout.flexDirection = from.layout.flexDirection; break;
            case StyleProperty.FlexWrap: to.layout.flexWrap = from.layout.flexWrap; break;
            case StyleProperty.JustifyContent: to.layout.justifyContent = from.layout.justifyContent; break;
            case StyleProperty.AlignItems: to.layout.alignItems = from.layout.alignItems; break;
            case StyleProperty.AlignSelf: to.layout.alignSelf = from.layout.alignSelf; break;
            case StyleProperty.AlignContent: to.layout.alignContent = from.layout.alignContent; break;
            case StyleProperty.Position: to.layout.position = from.layout.position; break;
            case StyleProperty.Display: to.layout.display = from.layout.display; break;
            // StyleResolver fills the text group from the parent before it applies blocks, so a
            // copy here replaces an inherited value.
            case StyleProperty.Color: to.text.color = from.text.color; break;
            case StyleProperty.Visibility: to.text.visibility = from.text.visibility; break;
            case StyleProperty.FontFamily: to.text.fontFamily = from.text.fontFamily; break;
            case StyleProperty.FontSize: to.text.fontSize = from.text.fontSize; break;
            // Sheets reach this field through both "font-style" and "font-weight", so either of
            // them in a stronger block replaces what a weaker one gave through the other.
            case StyleProperty.FontStyle: to.text.fontStyle = from.text.fontStyle; break;
            case StyleProperty.TextAlign: to.text.textAlign = from.text.textAlign; break;
            case StyleProperty.WhiteSpace: to.text.whiteSpace = from.text.whiteSpace; break;
            case StyleProperty.TextShadow: to.text.textShadow = from.text.textShadow; break;
            // The box group is not taken from the parent: without a copy here the element keeps
            // the value of ComputedStyle.Default.
            case StyleProperty.BackgroundColor: to.box.backgroundColor = from.box.backgroundColor; break;
            case StyleProperty.BackgroundImage: to.box.backgroundImage = from.box.backgroundImage; break;
            case StyleProperty.BackgroundTint: to.box.backgroundTint = from.box.backgroundTint; break;
            case StyleProperty.BackgroundScaleMode: to.box.backgroundScaleMode = from.box.backgroundScaleMode; break;
            case StyleProperty.BackgroundSlices: to.box.backgroundSlices = from.box.backgroundSlices; break;
            case StyleProperty.BorderLeftColor: to.box.borderLeftColor = from.box.borderLeftColor; break;
            case StyleProperty.BorderTopColor: to.box.borderTopColor = from.box.borderTopColor; break;
            case StyleProperty.BorderRightColor: to.box.borderRightColor = from.box.borderRightColor; break;
            case StyleProperty.BorderBottomColor: to.box.borderBottomColor = from.box.borderBottomColor; break;
            case StyleProperty.BorderTopLeftRadius: to.box.borderTopLeftRadius = from.box.borderTopLeftRadius; break;
            case StyleProperty.BorderTopRightRadius: to.box.borderTopRightRadius = from.box.borderTopRightRadius; break;
            case StyleProperty.BorderBottomRightRadius: to.box.borderBottomRightRadius = from.box.borderBottomRightRadius; break;
            case StyleProperty.BorderBottomLeftRadius: to.box.borderBottomLeftRadius = from.box.borderBottomLeftRadius; break;
            case StyleProperty.Opacity: to.box.opacity = from.box.opacity; break;
            case StyleProperty.Overflow: to.box.overflow = from.box.overflow; break;
            case StyleProperty.TextOverflow: to.box.textOverflow = from.box.textOverflow; break;
            case StyleProperty.Picking: to.box.picking = from.box.picking; break;
            case StyleProperty.Translate: to.box.translate = from.box.translate; break;
            case StyleProperty.Rotate: to.box.rotate = from.box.rotate; break;
            case StyleProperty.Scale: to.box.scale = from.box.scale; break;
            // The two halves of the origin are separate properties, though "transform-origin" in a
            // sheet adds both at once.
            case StyleProperty.TransformOriginX: to.box.transformOriginX = from.box.transformOriginX; break;
            case StyleProperty.TransformOriginY: to.box.transformOriginY = from.box.transformOriginY; break;
        }
    }
}
