/*
 * Shows a tool's icon and reports its index when clicked. A click does not select the button; the
 * owner does that with Select and Unselect, after SetItem has filled it.
 */
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>One button of the tool palette.</summary>
internal sealed class PaintToolItem : VisualElement, ISelectable, ILanguageChange
{
    public const float Side = 48;

    public static readonly SKColor NormalTintColor = new(87, 94, 117);

    private const string SelectedClass = "paint-tool-item__selected";

    private readonly VisualElement _icon = new() { name = "Icon", pickingMode = PickingMode.Ignore };
    private PaintToolItemInfo _itemInfo;

    public PaintToolItem()
    {
        AddToClassList("paint-tool-item");
        this.SetLocBoundSize(Side, Side);
        var background = new VisualElement { name = "Background", pickingMode = PickingMode.Ignore };
        background.Add(_icon);
        Add(background);
        // Index and hint are read from _itemInfo at the time of use, so SetItem may be called
        // again without new manipulators. Before the first SetItem the index is 0.
        AddManipulator(new ButtonManipulator(() => ClickCallBack?.Invoke(_itemInfo.toolIndex)));
        AddManipulator(new HintManipulator(() => _itemInfo.hint));
    }

    /// <summary>Gets the tool's index.</summary>
    public Action<int>? ClickCallBack { get; set; }

    public void SetItem(PaintToolItemInfo info)
    {
        _itemInfo = info;
        _icon.style.backgroundImage = info.toolIcon;
        // Puts back the normal tint but leaves the selected class alone, so call Select after
        // SetItem, not before.
        _icon.style.backgroundTint = NormalTintColor;
    }

    public void Select()
    {
        // Tint and class change together here and in Unselect; the tint is set in code, so the
        // class alone would leave the icon in its old colour.
        _icon.style.backgroundTint = SKColors.White;
        AddToClassList(SelectedClass);
    }

    public void Unselect()
    {
        _icon.style.backgroundTint = NormalTintColor;
        RemoveFromClassList(SelectedClass);
    }

    /// <summary>It has no text.</summary>
    public void LanguageChange() { }

    public readonly record struct PaintToolItemInfo(int toolIndex, Picture? toolIcon, Phrase hint);
}
