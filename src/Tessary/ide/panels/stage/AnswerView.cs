using Engine;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The line in which a child answers a question, with a button to hand it in. Enter does the same.</summary>
internal sealed class AnswerView : VisualElement, IDisposable
{
    private const int MostQuestionLetters = 2000;

    private readonly RoundedElementView shadow = new() { name = "Shadow" };
    private readonly VisualElement boxContainer = new() { name = "BoxContainer" };
    private readonly ConservativeTextField inputField = new() { name = "InputBox" };
    private readonly StrongerButton submitBtn;
    private Label? title;
    private bool _isDone;

    public AnswerView()
    {
        this.AddStyleSheet(UiAssetLink.StyleSheetOfAnswerUss);
        submitBtn = new StrongerButton(ClickSubmit);
        submitBtn.Add(new VisualElement { name = "Icon", pickingMode = PickingMode.Ignore });
        boxContainer.Add(inputField);
        boxContainer.Add(submitBtn);
        shadow.Add(boxContainer);
        Add(shadow);
        RegisterCallback<KeyDownEvent>(OnKeyDown, TrickleDown.TrickleDown);
    }

    public Action<string>? SubmitAnswerCallBack { get; set; }

    /// <summary>Called when the box leaves the stage, answered or not.</summary>
    public Action? HideCallback { get; set; }

    /// <summary>Puts the caret into the line.</summary>
    public void BeginAnswer() => inputField.SuperFocusSafe();

    /// <summary>Gives the keyboard back that a press elsewhere took. The text and the caret stay.</summary>
    public void GoOn()
    {
        inputField.ShowDisplay(false);
        inputField.TextInput.textInput.Focus();
    }

    public void ShowTitle(string? question)
    {
        if (string.IsNullOrEmpty(question)) return;
        if (title == null)
        {
            var scroller = new ScrollView { name = "Question" };
            scroller.Add(title = new Label { name = "Title" });
            shadow.Insert(0, scroller);
        }
        title.text = MonitorText.Cut(question, MostQuestionLetters);
    }

    public void ClickSubmit() => Submit(inputField.value);

    public void Submit(string answer)
    {
        if (_isDone) return;
        SubmitAnswerCallBack?.Invoke(answer);
        Hide();
    }

    /// <summary>Takes the box away; a second time does nothing.</summary>
    public void Hide()
    {
        if (_isDone) return;
        _isDone = true;
        HideCallback?.Invoke();
        RemoveFromHierarchy();
    }

    void IDisposable.Dispose() => Hide();

    private void OnKeyDown(KeyDownEvent e)
    {
        TextEditor text = inputField.TextInput.textInput.editor;
        if (e.keyCode == Key.Tab) e.PreventDefault(); // the next field belongs to the editor
        // A script that was clicked and asks at once is still what the child has chosen.
        if (e is { keyCode: Key.C, actionKey: true } && !text.HasSelection) BlockworkStatics.CopySelected();
        if (e.keyCode is not (Key.Return or Key.KeypadEnter)) return;
        if (text.IsComposing) return; // that Enter belongs to the input method
        e.StopPropagation();
        e.PreventDefault();
        if (e.isRepeat) return; // a key that is held answers one question
        inputField.SuperBlur(); // stores the text
        ClickSubmit();
    }
}
