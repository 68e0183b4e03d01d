/*
 * Keeps the kind of gradient and its two colours, and decides which of the two the sliders edit.
 * The buttons for kind and swap, as well as a newly picked colour, go through SetGradient, which
 * stores the values, updates the section and the sliders, and raises the event last. Choosing a
 * swatch changes only the selection, so it goes through SelectGradientColor and raises nothing.
 */
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.ZedavuzPaint;
using Toolkit;

namespace Tessary.IDEGUI;

// In gradient mode the sliders edit one of two colours. A clear colour stands for none.
internal sealed partial class PaintColorSlider
{
    /// <summary>
    /// Null outside gradient mode; the methods here test it before they touch the section.
    /// </summary>
    private readonly GradientSection? _gradient;
    private GradientType _gradientType;
    private SKColorF _color1, _color2;
    private bool _color1Selected = true;

    public event Action<GradientType, SKColorF, SKColorF>? GradientChangeEvent;

    /// <summary>Does nothing outside gradient mode.</summary>
    public void SetGradient(GradientType type, SKColorF color1, SKColorF color2, bool sendEvent)
    {
        if (_gradient == null) return;
        (_gradientType, _color1, _color2) = (type, color1, color2);
        _color1Selected |= type == GradientType.Solid; // or the sliders would change a colour that is not shown
        _gradient.Show(type, color1, color2);
        UpdateSelectedGradientColor();
        // Without sendEvent only the display changes. Handlers run when fields, swatches and
        // sliders already agree.
        if (sendEvent) GradientChangeEvent?.Invoke(type, color1, color2);
    }

    /// <summary>Replaces the selected one of the two colours.</summary>
    public void SetGradientPickedColor(SKColorF color) =>
        SetGradient(_gradientType, _color1Selected ? color : _color1, _color1Selected ? _color2 : color, true);

    /// <summary>
    /// Brings the mark and the sliders into line with _color1Selected; call it after a change to
    /// that flag or to either colour.
    /// </summary>
    private void UpdateSelectedGradientColor()
    {
        if (_gradient == null) return;
        _gradient.MarkSwatch(_color1Selected);
        ShowColor(_color1Selected ? _color1 : _color2);
    }

    private void SelectGradientColor(bool isFirst)
    {
        _color1Selected = isFirst;
        UpdateSelectedGradientColor();
    }

    /// <summary>The four kinds, and below them the two colours with the button that swaps them.</summary>
    private sealed class GradientSection : VisualElement
    {
        private const string SwatchClass = "paint-gradient-exchange-color";

        private readonly VisualElement _types = new() { name = "gradient-types" }, _bottom = new() { name = "gradient-bottom" };
        private readonly VisualElement _swatch1, _swatch2;

        public GradientSection(PaintColorSlider owner)
        {
            // Reads the owner's colours at the click, not when the button is made, so a new kind
            // keeps the latest colours.
            void Choose(GradientType type) => owner.SetGradient(type, owner._color1, owner._color2, true);
            // The selection stays with its place, not its colour. With red and blue and the first
            // selected, a swap gives blue and red, and the sliders move to blue.
            void Swap() => owner.SetGradient(owner._gradientType, owner._color2, owner._color1, true);
            // Each button catches its own type, and its name is the one by which Show finds it
            // again.
            foreach (GradientType type in Enum.GetValues<GradientType>())
                _types.Add(MakeButton($"gradient{type}", "paint-gradient-type", () => Choose(type)));

            VisualElement exchange = MakeButton("gradientExchangeBtn", "paint-gradient-exchange", Swap);
            exchange.Add(ExchangeLabel);
            _bottom.Add(_swatch1 = MakeButton("gradientColor1", SwatchClass, () => owner.SelectGradientColor(isFirst: true)));
            _bottom.Add(exchange);
            _bottom.Add(_swatch2 = MakeButton("gradientColor2", SwatchClass, () => owner.SelectGradientColor(isFirst: false)));
            Add(_types);
            Add(new VisualElement { name = "gradient-divider" });
            Add(_bottom);
        }

        /// <summary>
        /// Ignores the pointer so that a click on the word reaches the button beneath.
        /// </summary>
        public Label ExchangeLabel { get; } = new() { text = "Exchange", pickingMode = PickingMode.Ignore };

        public void Show(GradientType chosen, SKColorF color1, SKColorF color2)
        {
            foreach (GradientType type in Enum.GetValues<GradientType>())
                _types.Q($"gradient{type}")?.EnableInClassList("chosen", type == chosen);
            // A solid fill has only the first colour, so both swatches and the swap button go;
            // SetGradient has then selected the first.
            _bottom.Display(chosen != GradientType.Solid);
            // A button with no element called Icon is passed over.
            _swatch1.Q("Icon")?.ShowSwatch(color1.ToColor32());
            _swatch2.Q("Icon")?.ShowSwatch(color2.ToColor32());
        }

        public void MarkSwatch(bool isFirst)
        {
            // The two conditions are opposites, so exactly one swatch carries the mark.
            _swatch1.EnableInClassList(SwatchClass + "__selected", isFirst);
            _swatch2.EnableInClassList(SwatchClass + "__selected", !isFirst);
        }
    }
}
