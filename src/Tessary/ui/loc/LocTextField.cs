/*
 * Widens a text field to fit its text and passes input, focus and submit events to callbacks.
 * Setup waits for the first geometry change, because the style limits it reads are resolved by
 * then. From that point each layout, edit or SetText measures the text again through CheckWidth.
 */
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A text field that grows with its text unless its style limits the width.</summary>
internal class LocTextField : TextField
{
    private bool _hasInit;
    private bool _useUnlimit;
    private bool _isDisable;
    private float _fixdMinWidth;

    public LocTextField()
    {
        RegisterCallback<GeometryChangedEvent>(_ => OnGeometryChange());
        // A dialog gives its field the focus before the first layout.
        RegisterCallback<FocusInEvent>(_ => VEStaticData.OnInputFocus(this));
        RegisterCallback<FocusOutEvent>(_ => VEStaticData.OnInputBlur(this));
    }

    public LocTextField(string text) : this() => textInput.text = text;

    public Action<string>? ValueChangeCallBack { get; set; }

    public Action? FocusInCallBack { get; set; }

    public Action<string>? FocusOutCallBack { get; set; }

    public Action? FocusOutWithoutEventCallBack { get; set; }

    public Action<string>? SubmitCallBack { get; set; }

    public TextInput TextInput => textInput;

    /// <summary>Never grow.</summary>
    public bool forceLimit { get; set; }

    /// <summary>Shown by the class "TextField__Disable".</summary>
    public bool IsDisable
    {
        get => _isDisable;
        set
        {
            _isDisable = value;
            EnableInClassList("TextField__Disable", value);
            // Both the field and its inner input are set, so enabling the field again also undoes
            // StopFocusIn.
            pickingMode = textInput.pickingMode = value ? PickingMode.Ignore : PickingMode.Position;
        }
    }

    public virtual void SetText(string text)
    {
        // An equal text ends here. Before the first layout CheckWidth does nothing either, and the
        // width follows once Init has run.
        if (text == value) return;
        value = text;
        CheckWidth();
    }

    public void ToFocus() => textInput.Focus();

    /// <summary>A press reaches the field but starts no edit.</summary>
    public void StopFocusIn()
    {
        pickingMode = PickingMode.Position;
        textInput.pickingMode = PickingMode.Ignore;
    }

    public void StopInput() => textInput.focusable = false;

    protected virtual void OnGeometryChange()
    {
        if (!_hasInit) Init();
        CheckWidth();
    }

    private void Init()
    {
        _hasInit = true;
        _useUnlimit = resolvedStyle.maxWidth == 0;
        // Read before CheckWidth first writes style.minWidth. Taken later, it would hold a grown
        // width and the field could not shrink back.
        _fixdMinWidth = resolvedStyle.minWidth;
        // Registered once, under _hasInit. Focus gained before the first layout therefore does not
        // reach FocusInCallBack.
        RegisterCallback<InputEvent>(OnInput);
        RegisterCallback<FocusInEvent>(_ => FocusInCallBack?.Invoke());
        RegisterCallback<FocusOutEvent>(OnFocusOut);
        RegisterCallback<SubmitEvent>(_ => SubmitCallBack?.Invoke(text));
    }

    private void OnInput(InputEvent e)
    {
        CheckWidth();
        ValueChangeCallBack?.Invoke(e.newData);
    }

    private void OnFocusOut(FocusOutEvent e)
    {
        FocusOutCallBack?.Invoke(text);
        FocusOutWithoutEventCallBack?.Invoke();
    }

    private void CheckWidth()
    {
        if (!_useUnlimit || forceLimit) return;
        ResolvedStyle look = resolvedStyle;
        // With a styled minimum of 80 and paddings of 6 and 6, a text 100 wide gives 112, and one
        // 40 wide gives 80.
        style.minWidth = MathF.Max(_fixdMinWidth, textInput.MeasureTextWidth(text) + look.paddingLeft + look.paddingRight);
    }
}
