/*
 * Draws a tree of nodes as flat polygons onto a canvas. Each Draw walks the tree to place the
 * visible solids, refreshes the covered-face marks if scenery changed, projects the solids, and
 * paints those in view in the sequence DepthOrder gives, with outlines last. The lists, path
 * builder and paint are fields reused by each picture, so one Draw must finish before another
 * starts. Advance is a separate walk that moves animators and emitters on.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A tree of things in space under one light. It is drawn as flat polygons, the same with and without a graphics card.</summary>
public sealed class World3D : IDisposable
{
    private readonly List<Solid> _solids = [], _scenery = [], _shown = [];
    /// <summary>
    /// The scenery as it stood at the last marking, with each solid's Moves at that time;
    /// MarkCoveredFaces compares against it.
    /// </summary>
    private readonly List<(Solid Solid, int Moves)> _markedScenery = [];
    private readonly DepthOrder _order = new();
    private readonly SKPathBuilder _builder = new();
    private readonly SKPaint _paint = new() { IsAntialias = true };

    public Node3D Root { get; } = new("");

    /// <summary>They are drawn over everything.</summary>
    public List<Outline3D> Outlines { get; } = [];

    /// <summary>How many faces the last picture had.</summary>
    public int FacesDrawn { get; private set; }

    /// <summary>Lets animations and particles go on.</summary>
    public void Advance(float seconds) => Advance(Root, seconds);

    public void Draw(SKCanvas canvas, Camera3D camera)
    {
        _solids.Clear();
        _scenery.Clear();
        _shown.Clear();
        Collect(Root, Matrix4x4.Identity, camera.LayerMask, isScenery: false);
        // Must follow Collect, which places the solids and fills the scenery list compared here.
        MarkCoveredFaces();
        SKRect clip = canvas.LocalClipBounds;
        foreach (var solid in _solids)
        {
            solid.Project(camera.View, _builder);
            if (solid.Shapes.Count > 0 && solid.Area.IntersectsWith(clip)) _shown.Add(solid);
        }

        FacesDrawn = 0;
        foreach (var solid in _order.Of(_shown, camera.View.Eye))
        {
            FacesDrawn += solid.Shapes.Count;
            foreach (var (path, colour) in solid.Shapes)
            {
                _paint.Color = colour;
                canvas.DrawPath(path, _paint);
            }
        }
        foreach (var outline in Outlines) outline.Draw(canvas);
    }

    public void Dispose()
    {
        Root.Destroy();
        _builder.Dispose();
        _paint.Dispose();
    }

    private static void Advance(Node3D node, float seconds)
    {
        if (!node.IsActive) return;
        node.Animator?.Advance(seconds);
        node.Emitter?.Advance(seconds);
        for (int i = 0; i < node.Children.Count; i++) Advance(node.Children[i], seconds);
    }

    private void Collect(Node3D node, in Matrix4x4 above, int layerMask, bool isScenery)
    {
        // An inactive node hides its whole subtree, while a masked layer below hides only the
        // node's own solid.
        if (!node.IsActive) return;
        isScenery |= node.IsScenery;
        // Vectors are rows in System.Numerics, so the local transform applies first and the
        // parent's after it.
        Matrix4x4 matrix = node.LocalMatrix * above;
        // Bit n of the mask shows layer n: mask 5 (binary 101) shows layers 0 and 2 but not 1.
        if (node.Solid is { } solid && (layerMask >> node.Layer & 1) != 0)
        {
            solid.Place(matrix);
            _solids.Add(solid);
            if (isScenery) _scenery.Add(solid);
        }
        for (int i = 0; i < node.Children.Count; i++) Collect(node.Children[i], matrix, layerMask, isScenery);
    }

    private void MarkCoveredFaces()
    {
        bool isSame = _scenery.Count == _markedScenery.Count;
        // Same solids, same sequence and same Moves mean the old marks still hold. One solid going
        // from 3 to 4 Moves has all scenery marked again.
        for (int i = 0; isSame && i < _scenery.Count; i++) isSame = _markedScenery[i] == (_scenery[i], _scenery[i].Moves);
        if (isSame) return;
        CoveredFaces.Mark(_scenery);
        _markedScenery.Clear();
        _markedScenery.AddRange(_scenery.Select(solid => (solid, solid.Moves)));
    }
}
