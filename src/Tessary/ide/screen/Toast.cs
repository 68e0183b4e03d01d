using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Good news below the top bar. It needs no answer and leaves by itself.</summary>
internal sealed class Toast : VisualElement
{
    private const double ShownMs = 2500;

    public Toast(string text)
    {
        var pill = new VisualElement { name = "Pill" };
        pill.Add(new VisualElement { name = "Icon" });
        pill.Add(Text = new StraightLabel { text = text });
        Add(pill);
        schedule.Execute(RemoveFromHierarchy, ShownMs);
    }

    public StraightLabel Text { get; }
}
