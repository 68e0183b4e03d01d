/*
 * Shows one category as a tab and reports when it is chosen by touch or pen; both pointer handlers
 * pass over the mouse. SetItem can refill the same tab with another record, since it sets each
 * part anew. The children ignore picking, so presses land on the tab itself.
 */
using Engine;
using SkiaSharp;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The tab of one category: its colour or icon above its name.</summary>
internal sealed class BlockOptionItemView : VisualElement, ISelectable
{
    private const string SelectedClass = "selected";

    private readonly CircleElementView colorTag = new() { pickingMode = PickingMode.Ignore };
    private readonly VisualElement _plate = new() { name = "TagPlate", pickingMode = PickingMode.Ignore };
    private readonly VisualElement tagImage = new() { name = "TagImage", pickingMode = PickingMode.Ignore };
    private readonly Label tagName = new() { name = "TagName", pickingMode = PickingMode.Ignore };

    public BlockOptionItemView()
    {
        AddToClassList("block-option-item");
        (cursor, togglesOnClick) = (CursorShape.Hand, true);
        colorTag.AddToClassList("color-tag");
        tagImage.AddToClassList("image-tag");
        _plate.Add(tagImage);
        Add(colorTag);
        Add(_plate);
        Add(tagName);
        RegisterCallback<PointerDownEvent>(OnPointerDown);
        RegisterCallback<PointerUpEvent>(OnPointerUp);
    }

    public int index { get; private set; }

    /// <summary>Called with the index when a pointer is released on the tab, and false: the choice is not forced.</summary>
    public Action<int, bool>? ClickEventCallBack { get; set; }

    public Context? context { get; set; }

    public void SetItem(int index, CategoryMenuData record)
    {
        this.index = index;
        tagName.text = record.name;
        // Circle and plate exclude each other: without a sprite the circle shows, with one the
        // plate does.
        colorTag.Display(record.sprite == null);
        colorTag.SetColor(record.color);
        _plate.Display(record.sprite != null);
        tagImage.style.backgroundImage = record.sprite;
        tagImage.SetImageColor(record.color);
        // Any tint but pure white counts as pale.
        _plate.EnableInClassList("pale", record.color != (SKColorF)SKColors.White);
        tagImage.EnableInClassList("music", record.category == "music");
        tagImage.EnableInClassList("pen", record.category == "pen");
    }

    public void Select() => AddToClassList(SelectedClass);

    public void Unselect() => RemoveFromClassList(SelectedClass);

    private void OnPointerDown(PointerDownEvent e)
    {
        // Looks up the ToolBoxView at the moment of the press, so a tab outside one does nothing.
        if (e.pointerType != PointerType.Mouse && e.button == 0) FirstAncestorOrSelf<ToolBoxView>()?.OnCategoryPointerDown();
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        // Reports the index from the latest SetItem, so a reused tab answers for its present
        // category, not for the one it showed first.
        if (e.pointerType != PointerType.Mouse) ClickEventCallBack?.Invoke(index, false);
    }
}
