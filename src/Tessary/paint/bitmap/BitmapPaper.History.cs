namespace Tessary.ZedavuzPaint;

// The picture is always what the entries from the first to the current one make of it.
internal sealed partial class BitmapPaper
{
    /// <summary>The first entry is the picture to begin with, so one step less can be undone.</summary>
    public const int WorkStackMaxSize = 70;

    private readonly PaintFragment _paintFragment;
    private readonly Action? _mergeUndoCallback;
    private List<IBitmapFragment> _workStack = [];
    private int _workStackIndex;
    private bool _painting;

    public IReadOnlyList<IBitmapFragment> WorkStack => _workStack;

    private PixelBlock? Overhang => _workStack[CurrentBase].Overhang;

    /// <summary>The latest entry that hides all before it.</summary>
    private int CurrentBase => Math.Max(0, _workStack.FindLastIndex(_workStackIndex, entry => entry.IsBaseLayer));

    /// <summary>What is painted from here to <see cref="EndPaint"/> is one step.</summary>
    public void BeginPaint(bool isEraser, bool isBaseLayer, bool isGradientFill)
    {
        _painting = true;
        _paintFragment.Begin(isEraser, isBaseLayer, isGradientFill);
    }

    public void EndPaint()
    {
        _painting = false;
        _workStack.RemoveRange(_workStackIndex + 1, _workStack.Count - _workStackIndex - 1);
        IBitmapFragment step = _paintFragment.GetCompactFragment(); // before merging reuses the record
        CheckWorkStackSize();
        _workStack.Add(step);
        _workStackIndex++;
    }

    /// <summary>Makes room in a full history: the oldest step becomes part of the picture to begin with.</summary>
    public void CheckWorkStackSize()
    {
        if (_workStack.Count != WorkStackMaxSize) return;
        _workStack[0] = MergeFragment(_workStack[0], _workStack[1]);
        _workStack.RemoveAt(1);
        _workStackIndex--;
        _mergeUndoCallback?.Invoke();
    }

    /// <summary>The picture that the second fragment makes of the first.</summary>
    public IBitmapFragment MergeFragment(IBitmapFragment frag1, IBitmapFragment frag2)
    {
        _paintFragment.Begin(false, true, false);
        if (!frag2.IsBaseLayer) frag1.MergeToPaintFragment(_paintFragment, false);
        frag2.MergeToPaintFragment(_paintFragment, false);
        _paintFragment.Overhang = (frag2.IsBaseLayer ? frag2 : frag1).Overhang;
        return _paintFragment.GetCompactFragment();
    }

    public void RedoBitmap()
    {
        if (_workStackIndex >= _workStack.Count - 1) return;
        _paintFragment.Begin(false, true, false);
        if (!_workStack[++_workStackIndex].IsBaseLayer) _paintFragment.SetPixels(_final.Pixels);
        Replay(_workStackIndex);
    }

    public void UndoBitmap()
    {
        if (_workStackIndex < 1) return;
        _workStackIndex--;
        _paintFragment.Begin(false, true, false);
        Replay(CurrentBase);
    }

    /// <summary>A pixel as it is after the entry <paramref name="layer"/>.</summary>
    public uint GetPixel(int x, int y, int layer)
    {
        if (layer < 0 || layer >= _workStack.Count) return ClearColor;
        IBitmapFragment entry = _workStack[layer];
        return entry.Apply(entry.GetPixel(x, y), entry.IsBaseLayer ? ClearColor : GetPixel(x, y, layer - 1));
    }

    /// <summary>Goes back to a picture with its history; both are copied.</summary>
    public void Restore(uint[] pixels, IEnumerable<IBitmapFragment> workStack, int workStackIndex)
    {
        pixels.CopyTo(_final.Pixels, 0);
        (_workStack, _workStackIndex) = ([.. workStack], workStackIndex);
        Show(isOpLayer: false);
    }

    /// <summary>Goes to the first entry of a history, whose steps can then be redone.</summary>
    public void Rewind(IEnumerable<IBitmapFragment> workStack)
    {
        (_workStack, _workStackIndex) = ([.. workStack], 0);
        _paintFragment.Begin(false, true, false);
        Replay(0);
    }

    public SwitchToSvgCmd GetSwitchToSvgCmd(IEnumerable<SVGItem> items, int paintTool) =>
        new(items, _final.Pixels, _workStack, _workStackIndex, paintTool);

    private void StartHistory(IBitmapFragment picture) => (_workStack, _workStackIndex) = ([picture], 0);

    private void Replay(int first)
    {
        for (int i = first; i <= _workStackIndex; i++) _workStack[i].MergeToPaintFragment(_paintFragment, false);
        _paintFragment.Pixels.CopyTo(_final.Pixels, 0);
        Show(isOpLayer: false);
    }
}
