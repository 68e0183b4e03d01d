using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A line below the top bar that needs no answer: good news with a tick, bad news, or what is going on.</summary>
internal sealed class Toast : VisualElement
{
    private const double ShownMs = 2500;

    /// <param name="kind">Progress stays until it is removed; news leaves by itself.</param>
    public Toast(string text, Kind kind = Kind.GoodNews)
    {
        var pill = new VisualElement { name = "Pill" };
        pill.Add(new VisualElement { name = "Icon" });
        pill.Add(Text = new StraightLabel { text = text });
        Add(pill);
        if (kind == Kind.BadNews) AddToClassList("bad");
        if (kind == Kind.Progress) AddToClassList("progress");
        else schedule.Execute(RemoveFromHierarchy, ShownMs);
    }

    public enum Kind { GoodNews, BadNews, Progress }

    public StraightLabel Text { get; }
}
