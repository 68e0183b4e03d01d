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

    /// <summary>Width to which percentages of padding and margin refer.</summary>
    public float OuterWidth { get; private set; }

    // Working values of the parent, along its main axis and across it.
    public float Basis, Main, Cross, MinMain, MaxMain, MinCross, MaxCross;
    public float MainStart, MainEnd, CrossStart, CrossEnd; // margins
    public bool IsFrozen;
    public int Line;

    private Measurements _measurements;
    private int _count;
    private int _next;

    public void Forget()
    {
        _count = _next = 0;
        IsDirty = true;
    }

    public void SetOuterWidth(float width, in LayoutStyle style)
    {
        if (OuterWidth == width) return;
        OuterWidth = width;
        bool isPaddingShared = style.paddingLeft.unit == LengthUnit.Percent || style.paddingTop.unit == LengthUnit.Percent
            || style.paddingRight.unit == LengthUnit.Percent || style.paddingBottom.unit == LengthUnit.Percent;
        if (isPaddingShared) Forget();
    }

    public readonly bool TryRecall(Space width, Space height, out Vector2 size)
    {
        for (int i = 0; i < _count; i++)
        {
            ref readonly Measurement known = ref _measurements[i];
            if (!Fits(known.Width, width, known.Size.X) || !Fits(known.Height, height, known.Size.Y)) continue;
            size = known.Size;
            return true;
        }
        size = default;
        return false;
    }

    /// <summary>The same for content such as text: spare room leaves its lines as they are.</summary>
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

    // An element that chose a size freely chooses it again in any room that holds it, and fills exactly that size.
    private static bool Fits(Space known, Space asked, float result) =>
        known == asked || (!known.IsExact && result <= known.Size
            && (asked.IsExact ? asked.Size == result : asked.Size >= result && asked.Size <= known.Size));

    private readonly record struct Measurement(Space Width, Space Height, Vector2 Size);

    // Columns in rows in columns ask for a few different rooms again and again; with fewer, deep trees cost twice as much a level.
    [InlineArray(Length)]
    private struct Measurements
    {
        public const int Length = 4;
        private Measurement _first;
    }
}
