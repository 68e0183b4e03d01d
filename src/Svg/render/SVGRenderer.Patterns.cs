/*
 * Fills an area with repeated tiles of a pattern. fillWithPattern completes the pattern from those
 * it refers to, finds the tile, clips to the area and draws in the pattern's own coordinates. If
 * one tile covers the area it is drawn directly, otherwise it is recorded once and repeated by a
 * shader. The canvas field is exchanged during that recording, so whatever draws the tile's
 * content lands in the picture.
 */
using SkiaSharp;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

public sealed partial class SVGRenderer
{
    // No real tile is a hair in one direction and this long in the other, but its image would take minutes.
    private const float MaxSideOfImage = 20_000;

    /// <summary>
    /// The path is the shape itself for a fill and the outline of the line for a stroke, while the
    /// bounding box is that of the element in both cases.
    /// </summary>
    private void fillWithPattern(SvgElement element, SKPath path, Pattern pattern, float opacity)
    {
        fillInChainedPatternFields(pattern);
        // The order matters: without a box the pattern is not followed, so no EndFollow is owed.
        // After TryFollow has succeeded, the way out leads through EndFollow, even for an empty
        // tile.
        if (element.boundingBox is not { } box || !_limits.TryFollow(pattern)) return;
        _recorder?.MarkUneditable();
        // Measured before the state is replaced below, so that lengths are resolved in the state
        // of the element being painted.
        Box tile = TileOf(pattern, box);
        if (tile.width > 0 && tile.height > 0)
        {
            statePush();
            // The path is in the element's coordinates, so it has to clip before the pattern's
            // transform is added.
            canvas.ClipPath(path, antialias: true);
            Replace(findInheritFromAncestorState(pattern));
            Concat(pattern.patternTransform);
            // The area to cover, seen from within the pattern. With a transform that doubles
            // sizes, a path from 0 to 100 needs tiles from 0 to 50 only.
            Box area = Box.FromRect(pattern.patternTransform.TryInvert(out SKMatrix inverse) ? inverse.MapRect(path.Bounds) : path.Bounds);
            bool hasLayer = pushLayer(opacity);
            DrawTiles(pattern, tile, area, box);
            if (hasLayer) popLayer(element);
            statePop();
        }
        _limits.EndFollow(pattern);
    }

    /// <summary>
    /// In units of the box, x 0.1 and width 0.25 in a box that starts at 10 and is 200 wide give a
    /// tile at 30 that is 50 wide. A missing size is 0, and the caller then draws nothing.
    /// </summary>
    private Box TileOf(Pattern pattern, Box box)
    {
        if (pattern.patternUnitsAreUser == true)
        {
            return new Box(pattern.x?.floatValueX(this) ?? 0, pattern.y?.floatValueY(this) ?? 0,
                pattern.width?.floatValueX(this) ?? 0, pattern.height?.floatValueY(this) ?? 0);
        }
        float x = pattern.x?.floatValue(this, 1) ?? 0, y = pattern.y?.floatValue(this, 1) ?? 0;
        float width = pattern.width?.floatValue(this, 1) ?? 0, height = pattern.height?.floatValue(this, 1) ?? 0;
        return new Box(box.minX + x * box.width, box.minY + y * box.height, width * box.width, height * box.height);
    }

    /// <summary>
    /// Counts the tiles that touch the area. With tiles 20 wide from 10 on and an area from 35 to
    /// 75, the first column is 1, starting at 30, and the count is 4 - 1 = 3, reaching to 90.
    /// </summary>
    private void DrawTiles(Pattern pattern, Box tile, Box area, Box box)
    {
        double firstColumn = Math.Floor((area.minX - (double)tile.minX) / tile.width);
        double firstRow = Math.Floor((area.minY - (double)tile.minY) / tile.height);
        double columns = Math.Ceiling((area.maxX - (double)tile.minX) / tile.width) - firstColumn;
        double rows = Math.Ceiling((area.maxY - (double)tile.minY) / tile.height) - firstRow;
        float left = (float)(tile.minX + firstColumn * tile.width), top = (float)(tile.minY + firstRow * tile.height);
        // Tiles that are drawn one by one show seams.
        if (columns * rows <= 1) DrawTile(pattern, new Box(left, top, tile.width, tile.height), box);
        else DrawTilesAsImage(pattern, tile, box);
    }

    private void DrawTilesAsImage(Pattern pattern, Box tile, Box box)
    {
        if (Math.Max(tile.width, tile.height) > MaxSideOfImage) return;
        var place = SKRect.Create(tile.width, tile.height);
        // DrawTile draws on the canvas field, so it is pointed at the recording and has to be put
        // back before the result is painted.
        SKCanvas target = canvas;
        using var recorder = new SKPictureRecorder();
        canvas = recorder.BeginRecording(place);
        // Recorded at the origin. The translation given to the shader moves the grid to where the
        // tile belongs.
        DrawTile(pattern, new Box(0, 0, tile.width, tile.height), box);
        canvas = target;

        using SKPicture picture = recorder.EndRecording();
        using SKShader shader = picture.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, SKFilterMode.Linear,
            SKMatrix.CreateTranslation(tile.minX, tile.minY), place);
        using var paint = new SKPaint { Shader = shader };
        // Paints everything within the clip, which fillWithPattern has set to the path.
        canvas.DrawPaint(paint);
    }

    private void DrawTile(Pattern pattern, Box tile, Box box)
    {
        statePush();
        if (!state.style.overflow) setClipRect(tile.minX, tile.minY, tile.width, tile.height);
        if (pattern.viewBox != null)
        {
            // The children resolve their lengths against this view box, so it must be in place
            // before they are drawn.
            state.viewBox = pattern.viewBox;
            Concat(calculateViewBoxTransform(tile, pattern.viewBox, pattern.preserveAspectRatio ?? PreserveAspectRatio.LETTERBOX));
        }
        else
        {
            canvas.Translate(tile.minX, tile.minY);
            // Only an explicit false scales the content: unlike the tile's own units, content
            // units that are missing count as user units. In a box 200 wide, content at 0.5 then
            // lies 100 from the left of the tile. With a view box this setting has no effect.
            if (pattern.patternContentUnitsAreUser == false) canvas.Scale(box.width, box.height);
        }
        renderChildren(pattern, true, null);
        statePop();
    }

    /// <summary>Takes what a pattern lacks from those it refers to, and keeps it for later drawings.</summary>
    private void fillInChainedPatternFields(Pattern pattern)
    {
        // The nearest pattern wins for each field, and a pattern with any child of its own keeps
        // all its content.
        foreach (Pattern other in ChainOf(pattern, "Pattern", link => link.href))
        {
            pattern.patternUnitsAreUser ??= other.patternUnitsAreUser;
            pattern.patternContentUnitsAreUser ??= other.patternContentUnitsAreUser;
            pattern.x ??= other.x;
            pattern.y ??= other.y;
            pattern.width ??= other.width;
            pattern.height ??= other.height;
            pattern.viewBox ??= other.viewBox;
            pattern.preserveAspectRatio ??= other.preserveAspectRatio;
            if (pattern.children.Count == 0) pattern.children = other.children;
        }
    }
}
