using System.Numerics;
using Toolkit;

namespace Tessary.Tests.Ide;

/// <summary>Chooses places on the screen at random, preferring the kinds of element that were used least.</summary>
internal sealed class ControlFinder(VisualElement root, Random random)
{
    private const int Attempts = 400;

    private readonly Dictionary<string, int> _uses = [];

    /// <summary>How often the pointer was inside each class of view.</summary>
    public Dictionary<string, int> Visits { get; } = [];

    /// <returns>A place in pixels where the pointer reaches an element, and the kind of that element.</returns>
    public (Vector2 Place, string Kind) Next()
    {
        Panel panel = root.panel!;
        List<VisualElement> shown = [];
        Collect(root, new Rect(0, 0, panel.size.X, panel.size.Y), shown);
        var kinds = shown.GroupBy(KindOf).OrderBy(kind => random.NextDouble() * Math.Sqrt(1 + _uses.GetValueOrDefault(kind.Key)));
        foreach (var kind in kinds.Take(Attempts))
        {
            VisualElement element = kind.ElementAt(random.Next(kind.Count()));
            Rect box = element.worldBound;
            var place = new Vector2(box.x + box.width * random.NextSingle(), box.y + box.height * random.NextSingle());
            if (panel.Pick(place) != element) continue;
            _uses[kind.Key] = _uses.GetValueOrDefault(kind.Key) + 1;
            for (VisualElement? view = element; view != null; view = view.hierarchy.parent)
                Visits[view.GetType().Name] = Visits.GetValueOrDefault(view.GetType().Name) + 1;
            return (place * panel.scale, kind.Key);
        }

        return (Anywhere(), "anywhere");
    }

    /// <summary>Now and then a little outside the window.</summary>
    public Vector2 Anywhere() =>
        root.panel!.size * root.panel.scale * (new Vector2(random.NextSingle(), random.NextSingle()) * 1.04f - new Vector2(0.02f));

    private static void Collect(VisualElement element, Rect screen, List<VisualElement> shown)
    {
        if (element.resolvedStyle.display == Display.None) return;
        if (element.pickingMode == PickingMode.Position && element.worldBound.Overlaps(screen)) shown.Add(element);
        foreach (VisualElement child in element.hierarchy.Children()) Collect(child, screen, shown);
    }

    private static string KindOf(VisualElement element) =>
        $"{element.hierarchy.parent?.hierarchy.parent} > {element.hierarchy.parent} > {element}";
}
