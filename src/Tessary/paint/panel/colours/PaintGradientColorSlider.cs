using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>An empty element that documents may name. Gradients are chosen with <see cref="PaintColorSlider"/>.</summary>
internal sealed class PaintGradientColorSlider : VisualElement;
