/*
 * Keeps the screen rectangles of the block area and the palette as a snapshot, against which the
 * pointer tests compare. Nothing here refreshes them by itself, so after a layout change one of
 * the recording methods must run before the next test.
 */
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Where a workspace and its palette lie on the screen. Drags of the editor ask <see cref="UIHelper"/> instead.</summary>
internal partial class WorkspaceSVG
{
    public Toolbox? Toolbox { get; set; }

    public Rect? deleteAreaToolbox { get; private set; }

    public Rect? blocksArea { get; private set; }

    private Flyout? Palette => Flyout as Flyout ?? Toolbox?.Flyout;

    public Toolbox? GetToolbox() => Toolbox;

    public void RecordBlocksArea() => blocksArea = GetParentView()?.worldBound ?? Rect.Zero;

    /// <summary>
    /// Without a palette this stores null, and IsDeleteArea then answers DELETE_AREA_NONE.
    /// </summary>
    public void RecordDeleteAreas() => deleteAreaToolbox = Palette?.GetClientRect();

    public void RecordCachedAreas()
    {
        RecordBlocksArea();
        RecordDeleteAreas();
    }

    public void UpdateScreenCalculations() => RecordCachedAreas();

    public void Resize() => RecordCachedAreas();

    public int IsDeleteArea(PointerEvent e) =>
        deleteAreaToolbox?.Contains(e.position) == true ? Constants.DELETE_AREA_TOOLBOX : Constants.DELETE_AREA_NONE;

    /// <summary>
    /// A point over the palette counts as inside too.
    /// </summary>
    public bool IsInsideBlocksArea(PointerEvent e) =>
        IsDeleteArea(e) != Constants.DELETE_AREA_NONE || blocksArea?.Contains(e.position) == true;
}
