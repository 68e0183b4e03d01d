using System.Globalization;

namespace Tessary.Blockwork;

// A view makes its text box and its picker when they are first opened, and keeps them until it goes back to its pool.

internal partial class FieldTextInputView
{
    public FieldInputBox? inputView { get; private set; }

    public override EditorViewBundle ShowEditor() => new(OpenInputBox());

    /// <summary>The field follows every key, also through texts that are not valid yet.</summary>
    public void OnInputChangeEvent(string text)
    {
        SetText(text);
        Validate();
    }

    public void Validate() => inputView?.SetValidState(CallValidator(inputView.InputBox.text) != null);

    public void EditorDispose()
    {
        MaybeSaveEdit();
        inputView?.Hide();
        isShowEditor = false;
    }

    /// <summary>A text that the validators refuse gives way to the one with which the editor opened.</summary>
    public virtual void MaybeSaveEdit()
    {
        if (inputView is { } typed) SetText(CallValidator(typed.InputBox.text) ?? typed.DefaultValue);
    }

    protected virtual FieldInputBox NewInputBox() => new();

    protected virtual void ForgetEditor() => inputView = null;

    protected FieldInputBox OpenInputBox()
    {
        if (inputView == null)
        {
            inputView = NewInputBox();
            inputView.InputChangeEvent += OnInputChangeEvent;
        }

        inputView.InputBox.value = inputView.DefaultValue = text ?? "";
        inputView.Restrictor = restrictor;
        Validate();
        isShowEditor = true;
        return inputView;
    }

    /// <summary>Takes what the picker reports. A key typed next replaces it.</summary>
    protected void TakePicked(string picked)
    {
        if (!isShowEditor || inputView == null) return;
        inputView.InputBox.value = picked;
        inputView.SelectAll();
        // The view may show this already, as its correction of a value from a file that the field still holds.
        if (picked == text) RaiseValueChange(text, picked);
        SetValue(picked);
        Validate();
    }
}

internal sealed partial class FieldTextInputRemovableView
{
    protected override FieldInputBox NewInputBox() => new FieldInputBoxRemovable();
}

internal sealed partial class FieldNumberView
{
    public NumberPadView? numberPadView { get; private set; }

    public override EditorViewBundle ShowEditor()
    {
        if (numberPadView == null)
        {
            numberPadView = new(DecimalAllowed, NegativeAllowed);
            numberPadView.InputChangeEvent += OnInputChangeEvent;
        }

        numberPadView.BindInputView(OpenInputBox());
        return new(inputView, numberPadView);
    }

    protected override void ForgetEditor()
    {
        base.ForgetEditor();
        numberPadView = null;
    }
}

internal sealed partial class FieldAngleView
{
    public AngleEditor? angleEditor { get; private set; }

    public override EditorViewBundle ShowEditor()
    {
        angleEditor ??= new() { ValueChangedEvent = OnEditorValueChanged };
        angleEditor.SetCurrentAngle(text ?? "");
        return new(OpenInputBox(), angleEditor);
    }

    /// <summary>The dial shows what is typed.</summary>
    public override void SetText(string? newText)
    {
        base.SetText(newText);
        if (isShowEditor && ClassValidator(newText) is { } angle) angleEditor?.SetCurrentAngle(angle);
    }

    public void OnEditorValueChanged(float angle) => TakePicked(Format(angle) ?? "0");

    protected override void ForgetEditor()
    {
        base.ForgetEditor();
        angleEditor = null;
    }
}

internal sealed partial class FieldNoteView
{
    public NoteEditor? noteEditor { get; private set; }

    public override EditorViewBundle ShowEditor()
    {
        if (noteEditor == null)
        {
            noteEditor = new();
            noteEditor.ValueChangedEvent += OnEditorValueChanged;
        }

        noteEditor.SetNote(text);
        return new(OpenInputBox(), noteEditor);
    }

    /// <summary>The piano shows what is typed.</summary>
    public override void SetText(string? newText)
    {
        base.SetText(newText);
        if (!isShowEditor || noteEditor is not { } piano) return;
        piano.ValueChangedEvent -= OnEditorValueChanged; // it would select the text that is being typed
        piano.SetNote(ClassValidator(newText));
        piano.ValueChangedEvent += OnEditorValueChanged;
    }

    public void OnEditorValueChanged(int note) => TakePicked(CallValidator(note.ToString(CultureInfo.InvariantCulture)) ?? "0");

    protected override void ForgetEditor()
    {
        base.ForgetEditor();
        noteEditor = null;
    }
}
