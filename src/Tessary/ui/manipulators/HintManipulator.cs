using System.Numerics;
using Tessary.Blockwork;
using Tessary.Core;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Says in words what a button with only an icon does, once the mouse has rested on it.</summary>
/// <param name="phrase">Asked at each showing: a toggle or an item of a list changes its meaning. An empty one is not shown.</param>
internal sealed class HintManipulator(Func<Phrase> phrase) : Manipulator
{
    private const double DelayMs = 500;
    private const float Gap = 6;

    private ScheduledItem? _waiting;
    private Label? _hint;

    protected override void OnAttached()
    {
        Listen<PointerEnterEvent>(OnPointerEnter);
        Listen<PointerLeaveEvent>(_ => Hide());
        Listen<PointerDownEvent>(_ => Hide(), TrickleDown.TrickleDown);
    }

    protected override void OnDetaching() => Hide();

    private void OnPointerEnter(PointerEnterEvent e)
    {
        if (e.pressedButtons == 0) _waiting = attachedTarget.schedule.Execute(Show, DelayMs);
    }

    private void Show()
    {
        string text = phrase().In(VEStaticData.LocaleLanguage);
        if (text.Length == 0 || attachedTarget.panel is not { } panel) return;
        var hint = _hint = new Label { name = "IconHint", text = text };
        hint.AddStyleSheet(AssetLoad.LoadStyleSheet("IconHint"));
        Rect button = attachedTarget.worldBound;
        hint.RegisterCallback<GeometryChangedEvent>(e => hint.translate = Place(e.newRect.size, button, panel.size));
        panel.root.Add(hint);
    }

    /// <summary>Above the button, where the mouse cursor doesn't cover it; below where there is no room.</summary>
    private static Vector2 Place(Vector2 size, Rect button, Vector2 window)
    {
        float left = MathF.Max(Gap, MathF.Min(button.center.X - size.X / 2, window.X - size.X - Gap));
        float above = button.y - Gap - size.Y;
        return Vector2.Round(new(left, above >= Gap ? above : button.yMax + Gap));
    }

    private void Hide()
    {
        _waiting?.Pause();
        // Later, because the button itself may be leaving the tree right now.
        if (_hint is { } hint) hint.schedule.Execute(hint.RemoveFromHierarchy);
        (_waiting, _hint) = (null, null);
    }
}

internal static class HintExtensions
{
    public static void SetHint(this VisualElement button, Phrase hint) => button.AddManipulator(new HintManipulator(() => hint));

    /// <summary>Says the whole text of a label on the button, where that ends in dots.</summary>
    public static void SetHint(this VisualElement button, Label label) => button.AddManipulator(new HintManipulator(() =>
    {
        string hint = label.MeasureTextWidth(label.text) > label.layout.width ? label.text : "";
        return new(hint, hint);
    }));
}
