using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

/// <summary>
/// Keeps hostile drawings from running for ever or out of stack and memory. A few kilobytes can refer to themselves, or
/// to something that refers to something else ten times over, ten levels deep. Real drawings stay far below the limits.
/// </summary>
public sealed class RenderLimits
{
    private const int MaxDepth = 300;

    // Drawn through references; what stands in the document itself is as long as its text.
    private const int MaxReferencedObjects = 20_000;

    // A layer takes as much time and memory as the whole picture, and all layers of a nest are there at once. Real
    // drawings may have hundreds side by side, but few inside each other, so a layer weighs as much as it lies deep.
    private const int MaxNestedLayers = 20;
    private const int MaxLayerWeight = 1000;

    // Of all images in a drawing together. A plain one of that size fits into a few kilobytes.
    private const int MaxImagePixels = 64_000_000;

    private readonly HashSet<SvgObject> _active = new(ReferenceEqualityComparer.Instance);
    private int _depth;
    private int _referencedObjects;
    private int _nestedLayers;
    private int _layerWeight;
    private long _imagePixels;

    /// <summary>False when the next object is not to be drawn.</summary>
    public bool TryEnter()
    {
        if (_depth >= MaxDepth || _active.Count > 0 && ++_referencedObjects > MaxReferencedObjects) return false;
        _depth++;
        return true;
    }

    public void Leave() => _depth--;

    /// <summary>False when the object is already being drawn through a reference, or too much was.</summary>
    public bool TryFollow(SvgObject target) =>
        _depth < MaxDepth && ++_referencedObjects <= MaxReferencedObjects && _active.Add(target);

    public void EndFollow(SvgObject target) => _active.Remove(target);

    /// <summary>False when the element is to be drawn without layers of its own.</summary>
    public bool TryPushLayer(int count = 1)
    {
        int weight = count * (_nestedLayers + 1);
        if (_nestedLayers >= MaxNestedLayers || _layerWeight + weight > MaxLayerWeight) return false;
        _nestedLayers++;
        _layerWeight += weight;
        return true;
    }

    public void PopLayer() => _nestedLayers--;

    /// <summary>False when the image is to be left out.</summary>
    public bool TryDecode(long pixels)
    {
        if (_imagePixels + pixels > MaxImagePixels) return false;
        _imagePixels += pixels;
        return true;
    }
}
