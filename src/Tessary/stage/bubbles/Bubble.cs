using Tessary.Core;

namespace Tessary.VM;

/// <summary>A bubble that its owner shows and hides, rather than a script. It keeps its text while it is hidden.</summary>
internal sealed class Bubble(RenderedTarget target) : IDisposable
{
    public enum EBubbleType { Say, Think }

    /// <summary>In characters.</summary>
    public const int BUBBLE_LIMIT = 330;

    private RenderedTarget? _target = target;
    private EBubbleType _type;
    private string _text = "";
    private bool _isVisible;

    /// <summary>Names the last text, so that whoever set it can tell whether it is still the one shown.</summary>
    public string? CurrentUid { get; private set; }

    public bool Visable
    {
        get => _isVisible;
        set
        {
            if (value == _isVisible) return;
            if (value) Show();
            else Hide();
        }
    }

    public static EBubbleType CoverStringToType(string text) =>
        text.Equals("think", StringComparison.OrdinalIgnoreCase) ? EBubbleType.Think : EBubbleType.Say;

    public string UpdateBubble(string type, string text) => UpdateBubble(CoverStringToType(type), text);

    /// <summary>Shows a new text and returns its <see cref="CurrentUid"/>.</summary>
    public string UpdateBubble(EBubbleType type, string text)
    {
        _type = type;
        _text = text.Length > BUBBLE_LIMIT ? text[..BUBBLE_LIMIT] : text;
        Show();
        return CurrentUid = Uid.GenUid();
    }

    public void Show()
    {
        ScriptLog.Info($"Show bubble with type {_type} and text {_text}");
        _isVisible = true;
        _target?.ShowTextBubble(_type, _text);
    }

    public void Hide()
    {
        ScriptLog.Info($"Hide bubble with type {_type} and text {_text}");
        _isVisible = false;
        _target?.RemoveTextBubble();
    }

    public void Dispose()
    {
        Visable = false;
        _target = null;
    }
}
