using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Shows a picture centred on its own origin, and moves, turns and scales it.</summary>
internal sealed class SpriteView : VisualElement
{
    private const float RootScale = 0.25f;

    /// <summary>The child that shows the picture, made at the first reading.</summary>
    [field: MaybeNull]
    public VisualElement Sprite
    {
        get
        {
            if (field == null) Add(field = new VisualElement());
            return field;
        }
        set;
    }

    /// <summary>A name without a picture changes nothing.</summary>
    public void SetSprite(string name)
    {
        if (AssetLoad.LoadSprite(name) is not { } picture) return;
        Sprite.SetFixedSprite(picture);
        Sprite.style.position = Position.Absolute;
        Sprite.SetLocBoundSize(picture.width, picture.height);
        Sprite.translate = new(-picture.width / 2, -picture.height / 2);
        AsRoot();
    }

    public void AsRoot() => scale = new(RootScale);

    public void AsChind() => scale = Vector2.One;

    public void MoveTo(Vector2 position) => translate = position;

    /// <param name="way">Along the view's own, turned axes.</param>
    public void MoveBy(Vector2 way) => translate += Vector2.Transform(way, Matrix3x2.CreateRotation(float.DegreesToRadians(rotate)));

    /// <summary>Elements are flat, so only the turn about the z axis counts.</summary>
    public void RotateTo(Quaternion rotation) => rotate = DegreesOf(rotation);

    public void RotateBy(Quaternion rotation) => RotateBy(DegreesOf(rotation));

    public void RotateBy(float angleDegrees) => rotate = ((rotate + angleDegrees) % 360 + 360) % 360;

    public void ScaleTo(Vector2 factors) => scale = factors;

    public void ScaleBy(Vector2 factors) => scale *= factors;

    private static float DegreesOf(Quaternion rotation)
    {
        Vector2 right = Vector2.Transform(Vector2.UnitX, rotation);
        return float.RadiansToDegrees(MathF.Atan2(right.Y, right.X));
    }
}
