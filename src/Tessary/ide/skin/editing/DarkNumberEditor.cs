/*
 * Builds the keys of a number pad and turns presses into changes of the text in a bound
 * AttributeField. Clicks on the keys and keys of the keyboard take the same path: OnKeyDown finds
 * the pad's key by name and calls its DoClick, and the click handlers end in Replace. Replace
 * works from the selection stored in the field and changes only the box's text; the field stores a
 * value when its edit ends. BindInputView must come first, as the keys do nothing without a field.
 */
using Engine;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The pad that types into an attribute's box. While it shows, the keyboard types there too.</summary>
internal sealed class DarkNumberEditor : VisualElement
{
    public const float WIDTH = 168;
    public const string NUMPAD_BUTTONS = "789456123.0- ";
    public const string DELETE_ICON_URL = "Icons/GUI/number-delete";

    /// <summary>
    /// Only the id handed to the click handler, which ignores it; the keyboard finds this key by
    /// its name, "button-delete".
    /// </summary>
    private const string DeleteId = "Delete";

    private AttributeField? numberField;

    public DarkNumberEditor() : this(decimalAllowed: false, negativeAllowed: false) { }

    public DarkNumberEditor(bool decimalAllowed, bool negativeAllowed)
        : this(decimalAllowed, negativeAllowed, DarkNumberPadButton.DefaultColor, DarkNumberPadButton.DefaultBorderColor) { }

    public DarkNumberEditor(bool decimalAllowed, bool negativeAllowed, SKColorF buttonColor, SKColorF buttonBorderColor)
    {
        AddToClassList("ideui-role-atrribute-numberpad-view");
        style.width = WIDTH;
        foreach (char sign in NUMPAD_BUTTONS)
        {
            // Without negative numbers the minus and the blank are both left out; with them, the
            // blank stays as a hidden key that fills a place.
            if (sign is '-' or ' ' && !negativeAllowed) continue;
            DarkNumberPadButton key = AddKey(sign.ToString(), "button-" + sign, OnNumberPadButtonClick);
            key.SetText(sign.ToString());
            // A decimal point that is not allowed is hidden, not left out, so the keys after it
            // keep their places. DoClick refuses hidden keys, which bars the point from the
            // keyboard too.
            if (sign == ' ' || (sign == '.' && !decimalAllowed)) key.style.visibility = Visibility.Hidden;
        }
        AddKey(DeleteId, "button-delete", OnNumberPadDeleteButtonClick).SetImage(AssetLoad.LoadTexture2D(DELETE_ICON_URL));
        // Must follow the last AddKey, as it colours only the keys that exist by now.
        SetColorStyle(buttonColor, buttonBorderColor);
        RegisterCallback<AttachToPanelEvent>(OnAttach);
        RegisterCallback<DetachFromPanelEvent>(OnDetach);
    }

    /// <summary>Raised with the new text.</summary>
    public event Action<string>? InputChangeEvent;

    public void BindInputView(AttributeField field) => numberField = field;

    public void SetColorStyle(SKColorF buttonColor, SKColorF buttonBorderColor)
    {
        foreach (var key in Children().OfType<DarkNumberPadButton>()) key.SetColorStyle(buttonColor, buttonBorderColor);
    }

    public void OnNumberPadButtonClick(string id)
    {
        if (numberField is { } box) Replace(box, box.SelectionStart, id);
    }

    public void OnNumberPadDeleteButtonClick(string id)
    {
        if (numberField is not { } box) return;
        bool hasSelection = box.SelectionStart < box.SelectionEnd;
        // Without a selection the character before the caret goes: in "120" with the caret at 3,
        // start is 2 and "12" is left. At 0 nothing is removed.
        Replace(box, hasSelection ? box.SelectionStart : Math.Max(0, box.SelectionStart - 1), "");
    }

    /// <summary>
    /// Gives the end of a pad key's name: Keypad7 gives "7", which leads to "button-7". Backspace
    /// and Delete both remove backwards. Null means that the pad has no use for the key.
    /// </summary>
    private static string? IdOf(Key key) => key switch
    {
        >= Key.D0 and <= Key.D9 => AttributeField.TextOf(key - Key.D0),
        >= Key.Keypad0 and <= Key.Keypad9 => AttributeField.TextOf(key - Key.Keypad0),
        (Key)'-' or Key.KeypadMinus => "-",
        (Key)'.' or Key.KeypadPeriod => ".",
        Key.Backspace or Key.Delete => "delete",
        _ => null,
    };

    private DarkNumberPadButton AddKey(string id, string name, Action<string> clicked)
    {
        var key = new DarkNumberPadButton(id) { name = name };
        key.ButtonClickEvent += clicked;
        Add(key);
        return key;
    }

    private void Replace(AttributeField box, int start, string typed)
    {
        // Puts the typed text in place of what lies from start to SelectionEnd. With "120" wholly
        // selected, a 5 gives "5" and the caret goes to 1. start must not lie after SelectionEnd,
        // or text would be doubled.
        string text = box.InputBox.text[..start] + typed + box.InputBox.text[box.SelectionEnd..];
        box.InputBox.SetValueWithoutNotify(text);
        box.SelectRange(start + typed.Length, start + typed.Length);
        InputChangeEvent?.Invoke(text);
    }

    private void OnAttach(AttachToPanelEvent e)
    {
        // Listens at the root on the way down, so the pad gets the key before the element that has
        // the focus.
        e.panel.root.RegisterCallback<KeyDownEvent>(OnKeyDown, TrickleDown.TrickleDown);
        VEStaticData.OnInputFocus(this); // the keys are not meant for scripts
    }

    private void OnDetach(DetachFromPanelEvent e)
    {
        // The phase must be the same as in OnAttach for the handler to be found.
        e.panel.root.UnregisterCallback<KeyDownEvent>(OnKeyDown, TrickleDown.TrickleDown);
        VEStaticData.OnInputBlur(this);
    }

    private void OnKeyDown(KeyDownEvent e)
    {
        if (numberField is not { Edit: true } || IdOf(e.keyCode) is not { } id) return;
        // A key that was left out, such as the minus, is not found and types nothing, but the
        // event is still stopped.
        Q<DarkNumberPadButton>("button-" + id)?.DoClick();
        e.StopImmediatePropagation();
    }
}
