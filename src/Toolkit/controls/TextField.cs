namespace Toolkit;

/// <summary>A field for text of one or several lines.</summary>
public class TextField : VisualElement
{
    private string _value = "";
    private int _maxLength = -1;

    public TextField()
    {
        delegatesFocus = true;
        textInput = new TextInput { name = "text-input" };
        textInput.Edited += OnEdited;
        textInput.Submitted += OnSubmitted;
        textInput.RegisterCallback<FocusEvent>(_ => SetState(ElementState.Focus, true));
        textInput.RegisterCallback<BlurEvent>(_ => OnBlurred());
        hierarchy.Add(textInput);
    }

    public TextField(string value) : this() => SetValueWithoutNotify(value);

    /// <summary>The inner element that shows the text and has the focus.</summary>
    public TextInput textInput { get; }

    /// <summary>The stored text. A change made while the field is in a panel raises <see cref="ChangeEvent{T}"/>.</summary>
    public virtual string value
    {
        get => _value;
        set
        {
            string old = _value;
            SetValueWithoutNotify(value);
            if (old != _value && panel != null) SendEvent(new ChangeEvent<string>(old, _value));
        }
    }

    public virtual void SetValueWithoutNotify(string newValue)
    {
        _value = newValue;
        textInput.text = _value;
    }

    /// <summary>The text as it stands in the field, which a delayed field has perhaps not stored yet.</summary>
    public string text => textInput.text;

    /// <summary>Stores what is typed only at Enter or when the focus leaves.</summary>
    public bool isDelayed { get; set; }

    public bool isReadOnly { get => textInput.isReadOnly; set => textInput.isReadOnly = value; }

    public bool multiline { get => textInput.editor.IsMultiline; set => textInput.SetMultiline(value); }

    /// <summary>How much a person can type, in UTF-16 units; -1 for no limit.</summary>
    public int maxLength
    {
        get => _maxLength;
        set
        {
            _maxLength = value;
            textInput.editor.MaxLength = value < 0 ? int.MaxValue : value;
        }
    }

    public string placeholder { get => textInput.placeholder; set => textInput.placeholder = value; }

    /// <summary>The moving end of the selection.</summary>
    public int cursorIndex => textInput.editor.Caret;

    public void SelectAll() => SelectRange(text.Length, 0);

    public void SelectRange(int cursorIndex, int selectionIndex)
    {
        textInput.editor.Select(selectionIndex, cursorIndex);
        textInput.ShowCaret();
    }

    private void OnEdited(string before)
    {
        string typed = text;
        if (!isDelayed) value = typed;
        SendEvent(new InputEvent { previousData = before, newData = typed });
    }

    private void OnSubmitted()
    {
        value = text;
        SendEvent(new SubmitEvent());
    }

    private void OnBlurred()
    {
        SetState(ElementState.Focus, false);
        value = text;
    }

    public class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<string> _value = new("value", "");
        private readonly MarkupAttribute<string> _placeholder = new("placeholder", "");
        private readonly MarkupAttribute<int> _maxLength = new("max-length", -1);
        private readonly MarkupAttribute<bool> _multiline = new("multiline", false);
        private readonly MarkupAttribute<bool> _readOnly = new("read-only", false);
        private readonly MarkupAttribute<bool> _delayed = new("delayed", false);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var field = (TextField)element;
            field.multiline = _multiline.Read(attributes);
            field.maxLength = _maxLength.Read(attributes);
            field.isReadOnly = _readOnly.Read(attributes);
            field.isDelayed = _delayed.Read(attributes);
            field.placeholder = _placeholder.Read(attributes);
            field.SetValueWithoutNotify(_value.Read(attributes));
        }
    }
}
