using System.Numerics;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A field whose text box lies in the widget host.</summary>
internal interface IWidgetKitOwner
{
    /// <summary>Where the field lies on the screen.</summary>
    Rect GetScaledBBox();

    /// <summary>Without the zoom.</summary>
    Vector2 GetSize();
}

/// <summary>The one host of text boxes and menus. Showing one closes the one before.</summary>
internal static class WidgetKit
{
    /// <summary>Null while there is no screen.</summary>
    public static WidgetView? view => Current.View;

    public static IWidgetKitOwner? mOwner => Current.Owner;

    private static State Current => SceneState.Of<State>();

    public static void CreateView(VisualElement container)
    {
        if (view != null) return;
        Current.View = new WidgetView();
        Current.View.HideEvent += OnHideEvent;
        container.Add(Current.View);
    }

    public static VisualElement? GetContentView() => view;

    /// <summary>Add the content after this call.</summary>
    /// <param name="optDispose">Called when hiding begins.</param>
    /// <param name="optDisposeAnimationFinished">Called when the host has become hidden.</param>
    /// <param name="optDisposeAnimationTimerLength">Milliseconds between the two.</param>
    public static void Show(
        IWidgetKitOwner? newOwner, Action? optDispose = null, Action? optDisposeAnimationFinished = null,
        long optDisposeAnimationTimerLength = 0)
    {
        Hide(true);
        State state = Current;
        (state.Owner, state.dispose, state.disposeAnimationFinished) = (newOwner, optDispose, optDisposeAnimationFinished);
        state.disposeAnimationTimerLength = optDisposeAnimationTimerLength;
        view?.Show();
        view?.BringToFront();
    }

    public static void Hide(bool optNoAnimate = false)
    {
        RunOnce(ref Current.dispose);
        view?.Hide(!optNoAnimate, Current.disposeAnimationTimerLength);
    }

    public static bool IsVisible() => view?.resolvedStyle.display == Display.Flex;

    public static void HideIfOwner(IWidgetKitOwner? oldOwner)
    {
        if (oldOwner == mOwner) Hide();
    }

    public static void PositionWithAnchor(Rect viewportBBox, Rect anchorBBox, Vector2 widgetSize) =>
        view?.PositionWithAnchor(viewportBBox, anchorBBox, widgetSize);

    public static void Dispose()
    {
        view?.RemoveFromHierarchy();
        (Current.View, Current.Owner) = (null, null);
    }

    public static void OnHideEvent()
    {
        RunOnce(ref Current.disposeAnimationFinished);
        Current.Owner = null;
        view?.Clear();
    }

    // It is forgotten first, since it may hide all pop-ups.
    private static void RunOnce(ref Action? callback)
    {
        Action? run = callback;
        callback = null;
        run?.Invoke();
    }

    private sealed class State
    {
        public Action? dispose;
        public Action? disposeAnimationFinished;
        public long disposeAnimationTimerLength;

        public WidgetView? View { get; set; }

        public IWidgetKitOwner? Owner { get; set; }
    }
}
