using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The text of a comment. What is typed counts when the focus leaves.</summary>
internal sealed class CommentEditorView : StrongerTextField
{
    public const string styleClassName = "blockwork-comment-editor";
    public const float DEFAULT_MARGIN = 8;
    public const float FONT_SIZE = 12;
    public const int COMMENT_TEXT_LIMIT = 8000;

    public CommentEditorView()
    {
        AddToClassList(styleClassName);
        (isDelayed, multiline, maxLength) = (true, true, COMMENT_TEXT_LIMIT);
        style.SetMargin(DefaultMargin);
        textInput.style.fontSize = FontSize;
        RegisterCallback<PointerDownEvent>(e => e.StopPropagation()); // it places the caret, and drags nothing
        RegisterCallback<ClickEvent>(e => ClickEvent?.Invoke(e));
        RegisterCallback<KeyDownEvent>(OnKeyDown);
    }

    public delegate void ValueChangeHandler(string oldValue, string newValue);

    public event Action<ClickEvent>? ClickEvent;

    public event ValueChangeHandler? ValueChangeEvent;

    public static float DefaultMargin => DEFAULT_MARGIN * VEStaticData.SkinScale;

    public static float FontSize => FONT_SIZE * VEStaticData.SkinScale;

    /// <summary>Raises <see cref="ValueChangeEvent"/> also while the field is being taken off the screen.</summary>
    public override string value
    {
        get => base.value;
        set
        {
            string old = base.value;
            base.value = value;
            if (old != value) ValueChangeEvent?.Invoke(old, value);
        }
    }

    /// <summary>Stores what has been typed so far.</summary>
    public void Commit() => value = text;

    public void SetLocked(bool isLocked) => isReadOnly = isLocked;

    private void OnKeyDown(KeyDownEvent e)
    {
        if (e.keyCode == Engine.Key.Escape && !textInput.editor.IsComposing) Blur();
    }
}
