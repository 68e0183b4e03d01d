using System.Numerics;
using SkiaSharp;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.VM;

/// <summary>Fills one readout on the screen from its record.</summary>
internal abstract class MonitorView : IDisposable
{
    protected readonly RenderedTarget target;
    protected readonly MonitorRecord record;

    private MonitorValue _value;
    private string _valueText = "";

    protected MonitorView(RenderedTarget target, MonitorRecord record, IMonitorLayer layer, bool isManualReCreate)
    {
        this.target = target;
        this.record = record;
        id = GetId(record);
        var place = new Rect(record.x, record.y, record.width, record.height);
        view = layer.CreateReadout(record.id!, record.viewType, GetColor(), place, isManualReCreate); // on show, so it has an id
        view.ShowReadout(true);
        record.x = view.Position.X;
        record.y = view.Position.Y;
    }

    /// <summary>Chooses label, value and colour.</summary>
    public string id { get; }

    public IMonitorReadout view { get; }

    protected string spriteName => record.spriteName ?? "";

    public static string GetId(MonitorRecord record) =>
        record.viewId is { } viewId && MonitorTexts.Has(viewId) ? viewId : record.opcode ?? "";

    /// <summary>The variable or list that a record names; null when it is gone.</summary>
    public static Variable? GetVariable(Context context, MonitorRecord record)
    {
        var manager = context.targetManager;
        if (record.params_ is not { } parameters) return null;
        var owner = string.IsNullOrEmpty(record.spriteName) ? manager.Stage : manager.getSpriteTargetByName(record.spriteName);
        if (parameters.TryGetValue("VARIABLE", out string? name)) return owner?.GetVariable(name, Variable.SCALAR_TYPE);
        return parameters.TryGetValue("LIST", out name) ? owner?.GetVariable(name, Variable.LIST_TYPE) : null;
    }

    /// <summary>Null for an unknown reporter.</summary>
    public string? GetLabelText(LocaleLanguage language) => MonitorTexts.GetLabel(id, target.GetName(), language);

    public string GetValueText()
    {
        MonitorValue value = MonitorTexts.GetValue(id, target);
        if (value != _value) (_value, _valueText) = (value, value.ToString());
        return _valueText;
    }

    public SKColorF GetColor() => MonitorTexts.GetColor(id);

    public void SetViewState(StageTipState state) => view.ChangeState(state);

    /// <param name="callback">Called when the look changes.</param>
    public void SetViewStateCallback(Action<StageTipState> callback) => view.StateChangeCallBack = callback;

    public Vector2 GetViewPosition() => view.Position;

    public void SetViewPosition(Vector2 position) => view.Position = position;

    /// <summary>To be called every second frame.</summary>
    public abstract void Update();

    /// <summary>Shows the names of sprite and variable as they are now.</summary>
    public virtual void UpdateTitle() { }

    public virtual void OnLanguageChanged(LocaleLanguage language) => UpdateTitle();

    public void Dispose() => view.Remove();
}
