/*
 * Turns key presses into commands on the selection, the clipboard and the undo history. OnKeyDown
 * first rules out typing and read-only workspaces, then lets CommandOf choose an action, and runs
 * it after ending any pending gesture. Copy and cut fill the clipboard that PasteInto reads, while
 * the two Selected properties decide which elements a command may touch.
 */
using System.Numerics;
using System.Xml;
using Engine;
using Tessary.Proxy;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The editor's keys. They work on the edited workspace, and do nothing that its menus would refuse.</summary>
internal static partial class BlockworkStatics
{
    private static IWorkspaceElement? SelectedForClipboard =>
        selected is { } element && element.IsDeletable() && element.IsMovable() ? element : null;

    /// <summary>
    /// Where the host fixes the blocks, other elements such as notes can still be deleted.
    /// </summary>
    private static IWorkspaceElement? SelectedForDeletion =>
        selected is { Workspace.IsPalette: false } element && element.IsDeletable() && !(IDEProxy.StaticBlock && element is Block)
            ? element
            : null;

    public static void OnKeyDown(KeyDownEvent e)
    {
        if (currentWorkspace is not { Options.readOnly: false } workspace || e.target is TextInput || VEStaticData.isInInputField) return;
        // Handled before CanBeEdited is asked, so Escape closes popups even over greyed scripts.
        if (e.keyCode == Key.Escape)
        {
            HideChaff();
            return;
        }

        // Keys without a command leave here before PreventDefault and keep their usual effect.
        if (CommandOf(e, workspace) is not { } command || workspace.IsDragging() || !CanBeEdited(workspace)) return;
        e.PreventDefault();
        // A drag was refused above, so this ends at most a press that has not become one.
        workspace.CancelCrurrentGesture();
        HideChaff();
        command();
    }

    /// <summary>Lets the palette show again whether each extension is ready.</summary>
    public static void RefreshStatusButtons(WorkspaceSVG workspace)
    {
        foreach (FlyoutButton button in (workspace.GetFlyout() as Flyout)?.buttons ?? [])
            (button as FlyoutExtensionCategoryHeader)?.RefreshStatus();
    }

    /// <summary>The sign beside an extension's heading only informs: pressing it has no effect.</summary>
    public static void StatusButtonCallback(FlyoutButton button) { }

    private static Action? CommandOf(KeyDownEvent e, WorkspaceSVG workspace)
    {
        if (e.keyCode is Key.Backspace or Key.Delete) return DeleteSelected;
        if (!e.ctrlKey && !e.commandKey && !e.altKey) return null;
        bool isRedo = e.shiftKey;
        return (char)e.keyCode switch
        {
            'c' => CopySelected,
            'x' => CutSelected,
            'v' => () => PasteInto(workspace),
            'z' => () => workspace.Undo(isRedo),
            _ => null,
        };
    }

    /// <summary>Keys change no scripts that are greyed, or covered by a dialog, another editor or the large stage.</summary>
    private static bool CanBeEdited(WorkspaceSVG workspace)
    {
        // Greyed or running scripts are refused, as are hidden ones.
        if (VEStaticData.blockIsBleak || VEStaticData.isRunning || !workspace.IsVisible()) return false;
        if (workspace.RootView is not { panel: { } panel } area) return true;
        Rect bounds = area.worldBound;
        // Probes one unit inside the lower right corner: an area at (100, 50) of size (800, 600)
        // is picked at (899, 649). Anything found there from outside the area counts as a cover.
        return area.Contains(panel.Pick(bounds.position + bounds.size - Vector2.One));
    }

    public static void CopySelected()
    {
        if (SelectedForClipboard is { } element) Copy(element);
    }

    private static void CutSelected()
    {
        // Deletion alone doesn't ask for movability, but the clipboard does.
        if (SelectedForDeletion is not { } element || !element.IsMovable()) return;
        // Comes before Copy, so that a refused cut leaves the clipboard as it was.
        if (element is Block block && BlockDeletion.RefusesUsedDefinition(block)) return;
        Copy(element);
        Delete(element, withAllBelow: true); // as they were copied
    }

    private static void DeleteSelected()
    {
        if (SelectedForDeletion is { } element) Delete(element, withAllBelow: false);
    }

    private static void Delete(IWorkspaceElement element, bool withAllBelow)
    {
        using EventScope step = Events.Grouped();
        if (element is BlockSvg block) BlockDeletion.Delete(block, withAllBelow);
        else (element as IDisposable)?.Dispose();
    }

    private static void PasteInto(WorkspaceSVG workspace)
    {
        // Where the blocks are fixed, only notes may be pasted.
        if (clipboardXml is not { } xml || (IDEProxy.StaticBlock && xml.Name != "comment")) return;
        string? defines = ProcedureDefinedBy(xml);
        // A second definition with the same code is refused.
        if (defines != null && Procedures.getDefineBlock(defines, workspace) != null) return;
        using (Events.Grouped())
        {
            workspace.Paste(xml);
            if (selected is BlockSvg pasted && !workspace.IsInView(pasted)) workspace.MoveIntoView(pasted);
        }

        // The palette is updated only when a definition was pasted, after the undo group has
        // closed.
        if (defines != null) workspace.DataBridge?.UpdateToolbox();
    }

    /// <summary>The code of the custom block; null for anything but a definition.</summary>
    private static string? ProcedureDefinedBy(XmlElement xml) =>
        XmlUtil.GetAttribute(xml, "type") == Constants.PROCEDURES_DEFINITION_BLOCK_TYPE
        && XmlUtil.GetElementsByTagName(xml, "mutation") is [var prototype, ..]
            ? XmlUtil.GetAttribute(prototype, "proccode")
            : null;
}
