using System.Globalization;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A small box for a whole number, with an icon. It is typed into with a pad, and stores the text when the edit ends.</summary>
internal class AttributeField : VisualElement
{
    public const string DefaultValue = "0", DividerString = ":";
    public const string InputBGUrl = "Icons/Dravo/bg_attribute", InputEditBGUrl = "Icons/Dravo/bg_attribute_edit";
    public const float INPUT_WIDTH = 56, ICON_HEIGHT_RATIO = 0.88f;

    private readonly VisualElement labelIcon = new() { pickingMode = PickingMode.Ignore };
    private Picture? lableIconTexture;
    private DarkNumberEditor? numberEditor;
    private string m_Value = DefaultValue;

    public AttributeField()
    {
        AddToClassList("ideui-role-attribute-field");
        pickingMode = PickingMode.Ignore;
        Add(labelIcon);
        Add(new StraightLabel { name = "colon", text = DividerString, pickingMode = PickingMode.Ignore });
        Add(InputBG);
        InputBG.Add(InputBox);
        UpdateInputBG(isEdit: false);
        InputBox.SetValueWithoutNotify(DefaultValue);
        RegisterCallback<GeometryChangedEvent>(_ => UpdateLabelIconStyle());
    }

    /// <summary>The only part that takes presses.</summary>
    public VisualElement InputBG { get; } = new() { name = "input-bg" };

    public StrongerTextField InputBox { get; } = new() { name = "input", isReadOnly = true };

    public int SelectionStart { get; private set; }

    public int SelectionEnd { get; private set; }

    public virtual string value
    {
        get => m_Value;
        set
        {
            string old = m_Value;
            SetValueWithoutNotify(value);
            if (old != value && panel != null) SendEvent(new ChangeEvent<string>(old, value));
        }
    }

    /// <summary>Ending an edit stores what was typed, unless it is no number.</summary>
    public bool Edit
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            UpdateInputBG(value);
            if (!value) Commit(InputBox.text);
        }
    }

    /// <summary>Halves go up; what is too large becomes the largest.</summary>
    public static int Round(double number) => (int)Math.Clamp(Math.Floor(number + 0.5), int.MinValue, int.MaxValue);

    public static string TextOf(double number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>An empty text is 0; null for one that is no finite number.</summary>
    public static double? Parse(string text)
    {
        if (string.IsNullOrWhiteSpace(text)) return 0;
        bool isNumber = double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number);
        return isNumber && double.IsFinite(number) ? number : null;
    }

    /// <summary>What is being typed stays in the box.</summary>
    public virtual void SetValueWithoutNotify(string text)
    {
        m_Value = text;
        if (!Edit) Show(text);
    }

    /// <summary>Selects the whole text, so that the first key replaces it.</summary>
    public virtual VisualElement GetEditor()
    {
        if (numberEditor == null)
        {
            numberEditor = new DarkNumberEditor(decimalAllowed: true, negativeAllowed: true);
            numberEditor.BindInputView(this);
            numberEditor.InputChangeEvent += OnInputChanged;
        }
        InputBox.SelectAll();
        UpdateSelectionState();
        return numberEditor;
    }

    public void SetLabelIconTexture(string path)
    {
        lableIconTexture = AssetLoad.LoadSprite(path);
        UpdateLabelIconStyle();
    }

    public void UpdateSelectionState() =>
        (SelectionStart, SelectionEnd) = (InputBox.textInput.editor.SelectionStart, InputBox.textInput.editor.SelectionEnd);

    public void SelectRange(int start, int end)
    {
        (SelectionStart, SelectionEnd) = (start, end);
        InputBox.SelectRange(end, start);
    }

    public void OnInputChanged(string text) => UpdateInputBoxStyle(text);

    /// <summary>Of a text that is too wide, the end is seen.</summary>
    public void UpdateInputBoxStyle(string text) => InputBox.EnableInClassList("too-wide", Measure(text) >= INPUT_WIDTH);

    protected void Show(string text)
    {
        InputBox.SetValueWithoutNotify(text);
        UpdateInputBoxStyle(text);
        UpdateSelectionState(); // the pad may still be open
    }

    private float Measure(string text)
    {
        var colon = this.Required<Label>("colon");
        float fontSize = colon.resolvedStyle.fontSize;
        return fontSize > 0 ? colon.MeasureTextWidth(text) * InputBox.resolvedStyle.fontSize / fontSize : 0;
    }

    private void Commit(string text)
    {
        if (Parse(text) is { } number) value = TextOf(Round(number));
        else Show(m_Value);
        SelectRange(0, 0);
    }

    private void UpdateInputBG(bool isEdit) => InputBG.style.backgroundImage = AssetLoad.LoadSprite(isEdit ? InputEditBGUrl : InputBGUrl);

    private void UpdateLabelIconStyle()
    {
        if (lableIconTexture is not { } icon) return;
        float height = ICON_HEIGHT_RATIO * contentRect.height;
        labelIcon.style.backgroundImage = icon;
        labelIcon.SetLocBoundSize(height * icon.width / icon.height, height);
    }
}
