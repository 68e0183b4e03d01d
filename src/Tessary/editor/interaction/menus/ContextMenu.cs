using System.Numerics;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>The one menu of the block editor, opened by a long press or the secondary button.</summary>
internal static partial class ContextMenu
{
    private const int DisposeDelayMs = 1000;
    private const float FrameHeight = 15; // beyond the items
    private const float ShadowReach = 28; // on each side

    /// <param name="callback">Null for an option that only closes the menu.</param>
    internal readonly record struct MenuOption(string? text, Action? callback, bool enabled);

    public static ContextMenuView? contextMenuView => Now.View;

    public static IReadOnlyList<MenuOption>? currentOptions => Now.Options;

    /// <summary>The block whose menu is open.</summary>
    public static BlockSvg? currentBlock
    {
        get => Now.Block;
        set => Now.Block = value;
    }

    /// <summary>Other pop-ups take the menu off the screen without asking.</summary>
    public static bool IsOpen => contextMenuView?.panel != null;

    private static State Now => SceneState.Of<State>();

    /// <summary>Without options no menu opens.</summary>
    public static void Show(Vector2 position, List<MenuOption>? options, LocaleLanguage language)
    {
        Hide();
        if (options is not { Count: > 0 } || UIHelper.RootPanel is not { } root) return;
        var view = new ContextMenuView { Origin = position };
        (Now.View, Now.Options) = (view, options);
        WidgetKit.Show(null, null, null, DisposeDelayMs);
        WidgetKit.GetContentView()?.Add(view);
        for (int i = 0; i < options.Count; i++) view.AddAMenuItem(i, options[i].text, options[i].enabled);
        view.style.height = ContextMenuItemView.HEIGHT * options.Count + FrameHeight;
        view.UpdateLayout(); // a long name makes it wider than estimated
        WidgetKit.PositionWithAnchor(
            root.worldBound, new Rect(position.X, position.Y, 0, 0), Vector2.Max(view.GetEstimatedSize(), view.layout.size));
        WidgetKit.GetContentView()?.Insert(0, ShadowOf(view.layout.size));
        view.ItemClickEvent += OnMenuItemClick;
        view.PressedOutside += Hide;
    }

    public static void Hide()
    {
        if (IsOpen) WidgetKit.Hide(optNoAnimate: true);
        (Now.View, Now.Options, Now.Block) = (null, null, null);
    }

    /// <summary>The menu closes first, so that the option is free to open something else.</summary>
    public static void OnMenuItemClick(int id)
    {
        Action? chosen = currentOptions?[id].callback;
        Hide();
        chosen?.Invoke();
    }

    private static VisualElement ShadowOf(Vector2 menu)
    {
        var shadow = new VisualElement { name = "MenuShadow", translate = new(-ShadowReach) };
        shadow.AddStyleSheet(AssetLoad.LoadStyleSheet("ContextMenuUss"));
        shadow.SetLocBoundSize(menu + new Vector2(2 * ShadowReach));
        return shadow;
    }

    private sealed class State
    {
        public ContextMenuView? View;
        public List<MenuOption>? Options;
        public BlockSvg? Block;
    }
}
