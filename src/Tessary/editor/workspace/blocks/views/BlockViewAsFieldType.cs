/*
 * Builds and colours a reporter's shape: a halo mesh, a body mesh over it and a row of fields on
 * top. Setting ShapeModeType in the base class runs CreateBlock, which builds the parts only once.
 * Colour changes go to the body mesh, while InitPadding spaces the filled row by its outermost
 * visible elements. When the row changes size, it calls OnAbsoluteLayerGeometryChange, which may
 * set the view's left margin before the base class passes the change on.
 */
using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The view of a round or hexagonal block, or of an empty slot.</summary>
internal sealed class BlockViewAsFieldType : BlockView, INeedCheckMoveBack
{
    private const float ratioOfWDivideH = 0.45f;
    private const float LeastGlowHeight = 100;
    private static readonly SKColorF White = new(1, 1, 1);

    /// <summary>
    /// Set when AppendInput puts the view into a block that is not itself a field shape; used up by
    /// the next size change of the row.
    /// </summary>
    private bool _needCheckToMoveBack;

    /// <summary>The coloured body.</summary>
    public BlockMesh? BgLayer { get; private set; }

    /// <summary>The white halo that shows where a dragged reporter would go.</summary>
    public BlockMesh? ShadowBgLayer { get; private set; }

    /// <summary>Of one rounded or pointed end.</summary>
    public float sideWidth => BodyRect.height * ratioOfWDivideH;

    /// <summary>
    /// A body 80 wide and 100 high has sides of 45, which leaves -10, so the middle becomes 0.
    /// </summary>
    public float midWidth => MathF.Max(0, BodyRect.width - 2 * sideWidth);
    /// <summary>
    /// The floor holds for the glow's height only: a body 60 high gives 100 here, but sides of 27.
    /// </summary>
    public float midHeight => MathF.Max(LeastGlowHeight, BodyRect.height);

    public override void CreateBlock()
    {
        if (BeginParts()) Init();
    }

    public void NeedCheckMoveBack() => _needCheckToMoveBack = true;

    public override void ChangeImageColor(SKColorF color)
    {
        // The base class ignores the colour while the view is greyed; the halo is hidden even
        // then.
        base.ChangeImageColor(color.Solid());
        HideShadow();
    }

    public override void ChangeColor(SKColorF color) => BgLayer?.SetColor(color);

    public override void ChangeBorderColor(SKColorF color, bool useFixedColor)
    {
        borderColor = useFixedColor ? White : color.Solid();
        // borderColor keeps the plain colour and only the mesh gets the greyed one, so
        // ChangeToBleak(false) can bring it back.
        BgLayer?.SetBorderColor(borderColor.GreyedIf(isBleak));
    }

    public override void ChangeToBleak(bool toBleak)
    {
        isBleak = toBleak;
        ChangeColor(mainColor.GreyedIf(toBleak));
        BgLayer?.SetBorderColor(borderColor.GreyedIf(toBleak));
    }

    public override void ShowShadow() => ShadowBgLayer.Display(true);

    public override void HideShadow() => ShadowBgLayer.Display(false);

    public override void OnAbsoluteLayerGeometryChange(GeometryChangedEvent evt)
    {
        // Done once per request, as the margin itself shifts layout.x and a second pass would
        // start from the shifted place.
        if (_needCheckToMoveBack) style.marginLeft = INeedCheckMoveBack.MarginAt(layout.x);
        _needCheckToMoveBack = false;
        base.OnAbsoluteLayerGeometryChange(evt);
    }

    public override void InitPadding()
    {
        // With nothing visible in the row, the padding stays as it was.
        if (FieldContainer is not { } row || MarkEnds(row) is not var (first, last)) return;
        bool isHexagonal = ShapeModeType.IsHexagonal();
        row.style.paddingLeft = isHexagonal ? GetWidthInAngle(first) : GetWidthInCircle(first);
        row.style.paddingRight = isHexagonal ? GetWidthInAngle(last) : GetWidthInCircle(last);
    }

    /// <summary>The room between a round end and the element beside it.</summary>
    public static float GetWidthInCircle(VisualElement end) => RoomBeside(end).Round;

    /// <summary>The room between a pointed end and the element beside it.</summary>
    public static float GetWidthInAngle(VisualElement end) => RoomBeside(end).Pointed;

    /// <summary>
    /// Arms are tried from the top, so a rectangular dropdown gets 15 or 50 before the general 30.
    /// A round block needs 2 in a round end but 50 in a pointed one.
    /// </summary>
    private static (float Round, float Pointed) RoomBeside(VisualElement end) => end switch
    {
        BlockDummyView { childCount: > 0 } slot when slot[0] is BlockViewAsFieldType shape =>
            shape.ShapeModeType.IsHexagonal() ? (30, 14) : (2, 50),
        TextField or Label or { name: "Icon" } => (30, 50),
        FieldDropdownView { CurrentDropDownType: FieldDropdownView.DropdownType.Rectangle } => (15, 50),
        FieldLabelView => (12, 30),
        FieldImageView => (36, 0),
        FieldAngleView or FieldNoteView or FieldNumberView => (12, 12),
        FieldTextInputView => (15, 15),
        FieldDropdownView => (30, 30),
        _ => (0, 0),
    };

    private void Init()
    {
        AbsoluteLayer = Part(this, "AbsoluteLayer");
        UpBar = Part(AbsoluteLayer, "UpBar");
        Middleware_UpBar = Part(UpBar, "Middleware");
        ShadowBgLayer = new(ShapeModeType) { BgColor = White };
        BgLayer = new(ShapeModeType) { BorderWidth = BlockPainter.EdgeWidth };
        // Added before the body so that it lies behind it.
        Part(Middleware_UpBar, ShadowBgLayer, "ShadowBGLayer");
        Part(Middleware_UpBar, BgLayer, "BGLayer");
        FieldContainer = Part(Middleware_UpBar, new BlockViewAbsoluteLayer(), "FieldContainer", "fieldContainer");
        FieldContainer.AddToClassList("reporter-row");
        if (ShapeModeType.IsHexagonal()) FieldContainer.AddToClassList("pointed-row");
    }
}
