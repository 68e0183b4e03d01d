using SkiaSharp;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

public sealed partial class SVGRenderer
{
    /// <summary>Everything that elements inherit, ready for drawing.</summary>
    private sealed class RendererState : IDisposable
    {
        public Style style;
        public bool hasFill;
        public bool hasStroke;
        public Box? viewPort;
        public Box? viewBox;
        public bool spacePreserve;
        public float textSize;
        public float groupOpacity = 1; // of all layers around the element
        public readonly SKPaint fillPaint;
        public readonly SKPaint strokePaint;
        public SKPath? clipRegion; // on the canvas, while recording; shared, so left to the collector
        public CSSFontFeatureSettings fontFeatureSet; // replaced, never changed

        public RendererState()
        {
            style = Style.getDefaultStyle();
            fillPaint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Fill };
            strokePaint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke };
            fontFeatureSet = new();
        }

        public RendererState(RendererState other)
        {
            style = other.style.Clone();
            hasFill = other.hasFill;
            hasStroke = other.hasStroke;
            viewPort = other.viewPort; // boxes of a state are replaced, never changed
            viewBox = other.viewBox;
            spacePreserve = other.spacePreserve;
            textSize = other.textSize;
            groupOpacity = other.groupOpacity;
            clipRegion = other.clipRegion;
            fillPaint = other.fillPaint.Clone();
            strokePaint = other.strokePaint.Clone();
            fontFeatureSet = other.fontFeatureSet;
        }

        public void Dispose()
        {
            fillPaint.Dispose();
            strokePaint.Dispose();
        }
    }
}
