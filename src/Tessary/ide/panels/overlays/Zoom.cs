using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Framework;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.IDEGUI;

/// <summary>The magnifying glass with which a colour is taken from the stage. It ends when the pointer is let go.</summary>
internal sealed class Zoom(Context context)
{
    private const float size = 0.25f; // the radius, as a part of the stage's height
    private const float zoomFactor = 0.75f; // how much of what the glass covers is left out
    private const float Radius = size * VEStaticData.STAGE_HEIGHT;
    private const float Magnification = 1 / (1 - zoomFactor);
    private const int LargestTremble = 1; // stage units

    private readonly StageCamera _camera = new(context);
    private readonly SKPaint _rim = new() { IsAntialias = true, IsStroke = true };
    private Vector2I lastFrameMousePos;
    private SKColor? pickedColor;
    private bool _isNew = true;

    /// <summary>To be called in each frame, after the screen has seen the same input.</summary>
    public void Update()
    {
        if (context is not { input: { } input, uiManager.StageGesture: { } gesture }) return;
        // The press that asked for the glass ends in the frame in which it appears.
        if (!_isNew && input.ButtonWentUp(0))
        {
            object?[] picked = gesture.IsMouseInStageView() && pickedColor is { } colour ? [colour] : [];
            IDEEventDispatcher.Instance.DispatchEvent(EventNameDef.END_PICK_COLOR, picked);
            return;
        }
        var place = gesture.GetCoordinate(clamp: false);
        bool hasMoved = Math.Max(Math.Abs(place.x - lastFrameMousePos.x), Math.Abs(place.y - lastFrameMousePos.y)) > LargestTremble;
        if (!_isNew && !hasMoved) return;
        _isNew = false;
        UpdateGlassColor(place.x, place.y);
    }

    /// <summary>Moves the glass to a place on the stage. Beside the stage it is not shown.</summary>
    public void UpdateGlassColor(int x, int y)
    {
        lastFrameMousePos = new(x, y);
        pickedColor = context.uiManager.StageGesture.IsMouseInStageView() ? ColourAt(x, y) : null;
        context.targetManager.OnLookChanged();
    }

    /// <param name="area">Where the stage lies on the canvas.</param>
    public void Draw(SKCanvas canvas, SKRect area)
    {
        if (pickedColor is not { } colour) return;
        var (x, y) = lastFrameMousePos;
        float scale = area.Width / (float)Rectangle.Stage.width, radius = Radius * scale, seen = Radius / Magnification;
        var centre = new SKPoint(area.MidX + x * scale, area.MidY - y * scale);
        using var glass = new SKPathBuilder();
        glass.AddCircle(centre.X, centre.Y, radius);
        canvas.Save();
        using (var outline = glass.Detach()) canvas.ClipPath(outline, antialias: true);
        var covered = new SKRect(centre.X - radius, centre.Y - radius, centre.X + radius, centre.Y + radius);
        _camera.Draw(canvas, covered, new(x - seen, x + seen, y - seen, y + seen));
        canvas.Restore();
        DrawRim(canvas, centre, radius, colour, 8 * scale);
        DrawRim(canvas, centre, radius + 4 * scale, SKColors.White, 2 * scale);
        DrawRim(canvas, centre, Magnification * scale, SKColors.White, 1 * scale);
    }

    private void DrawRim(SKCanvas canvas, SKPoint centre, float radius, SKColor colour, float width)
    {
        (_rim.Color, _rim.StrokeWidth) = (colour, width);
        canvas.DrawCircle(centre, radius, _rim);
    }

    private SKColor? ColourAt(int x, int y) =>
        context.renderHelper.StageViewCameraRender(new(x, x + 1, y, y + 1)) is { } picture
            ? new(picture[0, 0].R, picture[0, 0].G, picture[0, 0].B)
            : null;
}
