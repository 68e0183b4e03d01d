/*
 * Draw compares its arguments with the stored key and, on any difference, has Forget free the old
 * product before it builds one new one: a shader when the canvas has a graphics context, otherwise
 * an image from Render. So at most one of the two is held, and it fills the box. Forget also
 * serves as the clean-up, after which the next Draw builds again.
 */
using SkiaSharp;

namespace Tessary.VM;

/// <summary>
/// A costume with its effects, made anew only when one of them changes. Where the processor draws, the result
/// is kept as a picture; a graphics card takes the formulas themselves.
/// </summary>
internal sealed class EffectedImage
{
    private SKImage? _source;
    private SKSize _skin;
    private int _effects;
    private EffectValues _values;
    private bool _onCard;
    private SKShader? _shader;
    private SKImage? _result;

    public void Draw(
        SKCanvas canvas, SKImage source, SKRect box, int effects, in EffectValues values, SKSamplingOptions sampling, SKPaint paint)
    {
        bool onCard = canvas.Context is not null;
        if (_source != source || _skin != box.Size || _effects != effects || _values != values || _onCard != onCard)
        {
            // Must come before the key is stored, because it clears _source.
            Forget();
            (_source, _skin, _effects, _values, _onCard) = (source, box.Size, effects, values, onCard);
            if (onCard) _shader = EffectShader.Create(source, box.Size, effects, values, sampling, PlaceIn(source, box));
            else _result = Render(source, box.Size, effects, values);
        }
        if (_result is not null)
        {
            canvas.DrawImage(_result, box, sampling, paint);
            return;
        }
        paint.Shader = _shader;
        canvas.DrawRect(box, paint);
        // The caller's paint must not keep a shader that Forget will dispose.
        paint.Shader = null;
    }

    public void Forget()
    {
        _shader?.Dispose();
        _result?.Dispose();
        _shader = null;
        _result = null;
        // Without a source the key can't match, so the next Draw rebuilds.
        _source = null;
    }

    /// <summary>
    /// Maps image pixels to the box: 100 pixels across a box 50 wide from -25 give x * 0.5 - 25, so
    /// 100 lands on 25.
    /// </summary>
    private static SKMatrix PlaceIn(SKImage source, SKRect box) =>
        SKMatrix.CreateScaleTranslation(box.Width / source.Width, box.Height / source.Height, box.Left, box.Top);

    private static SKImage Render(SKImage source, SKSize skin, int effects, in EffectValues values)
    {
        // As large as the source, not the box; Draw stretches the result.
        using var surface = SKSurface.Create(new SKImageInfo(source.Width, source.Height, SKColorType.Rgba8888));
        using var shader = EffectShader.Create(source, skin, effects, values, new(SKFilterMode.Linear), SKMatrix.Identity);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.Src };
        surface.Canvas.DrawPaint(paint);
        return surface.Snapshot();
    }
}
