using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

// Colours, the greyed look, flat edges and the outline that follows from them.
internal partial class BlockView
{
    private bool _hasSetColor;

    /// <summary>The first colour that the view was given; it comes back after the greyed look.</summary>
    public SKColorF mainColor { get; private set; }

    public SKColorF borderColor { get; protected set; }
    public bool isBleak { get; protected set; }
    public bool isBottomBottomFlat { get; private set; }
    public bool isBottomTopFlat { get; private set; }
    public bool isMidTopFlat { get; private set; }

    /// <summary>Asks the block whether the stacks in its mouths end flat.</summary>
    public Action? CEModeFlatUpdateCallback { get; set; }

    public virtual void ChangeImageColor(SKColorF color)
    {
        if (isBleak) return;
        if (!_hasSetColor) (mainColor, _hasSetColor) = (color, true);
        ChangeColor(color);
    }

    public virtual void ChangeColor(SKColorF color)
    {
        foreach (VisualElement part in ShapeParts) part.SetImageColor(color);
    }

    public virtual void ChangeBorderColor(SKColorF color, bool useFixedColor)
    {
        borderColor = color.Solid();
        MarkDirtyRepaint();
    }

    /// <summary>Gives the words a colour that can be read on this one.</summary>
    public void ChangeInk(SKColorF ground)
    {
        if (FieldContainer != null) BlockInk.Apply(FieldContainer, ground);
        if (SecondFieldContainer != null) BlockInk.Apply(SecondFieldContainer, ground);
    }

    public virtual void ChangeToBleak(bool toBleak)
    {
        isBleak = toBleak;
        ChangeColor(mainColor.GreyedIf(toBleak));
        _cmodeIcon?.SetImageColor(new SKColorF(1, 1, 1).GreyedIf(toBleak));
    }

    /// <summary>Takes the notch from the lower edge of a bar or a C shape, or gives it back.</summary>
    public void ChangeFlat(ShapeModeType modeType, bool toFlat)
    {
        if (modeType is not (ShapeModeType.CMode or ShapeModeType.BarMode)) return;
        isBottomBottomFlat = toFlat;
        SetFlat(modeType == ShapeModeType.CMode ? "c-e-bottom-down__flat" : "barmode__flat", toFlat);
    }

    /// <summary>Takes the notch from the lower edge of a mouth, or gives it back.</summary>
    public void SetMidContainerToFlat(int index, bool toFlat)
    {
        if (!IsCEMode()) return;
        if (IsEMode() && index != 1)
        {
            isMidTopFlat = toFlat;
            SetFlat("e-mid-bar-up__flat", toFlat);
            return;
        }

        isBottomTopFlat = toFlat;
        SetFlat(IsCMode() && isBottomBottomFlat ? "c-e-bottom-all__flat" : "c-e-bottom-up__flat", toFlat);
    }

    /// <summary>Lets this view and every C and E shape around it look at their mouths again.</summary>
    public void UpdateCEModeFlatHierarchy()
    {
        for (BlockView? view = this; view != null; view = view.Holder)
        {
            if (view.IsCEMode()) view.CEModeFlatUpdateCallback?.Invoke();
        }
    }

    /// <summary>The block alone, without what follows below and without its notch there.</summary>
    internal Rect BodyRect => (BottomBar ?? UpBar)?.localRect ?? Rect.Zero;

    internal BlockOutline OutlineOn(in PixelGrid grid)
    {
        OutlineKind kind = _shapeModeType switch
        {
            ShapeModeType.ArcBarMode or ShapeModeType.NewBlockMode => OutlineKind.Hat,
            _ when _shapeModeType.IsHexagonal() => OutlineKind.Hexagon,
            _ when IsFieldMode() => OutlineKind.Round,
            _ => OutlineKind.Stack,
        };
        Rect body = BodyRect;
        return new(kind, grid.X(body.width), grid.Y(body.height), grid.Scale)
        {
            Shoulder = kind == OutlineKind.Hat ? grid.Y(BlockOutline.HatHeight) : 0,
            IsFlat = isBottomBottomFlat,
            Arm = grid.X(SlotLeft?.layout.width ?? 0),
            First = IsCEMode() ? MouthOn(grid, Slot, IsEMode() ? isMidTopFlat : isBottomTopFlat) : default,
            Second = MouthOn(grid, Slot_Second, isBottomTopFlat),
        };
    }

    private static Mouth MouthOn(in PixelGrid grid, VisualElement? slot, bool isFlat) =>
        slot == null ? default : new(grid.Y(slot.layout.y), grid.Y(slot.layout.yMax), isFlat);

    private void SetFlat(string className, bool isFlat)
    {
        if (ClassListContains(className) == isFlat) return;
        EnableInClassList(className, isFlat);
        ShadowChangeFlat();
        MarkDirtyRepaint();
    }
}
