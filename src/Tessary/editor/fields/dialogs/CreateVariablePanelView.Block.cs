/*
 * Runs the custom block side of the dialog. AskForBlock shows the controls, puts the preview into
 * the scroll view and fills it from the mutation in _data; the buttons then append fields through
 * OnClickAddInput. Each change of the preview's size comes back to UpdateScrollArea, which places
 * and scrolls it. On OK, DummyBlockToDomText turns the fields and the toggle into mutation text
 * again.
 */
using System.Numerics;
using System.Xml;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.Blockwork;

// Designing a custom block.
internal sealed partial class CreateVariablePanelView
{
    // The kinds of fields, and the numbers of the buttons that add them.
    public const int INPUT_STRING_OR_NUMBER = 0;
    /// <summary>
    /// These numbers also index fieldLabel in DummyBlockView and end the names of the FieldAddBtn
    /// parts, so a new kind needs an entry in both.
    /// </summary>
    public const int INPUT_BOOLEAN = 1;
    public const int LABEL_TEXT = 2;

    private const float AreaHeight = 197;
    private const float PreviewMiddle = 98;

    private readonly VisualElement _area = new() { name = "AreaContainer" };
    /// <summary>
    /// Set on opening and after adding a field; the next UpdateScrollArea uses it up.
    /// </summary>
    private bool _showsEnd;

    /// <summary>Null unless a custom block is designed.</summary>
    public DummyBlockView? Preview { get; private set; }

    private ScrollView PreviewScroll => Part<ScrollView>("PreviewScroll");

    /// <summary>Leaves room on both sides of the preview. One that fits the view lies in its middle.</summary>
    public void UpdateScrollArea(float width, float height)
    {
        if (Preview == null) return;
        float view = PreviewScroll.layout.width;
        // In a view of 300, a block of 100 gets 200 on each side and one of 400 gets 150.
        float left = view >= 2 * width ? view - width : view / 2;
        _area.SetLocBoundSize(2 * left + width, AreaHeight);
        Preview.translate = Vector2.Round(new(left, PreviewMiddle - height / 2));
        bool fits = width < view;
        // A block wider than the view keeps its scroll position unless its end was asked for, so
        // typing in it does not make it jump.
        if (!fits && !_showsEnd) return;
        _showsEnd = false;
        // View 300, width 100: 200 - 100 = 100, which shows the block from 100 to 200. Width 400:
        // the offset 400 is the far end of the 700 wide area, with the block's right edge in
        // mid-view.
        float offset = fits ? left + (width - view) / 2 : width;
        RunAfterLayout(() => PreviewScroll.scrollOffset = new(MathF.Round(offset), 0));
    }

    /// <summary>The new field is ready to be typed into.</summary>
    public void OnClickAddInput(int index)
    {
        if (Preview == null) return;
        Preview.AddField(index, "");
        _showsEnd = true;
        Preview.curSelectedField?.BeginTyping();
    }

    public string DummyBlockToDomText()
    {
        // Without a preview the list is empty, and TrueForAll then holds, so the default label is
        // used. An input counts even if its text is empty.
        List<PreviewField> fields =
            [.. (Preview?.fieldList ?? []).Select(view => new PreviewField(view.typeIndex, view.GetText(), view.ArgumentId))];
        // A block without any word or input could not be told from another.
        if (context != null && fields.TrueForAll(field => field.Kind == LABEL_TEXT && string.IsNullOrWhiteSpace(field.Text)))
        {
            fields = [new(LABEL_TEXT, context.uiManager.LanguageConfig.GetText(LanguageId.blockName))];
        }

        return Xml.DomToText(PreviewMutation.Write(fields, FixedToggle.isToggleOn));
    }

    private void AskForBlock(LanguageConfig texts)
    {
        AddToClassList("makes-block");
        Part<VisualElement>("NewBlockContainer").Display(true);
        AddChoice("FixedToggle", 0, texts.GetText(LanguageId.runWithoutScreenRefresh));
        AddButton(INPUT_STRING_OR_NUMBER, LanguageId.addAnInput, LanguageId.numberOrText);
        AddButton(INPUT_BOOLEAN, LanguageId.addAnInput, LanguageId.boolean);
        AddButton(LABEL_TEXT, LanguageId.addALabel, null);
        PreviewScroll.Add(_area);
        PreviewScroll.Add(Preview = new(texts, this));
        // The last field is the selected one, so a long block opens at its end.
        _showsEnd = true;
        ParseProcedureXmlString(Preview);
        Preview.curSelectedField?.BeginTyping();

        void AddButton(int kind, LanguageId caption, LanguageId? secondLine)
        {
            StrongerButton button = Part<StrongerButton>("FieldAddBtn" + kind);
            button.index = kind;
            button.ClickCallBack = () => OnClickAddInput(kind);
            button.SetText(texts.GetText(caption));
            if (secondLine is { } second) button.Add(new LocLabel(texts.GetText(second)) { name = "SecondLabel" });
        }
    }

    private void ParseProcedureXmlString(DummyBlockView preview)
    {
        // Without a mutation the preview gets its default label and the toggle is off. TryParse
        // ignores case, so it reads the "True" that PreviewMutation.Write stores.
        XmlNode? mutation = Xml.TextToDom(_data).FirstChild;
        preview.Create(mutation == null ? null : PreviewMutation.Read(mutation));
        FixedToggle.SetToggleState(mutation != null && bool.TryParse(XmlUtil.GetAttribute(mutation, "warp"), out bool warp) && warp);
    }
}
