using System.Globalization;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>
/// A label that keeps its whole text and shows as much of it as there is room for: with a maximum width it ends in dots,
/// without one it grows.
/// </summary>
internal class LocLabel : Label
{
    private const float minWidth = 1;
    private const string ellipsisText = "...";

    private string _textFull = "";
    private bool _hasInit;

    public LocLabel() => RegisterCallback<GeometryChangedEvent>(OnGeometryChange);

    public LocLabel(string text, bool limitWidth = false) : this()
    {
        this.limitWidth = limitWidth;
        SetText(text);
    }

    /// <summary>Never grow, but end in dots.</summary>
    public bool limitWidth { get; set; }

    /// <summary>Always show the whole text.</summary>
    public bool unEllipsis { get; set; }

    public string GetTextValue() => _textFull;

    public void SetText(string? value)
    {
        if (resolvedStyle.maxWidth != 0) limitWidth = true;
        value ??= "";
        if (value == _textFull) return;
        _textFull = value;
        if (unEllipsis)
        {
            text = value;
        }
        else if (value.Length == 0)
        {
            text = "";
            style.minWidth = minWidth;
        }
        else
        {
            text = ElideText();
            CheckWidth();
        }
    }

    /// <summary>Fits the text again after a change of size.</summary>
    public void Refresh()
    {
        if (_textFull.Length > 0) text = ElideText();
    }

    /// <summary>Makes room for the whole text, unless the width is limited.</summary>
    public void CheckWidth()
    {
        ResolvedStyle look = resolvedStyle;
        if (limitWidth || look.maxWidth != 0) return;
        style.minWidth = MathF.Max(minWidth, MeasureTextWidth(_textFull) + look.paddingLeft + look.paddingRight);
    }

    /// <summary>The text as it should show now. The last character may reach beyond the edge.</summary>
    public string ElideText()
    {
        if (!limitWidth) return _textFull;
        ResolvedStyle look = resolvedStyle;
        float available = look.maxWidth - look.marginLeft - look.marginRight - look.paddingLeft - look.paddingRight;
        if (available <= 0) available = parent?.resolvedStyle.width ?? 0;
        if (MeasureTextWidth(_textFull) <= available) return _textFull;

        int[] starts = StringInfo.ParseCombiningCharacters(_textFull); // of what readers see as one character
        string candidate = ellipsisText;
        for (int low = 0, high = starts.Length - 1; low <= high;)
        {
            int middle = (low + high) / 2;
            candidate = _textFull[..starts[middle]] + ellipsisText;
            float width = MeasureTextWidth(candidate);
            if (width == available) break;
            if (width > available) high = middle - 1;
            else low = middle + 1;
        }
        return candidate;
    }

    private void OnGeometryChange(GeometryChangedEvent e)
    {
        if (_hasInit) return;
        _hasInit = true;
        Refresh();
        CheckWidth();
    }

    public new class MarkupTraits : Label.MarkupTraits
    {
        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var label = (LocLabel)element;
            label._textFull = label.text;
        }
    }
}
