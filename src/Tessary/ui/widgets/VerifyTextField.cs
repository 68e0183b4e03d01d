namespace Tessary.OVGUI;

/// <summary>A text field that corrects and checks what is written before it stores it.</summary>
internal class VerifyTextField : StrongerTextField
{
    private InputValidator? _inputValidator;
    private InputFilter? _inputFilter;
    private bool _isVerified;

    public delegate bool InputValidator(string text);

    /// <returns>The text to use.</returns>
    public delegate string InputFilter(string text);

    /// <summary>Raised after each attempt, with whether the text was accepted.</summary>
    public event Action<bool>? ValidResultEvent;

    /// <summary>A text that is not accepted gives way to the stored one.</summary>
    public override string value
    {
        get => base.value;
        set
        {
            if (value == base.value)
            {
                ValidResultEvent?.Invoke(true);
                return;
            }
            if (panel == null)
            {
                SetValueWithoutNotify(value);
                return;
            }
            string filtered = FilterInput(value);
            bool isValid = ValidInput(filtered);
            if (isValid)
            {
                _isVerified = true;
                base.value = filtered;
                _isVerified = false;
            }
            else
            {
                textInput.text = base.value;
            }
            ValidResultEvent?.Invoke(isValid);
        }
    }

    public void SetInputValidator(InputValidator? validator) => _inputValidator = validator;

    public void SetInputFilter(InputFilter? filter) => _inputFilter = filter;

    public virtual string FilterInput(string text) => _inputFilter?.Invoke(text) ?? text;

    public virtual bool ValidInput(string text) => _inputValidator?.Invoke(text) ?? true;

    public override void SetValueWithoutNotify(string newValue)
    {
        if (_isVerified)
        {
            base.SetValueWithoutNotify(newValue);
            return;
        }
        string filtered = FilterInput(newValue);
        bool isValid = ValidInput(filtered);
        if (isValid) base.SetValueWithoutNotify(filtered);
        ValidResultEvent?.Invoke(isValid);
    }
}
