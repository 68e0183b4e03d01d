using System.Numerics;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

/// <summary>The two previews: a grey block where the stack would go, or a halo around what it would fill or replace.</summary>
internal sealed partial class InsertionMarkerManager
{
    /// <summary>Shaped like the first and the last block of the stack; each is made when it is first needed.</summary>
    private BlockSvg? firstMarker, lastMarker;

    private Connection? markerConnection;
    private BlockSvg? highlightedBlock;

    /// <summary>A script that hangs on the marker, and the place to which it returns.</summary>
    private (BlockSvg Block, Vector2 Place)? _carried;

    public BlockSvg CreateMarkerBlock(BlockSvg sourceBlock)
    {
        using EventScope quiet = Events.Off("insertion marker create");
        BlockSvg marker = workspace.NewBlock(sourceBlock.rawType, null, isInsertionMarker: true, hasView: true);
        marker.SetInsertionMarker(true, sourceBlock.blockView?.BodyRect.width ?? -1);
        if (sourceBlock.blockMixin?.MutationToDom(false) is { } mutation) marker.blockMixin?.DomToMutation(mutation, true);

        // A custom block fills its inputs with values, which a marker doesn't show.
        foreach (Block held in marker.GetChildren(true))
        {
            held.outputConnection?.targetConnection?.SetShadowDom(null);
            held.Dispose();
        }

        marker.InitView();
        Reveal(marker, false);
        return marker;
    }

    public void MaybeHidePreview(Candidate candidate)
    {
        if (candidate.closest == closestConnection && candidate.local == localConnection && !wouldDeleteBlock_) return;
        HidePreview();
        closestConnection = localConnection = null;
    }

    public void MaybeShowPreview(Candidate candidate)
    {
        if (wouldDeleteBlock_ || candidate.closest is not { } closest || closest == closestConnection) return;
        if (closest.GetSourceBlock()?.IsInsertionMarker() != false) return;
        (closestConnection, localConnection) = (closest, candidate.local);
        closest.GetSourceBlock()?.GetSvgRoot()?.UpdateLayout(); // the last marker may have pushed it
        _anchor = PlaceOf(closest);
        ShowPreview();
    }

    public void ShowPreview()
    {
        if (ShouldReplace()) HighlightBlock();
        else ConnectMarker();
    }

    public void HidePreview()
    {
        if (highlightedBlock != null) UnhighlightBlock();
        else if (markerConnection != null) DisconnectMarker();
    }

    /// <summary>A reporter takes the place of what is in an input, and a stack that ends in a cap block that of another cap.</summary>
    public bool ShouldReplace() =>
        localConnection?.Type == OUTPUT_VALUE
        || localConnection?.Type == PREVIOUS_STATEMENT && topBlock.LastConnectionInStack() == null
        && closestConnection?.IsConnected() == true;

    public void HighlightBlock()
    {
        highlightedBlock = (closestConnection?.TargetBlock() ?? closestConnection?.GetSourceBlock()) as BlockSvg;
        Highlight(true);
    }

    public void UnhighlightBlock()
    {
        Highlight(false);
        highlightedBlock = null;
    }

    public void ConnectMarker()
    {
        if (closestConnection is not { } closest || localConnection?.GetSourceBlock() is not BlockSvg source) return;
        BlockSvg marker = localConnection == lastOnStack
            ? lastMarker ??= CreateMarkerBlock(source)
            : firstMarker ??= CreateMarkerBlock(source);
        var plug = (RenderedConnection)marker.GetMatchingConnection(source, localConnection);
        Reveal(marker, true);
        if (plug.IsSuperior() && closest.GetSourceBlock() is BlockSvg { parentBlock: null } script)
        {
            // The marker comes to the script, not the script to the marker.
            _carried = (script, script.Place);
            marker.blockView?.UpdateLayout();
            marker.Translate(marker.Place + _anchor - PlaceOf(plug));
        }

        plug.Connect(closest, false);
        markerConnection = plug;
    }

    /// <summary>Leaves the scripts as they were before the marker came.</summary>
    public void DisconnectMarker()
    {
        if (markerConnection?.GetSourceBlock() is not BlockSvg marker)
        {
            BlockLog.Warn("No insertion marker connection to disconnect");
            return;
        }

        Connection? above = marker.previousConnection?.targetConnection;
        Block? held = markerConnection.IsSuperior() ? markerConnection.TargetBlock() : marker.GetNextBlock();
        held?.Unplug(false);
        marker.Unplug(false);
        if (above != null && held?.previousConnection is { } top) above.Connect(top, false);
        if (markerConnection.IsConnected())
            throw new InvalidOperationException("markerConnection_ still connected at the end of disconnectInsertionMarker");

        if (_carried is var (script, place)) script.Translate(place);
        (markerConnection, _carried) = (null, null);
        Reveal(marker, false);
    }

    private static void Reveal(BlockSvg marker, bool isShown)
    {
        if (marker.blockView is { } view) view.style.opacity = isShown ? 1 : 0;
    }

    private void Highlight(bool isOn)
    {
        if (closestConnection is { targetConnection: null } empty) highlightedBlock?.HighlightShapeForInput(empty, isOn);
        else highlightedBlock?.HighlightForReplacement(isOn);
    }
}
