using Engine;
using SkiaSharp;

namespace Tessary.Simulation3D;

/// <summary>The picture behind a lesson's world. It is scaled once for each size of the window.</summary>
internal sealed class SceneBackdrop(string sceneName) : IDisposable
{
    private const string Folder = "Scenes";

    private SKImage? _scaled;

    public string SceneName
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Dispose();
        }
    } = sceneName;

    public static IEnumerable<string> Names =>
        Resources.Default.PathsIn(Folder).Select(path => Path.ChangeExtension(path[(Folder.Length + 1)..], null));

    /// <summary>Covers the window.</summary>
    /// <param name="canvas">The window's, without a clip.</param>
    public void Fill(SKCanvas canvas)
    {
        SKRectI area = canvas.DeviceClipBounds;
        if (area.Width <= 0 || area.Height <= 0) return;
        if (_scaled?.Info.Size != area.Size) Scale(area.Width, area.Height);
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(_scaled, area.Left, area.Top, SKSamplingOptions.Default);
        canvas.Restore();
    }

    /// <summary>Draws behind a picture of the stage what the window shows there.</summary>
    /// <param name="stage">Where the stage lies on the canvas.</param>
    /// <param name="inWindow">Where it lies in the window.</param>
    public void DrawBehind(SKCanvas canvas, SKRect stage, SKRect inWindow)
    {
        if (_scaled is null)
        {
            Fill(canvas);
            return;
        }

        canvas.Save();
        canvas.Translate(stage.Left, stage.Top);
        canvas.Scale(stage.Width / inWindow.Width, stage.Height / inWindow.Height);
        canvas.DrawImage(_scaled, -inWindow.Left, -inWindow.Top, new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
    }

    public void Dispose()
    {
        _scaled?.Dispose();
        _scaled = null;
    }

    private void Scale(int width, int height)
    {
        using var picture = SKImage.FromEncodedData(Resources.Default.FileOf($"{Folder}/{SceneName}", ResourceKind.Picture));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        float scale = MathF.Max((float)width / picture.Width, (float)height / picture.Height);
        var place = new SKRect(width - picture.Width * scale, height - picture.Height * scale, width, height);
        surface.Canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear));
        _scaled?.Dispose();
        _scaled = surface.Snapshot();
    }
}
