namespace Toolkit;

/// <summary>Widths of a picture's borders, in its pixels, that keep their shape while the middle stretches.</summary>
/// <param name="scale">Layout units drawn for each pixel of the picture.</param>
public readonly record struct Slices(float left, float top, float right, float bottom, float scale = 1)
{
    public bool isEmpty => left == 0 && top == 0 && right == 0 && bottom == 0;
}
