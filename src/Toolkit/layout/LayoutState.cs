using System.Numerics;
using System.Runtime.CompilerServices;

namespace Toolkit;

/// <summary>What the layout remembers about an element, and its working values while the parent is laid out.</summary>
internal struct LayoutState
{
    /// <summary>The content or a style changed since the element was last arranged.</summary>
    public bool IsDirty;

    public bool IsArranged;
    public Vector2 ArrangedSize;

    /// <summary>Width to which shares in padding and margin refer, as the last measuring had it.</summary>
    public float OuterWidth { get; private set; }

    /// <summary>The <see cref="OuterWidth"/> with which the element was last arranged.</summary>
    public float ArrangedOuterWidth { get; private set; }

    // Working values of the parent, along its main axis and across it.
    public float Basis, Main, Cross, MinMain, MaxMain, MinCross, MaxCross;
    public float MainStart, MainEnd, CrossStart, CrossEnd; // margins
    public bool IsFrozen;
    public int Line;

    /// <summary>Something inside takes a share of a size, so it comes out differently when that size is fixed.</summary>
    public bool HasShares;

    private Measurements _measurements;
    private int _count;
    private int _next;

    public void Forget()
    {
        _count = _next = 0;
        HasShares = false;
        IsDirty = true;
    }

    public void SetOuterWidth(float width, in LayoutStyle style)
    {
        if (OuterWidth == width) return;
        OuterWidth = width;
        if (HasSharedPadding(style)) _count = _next = 0;
    }

    /// <summary>False when the element lies there already as it should.</summary>
    public bool BeginArrange(Vector2 size, in LayoutStyle style)
    {
        bool isSameRoom = ArrangedOuterWidth == OuterWidth || !HasSharedPadding(style);
        ArrangedOuterWidth = OuterWidth;
        if (IsArranged && !IsDirty && ArrangedSize == size && isSameRoom) return false;
        IsArranged = true;
        IsDirty = false;
        ArrangedSize = size;
        return true;
    }

    public readonly bool TryRecall(Space width, Space height, out Vector2 size)
    {
        for (int i = 0; i < _count; i++)
        {
            ref readonly Measurement known = ref _measurements[i];
            bool fits = HasShares
                ? known.Width == width && known.Height == height
                : Fits(known.Width, width, known.Size.X) && Fits(known.Height, height, known.Size.Y);
            if (!fits) continue;
            size = known.Size;
            return true;
        }
        size = default;
        return false;
    }

    /// <summary>Like <see cref="TryRecall"/>, but for content such as text: spare room leaves its lines as they are.</summary>
    public readonly bool TryRecallContent(Space width, out Vector2 size)
    {
        for (int i = 0; i < _count; i++)
        {
            ref readonly Measurement known = ref _measurements[i];
            size = known.Size;
            if (known.Width.Size == width.Size || (size.X <= width.Size && width.Size <= known.Width.Size)) return true;
        }
        size = default;
        return false;
    }

    public void Remember(Space width, Space height, Vector2 size)
    {
        _measurements[_next] = new(width, height, size);
        _count = Math.Max(_count, _next + 1);
        _next = (_next + 1) % Measurements.Length;
    }

    public static bool TakesShares(in LayoutStyle style) =>
        style.width.unit == LengthUnit.Percent || style.height.unit == LengthUnit.Percent
        || style.minWidth.unit == LengthUnit.Percent || style.minHeight.unit == LengthUnit.Percent
        || style.maxWidth.unit == LengthUnit.Percent || style.maxHeight.unit == LengthUnit.Percent
        || style.marginLeft.unit == LengthUnit.Percent || style.marginTop.unit == LengthUnit.Percent
        || style.marginRight.unit == LengthUnit.Percent || style.marginBottom.unit == LengthUnit.Percent
        || style.flexBasis.unit == LengthUnit.Percent || HasSharedPadding(style);

    private static bool HasSharedPadding(in LayoutStyle style) =>
        style.paddingLeft.unit == LengthUnit.Percent || style.paddingTop.unit == LengthUnit.Percent
        || style.paddingRight.unit == LengthUnit.Percent || style.paddingBottom.unit == LengthUnit.Percent;

    // An element that chose a size freely chooses it again in any room that holds it, and fills exactly that size.
    private static bool Fits(Space known, Space asked, float result)
    {
        if (known == asked) return true;
        if (known.IsExact || result > known.Size) return false;
        return asked.IsExact ? asked.Size == result : asked.Size >= result && asked.Size <= known.Size;
    }

    private readonly record struct Measurement(Space Width, Space Height, Vector2 Size);

    // Columns in rows in columns ask for a few different rooms again and again; with fewer, deep trees cost twice as much a level.
    [InlineArray(Length)]
    private struct Measurements
    {
        public const int Length = 4;
        private Measurement _first;
    }
}
