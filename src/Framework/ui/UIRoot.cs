using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.Framework;

/// <summary>Holds the app's views and windows. While there are any, it lies above everything that scenes show.</summary>
public sealed class UIRoot : VisualElement
{
    private static readonly Vector2 DesignSize = new(1280, 800); // the least room that views have
    private static readonly SKColor Dimmed = new(30, 44, 72, 115);

    private readonly VisualElement _shade = Cover(new());
    private readonly VisualElement _wait = Cover(new());
    private readonly List<UIWindow> _popups = [];
    private int _waitCount;

    public UIRoot()
    {
        Cover(this).pickingMode = PickingMode.Ignore;
        _shade.RegisterCallback<PointerDownEvent>(_ => PressBesideWindow());
        _wait.style.backgroundColor = Dimmed;
        _wait.Add(new WaitIndicator());
        AppEnvironment.Current.Loop.LateUpdates.Add(StayInFront);
        AppEnvironment.Current.Screen.RegisterCallback<GeometryChangedEvent>(change => FitTo(change.newRect));
        FitTo(AppEnvironment.Current.Screen.layout);
    }

    public static UIRoot Instance => ProgramState.Of<UIRoot>();

    public bool isWaiting => _waitCount > 0;

    /// <summary>The uppermost window that keeps presses from what is behind it.</summary>
    private UIWindow? BlockingWindow => Children().OfType<UIWindow>().LastOrDefault(window => window.modal || _popups.Contains(window));

    /// <summary>Puts it on top. A view that fills the screen stays below the windows, so that it hides no open question.</summary>
    /// <param name="fullscreen">It has the root's size from now on.</param>
    public void AddChild(UIComponent component, bool fullscreen = false)
    {
        bool isNew = !component.isOnStage;
        component.style.position = Position.Absolute;
        if (fullscreen) component.style.left = component.style.top = component.style.right = component.style.bottom = 0f;
        if (isNew) Add(component);
        else component.BringToFront();
        if (fullscreen && Children().FirstOrDefault(child => child is UIWindow && child != component) is { } lowestWindow)
            component.PlaceBehind(lowestWindow);
        Arrange();
        if (isNew) component.onAddedToStage.Call();
    }

    public void RemoveChild(UIComponent component)
    {
        if (!component.isOnStage) return;
        Remove(component);
        _popups.RemoveAll(popup => popup == component);
        Arrange();
        component.onRemovedFromStage.Call();
    }

    /// <summary>Shows a window that a press beside it hides.</summary>
    public void ShowPopup(UIWindow window)
    {
        _popups.Add(window);
        window.Show();
    }

    /// <summary>Covers the screen until each call has had its <see cref="CloseModalWait"/>.</summary>
    public void ShowModalWait()
    {
        if (_waitCount++ == 0) Add(_wait);
        Arrange();
    }

    public void CloseModalWait()
    {
        _waitCount = Math.Max(_waitCount - 1, 0);
        if (!isWaiting) _wait.RemoveFromHierarchy();
        Arrange();
    }

    private static VisualElement Cover(VisualElement element)
    {
        InlineStyle style = element.style;
        (style.position, style.alignItems, style.justifyContent) = (Position.Absolute, Align.Center, Justify.Center);
        style.left = style.top = style.right = style.bottom = 0f;
        return element;
    }

    private void Arrange()
    {
        _shade.RemoveFromHierarchy();
        if (BlockingWindow is { } window)
        {
            _shade.style.backgroundColor = window.modal ? Dimmed : SKColors.Transparent;
            Insert(IndexOf(window), _shade);
        }

        if (isWaiting) _wait.BringToFront();
        if (childCount == 0) RemoveFromHierarchy();
        StayInFront();
    }

    /// <summary>Scenes choose the screen's units for themselves; the app's views keep their size under all of them.</summary>
    private void FitTo(in Rect screen)
    {
        if (screen.isEmpty) return;
        float factor = Math.Min(screen.width / DesignSize.X, screen.height / DesignSize.Y);
        (style.width, style.height, scale) = (screen.width / factor, screen.height / factor, new Vector2(factor));
    }

    private void StayInFront()
    {
        if (childCount == 0) return;
        VisualElement screen = AppEnvironment.Current.Screen;
        if (parent != screen) screen.Add(this);
        else if (screen[screen.childCount - 1] != this) BringToFront();
    }

    private void PressBesideWindow()
    {
        if (BlockingWindow is not { } window) return;
        if (_popups.Contains(window)) window.Hide();
        else window.schedule.Execute(window.Focus); // the press takes the focus away, and the keys would reach what lies behind
    }
}
