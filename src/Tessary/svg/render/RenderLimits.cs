using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

/// <summary>
/// Keeps hostile drawings from running for ever or out of stack. A few kilobytes can refer to themselves, or to
/// something that refers to something else ten times over, ten levels deep.
/// </summary>
internal sealed class RenderLimits
{
    private const int MaxDepth = 300;

    // Drawn through references; what stands in the document itself is as long as its text.
    private const int MaxReferencedObjects = 30_000;

    // A layer costs as much memory as the whole picture, and all layers of a nest are there at once.
    private const int MaxLayers = 50;
    private const int ObjectsPerLayer = 20; // what a layer costs in time

    private readonly HashSet<SvgObject> _active = new(ReferenceEqualityComparer.Instance);
    private int _depth;
    private int _layers;
    private int _referencedObjects;

    /// <summary>False when the next object is not to be drawn.</summary>
    public bool TryEnter()
    {
        if (_depth >= MaxDepth || _active.Count > 0 && ++_referencedObjects > MaxReferencedObjects) return false;
        _depth++;
        return true;
    }

    public void Leave() => _depth--;

    /// <summary>False when the object is already being drawn through a reference.</summary>
    public bool TryFollow(SvgObject target) => _depth < MaxDepth && _active.Add(target);

    public void EndFollow(SvgObject target) => _active.Remove(target);

    /// <summary>False when the element is to be drawn without a layer of its own.</summary>
    public bool TryPushLayer()
    {
        if (_layers >= MaxLayers) return false;
        _layers++;
        if (_active.Count > 0) _referencedObjects += ObjectsPerLayer;
        return true;
    }

    public void PopLayer() => _layers--;
}
