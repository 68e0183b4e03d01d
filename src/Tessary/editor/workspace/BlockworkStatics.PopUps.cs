using Tessary.OVGUI;

namespace Tessary.Blockwork;

internal static partial class BlockworkStatics
{
    /// <summary>Closes at once what the block editor has popped up; an open field takes its value. The argument has no effect.</summary>
    public static void HideChaff(bool optAllowToolbox = false)
    {
        DropDownKit.HideWithoutAnimation();
        WidgetKit.Hide(true);
    }

    /// <summary>The text of the comment that is being typed, if any.</summary>
    public static CommentEditorView? OpenComment => Starter.TopContainer?.panel?.focusedElement?.hierarchy.parent as CommentEditorView;

    public static void HideChaffInternal(bool optAllowToolbox = false) => DropDownKit.HideWithoutAnimation();

    public static void HideChaffOnResize(bool optAllowToolbox = false) => HideChaffInternal();

    // Dialogs and menus are shown by the panels that ask: these have no effect.
    public static void Alert(string message, Action? callback = null) { }

    public static void Confirm(string message, Action<bool>? callback = null) { }

    public static void Prompt(string message, string defaultValue, Action<string>? callback = null) { }

    public static void OnContextMenu(Toolkit.EventBase e) { }

    public static void ResizeSvgContents(WorkspaceSVG workspace) => workspace.ResizeContents();

    /// <summary>Gives the area of a workspace the size of the element that the editor was put into.</summary>
    public static void ViewResize(WorkspaceSVG workspace)
    {
        WorkspaceSVG root = workspace.GetRootWorkspace();
        if (root.GetParentView() is { parent: { } container } area) area.SetLocBoundSize(container.layout.size);
    }
}
