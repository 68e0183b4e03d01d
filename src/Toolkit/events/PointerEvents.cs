using System.Numerics;
using Engine;

namespace Toolkit;

public static class PointerId
{
    public const int Invalid = -1;
}

public static class PointerType
{
    public const string Mouse = "mouse";
    public const string Touch = "touch";
    public const string Pen = "pen";

    internal static string Of(PointerKind kind) => kind switch
    {
        PointerKind.Touch => Touch,
        PointerKind.Pen => Pen,
        _ => Mouse,
    };
}

/// <summary>The base of all pointer events. The members can be set, so that code can make events of its own.</summary>
public abstract class PointerEvent : ModifierKeysEvent
{
    public int pointerId { get; set; }

    /// <summary>One of <see cref="PointerType"/>; the physical mouse arrives as a pen.</summary>
    public string pointerType { get; set; } = PointerType.Pen;

    /// <summary>Handlers may clear it on the way down to keep scroll views from following the pointer.</summary>
    public bool isPrimary { get; set; } = true;

    /// <summary>In the panel's coordinates.</summary>
    public Vector2 position { get; set; }

    /// <summary>Way since this pointer's last event.</summary>
    public Vector2 deltaPosition { get; set; }

    /// <summary>In the coordinates of <see cref="EventBase.currentTarget"/>.</summary>
    public Vector2 localPosition => currentTarget?.WorldToLocal(position) ?? position;

    /// <summary>The button that changed: 0 primary, 1 secondary, 2 middle; -1 for moves.</summary>
    public int button { get; set; } = -1;

    /// <summary>Bit n is set while button n is held.</summary>
    public int pressedButtons { get; set; }

    public int clickCount { get; set; }
}

public sealed class PointerDownEvent : PointerEvent;

public sealed class PointerMoveEvent : PointerEvent;

public sealed class PointerUpEvent : PointerEvent;

/// <summary>The system took the pointer away: a press ends without a release.</summary>
public sealed class PointerCancelEvent : PointerEvent;

/// <summary>The pointer came over the element or something in it; only this element receives it.</summary>
public sealed class PointerEnterEvent : PointerEvent
{
    public override bool bubbles => false;
}

/// <summary>The pointer left the element and everything in it; only this element receives it.</summary>
public sealed class PointerLeaveEvent : PointerEvent
{
    public override bool bubbles => false;
}

/// <summary>The pointer came onto the target itself.</summary>
public sealed class PointerOverEvent : PointerEvent;

/// <summary>The pointer left the target itself, perhaps for one of its children.</summary>
public sealed class PointerOutEvent : PointerEvent;

/// <summary>A press and its release, both over the target.</summary>
public sealed class ClickEvent : PointerEvent;

public sealed class WheelEvent : PointerEvent
{
    /// <summary>Wheel steps; positive Y scrolls down.</summary>
    public Vector2 delta { get; set; }
}

/// <summary>The target no longer holds the pointer.</summary>
public sealed class PointerCaptureOutEvent : EventBase
{
    public int pointerId { get; init; }
}
