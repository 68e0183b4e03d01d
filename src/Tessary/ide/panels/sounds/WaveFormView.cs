using Engine;
using MathNet.Numerics.Interpolation;
using SkiaSharp;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Shows how loud a sound is from its start to its end, as a band around a centre line.</summary>
internal sealed class WaveFormView : VisualElement
{
    private const int FewestSmoothed = 6, MostSmoothed = 99; // levels
    private const int SmoothSteps = 5;
    private const float LineWidth = 3;

    private static readonly SKColor Ground = new(223, 146, 223, 30), Line = new(189, 67, 189), Band = Line.WithAlpha(150);
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private IReadOnlyList<float> sampleChunkLevels = [];
    private RenderTarget? waveFormTex;
    private SKPaint? waveFormMat;
    private SKImage? _picture; // kept, because the play line has the view drawn in every frame

    /// <summary>The upper edge of the band around the middle of a picture, y up.</summary>
    public static SKPoint[] UpperCurve(IReadOnlyList<float> levels, int width, int height)
    {
        int count = levels.Count;
        SKPoint[] points = [.. levels.Select((level, i) => new SKPoint((int)((long)width * i / count) - width / 2, level * (height / 2)))];
        if (count is < FewestSmoothed or > MostSmoothed) return points;

        var spline = CubicSpline.InterpolateAkimaSorted([.. points.Select(p => (double)p.X)], [.. points.Select(p => (double)p.Y)]);
        var curve = new SKPoint[(count - 1) * SmoothSteps + 1];
        for (int i = 0; i < curve.Length - 1; i++)
        {
            var (before, step) = Math.DivRem(i, SmoothSteps);
            float x = float.Lerp(points[before].X, points[before + 1].X, (float)step / SmoothSteps);
            curve[i] = new(x, (float)spline.Interpolate(x));
        }
        curve[^1] = points[^1];
        return curve;
    }

    /// <summary>Where and with what the band is drawn. Both stay the caller's; null before it disposes them.</summary>
    public void SetWaveTextureAndMaterial(RenderTarget? texture, SKPaint? material)
    {
        (waveFormTex, waveFormMat) = (texture, material);
        DropPicture();
    }

    public void SetSoundSampleChunkLevels(IReadOnlyList<float> levels)
    {
        sampleChunkLevels = levels;
        DropPicture();
    }

    protected override void Draw(SKCanvas canvas) => OnGenerateVisualContent(canvas);

    private void OnGenerateVisualContent(SKCanvas canvas)
    {
        if (waveFormTex == null || waveFormMat == null || sampleChunkLevels.Count < 2) return;
        _picture ??= GenerateQuadMesh(waveFormTex, waveFormMat);
        canvas.DrawImage(_picture, contentRect.ToSkia(), Smooth);
    }

    private SKImage GenerateQuadMesh(RenderTarget target, SKPaint paint)
    {
        SKPoint[] upper = UpperCurve(sampleChunkLevels, target.Width, target.Height);
        // A long sound has many levels in each column of pixels, of which only the highest is seen.
        upper = [.. upper.GroupBy(point => point.X, (_, column) => column.MaxBy(point => point.Y))];
        using var outline = new SKPathBuilder();
        outline.AddPoly([.. upper, .. upper.Reverse().Select(point => new SKPoint(point.X, -point.Y))], close: true);
        using SKPath band = outline.Detach();

        SKCanvas canvas = target.Canvas;
        canvas.Clear(Ground);
        canvas.Save();
        canvas.Translate(target.Width / 2, target.Height / 2);
        paint.Color = Line;
        paint.IsStroke = true;
        paint.StrokeWidth = LineWidth;
        paint.StrokeJoin = SKStrokeJoin.Bevel;
        canvas.DrawLine(-target.Width / 2, 0, target.Width / 2, 0, paint);
        (paint.Color, paint.IsStroke) = (Band, false);
        canvas.DrawPath(band, paint);
        (paint.Color, paint.IsStroke) = (Line, true);
        canvas.DrawPath(band, paint);
        canvas.Restore();
        return target.Snapshot();
    }

    private void DropPicture()
    {
        _picture?.Dispose();
        _picture = null;
        MarkDirtyRepaint();
    }
}
