/*
 * Tracks pressed pointers through down, up and cancel events at the panel's root and hands each
 * release to a shared callback. The events only update the set of pressed ids; UpdateCheck, run
 * once a frame, then calls ReleaseTouch for the ids not in it. A flag per id stops repeats until
 * the next press clears it.
 */
using Tessary.Core;
using Toolkit;

namespace Tessary.OpenUI;

/// <summary>Reports each pointer of a panel once when it is no longer pressed, wherever that happened.</summary>
internal sealed class TouchReleaseListener : IDisposable
{
    private const int MaxPointers = 32;

    private readonly Panel _panel;
    private readonly bool[] _hasReleaseTouch = new bool[MaxPointers];
    private readonly HashSet<int> _pressed = [];

    public TouchReleaseListener(Panel panel)
    {
        _panel = panel;
        panel.root.RegisterCallback<PointerDownEvent>(OnPointerDown, TrickleDown.TrickleDown);
        panel.root.RegisterCallback<PointerUpEvent>(OnPointerEnd, TrickleDown.TrickleDown);
        panel.root.RegisterCallback<PointerCancelEvent>(OnPointerEnd, TrickleDown.TrickleDown);
    }

    public static Action<int>? OnReleaseTouchCallBack { get => Shared.Callback; set => Shared.Callback = value; }

    private static State Shared => SceneState.Of<State>();

    /// <summary>Once a frame.</summary>
    public void UpdateCheck()
    {
        // The panel's own count overrides the set, so an id whose up or cancel event never reached
        // the root is still released once nothing is pressed.
        if (_panel.pressedPointerCount == 0) _pressed.Clear();
        for (int id = 0; id < MaxPointers; id++)
        {
            if (!_pressed.Contains(id)) ReleaseTouch(id);
        }
    }

    public void ReleaseTouch(int pointerId)
    {
        if (pointerId is < 0 or >= MaxPointers || _hasReleaseTouch[pointerId]) return;
        // Set before the call, so a callback that calls ReleaseTouch again for the same id returns
        // at once.
        _hasReleaseTouch[pointerId] = true;
        OnReleaseTouchCallBack?.Invoke(pointerId);
    }

    public void Dispose()
    {
        _panel.root.UnregisterCallback<PointerDownEvent>(OnPointerDown, TrickleDown.TrickleDown);
        _panel.root.UnregisterCallback<PointerUpEvent>(OnPointerEnd, TrickleDown.TrickleDown);
        _panel.root.UnregisterCallback<PointerCancelEvent>(OnPointerEnd, TrickleDown.TrickleDown);
        OnReleaseTouchCallBack = null;
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        _pressed.Add(e.pointerId);
        if (e.pointerId < MaxPointers) _hasReleaseTouch[e.pointerId] = false;
    }

    private void OnPointerEnd(PointerEvent e) => _pressed.Remove(e.pointerId);

    private sealed class State
    {
        public Action<int>? Callback { get; set; }
    }
}
