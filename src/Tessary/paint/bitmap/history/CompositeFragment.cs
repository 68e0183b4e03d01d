/*
 * Treats a list of fragments as one: a pixel is covered as soon as one member covers it, and
 * merging hands the same record to the members in list order, so later ones act on what earlier
 * ones left.
 */
namespace Tessary.ZedavuzPaint;

/// <summary>Several fragments as one entry of the history.</summary>
internal class CompositeFragment(List<IBitmapFragment> fragments) : IBitmapFragment
{
    public virtual bool IsEraser => false;
    public bool IsBaseLayer { get; set; }
    public bool IsGradientFill { get; set; }

    public uint GetPixel(int x, int y) => fragments.Find(member => member.IsCoverPixel(x, y))?.GetPixel(x, y) ?? Color32Utils.Clear;

    public bool IsCoverPixel(int x, int y) => fragments.Exists(member => member.IsCoverPixel(x, y));

    public void MergeToPaintFragment(PaintFragment paintFragment, bool forceEraser)
    {
        // In the eraser variant this flag makes the members clear what they hold, whatever their
        // own kind.
        foreach (IBitmapFragment member in fragments) member.MergeToPaintFragment(paintFragment, forceEraser || IsEraser);
    }
}

internal sealed class CompositeEraserFragment(List<IBitmapFragment> fragments) : CompositeFragment(fragments)
{
    public override bool IsEraser => true;
}
