using Newtonsoft.Json.Linq;

namespace Tessary.VM;

internal enum MonitorViewType { Default, Slider, List }

/// <summary>What a project keeps of one readout on the stage.</summary>
internal sealed class MonitorRecord
{
    /// <summary>See <see cref="MonitorManager"/>.</summary>
    public string? id;

    /// <summary>The owning sprite; null for what belongs to the stage.</summary>
    public string? spriteName;

    /// <summary>The target whose values are shown.</summary>
    public string? targetId;

    /// <summary>The type of the reporter block.</summary>
    public string? opcode;

    public object? value;

    /// <summary>The block's fields that choose the value, such as "VARIABLE" with the variable's name.</summary>
    public Dictionary<string, string>? params_;

    /// <summary>"default", "large", "slider" or "list".</summary>
    public string mode = "default";

    public MonitorViewType viewType;

    /// <summary>Chooses label, value and colour; differs from the id where each sprite has a monitor of its own.</summary>
    public string? viewId;

    public int sliderMin;
    public int sliderMax = 100;
    public bool isDiscrete = true;

    /// <summary>In units of the monitor layer; NaN until the monitor is placed.</summary>
    public float x = float.NaN, y = float.NaN;

    /// <summary>The place as a part of the layer's size.</summary>
    public float dx, dy;

    /// <summary>0 for as large as needed.</summary>
    public float width, height;

    public bool visible = true;

    /// <summary>What other programs store with the monitor; null when nothing.</summary>
    public JObject? unknownKeys;

    public static MonitorRecord Default() => new();

    /// <summary>Keeps the look that the child chose.</summary>
    public void UpdateState(StageTipState state) => mode = state switch
    {
        StageTipState.NormalReadout => "default",
        StageTipState.LargeReadout => "large",
        StageTipState.Slider => "slider",
        _ => mode,
    };
}
