/*
 * Shows a direction as one highlighted cell among nine, over a box that is hidden on a shadow.
 * Init creates the cells in the order of gridNames, and the index links name, cell and colour from
 * then on. StyleGrids recolours the cells from Type and _value, and SetType and SetValue call it
 * after changing either.
 */
using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Nine cells, of which the one in the chosen direction is large and white.</summary>
internal sealed partial class FieldGridView : FieldView
{
    public new const string styleClassName = "blockwork-field-grid-view";

    /// <summary>Row by row.</summary>
    public static readonly IReadOnlyList<string> gridNames =
        ["UpLeft", "Up", "UpRight", "Left", "Center", "Right", "DownLeft", "Down", "DownRight"];

    /// <summary>
    /// A cell the type does not offer is fully transparent rather than removed, so the others keep
    /// their indices.
    /// </summary>
    public static readonly SKColorF SelectedColor = new(1, 1, 1), UnselectedColor = new(1, 1, 1, 0.5f), DisableColor = new(0, 0, 0, 0);

    private readonly VisualElement _container = new() { name = "container" };
    private string? _value;
    private bool _isBleak;

    public FieldGridView() : this(false) { }

    public FieldGridView(bool shadow) : base(shadow)
    {
        AddToClassList(styleClassName);
        AddArgType(ARG_TYPE);
        Insert(0, box);
        SetShadow(shadow);
        // Reads the cells by index, so Init must have added them by now.
        StyleGrids();
    }

    /// <summary>All cells, all but the centre, or the four beside it.</summary>
    public enum GridViewType { Nine, Eight, Four }

    public string ARG_TYPE => "grid";
    /// <summary>
    /// Setting this alone recolours nothing; SetType also restyles the cells.
    /// </summary>
    public GridViewType Type { get; set; }
    public FieldBox box { get; } = new();

    /// <summary>Whether a grid of that type offers a cell.</summary>
    public static bool IsUsable(GridViewType type, int cell) => type switch
    {
        GridViewType.Four => cell % 2 == 1,
        GridViewType.Eight => cell != 4,
        _ => true,
    };

    public static SKColorF ColourOfCell(GridViewType type, int cell, string? selected)
    {
        // Odd indices are the cells beside the centre: type Four offers 1, 3, 5 and 7, which are
        // Up, Left, Right and Down. Eight leaves out only 4, the centre.
        if (!IsUsable(type, cell)) return DisableColor;
        return gridNames[cell] == selected ? SelectedColor : UnselectedColor;
    }

    public void SetShadow(bool shadow)
    {
        IsShadow = shadow;
        box.Display(!shadow);
    }

    public void SetType(GridViewType type)
    {
        Type = type;
        StyleGrids();
    }

    public void StyleGrids()
    {
        for (int i = 0; i < gridNames.Count; i++)
        {
            _container[i].SetBackgroundColor(ColourOfCell(Type, i, _value));
            _container[i].EnableInClassList("chosen", gridNames[i] == _value);
        }
    }

    public override string? GetValue() => _value;

    public override void SetValue(string? newValue)
    {
        // Null keeps the former choice, and an equal value needs no restyling.
        if (newValue == null || newValue == _value) return;
        _value = newValue;
        StyleGrids();
    }

    public void SetColor(SKColorF color, SKColorF borderColor)
    {
        if (!_isBleak) box.SetColors(color, borderColor);
    }

    public void FieldChangeToBleak(bool toBleak, SKColorF mainColor, SKColorF borderColor)
    {
        _isBleak = toBleak;
        // Only the box is greyed; the cells keep their colours.
        box.SetColors(mainColor.GreyedIf(toBleak), borderColor.GreyedIf(toBleak));
    }

    public override void Reset()
    {
        base.Reset();
        // Otherwise SetColor would go on ignoring the colours of the next field that takes this
        // view.
        _isBleak = false;
    }

    protected override void Init(bool shadow)
    {
        AddToClassList(FieldView.styleClassName);
        _container.AddToClassList("blockwork-grid-cells");
        // The order must stay that of gridNames, because StyleGrids finds both by the same index.
        foreach (string cell in gridNames) _container.Add(new() { name = cell });
        Add(_container);
        AddHotSpot();
    }
}
