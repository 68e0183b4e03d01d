using System.Numerics;
using Engine;

namespace Tessary.Simulation3D;

internal interface IInputWrapper
{
    bool IsButtonDown(int buttonId);

    bool IsButtonUp(int buttonId);

    /// <summary>In pixels from the top left of the window.</summary>
    Vector2 GetButtonPosition(int buttonId);
}

/// <summary>The first finger, or the mouse in its place. It counts as up whenever it does not press.</summary>
internal sealed class TouchInputWrapper(InputState input) : IInputWrapper
{
    public bool IsButtonDown(int buttonId) => input.ButtonWentDown(0);

    public bool IsButtonUp(int buttonId) => !input.IsButtonHeld(0);

    public Vector2 GetButtonPosition(int buttonId) =>
        input.IsButtonHeld(0) || input.ButtonWentUp(0) ? new(input.PointerX, input.PointerY) : default;
}

/// <summary>The mouse: a button is down or up only in the frame in which it changes.</summary>
internal sealed class DefaultInputWrapper(InputState input) : IInputWrapper
{
    public bool IsButtonDown(int buttonId) => input.ButtonWentDown(buttonId);

    public bool IsButtonUp(int buttonId) => input.ButtonWentUp(buttonId);

    public Vector2 GetButtonPosition(int buttonId) => new(input.PointerX, input.PointerY);
}
