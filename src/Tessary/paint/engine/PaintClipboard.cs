using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>Copied shapes. It outlives the editor, so that they can be pasted into another costume.</summary>
internal sealed class PaintClipboard
{
    private const float Step = 10; // paper pixels from one pasted copy to the next

    private readonly List<SvgNode> _copiedItems = [];
    private float _pasteOffset;

    public bool CanPaste => _copiedItems.Count > 0;

    public Vector2 PasteOffset => new(Step * _pasteOffset);

    public void CopyToClipboard(IEnumerable<SVGItem> items)
    {
        Clear();
        _copiedItems.AddRange(items.Select(item => item.SVGContent.Clone()));
        _pasteOffset = 1;
    }

    /// <summary>New items, which are not on the canvas yet.</summary>
    public List<SVGItem> Paste(PaintSceneRoot? sceneRoot)
    {
        if (sceneRoot == null) return [];
        List<SVGItem> items = _copiedItems.ConvertAll(node => sceneRoot.CreateSVGItem(node.Clone()));
        foreach (SVGItem item in items) item.Translate(PasteOffset);
        _pasteOffset++;
        return items;
    }

    public void Clear() => _copiedItems.Clear();
}
