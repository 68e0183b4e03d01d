using System.Numerics;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The scrolling list of the palette: blocks, headings and buttons below each other.</summary>
internal sealed partial class CustomListView : ScrollView, IDisposable
{
    private const float MOVE_ANIM_DURATION = 0.3f; // seconds
    private const float DravoWidth = 580;
    private const string drggerHideClassName = "DraggerHide";
    private const float SheetMargin = 12;

    /// <summary>The background of blocks that are wider than the list.</summary>
    private readonly VisualElement _sheet = new() { name = "Sheet" };

    private readonly TweenManager tm;
    private bool isShow;

    public CustomListView()
    {
        AddToClassList("FlyoutRoot");
        this.AddStyleSheet(UiAssetLink.StyleSheetOfBlockOption);
        style.width = width;
        canDrag = false; // gestures tell a drag that scrolls from one that takes a block
        horizontalScrollerVisibility = ScrollerVisibility.Hidden;
        contentViewport.style.overflow = Overflow.Visible; // a wide block sticks out instead of being cut
        ListPanel.AddToClassList("CustomListPanel");
        ListPanel.style.position = Position.Absolute;
        ListPanel.scale = new Vector2(Constants.BLOCK_SCALE_DEFAULT);
        hierarchy.Insert(0, _sheet);
        _sheet.Display(false);
        RegisterCallback<PointerEnterEvent>(_ => FitSheet());
        Add(VirtualPanel);
        Add(ListPanel);
        tm = TweenManager.Init(this);
        RegisterCallback<GeometryChangedEvent>(_ => SetBlockAreaHeight());
        verticalScroller.valueChanged += OnScroll;
    }

    public CustomListView(Context context) : this() => this.context = context;

    public event Action? ScrollInteractiveEvent;

    public Context? context { get; }

    /// <summary>What the open palette covers of the scripts.</summary>
    public float width { get; } = 290;

    public ToolBoxView? toolBoxView { get; set; }

    /// <summary>Empty; its height is how far the list scrolls.</summary>
    public VisualElement VirtualPanel { get; } = new() { name = "VirtualPanel", pickingMode = PickingMode.Ignore };

    /// <summary>Holds the entries, in the units of block views.</summary>
    public VisualElement ListPanel { get; } = new() { name = "ListPanel" };

    /// <summary>A closed palette stays laid out: its parent, which has no width, clips it away.</summary>
    public void DisplayBlocks(bool show, bool showAnim)
    {
        if (parent is not { } frame) return;
        tm.StopAll();
        if (VEStaticData.isDravo && showAnim && show != isShow) Slide(frame, show);
        else DisplayByOverFlow(frame, show);
        isShow = show;
        EnableInClassList(drggerHideClassName, !show);
        if (show && VEStaticData.isDravo) UpdateToolBoxSelectedIndex();
    }

    public void Dispose()
    {
        StopScroll();
        entryElements.Clear();
        ListPanel.Clear();
    }

    private void Slide(VisualElement frame, bool show)
    {
        Vector2 away = new(-DravoWidth, 0);
        frame.style.width = DravoWidth;
        frame.style.overflow = Overflow.Hidden;
        translate = show ? away : Vector2.Zero;
        tm.TweenUI(this).MoveTo(MOVE_ANIM_DURATION, show ? Vector2.Zero : away, Easing.CubicInOut)
            .Call(_ => DisplayByOverFlow(frame, show)).Start();
    }

    private void DisplayByOverFlow(VisualElement frame, bool show)
    {
        translate = Vector2.Zero;
        frame.style.width = 0;
        frame.style.overflow = show ? Overflow.Visible : Overflow.Hidden;
    }

    /// <summary>The sheet reaches beyond the longest block in sight.</summary>
    private void FitSheet()
    {
        if (VEStaticData.isDravo) return; // that palette is transparent
        Rect list = worldBound;
        float end = list.xMax;
        foreach (var (entry, _) in entryElements)
        {
            Rect place = entry.worldBound;
            if (place.xMax > end && place.yMax > list.y && place.y < list.yMax) end = place.xMax;
        }

        _sheet.Display(end > list.xMax);
        _sheet.style.width = end - list.xMax + SheetMargin;
    }

    private void OnScroll(float offset)
    {
        FitSheet();
        UpdateToolBoxSelectedIndex();
        ScrollInteractiveEvent?.Invoke();
    }
}
