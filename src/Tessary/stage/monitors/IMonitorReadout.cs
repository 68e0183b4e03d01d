using System.Numerics;
using SkiaSharp;
using Toolkit;

namespace Tessary.VM;

/// <summary>The looks of a variable's monitor.</summary>
internal enum StageTipState { NormalReadout, LargeReadout, Slider }

/// <summary>Where monitors appear on the screen.</summary>
internal interface IMonitorLayer
{
    /// <summary>Gives the readout its final place at once: the caller reads it back.</summary>
    /// <param name="rect">Position in layer units, NaN for a free place; a size of 0 is as large as needed.</param>
    /// <param name="isManualReCreate">A child ticked the monitor's box, so it looks for a free place again.</param>
    IMonitorReadout CreateReadout(string id, MonitorViewType type, SKColorF colour, Rect rect, bool isManualReCreate);

    /// <summary>Forgets where monitors were: their project is gone.</summary>
    void Reset();
}

/// <summary>One monitor on the screen.</summary>
internal interface IMonitorReadout
{
    Vector2 Position { get; set; }
    string Title { set; }

    /// <summary>The list whose items are shown. Set on every update, because lists raise no events.</summary>
    Variable? ListVariable { set; }

    Action<int>? SliderValueChangeCallBack { set; }
    Action<StageTipState>? StateChangeCallBack { set; }

    void ShowReadout(bool show);
    void UpdateValue(string text);
    void ChangeState(StageTipState state);
    void SetSliderRange(int lowValue, int highValue);

    /// <summary>Moves the handle without reporting a change.</summary>
    void SetSliderValue(int value);

    void LanguageChange();

    /// <summary>Takes the readout off the screen and frees its place.</summary>
    void Remove();
}
