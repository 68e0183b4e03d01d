namespace Tessary.ZedavuzPaint;

/// <summary>One entry of the paper's history: the pixels that a step touched. Rows count from the bottom.</summary>
internal interface IBitmapFragment
{
    /// <summary>The pixels that it holds become clear.</summary>
    bool IsEraser { get; }

    /// <summary>It replaces the whole picture, also outside its own rectangle.</summary>
    bool IsBaseLayer { get; set; }

    /// <summary>It fades out; pixels that it made clear are stored with alpha 0 and red 255, to tell them from untouched ones.</summary>
    bool IsGradientFill { get; set; }

    /// <summary>Its pixels lie over the picture like a stamp. Otherwise they replace what was there, as the brush does.</summary>
    bool IsBlended => false;

    /// <summary>Of a base layer: the picture that reaches beyond the paper, if it does. Only those parts of it count.</summary>
    PixelBlock? Overhang => null;

    /// <summary>Clear where it holds nothing.</summary>
    uint GetPixel(int x, int y);

    bool IsCoverPixel(int x, int y);

    void MergeToPaintFragment(PaintFragment paintFragment, bool forceEraser);

    /// <summary>What one of its stored colours makes of a pixel.</summary>
    sealed uint Apply(uint stored, uint below)
    {
        if (stored == Color32Utils.Clear) return below;
        if (IsEraser) return Color32Utils.Clear;
        return IsBlended ? Color32Utils.Over(stored, below) : Color32Utils.Normalize(stored);
    }
}
