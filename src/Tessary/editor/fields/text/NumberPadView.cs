/*
 * Builds its keys once, from the characters that the number may contain, and edits the text of
 * whichever box was bound last. Each press goes through Replace, which cuts the selection, inserts
 * the key's character or nothing, and moves the caret. Setting the box's value from code does not
 * raise the box's own change event, so the pad raises InputChangeEvent itself. BindInputView has
 * to come before the first press, which otherwise does nothing.
 */
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Keys on the screen that type into the text box of a number, at the same caret as the keyboard.</summary>
internal sealed class NumberPadView : VisualElement
{
    public const string styleClassName = "blockwork-numberpad-view";
    public const string NUMPAD_BUTTONS = "789456123.0- ";
    public const string DELETE_ICON_URL = "Icons/GUI/number-delete";
    public const float WIDTH = 172;

    public NumberPadView() : this(false, false) { }

    public NumberPadView(bool decimalAllowed, bool negativeAllowed)
        : this(decimalAllowed, negativeAllowed, NumberPadButton.UsualFill, NumberPadButton.UsualBorder) { }

    public NumberPadView(bool decimalAllowed, bool negativeAllowed, SKColorF buttonColor, SKColorF buttonBorderColor)
    {
        AddToClassList(styleClassName);
        style.width = WIDTH * VEStaticData.SkinScale;
        foreach (char character in NUMPAD_BUTTONS)
        {
            // The test covers both characters: without negative numbers the minus and the blank
            // are left out, and the delete key follows 0 directly.
            if (character is '-' or ' ' && !negativeAllowed) continue;
            var key = new NumberPadButton(character.ToString()) { name = $"button-{character}" };
            key.SetText(character.ToString());
            key.ButtonClickEvent += OnNumberPadButtonClick;
            // The point keeps its place, so that 0 stays in the middle.
            if (character == '.' && !decimalAllowed) key.style.visibility = Visibility.Hidden;
            key.Display(character != ' ');
            Add(key);
        }
        var delete = new NumberPadButton("Delete") { name = "button-delete" };
        delete.SetImage(AssetLoad.LoadSprite(DELETE_ICON_URL));
        delete.ButtonClickEvent += OnNumberPadDeleteButtonClick;
        Add(delete);
        // Comes last because it colours only the keys that are already children.
        SetColorStyle(buttonColor, buttonBorderColor);
    }

    /// <summary>Raised with the new text after each key.</summary>
    public event Action<string>? InputChangeEvent;

    public FieldInputBox? fieldInputBox { get; private set; }

    public void BindInputView(FieldInputBox? fieldInputBox) => this.fieldInputBox = fieldInputBox;

    public void SetColorStyle(SKColorF buttonColor, SKColorF buttonBorderColor)
    {
        this.SetBackgroundColor(buttonColor);
        foreach (NumberPadButton key in Children().OfType<NumberPadButton>()) key.SetColorStyle(buttonColor, buttonBorderColor);
    }

    public void OnNumberPadButtonClick(string? id)
    {
        if (fieldInputBox is { } box) Replace(box, box.SelectionStart, id ?? "");
    }

    /// <summary>Deletes the selection, or else the character before the caret.</summary>
    public void OnNumberPadDeleteButtonClick(string? id)
    {
        if (fieldInputBox is not { } box) return;
        // With no selection the start moves back by one, so Replace cuts that character; at the
        // start of the text it stays 0 and nothing is cut.
        Replace(box, box.SelectionStart == box.SelectionEnd ? Math.Max(0, box.SelectionStart - 1) : box.SelectionStart, "");
    }

    private void Replace(FieldInputBox box, int start, string inserted)
    {
        string old = box.InputBox.text;
        // Relies on the selection's start not lying after its end. Delete in "12.5" with the caret
        // at 2 gives start 1, so "1" and ".5" make "1.5" and the caret goes to 1.
        string text = old[..start] + inserted + old[box.SelectionEnd..];
        box.InputBox.value = text;
        box.SelectRange(start + inserted.Length, start + inserted.Length);
        InputChangeEvent?.Invoke(text);
    }
}
