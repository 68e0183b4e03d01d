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

    /// <summary>The readout looks only at the rows in view, so every kind of change costs the same.</summary>
    public override void Update() => InitDataSource();

    public void InitDataSource() => view.ListVariable = variable;

    public void AddToList(string value) => Update();

    public void InsertAt(int index, string value) => Update();

    public void Replace(int index, string value) => Update();

    public void RemoveAt(int index) => Update();

    public void RemoveAllItem() => Update();

    public override void UpdateTitle() => view.Title = spriteName.Length == 0 ? variable.name : $"{spriteName}: {variable.name}";

    public override void OnLanguageChanged(LocaleLanguage language) => view.LanguageChange();
}
