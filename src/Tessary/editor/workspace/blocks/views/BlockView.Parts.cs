using Toolkit;

namespace Tessary.Blockwork;

// The elements of a shape. One that the shape doesn't have is null.
internal partial class BlockView
{
    /// <summary>Lets pointers through to what lies below.</summary>
    private const string PassiveClass = "block-passive";
    private const float BarPadding = 10;
    private const float LeastMouthBlockWidth = 482;

    private VisualElement? _slotNext;
    private VisualElement? _cmodeIcon;

    public VisualElement? AbsoluteLayer { get; set; }

    /// <summary>The column of bars and mouths of a C or E shape.</summary>
    public VisualElement? BottomBar { get; set; }

    public VisualElement? UpBar { get; set; }
    public VisualElement? Middleware_UpBar { get; set; }
    public VisualElement? FieldContainer { get; set; }
    public VisualElement? Slot { get; set; }
    public VisualElement? SlotLeft { get; set; }
    public VisualElement? SlotRight { get; set; }
    public VisualElement? MidChildPoint { get; set; }
    public VisualElement? MidBar { get; set; }
    public VisualElement? Middleware_MidBar { get; set; }
    public VisualElement? SecondFieldContainer { get; set; }
    public VisualElement? Slot_Second { get; set; }
    public VisualElement? SlotLeft_second { get; set; }
    public VisualElement? SecondChildPoint { get; set; }
    public VisualElement? Bottom { get; set; }
    public VisualElement? Middleware_ImageDown { get; set; }

    /// <summary>The arrow at the foot of a loop; made when it is first asked for.</summary>
    public VisualElement? CmodeIcon
    {
        get => _cmodeIcon ??= Middleware_ImageDown == null ? null : Part(Middleware_ImageDown, "CModeIcon");
        set => _cmodeIcon = value;
    }

    /// <summary>Holds the block below; made when it is first asked for.</summary>
    public VisualElement? Slot_Next
    {
        get => _slotNext ??= AbsoluteLayer == null ? null : Part(AbsoluteLayer, "Slot_Next", "next-slot");
        set => _slotNext = value;
    }

    // How far below the view's top the bars end.
    public float UpBarY { get; set; } = 149;
    public float MidBarY { get; set; }
    public float BottomBarY { get; set; } = 319;

    /// <summary>The parts that make the coloured shape.</summary>
    protected IEnumerable<VisualElement> ShapeParts => new[] { UpBar, SlotLeft, MidBar, SlotLeft_second, Bottom }.OfType<VisualElement>();

    public virtual void CreateBlock()
    {
        if (!BeginParts() || IsFieldMode()) return;
        AbsoluteLayer = Part(this, new BlockBody(this), "AbsoluteLayer", "absoluteLayer");
        if (IsCEMode()) CreateMouthParts(AbsoluteLayer);
        else CreateBarParts(AbsoluteLayer);
    }

    public virtual void OnAbsoluteLayerGeometryChange(GeometryChangedEvent evt) => GeometryChangeCallback?.Invoke();

    /// <summary>Reads from the layout where the bars end. True when one of them has moved.</summary>
    public bool MeasureBars()
    {
        if (UpBar is not { layout.isEmpty: false }) return false;
        (float, float, float) before = (UpBarY, MidBarY, BottomBarY);
        UpBarY = UpBar.layout.height;
        if (BottomBar != null) BottomBarY = BottomBar.layout.height;
        else if (IsNewBlockMode()) BottomBarY = UpBarY;
        if (MidBar != null) MidBarY = MidBar.layout.yMax;
        return before != (UpBarY, MidBarY, BottomBarY);
    }

    /// <summary>Names the view. False when there is nothing to build: it has no shape, or has its parts already.</summary>
    protected bool BeginParts()
    {
        if (_shapeModeType == ShapeModeType.None || AbsoluteLayer != null) return false;
        name = _shapeModeType.ToString();
        AddToClassList(PassiveClass); // by class, so that the classes of a drag can override it
        return true;
    }

    protected static VisualElement Part(VisualElement parent, string name, string className = "") => Part(parent, new(), name, className);

    protected static VisualElement Part(VisualElement parent, VisualElement part, string name, string className = "")
    {
        part.name = name;
        part.AddToClassList(className);
        parent.Add(part);
        return part;
    }

    private void CreateBarParts(VisualElement layer)
    {
        string hatClass = IsArcBarMode() ? "arc-barmode" : "new-barmode";
        AddToClassList(IsBarMode() ? "barmode" : hatClass);
        UpBar = Part(layer, "UpBar", IsBarMode() ? "" : "hat-top");
        Middleware_UpBar = Part(UpBar, "Middleware");
        FieldContainer = Part(Middleware_UpBar, new BlockViewAbsoluteLayer(), "FieldContainer", "fieldContainer");
        FieldContainer.style.SetPadding(BarPadding);
        if (!IsNewBlockMode()) return;

        Slot = Part(Middleware_UpBar, "Slot", "prototype-slot");
        MidChildPoint = SlotRight = Part(Slot, "SlotRight", PassiveClass);
    }

    private void CreateMouthParts(VisualElement layer)
    {
        BottomBar = Part(layer, "ImageParent", PassiveClass);
        BottomBar.style.minWidth = LeastMouthBlockWidth;
        UpBar = Part(BottomBar, "UpBar", "c-e-top");
        Middleware_UpBar = Part(UpBar, "Middleware");
        FieldContainer = Part(Middleware_UpBar, new BlockViewAbsoluteLayer(), "FieldContainer", "fieldContainer");
        Slot = Part(BottomBar, "Slot", "c-e-slot");
        SlotLeft = Part(Slot, "SlotLeft", "c-e-slot-left");
        MidChildPoint = Part(Slot, "SlotRight", "c-e-slot-right");
        if (IsEMode())
        {
            MidBar = Part(BottomBar, "MidBar", "e-mid-bar");
            Middleware_MidBar = Part(MidBar, "Middleware");
            SecondFieldContainer = Part(Middleware_MidBar, "SecondFieldContainer", "fieldContainer");
            Slot_Second = Part(BottomBar, "Slot_Second", "c-e-slot");
            SlotLeft_second = Part(Slot_Second, "SlotLeft_Second", "c-e-slot-left");
            SecondChildPoint = Part(Slot_Second, "SlotRight_Second", "c-e-slot-right");
        }

        Bottom = Part(BottomBar, "ImageDown", "c-e-bottom");
        Middleware_ImageDown = Part(Bottom, "Middleware");
    }
}
