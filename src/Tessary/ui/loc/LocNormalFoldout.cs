using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>
/// A pop-up list beside what opened it, closed by a choice or by a press elsewhere. Make a new one for each showing, set it
/// up, give it its <see cref="RootPanel"/>, then call one of the ShowList methods.
/// </summary>
internal class LocNormalFoldout : VisualElement
{
    private const string downClassName = "LocNormalFoldout__Down"; // it stands above its anchor, the arrow points down

    private VisualElement? _shadow;
    private VisualElement? _background;
    private VisualElement? _arrow;
    private VerticalGirdListView? _listView;
    private VisualElement? _rootPanel;
    private Vector2 _mousePos;
    private Rect? _rect;
    private (Vector2 Point, int Index)? _fixedAnchor;
    private bool _isPressedItem;

    public LocNormalFoldout()
    {
        AddToClassList("LocNormalFoldout");
        style.position = Position.Absolute;
        CreateElement();
        RegisterEvent();
    }

    /// <summary>Called with the index of the chosen item.</summary>
    public Action<int>? ListValueChangeCallBack { get; set; }

    /// <summary>Called when the pop-up closes; twice when that is by a choice.</summary>
    public Action? CloseFoldoutCallBack { get; set; }

    public float defaultItemHeight { get; set; } = 26;

    /// <summary>A longer list scrolls.</summary>
    public float defaultMaxHeight { get; set; } = 300;

    /// <summary>Items whose entry is false are hidden.</summary>
    public bool[]? hideLines { get; set; }

    public bool isUseArrow { get; set; }

    /// <summary>Centre the pop-up on its anchor.</summary>
    public bool isUseMiddle { get; set; }

    /// <summary>The pop-up has other content than a list.</summary>
    public bool isNoList { get; set; }

    public VisualElement Shadow => _shadow ??= AddPart(this, "Shadow");

    public VisualElement Background => _background ??= AddPart(Shadow, "Background");

    public VisualElement Arrow => _arrow ??= AddPart(this, "Arrow");

    public VerticalGirdListView ListView
    {
        get
        {
            if (_listView == null) Background.Add(_listView = new VerticalGirdListView());
            return _listView;
        }
    }

    /// <summary>The IDE's root puts the pop-up over everything else.</summary>
    public VisualElement? RootPanel
    {
        get => _rootPanel;
        set
        {
            _rootPanel = value;
            (value as IRootView)?.BubbleLayer.AddBubble(this);
        }
    }

    /// <summary>Places the pop-up below a rectangle of the panel, or above it where there is no room.</summary>
    public virtual void ShowPanel(Rect rect) => _rect = rect;

    /// <summary>Places the pop-up at a point. Only 6, its bottom left corner, is an anchor.</summary>
    public void UseFixedPosition(Vector2 pos, int anchorPointIndex) => _fixedAnchor = (pos, anchorPointIndex);

    public virtual void ShowList(Vector2 pos, IReadOnlyList<string>? data)
    {
        InitList();
        _mousePos = pos;
        SetItems(data);
    }

    /// <summary>A list of icons.</summary>
    public virtual void ShowList(Vector2 pos, IReadOnlyList<string> spritePaths, IReadOnlyList<string>? titleList)
    {
        InitList();
        _mousePos = pos;
        SetItems(spritePaths, titleList);
    }

    public virtual void Hide()
    {
        hideLines = null;
        CloseFoldoutCallBack?.Invoke();
        if (_rootPanel is IRootView root)
        {
            root.BubbleLayer.RemoveFromHierarchy();
            root.BubbleLayer = null;
        }
        RemoveFromHierarchy();
    }

    protected virtual void CreateElement() { }

    protected virtual void RegisterEvent()
    {
        focusable = true;
        RegisterCallback<GeometryChangedEvent>(_ => Show());
        RegisterCallback<PointerDownEvent>(e => e.StopPropagation()); // a press here is none outside
    }

    protected virtual void InitList() => ListView.makeItem = () => new LocNormalFoldoutItem();

    protected virtual void SetItems(IReadOnlyList<string>? data)
    {
        if (data != null) FillList(data, (item, i) => item.SetItem(i, data[i]));
    }

    protected virtual void SetItems(IReadOnlyList<string> spritePaths, IReadOnlyList<string>? titleList)
    {
        if (titleList != null) FillList(titleList, (item, i) => item.SetItem(i, spritePaths[i], titleList[i]));
    }

    /// <summary>Places the pop-up; called whenever its size has changed.</summary>
    protected virtual void Show()
    {
        Vector2 size = worldBound.size;
        if (_fixedAnchor is { } anchor)
        {
            if (anchor.Index == 6) translate = anchor.Point - new Vector2(0, size.Y);
            return;
        }
        Rect rect = _rect ?? new Rect(_mousePos.X, _mousePos.Y, 0, 0);
        float screenHeight = panel?.size.Y ?? float.PositiveInfinity;
        bool isAbove = rect.yMax + size.Y > screenHeight;
        float left = rect.center.X - (isUseMiddle ? size.X / 2 : 0);
        translate = new(left, isAbove ? rect.y - size.Y : rect.yMax);
        if (isUseArrow) EnableInClassList(downClassName, isAbove);
    }

    protected virtual void ItemPointerDown(PointerEvent e, int index) => _isPressedItem = true;

    protected virtual void ItemPointerUp(PointerEvent e, int index)
    {
        if (!_isPressedItem) return;
        ListValueChangeCallBack?.Invoke(index);
        Hide();
        CloseFoldoutCallBack?.Invoke();
    }

    private static VisualElement AddPart(VisualElement parent, string name)
    {
        VisualElement part = new() { name = name };
        part.AddToClassList(name);
        parent.Add(part);
        return part;
    }

    private void FillList(IReadOnlyList<string> items, Action<LocNormalFoldoutItem, int> fill)
    {
        ListView.ItemHeight = defaultItemHeight;
        ListView.bindItem = (element, i) =>
        {
            var item = (LocNormalFoldoutItem)element; // made by InitList
            item.PointerDownCallBack = ItemPointerDown;
            item.PointerUpCallBack = ItemPointerUp;
            fill(item, i);
            if (hideLines != null && i < hideLines.Length && !hideLines[i]) item.Display(false);
        };
        ListView.ItemsSource = (System.Collections.IList)items;
        ListView.ResetItems();
        if (defaultItemHeight * items.Count > defaultMaxHeight) Background.style.maxHeight = defaultMaxHeight;
    }
}
