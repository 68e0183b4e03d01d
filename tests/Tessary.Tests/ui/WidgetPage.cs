/*
 * Builds one page that holds the widgets side by side in their various states, for a picture to be
 * taken of it. The constructor fills the page row by row: Row makes one widget for each state
 * name, and AddRow lines up widgets that the small factory methods have prepared. States such as
 * hover or pressed are put on as style classes, so no pointer has to be moved. Whatever needs a
 * panel or a finished layout waits in a callback, because the page is built before it is shown.
 */
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.Tests;

/// <summary>Every widget in every state, to be looked at.</summary>
internal sealed class WidgetPage : VisualElement
{
    private readonly LanguageConfig _texts;

    public WidgetPage(LanguageConfig texts)
    {
        _texts = texts;
        style.backgroundColor = SkiaSharp.SKColors.White;
        style.flexGrow = 1;
        style.SetPadding(16f);
        // Only "disable" and "icon" change how the button is made. The other names differ by the
        // class that Row adds, and null is the plain button.
        Row(
            [null, "hover", "pressed", "disable", "quiet", "icon"],
            state => state == "icon" ? WithIcon(new StrongerButton()) : new StrongerButton { IsDisable = state == "disable" },
            Text(LanguageId.start));
        // The factory ignores the state, so these toggles differ by their class alone, "checked"
        // and "disable" included.
        Row([null, "hover", "checked", "disable"], _ => new StrongerToggle(), Text(LanguageId.costumes));
        // The same long text appears twice, once free and once held to a maximum width, to show
        // both ways of laying it out.
        AddRow([
            Toggle(LanguageId.show, false), Toggle(LanguageId.hide, true), Check(false), Check(true),
            new LocButton(Text(LanguageId.duplicate)), IconButton("Icons/GUI/delete"),
            new LocLabel(Text(LanguageId.areYouSureToGiveUp)), Limited(new LocLabel(), Text(LanguageId.areYouSureToGiveUp)),
        ]);
        AddRow([Slider(0), Slider(0.4f), Slider(1, "slider-hold"), Bar(0.3f), Bar(1)]);
        // The first field is empty and shows its placeholder, the second holds text, and the third
        // holds text and has the focus.
        AddRow([
            Field("", Text(LanguageId.newVariableName)), Field(Text(LanguageId.areYouSureToGiveUp)),
                Focused(Field(Text(LanguageId.backdrops))),
            new LocTextField(Text(LanguageId.size)), new LocTextField(Text(LanguageId.direction)) { IsDisable = true }, Search(),
        ]);
        AddRow([
            new VerifyTextField { value = Text(LanguageId.sounds) }, Circle(), Disabled(Toggle(LanguageId.show, true)),
        ]);
    }

    private string Text(LanguageId id) => _texts.GetText(id);

    /// <summary>
    /// Makes one element for each state, in the order given, and hands them to AddRow as a single
    /// row.
    /// </summary>
    private void Row(string?[] states, Func<string?, VisualElement> make, string text) => AddRow([.. states.Select(state =>
    {
        VisualElement element = make(state);
        // Added after the factory has run, so the class sits on top of what the factory set.
        // "icon" becomes a class as well.
        if (state != null) element.AddToClassList(state);
        // A button takes the text itself; other widgets get a label as an extra child.
        if (element is StrongerButton button) button.SetText(text);
        else element.Add(new StraightLabel { text = text });
        return element;
    })]);

    private void AddRow(VisualElement[] elements)
    {
        VisualElement row = new();
        row.style.flexDirection = FlexDirection.Row;
        row.style.alignItems = Align.Center;
        row.style.marginBottom = 16f;
        foreach (VisualElement element in elements)
        {
            // The gap belongs to the element, so the last one in a row has it too.
            element.style.marginRight = 16f;
            row.Add(element);
        }
        Add(row);
    }

    private LocToggle Toggle(LanguageId text, bool isOn)
    {
        // Text and state are set at once, without waiting for a panel, unlike the icon and the
        // limited label below.
        LocToggle toggle = new();
        toggle.SetText(Text(text));
        toggle.SetToggleState(isOn);
        return toggle;
    }

    private static CircleElementView Circle()
    {
        CircleElementView circle = new() { style = { width = 24f, height = 24f } };
        circle.SetColor(new(1, 0.6f, 0.2f));
        return circle;
    }

    private static LocToggle Disabled(LocToggle toggle)
    {
        toggle.SetDisable(true);
        return toggle;
    }

    private static StrongerButton WithIcon(StrongerButton button)
    {
        // Changes the button it was given and returns the same one, so the call fits into the
        // factory expression.
        button.Icon.style.backgroundImage = AssetLoad.LoadSprite("Icons/Stage/start");
        return button;
    }

    private static LocCheckBox Check(bool isOn)
    {
        LocCheckBox box = new();
        box.SetToggleState(isOn);
        return box;
    }

    private static LocButton IconButton(string icon)
    {
        LocButton button = new();
        button.AddToClassList("icon-button");
        // The button has no panel yet when it is made, so the icon is set only once the page is
        // shown.
        button.RegisterCallback<AttachToPanelEvent>(_ => button.SetIcon(icon));
        button.Icon.style.backgroundTint = new(0xEE, 0x5D, 0x6A);
        return button;
    }

    private static LocLabel Limited(LocLabel label, string text)
    {
        label.style.maxWidth = 150f;
        // The width limit is already in place when the text arrives, which happens on joining the
        // panel.
        label.RegisterCallback<AttachToPanelEvent>(_ => label.SetText(text));
        return label;
    }

    private static StrongerSlider Slider(float value, string? state = null)
    {
        StrongerSlider slider = new();
        slider.style.width = 180f;
        slider.SetValueWithoutNotify(value);
        // A class such as "slider-hold" gives the look of a held slider without a pointer pressing
        // it.
        if (state != null) slider.AddToClassList(state);
        return slider;
    }

    private static LocLoadingBar Bar(float value)
    {
        LocLoadingBar bar = new();
        bar.style.width = 120f;
        // The bar has no size until the layout has run. The callback repeats at each change of
        // size, with the same value, so the filled part keeps up with the width.
        bar.RegisterCallback<GeometryChangedEvent>(_ => bar.UpdateValue(value));
        return bar;
    }

    private static ConservativeTextField Field(string text, string placeholder = "")
    {
        ConservativeTextField field = new() { placeHolder = placeholder };
        field.style.width = 170f;
        field.SetValueWithoutNotify(text);
        return field;
    }

    private static ConservativeTextField Focused(ConservativeTextField field)
    {
        // Focus needs a panel, so it is asked for on joining one. Only one field of the page does
        // this, as a second would take the focus away.
        field.RegisterCallback<AttachToPanelEvent>(_ => field.SuperFocusSafe());
        return field;
    }

    private SearchBox Search()
    {
        SearchBox box = new();
        box.style.width = 170f;
        // Unlike the other factories this one is not static, because the search box needs the
        // page's texts.
        box.Init(_texts);
        return box;
    }
}
