/*
 * Collects settings through chained calls: each setter stores its value in a field and returns the
 * same object, so a chain changes one instance and a later call replaces what an earlier one
 * stored. The has methods tell which fields are set, and SVGBase.Record fills in the view port
 * before it hands the options to the renderer.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tessary.SvgEngine;

/// <summary>What one drawing of a document may ask for beyond the document itself; all of it optional.</summary>
public class RenderOptionsBase
{
    public string? css;
    public PreserveAspectRatio? preserveAspectRatio;
    public string? targetId;
    public SVGBase.Box? viewBox;
    public string? viewId;
    public SVGBase.Box? viewPort;

    public RenderOptionsBase() { }

    /// <summary>
    /// A null source leaves the options empty. The boxes are shared with the source, and Box.Union
    /// changes a box in place, so such a change shows in both.
    /// </summary>
    public RenderOptionsBase(RenderOptionsBase? other)
    {
        if (other == null) return;
        css = other.css;
        preserveAspectRatio = other.preserveAspectRatio;
        targetId = other.targetId;
        viewBox = other.viewBox;
        viewId = other.viewId;
        viewPort = other.viewPort;
    }

    public static RenderOptionsBase create() => new();

    /// <summary>
    /// Blank text counts as no style sheet, whereas the other checks test only for null.
    /// </summary>
    [MemberNotNullWhen(true, nameof(css))]
    public bool hasCss() => !string.IsNullOrWhiteSpace(css);

    public bool hasPreserveAspectRatio() => preserveAspectRatio != null;
    public bool hasView() => viewId != null;
    public bool hasViewBox() => viewBox != null;
    public bool hasViewPort() => viewPort != null;
    public bool hasTarget() => targetId != null;

    public RenderOptionsBase Css(string text) { css = text; return this; }
    public RenderOptionsBase PreserveAspectRatio(PreserveAspectRatio ratio) { preserveAspectRatio = ratio; return this; }
    public RenderOptionsBase View(string id) { viewId = id; return this; }
    public RenderOptionsBase ViewBox(float x, float y, float width, float height) { viewBox = new(x, y, width, height); return this; }
    public RenderOptionsBase ViewPort(float x, float y, float width, float height) { viewPort = new(x, y, width, height); return this; }
    public RenderOptionsBase Target(string id) { targetId = id; return this; }
}

public sealed class RenderOptions : RenderOptionsBase
{
    public static new RenderOptions create() => new();
}
