/*
 * Pointer shapes a window can show; Arrow is the default value.
 */
namespace Engine;

public enum CursorShape
{
    Arrow, Text, Hand, Wait, Crosshair, Move, NotAllowed,
    ResizeHorizontal, ResizeVertical, ResizeFallingDiagonal, ResizeRisingDiagonal,
}
