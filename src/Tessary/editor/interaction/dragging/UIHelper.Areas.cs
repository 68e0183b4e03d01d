using System.Diagnostics.CodeAnalysis;
using Tessary.Proxy;
using Toolkit;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

/// <summary>The panels of the palette, and what a drag asks on every move.</summary>
internal static partial class UIHelper
{
    public static ToolBoxView? ToolboxListPanel
    {
        get => Find<ToolBoxView>();
        set => Keep(value);
    }

    public static DeleteAreaView? DeleteAreaView
    {
        get => Find<DeleteAreaView>();
        set => Keep(value);
    }

    public static HiddenBlockView? HiddenBlockView
    {
        get
        {
            HiddenBlockView? toggle = Find<HiddenBlockView>();
            toggle?.Init();
            return toggle;
        }
    }

    /// <summary>Those of the current skin. They lie over the scripts.</summary>
    public static VisualElement? ZoomButtons => Find<ZoomControlView>() ?? (VisualElement?)Find<ZoomToolKitView>();

    /// <summary>Whether the pointer is over the tabs, their right edge included. They light up while it is.</summary>
    public static DeleteAreaType isDeleteArea(PointerEvent? e)
    {
        if (!TellsPlace(e) || DeletePanel?.worldBound is not { } tabs) return DeleteAreaType.DELETE_AREA_NONE;
        var (x, y) = (e.position.X, e.position.Y);
        bool isOver = x >= tabs.x && x <= tabs.xMax && y >= tabs.y && y < tabs.yMax;
        DeleteAreaView?.SetHighlightHover(isOver);
        return isOver ? DeleteAreaType.DELETE_AREA_TOOLBOX : DeleteAreaType.DELETE_AREA_NONE;
    }

    /// <summary>
    /// Over the scripts, or over the tabs. Where the host fixes the blocks, the tabs delete nothing, and would hide what is put down there.
    /// </summary>
    public static bool isInsideBlocksArea(PointerEvent? e) =>
        TellsPlace(e) && (isDeleteArea(e) == DeleteAreaType.DELETE_AREA_NONE
            ? BlocksPanel?.worldBound.Contains(e.position) == true
            : !IDEProxy.StaticBlock);

    private static bool TellsPlace([NotNullWhen(true)] PointerEvent? e) =>
        e is PointerMoveEvent or PointerUpEvent or PointerDownEvent;
}
