using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A line below the top bar that needs no answer: good news, which leaves by itself, or what is going on.</summary>
internal sealed class Toast : VisualElement
{
    private const double ShownMs = 2500;

    /// <param name="isProgress">It stays until it is removed.</param>
    public Toast(string text, bool isProgress = false)
    {
        var pill = new VisualElement { name = "Pill" };
        pill.Add(new VisualElement { name = "Icon" });
        pill.Add(Text = new StraightLabel { text = text });
        Add(pill);
        if (isProgress) AddToClassList("progress");
        else schedule.Execute(RemoveFromHierarchy, ShownMs);
    }

    public StraightLabel Text { get; }
}
