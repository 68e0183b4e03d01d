using System.Globalization;
using System.Numerics;
using System.Xml;

namespace Tessary.Blockwork;

internal static partial class BlockworkStatics
{
    /// <summary>The root workspace that last had the focus.</summary>
    public static Workspace? mainWorkspace { get => Now.mainWorkspace; set => Now.mainWorkspace = value; }

    /// <summary>The workspace of the target being edited.</summary>
    public static WorkspaceSVG? currentWorkspace { get => Now.currentWorkspace; set => Now.currentWorkspace = value; }

    public static IWorkspaceElement? selected { get => Now.selected; set => Now.selected = value; }

    /// <summary>The connections of the blocks being dragged: nothing may snap to them.</summary>
    public static List<Connection> draggingConnections { get => Now.draggingConnections; set => Now.draggingConnections = value; }

    public static XmlElement? clipboardXml { get => Now.clipboardXml; set => Now.clipboardXml = value; }
    public static WorkspaceSVG? clipboardSource { get => Now.clipboardSource; set => Now.clipboardSource = value; }

    public static WorkspaceSVG? GetMainWorkspace() => mainWorkspace as WorkspaceSVG;

    /// <summary>Makes it the selected element in place of another, with one event.</summary>
    public static void Select(IWorkspaceElement element, string reason)
    {
        OpenComment?.Commit(); // while events are on
        IWorkspaceElement? before = selected;
        using (Events.Off(reason)) before?.UnSelect();
        selected = element;
        Events.Fire(new EventsUI(null, "selected", before?.Id, element.Id) { WorkspaceId = element.Workspace?.Id ?? "" });
    }

    /// <summary>Puts a block with all below it, or a free comment, on the clipboard. Anything else empties it.</summary>
    public static void Copy(IWorkspaceElement? element)
    {
        clipboardXml = element switch
        {
            WorkspaceComment comment => comment.ToXmlWithXY(false),
            BlockSvg block => WithPosition(Xml.BlockToDom(block, true), block.Corner),
            _ => null,
        };
        clipboardSource = clipboardXml == null ? null : element?.Workspace as WorkspaceSVG;
    }

    /// <summary>Leaves the clipboard as it was.</summary>
    public static void Duplicate(IWorkspaceElement element)
    {
        var kept = (clipboardXml, clipboardSource);
        try
        {
            Copy(element);
            if (clipboardXml != null) (element.Workspace as WorkspaceSVG)?.Paste(clipboardXml);
        }
        finally
        {
            (clipboardXml, clipboardSource) = kept;
        }
    }

    private static XmlElement WithPosition(XmlElement element, Vector2 position)
    {
        XmlUtil.SetAttribute(element, "x", position.X.ToString(CultureInfo.InvariantCulture));
        XmlUtil.SetAttribute(element, "y", position.Y.ToString(CultureInfo.InvariantCulture));
        return element;
    }
}
