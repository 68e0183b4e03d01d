using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>An editor that shows itself in the drop-down pop-up.</summary>
internal interface IDropDownKitOwner
{
    Block? SourceBlock { get; }
}

/// <summary>The one pop-up beside a block or button. It holds a field's editor, a picker or a reporter's value.</summary>
internal static partial class DropDownKit
{
    /// <summary>The pop-up stays inside this element; without one, inside the window.</summary>
    public static VisualElement? mBoundsView
    {
        get => Current.Bounds;
        set => Current.Bounds = value;
    }

    /// <summary>Null while there is no screen.</summary>
    public static DropdownView? view => Current.View;

    public static IDropDownKitOwner? mOwner => Current.Owner;

    private static State Current => SceneState.Of<State>();

    public static void CreateView(VisualElement container)
    {
        if (view != null) return;
        Current.View = new DropdownView();
        Current.View.HideEvent += OnHideEvent;
        container.Add(Current.View);
    }

    public static VisualElement? GetContentView() => view?.contentContainer;

    public static void ClearContent() => view?.Clear();

    public static void SetColour(SKColorF backgroundColour, SKColorF borderColour) => view?.SetColor(backgroundColour, borderColour);

    public static void SetBoundsElement(VisualElement? boundsView) => mBoundsView = boundsView;

    /// <summary>Shows the pop-up below the first point, or above the second; both are in world coordinates.</summary>
    /// <param name="optOnHide">Called once when it has become hidden, while the content is still in it.</param>
    public static void Show(IDropDownKitOwner? owner, Vector2 primaryPos, Vector2 secondaryPos, Action? optOnHide = null)
    {
        (Current.Owner, Current.OnHide) = (owner, optOnHide);
        if (view is not { } popUp) return;
        popUp.Show(primaryPos, secondaryPos, (mBoundsView ?? popUp.panel?.root)?.worldBound ?? Rect.Zero);
        popUp.BringToFront();
    }

    /// <summary>Below the block or above it, within the area of its workspace.</summary>
    /// <param name="optSecondaryYOffset">Moves the place above the block; NaN for none.</param>
    public static void ShowPositionedByBlock(
        IDropDownKitOwner? owner, Block block, Action? optOnHide = null, float optSecondaryYOffset = float.NaN)
    {
        if (block is not { Workspace: WorkspaceSVG workspace } || block.GetSvgRoot()?.worldBound is not { } bounds) return;
        mBoundsView = VEStaticData.isDravo ? GetBoundElement(workspace) : workspace.GetParentView();
        float top = bounds.y + (float.IsNaN(optSecondaryYOffset) ? 0 : optSecondaryYOffset);
        Show(owner, new Vector2(bounds.center.X, bounds.yMax), new Vector2(bounds.center.X, top), optOnHide);
    }

    public static void ShowPositionedByWroldRect(Rect rect, VisualElement? boundView, Action? optOnHide = null)
    {
        mBoundsView = boundView;
        ShowBeside(null, rect, optOnHide);
    }

    /// <summary>Shows the pop-up below a rectangle in world coordinates, or above it.</summary>
    public static void ShowBeside(IDropDownKitOwner? owner, Rect rect, Action? optOnHide) =>
        Show(owner, new(rect.center.X, rect.yMax), new(rect.center.X, rect.yMin), optOnHide);

    /// <summary>The area for the pop-ups of a workspace. That of a palette is the script area, since its own is narrow.</summary>
    public static VisualElement? GetBoundElement(WorkspaceSVG workspace) =>
        workspace.IsFlyout ? UIHelper.BlocksPanel : workspace.GetParentView();

    public static bool IsVisible() => view?.resolvedStyle.display == Display.Flex;

    public static bool HideIfOwner(IDropDownKitOwner? owner)
    {
        if (owner != mOwner) return false;
        Hide();
        return true;
    }

    public static void Hide() => view?.Hide();

    public static void HideWithoutAnimation() => view?.HideWithOutAnim();

    public static void Dispose()
    {
        view?.RemoveFromHierarchy();
        Current.View = null;
        Current.Owner = null;
        Current.Bounds = null;
        Current.OnHide = null;
    }

    public static void OnHideEvent()
    {
        Action? onHide = Current.OnHide;
        Current.OnHide = null; // first, since the callback may hide all pop-ups
        onHide?.Invoke();
        ClearContent();
        Current.Owner = null;
    }

    private sealed class State
    {
        public DropdownView? View { get; set; }

        public VisualElement? Bounds { get; set; }

        public IDropDownKitOwner? Owner { get; set; }

        public Action? OnHide { get; set; }
    }
}
