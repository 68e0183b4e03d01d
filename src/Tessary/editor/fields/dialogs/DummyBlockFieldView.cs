using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A label or input of the preview block. The selected one has a halo and a button that deletes it.</summary>
internal sealed class DummyBlockFieldView : VisualElement
{
    private const string fieldViewUssName = "DummyBlockFieldView__";

    private readonly VisualElement _shadow;
    private int _keptLength; // typing replaces the text after it

    public DummyBlockFieldView(int typeIndex)
    {
        this.typeIndex = typeIndex;
        AddToClassList(fieldViewUssName + typeIndex);
        var container = new VisualElement { name = "Container" };
        container.Add(_shadow = Shape("Shadow", new(1, 1, 1, 0.45f)));
        if (typeIndex != CreateVariablePanelView.LABEL_TEXT) container.Add(Shape("Body", new(1, 1, 1)));
        container.Add(inputField);
        Add(container);
        Add(deleteBtn);
        inputField.AddToClassList("LocTextField");
        inputField.RegisterCallback<PointerDownEvent>(OnTextPressed, TrickleDown.TrickleDown);
        inputField.RegisterCallback<PointerDownEvent>(e => e.StopPropagation());
        // A press gives the focus, and so does the Tab key.
        inputField.RegisterCallback<FocusInEvent>(_ => SelectFieldCallback?.Invoke(this));
        deleteBtn.PointerDownCallBack = _ => ClickDeleteBtnCallBack?.Invoke(this);
        SetFocusInState(false);
    }

    public int typeIndex { get; }

    /// <summary>Null for a label and for a new input.</summary>
    public string? ArgumentId { get; init; }

    public LocTextField inputField { get; } = new() { forceLimit = true };
    public LocButton deleteBtn { get; } = new() { name = "DeleteBtn" };
    public Action<DummyBlockFieldView>? ClickDeleteBtnCallBack { get; set; }
    public Action<DummyBlockFieldView>? SelectFieldCallback { get; set; }

    public string GetText() => inputField.value;

    public void SetText(string text) => inputField.SetText(text);

    /// <param name="keptLength">How much of the text the next key leaves.</param>
    public void AddText(string text, int keptLength)
    {
        _keptLength = keptLength;
        SetText(GetText() + " " + text);
    }

    /// <summary>A rough width.</summary>
    public float TextLength(string text) => inputField.resolvedStyle.fontSize * text.Length * 0.6f;

    public void SetFocusInState(bool focus)
    {
        _shadow.Display(focus);
        deleteBtn.Display(focus);
        inputField.EnableInClassList("LocTextField_Selected", focus);
    }

    /// <summary>Takes the keyboard; the next key replaces the text, or what has just been added to it.</summary>
    public void BeginTyping()
    {
        inputField.ToFocus();
        inputField.SelectRange(GetText().Length, _keptLength);
        _keptLength = 0;
    }

    // As in a field of a real block, the first press selects the text and only the next one places the caret.
    private void OnTextPressed(PointerDownEvent e)
    {
        if (inputField.Contains(panel?.focusedElement)) return;
        e.PreventDefault();
        BeginTyping();
    }

    private VisualElement Shape(string name, SKColorF colour) => typeIndex switch
    {
        CreateVariablePanelView.INPUT_BOOLEAN => new BlockMesh(ShapeModeType.AngleMode) { name = name, BgColor = colour },
        CreateVariablePanelView.INPUT_STRING_OR_NUMBER => new BlockMesh(ShapeModeType.CircleMode) { name = name, BgColor = colour },
        _ => new VisualElement { name = name },
    };
}

/// <summary>A label for documents, with an area in which it can be pressed.</summary>
internal sealed class BlockTextFieldView : LocLabel
{
    public VisualElement ValidArea
    {
        get
        {
            if (field == null) Add(field = new() { name = "ValidArea" });
            return field;
        }
    }
}
