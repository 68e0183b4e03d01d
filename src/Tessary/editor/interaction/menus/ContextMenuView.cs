/*
 * Draws the frame of the context menu and holds its items. A choice passes from the item through
 * OnItemClick to ItemClickEvent, whose listener looks the option up by id. While attached to a
 * panel, the view also listens for presses on the root and raises PressedOutside for those that
 * miss it. It doesn't close itself; ContextMenu does that on either event.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

internal sealed class ContextMenuView : MenuView
{
    public new const string newUssClassName = "blockwork-context-menu";
    public const float PADDING = 4, BORDER_WIDTH = 1, BORDER_RADIUS = 4;

    private static readonly SKColor BORDER_LIGHT_COLOR = new(204, 204, 204), BORDER_COLOR = new(102, 102, 102);

    /// <summary>
    /// The root on which OnPress was registered, kept so that detaching unregisters it from the
    /// same element.
    /// </summary>
    private VisualElement? _window;

    public ContextMenuView()
    {
        AddToClassList(newUssClassName);
        this.AddStyleSheet(AssetLoad.LoadStyleSheet("ContextMenuUss"));
        style.position = Position.Absolute;
        // Runs after the base constructor and so replaces its MIN_WIDTH.
        style.minWidth = WIDTH;
        style.backgroundColor = SKColors.White;
        style.paddingTop = style.paddingBottom = PADDING;
        style.SetBorderWidth(BORDER_WIDTH);
        style.SetBorderRadius(BORDER_RADIUS);
        style.borderTopColor = style.borderLeftColor = BORDER_LIGHT_COLOR;
        style.borderBottomColor = style.borderRightColor = BORDER_COLOR;
        RegisterCallback<AttachToPanelEvent>(OnAttached);
        RegisterCallback<DetachFromPanelEvent>(OnDetached);
    }

    /// <summary>Raised with the id of the chosen item.</summary>
    public event Action<int>? ItemClickEvent;

    public event Action? PressedOutside;

    public static float WIDTH => VEStaticData.isDravo ? 355 : 186;

    /// <summary>Where the pointer was when the menu opened.</summary>
    public Vector2 Origin { get; init; }

    public void AddAMenuItem(int id, string? content, bool enable)
    {
        var item = new ContextMenuItemView { name = FormattableString.Invariant($"{id}") };
        item.SetContent(id, content);
        // A disabled option still takes up a row, so ids and heights stay in line with the option
        // list.
        item.SetEnabled(enable);
        item.ItemClickEvent += OnItemClick;
        Add(item);
    }

    /// <summary>Known before it is laid out.</summary>
    public Vector2 GetEstimatedSize() =>
        new Vector2(WIDTH, MathF.Min(MAX_HEIGHT, childCount * ContextMenuItemView.HEIGHT) + 2 * PADDING) + new Vector2(2 * BORDER_WIDTH);

    private void OnItemClick(int id, string text) => ItemClickEvent?.Invoke(id);

    private void OnAttached(AttachToPanelEvent e)
    {
        _window = panel?.root;
        // Trickling down, the root sees the press before the element under it does, which
        // therefore can't hide it by stopping the event.
        _window?.RegisterCallback<PointerDownEvent>(OnPress, TrickleDown.TrickleDown);
    }

    private void OnDetached(DetachFromPanelEvent e) => _window?.UnregisterCallback<PointerDownEvent>(OnPress, TrickleDown.TrickleDown);

    private void OnPress(PointerDownEvent e)
    {
        // Presses on the items or the frame are left to the menu itself.
        if (!Contains(e.target)) PressedOutside?.Invoke();
    }
}
