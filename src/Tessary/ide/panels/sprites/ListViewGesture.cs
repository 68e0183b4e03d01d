using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Drags one item of a list: its picture follows the pointer, and the other items make room. The owner changes its data.</summary>
internal sealed class ListViewGesture : IDisposable
{
    private const float PictureSide = 76;

    private readonly Context context;
    private readonly VerticalGirdListView listView;
    private readonly VisualElement? _root;
    private RoundedElementViewWithImage? hoverItem;
    private Vector2 mouseDownXY;
    private Vector2 offest; // from the pointer to the corner of the picture
    private int _firstIndexInView;

    public ListViewGesture(Context context, VerticalGirdListView listView)
    {
        (this.context, this.listView, _root) = (context, listView, context.uiManager.Root);
        RegisterEvents();
    }

    /// <summary>Called at any release while the gesture is armed; <see cref="isDraggingItem"/> tells a drag from a tap.</summary>
    public Action? PointerUpCallBack { get; set; }

    /// <summary>Called when the picture appears.</summary>
    public Action? StartDragCallBack { get; set; }

    public int currentListItemIndex { get; private set; }

    /// <summary>Armed by <see cref="StartDrag"/>.</summary>
    public bool isStartDragging { get; private set; }

    /// <summary>The picture follows the pointer.</summary>
    public bool isDraggingItem { get; private set; }

    public RoundedElementViewWithImage HoverItem => hoverItem ??= MakeHoverItem();

    /// <summary>Where an item is after the one at <paramref name="from"/> has moved to <paramref name="to"/>.</summary>
    public static int IndexAfterMove(int index, int from, int to)
    {
        if (index == from) return to;
        if (from < index && index <= to) return index - 1;
        return to <= index && index < from ? index + 1 : index;
    }

    /// <summary>Arms the gesture. The drag begins when the pointer has moved a little.</summary>
    public void StartDrag(int index, Vector2 position, Texture? picture)
    {
        (currentListItemIndex, mouseDownXY, isStartDragging) = (index, position, true);
        _firstIndexInView = index - listView.GetLocIndexFromIndex(index);
        offest = -HoverItem.SetImage(picture) / 2;
        HoverItem.Display(false);
        listView.preventWheel = true;
    }

    public void ForceToShowHoverImage(Vector2 position) => updateIsDragging(position);

    /// <summary>Shows the dragged item in the place of another, and returns the index that it would have if dropped now.</summary>
    public int MoveOver(int index)
    {
        // Elements keep their old indices until the drop, so only the place in the view tells the new one.
        listView.ChangeItemOrderInView(currentListItemIndex, index);
        return _firstIndexInView + listView.GetLocIndexFromIndex(currentListItemIndex);
    }

    public void Cancel()
    {
        isDraggingItem = isStartDragging = listView.preventWheel = false;
        hoverItem?.SetImage(null);
        hoverItem.Display(false);
    }

    public void Dispose()
    {
        Cancel();
        _root?.UnregisterCallback<PointerMoveEvent>(HandleMove, TrickleDown.TrickleDown);
        listView.UnregisterCallback<WheelEvent>(HandleWheel, TrickleDown.TrickleDown);
        context.inputManager.MouseUpCallBack -= HandleUp;
        hoverItem?.RemoveFromHierarchy();
        hoverItem = null;
    }

    private void RegisterEvents()
    {
        _root?.RegisterCallback<PointerMoveEvent>(HandleMove, TrickleDown.TrickleDown);
        listView.RegisterCallback<WheelEvent>(HandleWheel, TrickleDown.TrickleDown);
        context.inputManager.MouseUpCallBack += HandleUp;
    }

    private RoundedElementViewWithImage MakeHoverItem()
    {
        var item = new RoundedElementViewWithImage
        {
            name = "HoverItem", pickingMode = PickingMode.Ignore, maxWidth = PictureSide, maxHeight = PictureSide,
        };
        item.AddStyleSheet(AssetLoad.LoadStyleSheet("HoverItem"));
        item.SetBorderColor(VEStaticData.HOVER_ITEM_BORDER_COLOR);
        _root?.Add(item);
        return item;
    }

    private void HandleMove(PointerMoveEvent e)
    {
        if (e.pointerType == PointerType.Mouse || !isStartDragging) return;
        if (isDraggingItem || Vector2.Distance(e.position, mouseDownXY) > VEStaticData.MOUSE_DRAG_RADIUS) updateIsDragging(e.position);
    }

    /// <summary>Scrolling would fill the dragged element with another item.</summary>
    private void HandleWheel(WheelEvent e)
    {
        if (!listView.preventWheel) return;
        e.StopImmediatePropagation();
        e.PreventDefault();
    }

    private void updateIsDragging(Vector2 position)
    {
        if (isStartDragging && !isDraggingItem && context.uiManager.StageAssetPanel is not { foldoutIsShowing: true })
        {
            HoverItem.Display(true);
            HoverItem.BringToFront();
            isDraggingItem = true;
            StartDragCallBack?.Invoke();
        }
        if (isDraggingItem) HoverItem.translate = position + offest;
    }

    private void HandleUp()
    {
        if (!isStartDragging) return;
        PointerUpCallBack?.Invoke();
        Cancel();
    }
}
