using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Pins an interaction to the pointer that began it.</summary>
internal static class Touch
{
    /// <summary>Null while no pointer is followed.</summary>
    public static string? touchIdentifier
    {
        get => SceneState.Of<State>().Identifier;
        private set => SceneState.Of<State>().Identifier = value;
    }

    public static string? GetTouchIdentifierFromEvent(EventBase evt) => evt switch
    {
        PointerEvent { pointerType: PointerType.Mouse } => PointerType.Mouse,
        PointerEvent pointer => FormattableString.Invariant($"{pointer.pointerType}{pointer.pointerId}"),
        _ => null,
    };

    public static bool IsMouseOrTouchEvent(EventBase evt) => evt is PointerEvent;

    /// <summary>Whether the event is of the followed pointer. A press is followed from now on if no other is.</summary>
    public static bool CheckTouchIdentifier(EventBase evt)
    {
        if (evt is PointerDownEvent) touchIdentifier ??= GetTouchIdentifierFromEvent(evt);
        return touchIdentifier != null && touchIdentifier == GetTouchIdentifierFromEvent(evt);
    }

    public static bool ShouldHandleEvent(EventBase evt) => !IsMouseOrTouchEvent(evt) || CheckTouchIdentifier(evt);

    public static void ClearTouchIdentifier() => touchIdentifier = null;

    private sealed class State
    {
        public string? Identifier { get; set; }
    }
}
