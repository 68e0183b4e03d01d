using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.Blockwork.CreateVariablePanelView;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.Blockwork;

/// <summary>The block on which a child arranges the labels and inputs of a custom block.</summary>
internal sealed class DummyBlockView : VisualElement
{
    /// <summary>Units of the dialog for each view unit of a block.</summary>
    private const float BlockScale = 0.36f;

    /// <summary>The first text of each kind of field.</summary>
    private static readonly LanguageId[] fieldLabel = [LanguageId.numberOrText, LanguageId.boolean, LanguageId.labelText];

    private readonly List<DummyBlockFieldView> _fieldList = [];
    private readonly VisualElement _fieldContainer = new() { name = "FieldContainer" };
    private readonly LanguageConfig _texts;

    public DummyBlockView(LanguageConfig texts, CreateVariablePanelView? panelView)
    {
        _texts = texts;
        this.AddStyleSheet(IDEGUI.UiAssetLink.StyleSheetOfDummyBlockUss);
        Add(_fieldContainer);
        RegisterCallback<GeometryChangedEvent>(e => panelView?.UpdateScrollArea(e.newRect.width, e.newRect.height));
    }

    public IReadOnlyList<DummyBlockFieldView> fieldList => _fieldList;
    public DummyBlockFieldView? curSelectedField { get; private set; }

    protected override Rect OwnDrawnBounds => localRect.Inflate(BlockOutline.NotchDepth);

    /// <summary>Without fields the block gets one label.</summary>
    public void Create(IReadOnlyList<PreviewField>? fields)
    {
        if (fields is not { Count: > 0 }) fields = [new(LABEL_TEXT, _texts.GetText(LanguageId.blockName))];
        foreach (PreviewField field in fields) AppendInput(field.Kind, field.Text, field.Id);
        Select(_fieldList[^1]);
    }

    /// <returns>About how wide the block will be.</returns>
    public float AddField(int kind, string text)
    {
        float width = AppendInput(kind, text);
        Select(_fieldList[^1]);
        return width;
    }

    /// <summary>A label after a label lengthens that one. An empty text stands for the kind's first text.</summary>
    /// <returns>About how wide the block will be.</returns>
    public float AppendInput(int kind, string text, string? argumentId = null)
    {
        string firstText = _texts.GetText(fieldLabel[kind]);
        if (kind != LABEL_TEXT)
        {
            var inputs = _fieldList.Where(other => other.typeIndex != LABEL_TEXT);
            firstText = StringUtil.unusedName(firstText, inputs.Select(other => other.GetText()));
        }

        if (kind == LABEL_TEXT && _fieldList is [.., { typeIndex: LABEL_TEXT } last])
        {
            // The next key leaves what the child has typed, and replaces all that is only proposed.
            string proposed = " " + firstText, typed = " " + last.GetText();
            while (typed.EndsWith(proposed, StringComparison.Ordinal)) typed = typed[..^proposed.Length];
            if (string.IsNullOrWhiteSpace(typed) || typed == " " + _texts.GetText(LanguageId.blockName)) typed = "";
            last.AddText(firstText, keptLength: typed.Length);
            return layout.width + last.TextLength(firstText);
        }

        DummyBlockFieldView field = new(kind)
        {
            ArgumentId = argumentId, ClickDeleteBtnCallBack = DeleteField, SelectFieldCallback = SelectedField,
        };
        field.SetText(text.Length > 0 ? text : firstText);
        _fieldList.Add(field);
        _fieldContainer.Add(field);
        return layout.width + (text.Length > 0 ? 0 : field.TextLength(firstText));
    }

    /// <summary>The last field stays.</summary>
    public void DeleteField(DummyBlockFieldView field)
    {
        if (_fieldList.Count <= 1 || !_fieldList.Remove(field)) return;
        if (field == curSelectedField) Select(_fieldList[^1]);
        field.RemoveFromHierarchy();
    }

    public void SelectedField(DummyBlockFieldView field)
    {
        if (_fieldList.Count > 1) Select(field);
    }

    protected override void Draw(SKCanvas canvas)
    {
        if (Colours.Instance["more"]?.Get<Colour>() is not { } colours) return;
        canvas.Scale(BlockScale);
        PixelGrid grid = new(canvas.TotalMatrix);
        BlockOutline outline = new(OutlineKind.Stack, grid.X(layout.width / BlockScale), grid.Y(layout.height / BlockScale), grid.Scale);
        SKColor edge = colours.tertiaryColor.Solid().ToColor32();
        BlockPainter.Shared.DrawStackBlock(canvas, grid, outline, colours.primaryColor.ToColor32(), edge);
    }

    private void Select(DummyBlockFieldView field)
    {
        curSelectedField?.SetFocusInState(false);
        curSelectedField = field;
        field.SetFocusInState(true);
        field.deleteBtn.Display(_fieldList.Count > 1);
    }
}
