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
        var turnBegan = Stopwatch.GetTimestamp();
        foreach (var child in ChildrenOf(xml))
        {
            if (Stopwatch.GetElapsedTime(turnBegan).TotalSeconds > awaitStep)
            {
                await Wait.NextFrame(cancel);
                turnBegan = Stopwatch.GetTimestamp();
            }
            using var together = Events.InGroup(group);
            load.Read(child);
        }
        load.Finish(shouldPositionToStart);
        return load.newBlockIds;
    }
}
