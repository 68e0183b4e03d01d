/*
 * Shows one row of a pop-up list and passes pointer events on to its owner together with the row's
 * index. SetItem stores the index that later events carry, so a row reports 0 until it has been
 * called. The title and the icon are built when first asked for, so a row holds just the parts it
 * has needed. Handlers stop the events they pass on, which keeps them from the elements around the
 * row.
 */
using Engine;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>One line of a pop-up list: a title or an icon.</summary>
internal class LocNormalFoldoutItem : VisualElement, ISelectable
{
    private const string selectUssName = "LocNormalFoldoutItem__Selected";

    private VisualElement? _icon;
    private int _index;
    private bool _isPointerDown;

    public LocNormalFoldoutItem()
    {
        cursor = CursorShape.Hand;
        RegisterCallback<PointerDownEvent>(OnPointerDown);
        RegisterCallback<PointerUpEvent>(OnPointerUp);
        RegisterCallback<PointerOverEvent>(OnPointerOver);
    }

    /// <summary>Each receives the event and the item's index.</summary>
    public Action<PointerEvent, int>? PointerDownCallBack { get; set; }

    public Action<PointerEvent, int>? PointerUpCallBack { get; set; }

    public Action<PointerEvent, int>? PointerOverCallBack { get; set; }

    public VisualElement Icon
    {
        get
        {
            // Later reads return the inner element, not the background that holds it. Both ignore
            // the pointer, so a press on the picture lands on the row itself.
            if (_icon != null) return _icon;
            RoundedElementView background = new() { name = "IconBg", pickingMode = PickingMode.Ignore };
            background.Add(_icon = new VisualElement { name = "Icon", pickingMode = PickingMode.Ignore });
            Add(background);
            return _icon;
        }
    }

    public LocLabel Title => field ??= this.FindOrAddPart<LocLabel>("Title");

    public virtual void Select() => AddToClassList(selectUssName);

    public virtual void Unselect() => RemoveFromClassList(selectUssName);

    public virtual void SetItem(int index, string title)
    {
        _index = index;
        // An empty title leaves the old text standing and does not create the label.
        if (title.Length > 0) Title.SetText(title);
    }

    /// <summary>Shows only the icon; the title is for the owner.</summary>
    public void SetItem(int index, string iconPath, string title)
    {
        _index = index;
        // The index is already stored here, so a row without an icon path still reports its new
        // place, but keeps any picture it had.
        if (iconPath.Length == 0) return;
        Icon.SetImage(AssetLoad.LoadSprite(iconPath));
        if (iconPath.Contains("music")) Icon.SetLocBoundSize(21, 18); // a note is broader than the other icons
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        _isPointerDown = true;
        PointerDownCallBack?.Invoke(e, _index);
        e.StopPropagation();
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        if (e.pointerType == PointerType.Mouse || !_isPointerDown) return;
        PointerUpCallBack?.Invoke(e, _index);
        e.StopPropagation();
    }

    private void OnPointerOver(PointerOverEvent e)
    {
        PointerOverCallBack?.Invoke(e, _index);
        e.StopPropagation();
        e.PreventDefault();
    }
}
