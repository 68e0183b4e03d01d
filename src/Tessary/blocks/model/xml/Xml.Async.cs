using System.Diagnostics;
using System.Xml;
using Engine;
using Tessary.Core;

namespace Tessary.Blockwork;

internal static partial class Xml
{
    /// <summary>Seconds of loading before the next frame gets its turn.</summary>
    public static float awaitStep = 0.015f;

    /// <summary>
    /// As <see cref="DomToWorkspace"/>, over as many frames as it takes. Nobody else may change the workspace meanwhile.
    /// </summary>
    public static async Task<List<string>> DomToWorkspaceAsync(
        XmlNode xml, Workspace workspace, bool shouldPositionToStart = false, CancellationToken cancel = default)
    {
        var load = new WorkspaceLoad(workspace);
        // Other edits of the same frames are steps of their own.
        var group = string.IsNullOrEmpty(Events.group) ? Uid.GenUid() : Events.group;
        using var still = StopResizing(workspace);
        SceneState.Of<LoadingTurn>().Begin();
        foreach (var child in ChildrenOf(xml))
        {
            await SceneState.Of<LoadingTurn>().YieldIfSpent(cancel);
            using var together = Events.InGroup(group);
            load.Read(child);
        }
        load.Finish(shouldPositionToStart);
        return load.newBlockIds;
    }

    /// <summary>As <see cref="DomToBlock"/>, in the next frame if this one has had its share of loading.</summary>
    public static async Task<Block> DomToBlockAsync(XmlNode xmlBlock, Workspace workspace, CancellationToken cancel = default)
    {
        await SceneState.Of<LoadingTurn>().YieldIfSpent(cancel);
        return DomToBlock(xmlBlock, workspace);
    }

    /// <summary>The same for <see cref="DomToBlockHeadless"/>.</summary>
    public static async Task<Block> DomToBlockHeadlessAsync(XmlNode xmlBlock, Workspace workspace, CancellationToken cancel = default)
    {
        await SceneState.Of<LoadingTurn>().YieldIfSpent(cancel);
        return DomToBlockHeadless(xmlBlock, workspace);
    }

    private sealed class LoadingTurn
    {
        private long curAwait = Stopwatch.GetTimestamp();

        public void Begin() => curAwait = Stopwatch.GetTimestamp();

        public async Task YieldIfSpent(CancellationToken cancel)
        {
            if (Stopwatch.GetElapsedTime(curAwait).TotalSeconds <= awaitStep) return;
            await Wait.NextFrame(cancel);
            Begin();
        }
    }
}
