/*
 * Names the interaction states, the style classes that show some of them, and the interfaces for
 * objects with their own hover and pressed states.
 */
namespace Tessary.OpenUI;

internal enum InteractType
{
    /// <summary>
    /// None is 0, so it is what curStateType holds before the first change.
    /// </summary>
    None, Enter, Exit, Press, PointerUp, Click, RightPress, RightUp, DoubleClick, LongPress,
    Scroll, DragStart, Drag, DragEnd, FoldoutValueChange, Focus, Disable, QuitFocus, SizeChange, TextChange,
}

/// <summary>The style classes of the states.</summary>
internal static class StaticFlag
{
    public const string HoverFlag = "hover";
    public const string PressedFlag = "pressed";
    public const string DisableFlag = "disable";
    public const string SelectedFlag = "selected";
    public const string CheckedFlag = "checked";
}

internal interface IHoverState
{
    void Hover();

    void OutHover();
}

internal interface IPressedState
{
    void Pressed();

    void OutPressed();
}
