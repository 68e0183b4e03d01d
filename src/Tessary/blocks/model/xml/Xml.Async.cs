using System.Diagnostics;
using System.Xml;
using Engine;
using Tessary.Core;

namespace Tessary.Blockwork;

internal static partial class Xml
{
    /// <summary>Seconds of loading before the next frame gets its turn.</summary>
    public static float awaitStep { get => Turn.Seconds; set => Turn.Seconds = value; }

    /// <summary>
    /// As <see cref="DomToWorkspace"/>, over as many frames as it takes. No other code may change the workspace meanwhile.
    /// </summary>
    public static async Task<List<string>> DomToWorkspaceAsync(
        XmlNode xml, Workspace workspace, bool shouldPositionToStart = false, CancellationToken cancel = default)
    {
        var load = new WorkspaceLoad(workspace);
        // Other edits of the same frames are steps of their own.
        var group = string.IsNullOrEmpty(Events.group) ? Uid.GenUid() : Events.group;
        using var still = StopResizing(workspace);
        Turn.Begin();
        foreach (var child in ChildrenOf(xml))
        {
            using (Events.InGroup(group))
            {
                if (!load.Sift(child)) continue;
            }

            try
            {
                var known = workspace.GetAllVariables();
                Block block = await ReadInTurns(new(child, workspace, withViews: true), cancel);
                using (Events.InGroup(group)) load.Place(Announce(block, workspace, known), child);
            }
            catch (Exception e) when (e is not (OutOfMemoryException or OperationCanceledException))
            {
                load.LeaveOut(e);
            }
        }
        load.Finish(shouldPositionToStart);
        return load.newBlockIds;
    }

    /// <summary>As <see cref="DomToBlock"/>, over as many frames as it takes.</summary>
    public static async Task<Block> DomToBlockAsync(XmlNode xmlBlock, Workspace workspace, CancellationToken cancel = default)
    {
        var known = workspace.GetAllVariables();
        return Announce(await ReadInTurns(new(xmlBlock, workspace, withViews: true), cancel), workspace, known);
    }

    /// <summary>As <see cref="DomToBlockHeadless"/>, over as many frames as it takes.</summary>
    public static Task<Block> DomToBlockHeadlessAsync(XmlNode xmlBlock, Workspace workspace, CancellationToken cancel = default) =>
        ReadInTurns(new(xmlBlock, workspace, withViews: false), cancel);

    private static LoadingTurn Turn => SceneState.Of<LoadingTurn>();

    /// <summary>Between the turns events are on. A script whose reading is cancelled leaves nothing behind.</summary>
    private static async Task<Block> ReadInTurns(ScriptReader reader, CancellationToken cancel)
    {
        try
        {
            while (!reader.Read(Turn.IsSpent))
            {
                await Wait.NextFrame(cancel);
                Turn.Begin();
            }
        }
        catch (OperationCanceledException)
        {
            reader.Abandon();
            throw;
        }

        return reader.Top;
    }

    private sealed class LoadingTurn
    {
        private long curAwait = Stopwatch.GetTimestamp();

        public float Seconds { get; set; } = 0.015f;

        public void Begin() => curAwait = Stopwatch.GetTimestamp();

        public bool IsSpent() => Stopwatch.GetElapsedTime(curAwait).TotalSeconds > Seconds;
    }
}
