using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A grid that blocks can snap to. The workspaces of sprites have none.</summary>
internal sealed class Grid(GridOptions options) : IDisposable
{
    private readonly bool snapToGrid = options.snap;
    private readonly float spacing = options.spacing;
    private VisualElement? viewGroup;

    public float length { get; } = options.length;

    public float scale { get; private set; } = 1;

    public bool ShouldSnap() => snapToGrid;

    public float GetSpacing() => spacing;

    public void Update(float scale)
    {
        this.scale = scale;
        if (viewGroup != null) viewGroup.scale = new(scale);
    }

    /// <summary>Has no effect: the script area moves the dots itself.</summary>
    public void MoveTo(float x, float y) { }

    public VisualElement CreateView(GridOptions options, string className)
    {
        viewGroup = new WorkspaceGridView { style = { position = Position.Absolute } };
        viewGroup.AddToClassList(className);
        return viewGroup;
    }

    public void Dispose()
    {
        viewGroup?.RemoveFromHierarchy();
        viewGroup = null;
    }
}
