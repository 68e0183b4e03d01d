using SkiaSharp;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Dialogs darken what is behind them. Where one lies over another, only the upper one does.</summary>
internal static class DialogShade
{
    /// <summary>Marks each element that fills the screen with a shade.</summary>
    private const string ClassName = "dialog-shade";

    public static void Register(VisualElement dialog)
    {
        List<(VisualElement Below, SKColor? Colour)> lightened = [];
        dialog.AddToClassList(ClassName);
        dialog.RegisterCallback<AttachToPanelEvent>(e => Lighten(e.panel.root));
        dialog.RegisterCallback<DetachFromPanelEvent>(_ => Restore());

        void Lighten(VisualElement root)
        {
            foreach (VisualElement below in root.QueryAll<VisualElement>(className: ClassName))
            {
                if (below == dialog || below.Contains(dialog) || below.style.backgroundColor == SKColors.Transparent) continue;
                lightened.Add((below, below.style.backgroundColor));
                below.style.backgroundColor = SKColors.Transparent;
            }
        }

        void Restore()
        {
            foreach (var (below, colour) in lightened) below.style.backgroundColor = colour;
            lightened.Clear();
        }
    }
}
