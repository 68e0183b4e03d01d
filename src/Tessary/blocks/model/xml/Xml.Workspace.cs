/*
 * Loads a whole workspace from XML and holds the parts that the loader working over several frames
 * uses as well. For each child element, Sift deals with variables and comments itself and lets
 * through the scripts that can be built; DomToBlock builds such a script and Place records and
 * moves it. WorkspaceLoad keeps the state of a single load, so each load needs a new one. Finish
 * has to come last, since it throws the first error that LeaveOut kept.
 */
using System.Runtime.ExceptionServices;
using System.Xml;

namespace Tessary.Blockwork;

internal static partial class Xml
{
    /// <summary>
    /// Adds variables, comments and scripts to a workspace, as one step of undo. Scripts with blocks of unknown types are
    /// left out. One that cannot be read doesn't keep the others out either; its error comes once they are there.
    /// </summary>
    /// <param name="shouldPositionToStart">Scrolls to where the scripts begin.</param>
    /// <returns>The ids of the new top blocks.</returns>
    public static List<string> DomToWorkspace(XmlNode xml, Workspace workspace, bool shouldPositionToStart = false)
    {
        var load = new WorkspaceLoad(workspace);
        using var group = Events.Grouped();
        using var still = StopResizing(workspace);
        foreach (var child in ChildrenOf(xml))
        {
            // Sift stands outside the try: a misplaced variables element or a variable without a
            // type ends the load at once, while a script that fails is put aside.
            if (!load.Sift(child)) continue;
            try
            {
                load.Place(DomToBlock(child, workspace), child);
            }
            catch (Exception e) when (e is not OutOfMemoryException)
            {
                load.LeaveOut(e);
            }
        }
        load.Finish(shouldPositionToStart);
        return load.newBlockIds;
    }

    public static List<string> AppendDomToWorkspace(XmlNode xml, Workspace workspace) => DomToWorkspace(xml, workspace);

    /// <param name="id">With one, nothing is cleared or loaded, and the result is null.</param>
    public static List<string>? ClearWorkspaceAndLoadFromXml(XmlNode xml, WorkspaceSVG workspace, string? id = null)
    {
        workspace.SetToolboxRefreshEnabled(false);
        try
        {
            // The finally block runs on this path too, so resizes and toolbox refresh end up
            // switched on.
            if (id != null) return null;
            workspace.Clear();
            return DomToWorkspace(xml, workspace);
        }
        finally
        {
            workspace.SetResizesEnabled(true);
            workspace.SetToolboxRefreshEnabled(true);
        }
    }

    /// <summary>
    /// A variable without a type throws, and those listed before it have been created by then.
    /// </summary>
    public static void DomToVariables(XmlNode xmlVariables, Workspace workspace)
    {
        foreach (var child in ChildrenOf(xmlVariables))
        {
            var id = XmlUtil.GetAttribute(child, "id");
            var type = XmlUtil.GetAttribute(child, "type")
                ?? throw new InvalidDataException($"Variable with id, {id} is without a type");
            var isLocal = XmlUtil.GetAttribute(child, "islocal") == "true";
            workspace.CreateVariable(XmlUtil.TextContent(child), type, id, isLocal, fromLoading: true, showConfirm: false);
        }
    }

    /// <summary>
    /// Remembers whether resizes were on. A nested call finds them off and returns a scope that
    /// does nothing, so the outermost scope is the one that turns them back on.
    /// </summary>
    private static ResizeScope StopResizing(Workspace workspace)
    {
        var rendered = workspace as WorkspaceSVG;
        var enabled = rendered?.resizesEnabled == true;
        if (rendered != null) rendered.resizesEnabled = false;
        return new ResizeScope(enabled ? rendered : null);
    }

    private readonly struct ResizeScope(WorkspaceSVG? workspace) : IDisposable
    {
        public void Dispose() => workspace?.SetResizesEnabled(true);
    }

    /// <summary>What both ways of loading a workspace share.</summary>
    private sealed class WorkspaceLoad(Workspace workspace)
    {
        private readonly SortedSet<string> unknownTypes = [];
        private bool variablesFirst = true;
        private Exception? failure;

        public readonly List<string> newBlockIds = [];

        /// <summary>Reads variables and comments itself. True for a script, which the caller is to build.</summary>
        public bool Sift(XmlElement child)
        {
            switch (child.Name.ToLowerInvariant())
            {
                // While undo is being recorded, a shadow at the top is refused. With recording off
                // this case doesn't apply, and the next one treats the shadow as a script.
                case "shadow" when Events.recordUndo:
                    variablesFirst = false;
                    BlockLog.Warn($"Shadow block {child.OuterXml} cannot be a top-level block.");
                    break;
                case "block" or "shadow":
                    variablesFirst = false;
                    return IsKnown(child);
                case "comment":
                    WorkspaceComment.FromXml(child, workspace);
                    break;
                case "variables":
                    // Comments don't clear the flag, so comment, variables, block is accepted.
                    // Block, variables throws, and so does a second variables element.
                    if (!variablesFirst)
                        throw new InvalidDataException(
                            "'variables' tag must exist once before block and shadow tag elements in the workspace XML, "
                            + "but it was found in another location.");
                    variablesFirst = false;
                    DomToVariables(child, workspace);
                    break;
            }
            return false;
        }

        public void Place(Block block, XmlElement script)
        {
            newBlockIds.Add(block.Id);
            // Moves only when both numbers are there and whole; x="12.5" leaves the block where it
            // was created.
            if (ReadWhole(script, "x") is { } x && ReadWhole(script, "y") is { } y) block.MoveBy(x, y);
            (block as BlockSvg)?.SettleComments();
        }

        public void LeaveOut(Exception e)
        {
            BlockLog.Warn($"Script left out: {e.Message}");
            // Each failure is logged, but the first is the one that Finish throws.
            failure ??= e;
        }

        public void Finish(bool shouldPositionToStart)
        {
            if (shouldPositionToStart && workspace is WorkspaceSVG rendered) rendered.SetShouldPositionToStart();
            // Keeps the stack trace of the place where the script failed, which a plain throw
            // would replace.
            if (failure != null) ExceptionDispatchInfo.Throw(failure);
        }

        /// <summary>
        /// Goes on after the first unknown type, so that one pass logs them all, each once per
        /// load. A block with no type or an empty one isn't judged here and goes on to the builder.
        /// </summary>
        private bool IsKnown(XmlElement script)
        {
            var known = true;
            for (XmlNode? at = script; at != null; at = XmlUtil.Following(at, script, enter: true))
            {
                if (at is not XmlElement element || !IsNamed(element, "block") && !IsNamed(element, "shadow")) continue;
                if (element.GetAttributeNode("type")?.Value is not { Length: > 0 } type) continue;
                if (Blocks.Instance.Knows(Block.WithoutDisguise(type))) continue;
                if (unknownTypes.Add(type)) BlockLog.Warn($"Scripts with blocks of the unknown type {type} are not shown.");
                known = false;
            }
            return known;
        }
    }
}
