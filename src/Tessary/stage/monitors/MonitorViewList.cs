using static Tessary.Core.Locale;

namespace Tessary.VM;

/// <summary>Shows the items of a list.</summary>
internal sealed class MonitorViewList : MonitorView
{
    private readonly Variable variable;

    public MonitorViewList(RenderedTarget target, MonitorRecord record, IMonitorLayer layer, bool isManualReCreate, Variable variable)
        : base(target, record, layer, isManualReCreate)
    {
        this.variable = variable;
        record.value = variable;
        Update();
        UpdateTitle();
    }

    /// <summary>The readout looks only at the rows in view, so it needs no change notifications.</summary>
    public override void Update() => InitDataSource();

    public void InitDataSource() => view.ListVariable = variable;

    public override void UpdateTitle() => view.Title = spriteName.Length == 0 ? variable.name : $"{spriteName}: {variable.name}";

    public override void OnLanguageChanged(LocaleLanguage language) => view.LanguageChange();
}
