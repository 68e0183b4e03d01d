/*
 * Shows a reporter's value and its label in a readout: each Update fetches the value text, while
 * the label is rebuilt only on a title or language change.
 */
using static Tessary.Core.Locale;

namespace Tessary.VM;

/// <summary>Shows what a reporter reports.</summary>
internal sealed class MonitorViewDefault : MonitorView
{
    /// <summary>
    /// Kept because UpdateTitle is called without a language.
    /// </summary>
    private LocaleLanguage _language;

    public MonitorViewDefault(RenderedTarget target, MonitorRecord record, IMonitorLayer layer, bool isManualReCreate,
        LocaleLanguage language)
        : base(target, record, layer, isManualReCreate)
    {
        Update();
        OnLanguageChanged(language);
    }

    public override void Update() => UpdateValueDisplay();

    public void UpdateValueDisplay() => view.UpdateValue(GetValueText());

    /// <summary>
    /// An id without a label gives an empty title.
    /// </summary>
    public override void UpdateTitle() => view.Title = GetLabelText(_language) ?? "";

    public override void OnLanguageChanged(LocaleLanguage language)
    {
        _language = language;
        UpdateTitle();
    }
}
