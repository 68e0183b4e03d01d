using System.Numerics;
using Tessary.Host;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

/// <summary>Finds where a dragged stack would join the scripts, shows that place, and joins it there at the drop.</summary>
internal sealed partial class InsertionMarkerManager : IDisposable
{
    /// <summary>
    /// Where the top of a C-shaped block fits, its mouth is only 12 beside the next place. The nearer one counts, and the top more:
    /// most blocks come from the palette at the left, and a quick hand stops short.
    /// </summary>
    private const float TopLead = 3;

    /// <summary>Stands for <see cref="Preference"/> between two places of a mouth, which lie closer together.</summary>
    private const float MouthPreference = 3;

    private readonly BlockSvg topBlock;
    private readonly WorkspaceSVG workspace;
    private readonly List<RenderedConnection> availableConnections;

    /// <summary>The free end of the dragged stack; null when that is the top block's own.</summary>
    private RenderedConnection? lastOnStack;

    /// <summary>The pair that is previewed: one of the scripts, one of the dragged stack. Both are set, or neither.</summary>
    private RenderedConnection? closestConnection, localConnection;

    /// <summary>Where the closest connection lay before a marker pushed it away.</summary>
    private Vector2 _anchor;

    private bool wouldDeleteBlock_;

    public InsertionMarkerManager(BlockSvg block)
    {
        topBlock = block;
        workspace = (WorkspaceSVG)block.LiveWorkspace;
        BlockworkStatics.selected = block;
        availableConnections = InitAvailableConnections();
    }

    /// <param name="closest">Of the scripts; null when nothing is in reach.</param>
    /// <param name="local">Of the dragged stack.</param>
    /// <param name="radius">Their distance, less the lead where the top was measured; else how far was searched.</param>
    public readonly record struct Candidate(RenderedConnection? closest, RenderedConnection? local, float radius);

    /// <summary>Places lie as close together as blocks are high, so the distance counts in a block's own units.</summary>
    private static float Preference => CURRENT_CONNECTION_PREFERENCE * BLOCK_SCALE_DEFAULT;

    public bool WouldDeleteBlock() => wouldDeleteBlock_;

    /// <summary>Always false: whether a drop connects is returned by <see cref="ApplyConnections"/>.</summary>
    public bool WouldConnectBlock() => false;

    /// <summary>A preview that shows is kept from further away than it is found.</summary>
    public float GetStartRadius() => closestConnection == null ? SNAP_RADIUS : CONNECTING_SNAP_RADIUS;

    public List<RenderedConnection> InitAvailableConnections()
    {
        List<RenderedConnection> available = [.. topBlock.GetConnections(false).OfType<RenderedConnection>()];
        if (topBlock.LastConnectionInStack() is RenderedConnection last && last != topBlock.nextConnection)
            available.Add(lastOnStack = last);
        return available;
    }

    /// <param name="dxy">The way of the drag, for a stack that has no view to tell its place.</param>
    public void Update(Vector2 dxy, DeleteAreaType deleteArea)
    {
        Candidate candidate = GetCandidate(dxy);
        wouldDeleteBlock_ = ShouldDelete(candidate, deleteArea);
        if (!wouldDeleteBlock_ && !ShouldUpdatePreviews(candidate, dxy)) return;
        using EventScope quiet = Events.Off("insertion marker update");
        MaybeHidePreview(candidate);
        MaybeShowPreview(candidate);
    }

    /// <summary>The pointer has left the blocks area, where a drop neither joins nor deletes.</summary>
    public void Withdraw()
    {
        wouldDeleteBlock_ = false;
        using EventScope quiet = Events.Off("insertion marker update");
        MaybeHidePreview(default);
    }

    public Candidate GetCandidate(Vector2 dxy)
    {
        var best = new Candidate(null, null, GetStartRadius());
        foreach (RenderedConnection local in availableConnections)
        {
            if (local.closest(best.radius, dxy) is { connection: RenderedConnection found } near)
                best = new(found, local, near.radius);
        }

        return TryTop(best, dxy);
    }

    /// <summary>
    /// An empty C-shaped block goes around what its mouth meets. It also goes around what its top meets: there a child puts it, and
    /// inside a script it will lie there.
    /// </summary>
    private Candidate TryTop(Candidate best, Vector2 dxy)
    {
        if (topBlock.previousConnection is not RenderedConnection top
            || topBlock.GetFirstStatementConnection() is not RenderedConnection { targetConnection: null } mouth)
            return best;
        return mouth.closest(best.radius + TopLead, dxy, from: top) is { connection: RenderedConnection below } near
            ? new(below, mouth, near.radius - TopLead)
            : best;
    }

    public bool ShouldDelete(Candidate candidate, DeleteAreaType deleteArea) =>
        deleteArea != DeleteAreaType.DELETE_AREA_NONE && topBlock.GetParent() == null && topBlock.IsDeletable()
        && (candidate.closest == null || deleteArea == DeleteAreaType.DELETE_AREA_TOOLBOX);

    /// <summary>A marker stays until another place is clearly nearer, so that it doesn't flicker between two.</summary>
    public bool ShouldUpdatePreviews(Candidate candidate, Vector2 dxy)
    {
        if (localConnection == null) return candidate.closest != null;
        if (candidate.local?.Type == OUTPUT_VALUE) return true;

        // What a C-shaped block would go around may be met by its mouth or by its top.
        float shownDistance = Vector2.Distance(PlaceOf(localConnection), _anchor), preference = Preference;
        if (localConnection == topBlock.GetFirstStatementConnection() && topBlock.previousConnection is RenderedConnection top)
        {
            shownDistance = Math.Min(shownDistance, Vector2.Distance(PlaceOf(top), _anchor) - TopLead);
            if (candidate.local == localConnection) preference = MouthPreference;
        }

        if (shownDistance > CONNECTING_SNAP_RADIUS) return true;
        return candidate.closest != null && candidate.radius <= shownDistance - preference;
    }

    /// <summary>Joins the stack where the preview shows it; false when none shows.</summary>
    public bool ApplyConnections(string blockId)
    {
        if (closestConnection is not { } closest || localConnection is not { } local) return false;
        workspace.Tracker?.Track_BlockAttach(AttachModeOf(closest), closest.GetSourceBlock()?.Id);
        using (Events.Off("insertion marker connection")) HidePreview();

        // A stack that the dragged one takes below or into itself stays where it lies.
        if (local.IsSuperior() && !closest.IsConnected())
        {
            Vector2 way = _anchor - PlaceOf(local);
            topBlock.MoveBy(way.X, way.Y);
        }

        local.Connect(closest, local.Type == OUTPUT_VALUE);
        Block? inferior = (local.IsSuperior() ? closest : local).GetSourceBlock();
        if (VEStaticData.isDravo && inferior is BlockSvg { rendered: true } shown) ShowConnectedAnim(shown);
        topBlock.TopBlockBringToFront();
        closestConnection = localConnection = null;
        return true;
    }

    /// <summary>A sparkle at the left end of the new joint.</summary>
    public void ShowConnectedAnim(BlockSvg block)
    {
        if (block.blockView is not { } view || workspace.GetCanvas()?.contentContainer is not { } canvas) return;
        view.UpdateLayout();
        var joint = new Vector2(0, block.outputConnection == null ? 0 : view.layout.height / 2);
        BlockAnimations.connectionUiEffect(block, localConnection?.IsSuperior() == true, view.ChangeCoordinatesTo(canvas, joint));
    }

    public void Dispose()
    {
        using EventScope quiet = Events.Off("insertion marker dispose");
        MaybeHidePreview(default);
        availableConnections.Clear();
        firstMarker?.Dispose();
        lastMarker?.Dispose();
        firstMarker = lastMarker = null;
    }

    private static Vector2 PlaceOf(RenderedConnection connection)
    {
        var (x, y) = connection.PlaceOnCanvas() ?? new(connection.x, connection.y);
        return new Vector2(x, y);
    }

    private static BlockAttachMode AttachModeOf(Connection closest)
    {
        if (closest.Type == PREVIOUS_STATEMENT) return BlockAttachMode.Top;
        return closest == closest.GetSourceBlock()?.nextConnection ? BlockAttachMode.Bottom : BlockAttachMode.Embed;
    }
}
