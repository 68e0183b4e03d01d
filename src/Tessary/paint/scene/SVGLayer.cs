using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>A layer of shapes, the backmost first. All places are in paper pixels.</summary>
internal sealed partial class SVGLayer : IDisposable
{
    private readonly List<SvgNode> _children = [];
    private readonly SvgNode _root;
    private SKSizeI _resolution = new(PaperSize.Width, PaperSize.Height);
    private LayerPicture? _inView, _onPaper;
    private Rect? _changesWithin;
    private SKImage? _texture;
    private GesturePictures? _gesture;
    private bool _dirty = true;

    public SVGLayer() => _root = new() { children = _children };

    public event Action? Changed;

    /// <summary>Whoever changes a node itself sets it afterwards.</summary>
    public bool Dirty
    {
        get => _dirty;
        set
        {
            _dirty = value;
            if (!value) return;
            Rect? area = _gesture == null ? _changesWithin : null;
            _gesture?.Dispose();
            _gesture = null;
            Invalidate(area);
        }
    }

    public IReadOnlyList<SvgNode> Children => _children;

    public int MaxIndex => _children.Count - 1;

    public void AddSVGNode(SvgNode node) => Change(_root.AddChild, node);

    public void AddSVGNodeAt(SvgNode node, int index) => Change(child => _root.AddChildAt(child, index), node);

    public void RemoveSVGNode(SvgNode node) => Change(_root.RemoveChild, node);

    public void RemoveAll() => Change(root => root.RemoveAllChildren(), _root);

    public void ReplaceSVGNode(SvgNode node, SvgNode newNode) => Change(child => _root.ReplaceChild(child, newNode), node);

    public void BringSVGNodeToFront(SvgNode node) => Change(_root.BringToFront, node);

    public void SendSVGNodeToBack(SvgNode node) => Change(_root.SendToBack, node);

    public void BringSVGNodeForward(SvgNode node) => Change(_root.BringForward, node);

    public void SendSVGNodeBackward(SvgNode node) => Change(_root.SendBackward, node);

    public void SetNodeIndex(SvgNode node, int index) => Change(child => _root.SetChildIndex(child, index), node);

    public void SetSVGNodeVisible(SvgNode node, bool visible) => Change(child => child.visible = visible, node);

    public int GetNodeIndex(SvgNode node) => _root.GetChildIndex(node);

    public SvgHitResult? HitTestAll(Vector2 pos, float zoomScale) => _root.HitTestAll(pos.X, pos.Y, zoomScale);

    public SvgFillHitResult? FillHit(Vector2 pos) => _root.FillHit(pos.X, pos.Y);

    public SvgReshapeHitResult? ReshapeHit(Vector2 pos, float zoomScale, bool includePoint) =>
        _root.ReshapeHit(pos.X, pos.Y, zoomScale, includePoint);

    public SvgEndPointHitResult? EndPointHit(Vector2 pos, float tolerance, SvgBezierPath? excludePath)
    {
        SvgMatrix matrix = SvgMatrix.identity;
        return _root.EndPointHit(pos.X, pos.Y, tolerance, excludePath, true, ref matrix);
    }

    /// <summary>
    /// Instead of <see cref="Dirty"/> during a gesture: only these items have changed, so the others are not drawn again.
    /// </summary>
    /// <param name="movedBy">Given when nothing but their place, size or direction has changed.</param>
    public void MarkChanged(IReadOnlyList<SVGItem> items, SvgMatrix? movedBy = null)
    {
        if (_gesture?.IsAbout(items) != true)
        {
            _gesture?.Dispose();
            _gesture = new(_children, items);
        }

        _gesture.Follow(movedBy);
        Invalidate(null);
    }

    /// <summary>Makes changes that can only be seen within an area, so the rest is not drawn again.</summary>
    public void ChangeWithin(Rect area, Action change)
    {
        _changesWithin = area;
        try
        {
            change();
        }
        finally
        {
            _changesWithin = null;
        }
    }

    public void SetResolution(int width, int height)
    {
        if (_resolution == new SKSizeI(width, height)) return;
        _resolution = new(width, height);
        Dispose();
        Dirty = true;
    }

    /// <summary>A picture of a part of the layer, which lasts until the layer is next dirty.</summary>
    public SKImage GetImageTex(Rect viewport)
    {
        if (!_dirty && _texture != null) return _texture;
        _texture?.Dispose();
        _inView ??= new(_resolution.Width, _resolution.Height);
        if (_gesture != null) _gesture.Paint(_inView.Target, viewport);
        else _inView.Update(_children, viewport);
        _dirty = false;
        return _texture = _inView.Target.Snapshot();
    }

    /// <summary>Fills a texture of the paper's size with what the layer shows on the paper.</summary>
    public void ReadPaper(Texture texture)
    {
        (_onPaper ??= new(PaperSize.Width, PaperSize.Height)).Update(_children, PaperSize.Whole);
        _onPaper.Target.ReadInto(texture);
    }

    /// <param name="canvas">Counts in paper pixels.</param>
    public void Draw(SKCanvas canvas) => new SvgDocument { root = _root }.Draw(canvas);

    /// <summary>Frees the pictures.</summary>
    public void Dispose()
    {
        _gesture?.Dispose();
        _texture?.Dispose();
        _inView?.Dispose();
        _onPaper?.Dispose();
        _gesture = null;
        _texture = null;
        _inView = null;
        _onPaper = null;
    }

    private void Invalidate(Rect? area)
    {
        _dirty = true;
        _inView?.Invalidate(area);
        _onPaper?.Invalidate(area);
        Changed?.Invoke();
    }

    private void Change(Action<SvgNode> change, SvgNode node)
    {
        change(node);
        Dirty = true;
    }
}
