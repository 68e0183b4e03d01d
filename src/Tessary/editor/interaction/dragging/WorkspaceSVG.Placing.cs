using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Finds a place for a script that no pointer has brought.</summary>
internal partial class WorkspaceSVG
{
    private const float Clearance = 30; // on the screen, around the script

    /// <summary>What can be seen of the scripts beside the palette, on the screen; null without a script area.</summary>
    private Rect? VisibleArea => RootView is { worldBound: var area } view
        ? Rect.FromEdges(area.x + view.flyoutWidth, area.y, area.xMax, area.yMax)
        : null;

    /// <summary>Whether the beginning of a script can be seen.</summary>
    public bool IsInView(BlockSvg top) => top.blockView is not { } view || VisibleArea?.Contains(view.worldBound.position) != false;

    /// <summary>Moves a script to the first free place that can be seen. Without one it is put further down and shown there.</summary>
    public void MoveIntoView(BlockSvg top)
    {
        if (RootView is not { } root || VisibleArea is not { } area || top.blockView is not { } view
            || GetCanvas()?.contentContainer is not { } canvas)
        {
            top.MoveBy(Clearance - top.Place.X, Clearance - top.Place.Y);
            StepAside(top);
            return;
        }

        view.UpdateLayout();
        Vector2 way = Vector2.Round(canvas.WorldToLocal(FreePlace(area.Inflate(-Clearance), view))) - top.Place;
        top.MoveBy(way.X, way.Y);
        if (IsInView(top)) return;
        root.Reveal(view);
        root.scrollOffset += view.worldBound.position - new Vector2(area.x + Clearance, area.center.Y); // also of one larger than the area
    }

    private Vector2 FreePlace(Rect area, BlockView script)
    {
        IEnumerable<VisualElement?> others = topBlocks.Select(top => top.GetSvgRoot()).Where(view => view != script);
        List<Rect> taken = [.. others.Append(UIHelper.ZoomButtons).OfType<VisualElement>()
            .Select(view => view.worldBoundingBox.Inflate(Clearance))];
        Rect size = script.worldBoundingBox;
        Vector2 shown = Vector2.Min(size.size, new(area.width, area.height / 2));
        for (float x = area.x; x + shown.X <= area.xMax; x += Clearance)
        {
            for (float y = area.y; y + shown.Y <= area.yMax; y += Clearance)
            {
                Rect wanted = size with { x = x, y = y };
                if (!taken.Exists(other => other.Overlaps(wanted))) return wanted.position;
            }
        }

        Rect below = size with { x = area.x, y = area.yMax + 2 * Clearance }; // out of sight
        while (taken.Find(other => other.Overlaps(below)) is { isEmpty: false } other) below = below with { y = other.yMax };
        return below.position;
    }
}
