using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The body of a round or hexagonal block: a shape with a ring of the border colour.</summary>
internal class BlockMesh : VisualElement
{
    private const float SmallestDrawn = 0.01f;

    private readonly ShapeModeType _shapeModeType;
    private bool _isMade;

    /// <summary>Draws nothing until <see cref="Init"/>.</summary>
    public BlockMesh() { }

    public BlockMesh(ShapeModeType type)
    {
        _shapeModeType = type;
        Init();
    }

    public float BorderWidth { get; set; }
    public SKColorF BorderColor { get; set; }
    public SKColorF BgColor { get; set; }

    /// <summary>The size and corner with which it was last drawn.</summary>
    public (SKSize Size, float Corner) Shape { get; private set; }

    public void Init()
    {
        AddToClassList("block-mesh");
        CreateRoundedMesh();
    }

    public void CreateRoundedMesh()
    {
        Shape = default;
        _isMade = true;
        MarkDirtyRepaint();
    }

    /// <summary>Fits the shape to the element's present size.</summary>
    public void UpdateRoundedMesh() => Shape = (new(layout.width, layout.height), FindCorner());

    public void SetColor(SKColorF color)
    {
        BgColor = color;
        MarkDirtyRepaint();
    }

    public void SetBorderColor(SKColorF color)
    {
        BorderColor = color;
        MarkDirtyRepaint();
    }

    /// <summary>The two ends of round and hexagonal shapes meet in the middle.</summary>
    protected virtual float FindCorner() => _shapeModeType.IsFieldMode() ? layout.height / 2 : 0;

    protected override void Draw(SKCanvas canvas)
    {
        Rect content = contentRect;
        if (!_isMade || content.width < SmallestDrawn || content.height < SmallestDrawn) return;
        UpdateRoundedMesh();
        (SKColor fill, SKColor ring) = (BgColor.ToColor32(), BorderColor.ToColor32());
        if (_shapeModeType.IsHexagonal()) BlockPainter.Shared.DrawHexagon(canvas, Shape.Size, fill, ring, BorderWidth);
        else BlockPainter.Shared.DrawBox(canvas, Shape.Size, Shape.Corner, fill, ring, BorderWidth);
    }
}

/// <summary>A <see cref="BlockMesh"/> for documents, with corners from the height of its content in every mode.</summary>
internal sealed class BlockFieldMesh(ShapeModeType type) : BlockMesh(type)
{
    public BlockFieldMesh() : this(ShapeModeType.CMode) { }

    public float Radius => Shape.Corner;

    protected override float FindCorner() => contentRect.height / 2;
}
