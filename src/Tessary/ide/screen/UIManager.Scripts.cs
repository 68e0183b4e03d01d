using Tessary.Blockwork;

namespace Tessary.IDEGUI;

/// <summary>The script area, with a canvas for each sprite that has been edited.</summary>
internal sealed partial class UIManager
{
    /// <summary>Null on a screen without an editor.</summary>
    public WorkspaceView? WorkspaceRoot
    {
        get
        {
            if (field != null || Root?.Q<WorkspaceView>() is not { } area) return field;
            area.context = context;
            return field = area;
        }
    }

    public BlockDragSurfaceView? BlockDragSurfaceView => field ??= Root?.Q<BlockDragSurfaceView>();

    /// <summary>Hidden until it is shown; null without a script area.</summary>
    public SingleWorkspaceView? GetNewWorkspaceView(float scale) => WorkspaceRoot?.CreateSingleWorkspaceView(scale);

    public void ShowWorkspaceView(SingleWorkspaceView? view) => WorkspaceRoot?.ShowSingleWorkspaceView(view);
}
