using Tessary.Core;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.VM;

/// <summary>Fills one readout on the screen from its record.</summary>
internal abstract class MonitorView : IDisposable
{
    protected readonly RenderedTarget target;
    protected readonly MonitorRecord record;

    protected MonitorView(RenderedTarget target, MonitorRecord record, IMonitorLayer layer, bool isManualReCreate)
    {
        this.target = target;
        this.record = record;
        id = MonitorTexts.Has(record.viewId) ? record.viewId! : record.opcode ?? "";
        view = layer.CreateReadout(record.id!, record.viewType, MonitorTexts.GetColor(id), // on show, so it has an id
            new Rect(record.x, record.y, record.width, record.height), isManualReCreate);
        view.ShowReadout(true);
        record.x = view.Position.X;
        record.y = view.Position.Y;
    }

    /// <summary>Chooses label, value and colour.</summary>
    public string id { get; }

    public IMonitorReadout view { get; }

    protected string spriteName => record.spriteName ?? "";

    /// <summary>The variable or list that a record names; null when it is gone.</summary>
    public static Variable? GetVariable(Context context, MonitorRecord record)
    {
        var manager = context.targetManager;
        if (record.params_ is not { } parameters) return null;
        var owner = string.IsNullOrEmpty(record.spriteName) ? manager.Stage : manager.getSpriteTargetByName(record.spriteName);
        if (parameters.TryGetValue("VARIABLE", out string? name)) return owner?.GetVariable(name, Variable.SCALAR_TYPE);
        return parameters.TryGetValue("LIST", out name) ? owner?.GetVariable(name, Variable.LIST_TYPE) : null;
    }

    /// <summary>To be called every second frame.</summary>
    public abstract void Update();

    /// <summary>Shows the names of sprite and variable as they are now.</summary>
    public virtual void UpdateTitle() { }

    public virtual void OnLanguageChanged(LocaleLanguage language) => UpdateTitle();

    public void Dispose() => view.Remove();
}

/// <summary>Shows what a reporter reports.</summary>
internal sealed class MonitorViewDefault : MonitorView
{
    private LocaleLanguage _language;

    public MonitorViewDefault(RenderedTarget target, MonitorRecord record, IMonitorLayer layer, bool isManualReCreate,
        LocaleLanguage language)
        : base(target, record, layer, isManualReCreate)
    {
        Update();
        OnLanguageChanged(language);
    }

    public override void Update() => view.UpdateValue(MonitorTexts.GetValue(id, target));

    public override void UpdateTitle() => view.Title = MonitorTexts.GetLabel(id, target.GetName(), _language) ?? "";

    public override void OnLanguageChanged(LocaleLanguage language)
    {
        _language = language;
        UpdateTitle();
    }
}

/// <summary>Shows a variable, which its slider also sets.</summary>
internal sealed class MonitorViewSlider : MonitorView
{
    private readonly Variable variable;

    public MonitorViewSlider(RenderedTarget target, MonitorRecord record, IMonitorLayer layer, bool isManualReCreate, Variable variable)
        : base(target, record, layer, isManualReCreate)
    {
        this.variable = variable;
        view.SetSliderRange(record.sliderMin, record.sliderMax);
        view.SliderValueChangeCallBack = OnSliderValueChange;
        Update();
        UpdateTitle();
    }

    public override void Update()
    {
        view.UpdateValue(variable.value.StringValue);
        view.SetSliderValue(variable.value.IntValue);
    }

    public override void UpdateTitle() => view.Title = spriteName.Length == 0
        ? UsefulStringUtil.GetPreViewText(variable.name, 6)
        : $"{UsefulStringUtil.GetPreViewText(spriteName, 4)}: {UsefulStringUtil.GetPreViewText(variable.name, 2)}";

    private void OnSliderValueChange(int value)
    {
        if (variable.value.IntValue != value) variable.value = value;
    }
}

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

    /// <summary>The readout looks only at the rows in view, so it need not be told of changes.</summary>
    public override void Update() => view.ListVariable = variable;

    public override void UpdateTitle() => view.Title = spriteName.Length == 0 ? variable.name : $"{spriteName}: {variable.name}";

    public override void OnLanguageChanged(LocaleLanguage language) => view.LanguageChange();
}
