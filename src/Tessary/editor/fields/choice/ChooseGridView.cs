/*
 * Builds one cell for each of gridNames and lets just the cells that the type allows be tapped.
 * The index of a cell in grids links it to its name, its usability and its colour, so both arrays
 * must keep the same order. A tap stores the name in Selected, repaints the cells through
 * StyleGrids and then raises ItemClickEvent.
 */
using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.FieldGridView;

namespace Tessary.Blockwork;

/// <summary>A board of three by three cells on which a direction is chosen.</summary>
internal sealed class ChooseGridView : VisualElement
{
    public const string styleClassName = "blockwork-choosegrid-view";
    public const float WIDTH = 168;

    private readonly VisualElement[] grids = [.. gridNames.Select(cell => new VisualElement { name = cell })];

    public ChooseGridView() : this(GridViewType.Nine, "Right") { }

    public ChooseGridView(GridViewType type, string? selected)
        : this(type, selected, NumberPadButton.UsualFill, NumberPadButton.UsualBorder) { }

    public ChooseGridView(GridViewType type, string? selected, SKColorF colour, SKColorF borderColor)
    {
        AddToClassList(styleClassName);
        (Type, Selected) = (type, selected);
        style.width = WIDTH;
        foreach (var (index, cell) in grids.Index())
        {
            if (IsUsable(type, index)) cell.AddManipulator(new OVGUI.ButtonManipulator(() => OnGridButtonClick(gridNames[index])));
            else cell.pickingMode = PickingMode.Ignore;
            cell.Add(new VisualElement { name = "arrow", pickingMode = PickingMode.Ignore });
            Add(cell);
        }

        // Has to follow the loop, since SetColorStyle reaches each arrow as child 0 of its cell.
        SetColorStyle(colour, borderColor);
        StyleGrids();
    }

    /// <summary>Gets the name of the tapped cell.</summary>
    public event Action<string>? ItemClickEvent;

    /// <summary>
    /// StyleGrids reads it afresh, but which cells can be tapped is settled in the constructor.
    /// </summary>
    public GridViewType Type { get; set; }

    /// <summary>The name of a cell.</summary>
    public string? Selected { get; set; }

    /// <summary>The board has no border.</summary>
    public void SetColorStyle(SKColorF colour, SKColorF borderColor)
    {
        this.SetBackgroundColor(colour);
        foreach (VisualElement cell in grids) cell[0].SetImageColor(colour); // so the arrows of unusable cells are not seen
    }

    public void StyleGrids()
    {
        foreach (var (index, cell) in grids.Index()) cell.SetBackgroundColor(ColourOfCell(Type, index, Selected));
    }

    public void OnGridButtonClick(string id)
    {
        // Stored first, because StyleGrids colours the cells by it.
        Selected = id;
        StyleGrids();
        ItemClickEvent?.Invoke(id);
    }
}
