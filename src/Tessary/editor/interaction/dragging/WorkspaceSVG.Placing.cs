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

    /// <summary>Moves a script to the first free place that can be seen; to the top left when there is none.</summary>
    public void MoveIntoView(BlockSvg top)
    {
        var place = new Vector2(Clearance);
        if (VisibleArea is { } area && top.blockView is { } view && GetCanvas()?.contentContainer is { } canvas)
        {
            view.UpdateLayout();
            place = Vector2.Round(canvas.WorldToLocal(FreePlace(area.Inflate(-Clearance), view)));
        }

        top.MoveBy(place.X - top.Place.X, place.Y - top.Place.Y);
        StepAside(top);
    }

    private Vector2 FreePlace(Rect area, BlockView script)
    {
        IEnumerable<VisualElement?> others = topBlocks.Select(top => top.GetSvgRoot()).Where(view => view != script);
        List<Rect> taken = [.. others.Append(UIHelper.ZoomButtons).OfType<VisualElement>()
            .Select(view => view.worldBoundingBox.Inflate(Clearance))];
        Rect size = script.worldBoundingBox;
        for (float x = area.x; x + size.width <= area.xMax; x += Clearance)
        {
            for (float y = area.y; y + MathF.Min(size.height, area.height / 2) <= area.yMax; y += Clearance)
            {
                Rect wanted = size with { x = x, y = y };
                if (!taken.Exists(other => other.Overlaps(wanted))) return wanted.position;
            }
        }

        return area.position;
    }
}
