/*
 * Counts frames through UpdateShow and turns the count into a mean rate once more than a second
 * has passed. Only then do visibility and texts change, and only every second time does the rate
 * go to the host.
 */
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Shows frame rate and memory over the screen. Shown or not, it measures, and reports to the host every other second.</summary>
internal sealed class DebugView : VisualElement
{
    private const double _UpdateInterval = 1; // seconds
    private const int BytesPerMegabyte = 1 << 20;

    private readonly Context context;
    private int _Frames;
    private double _LastInterval;
    private bool sendFPS;

    public DebugView(Context context)
    {
        this.context = context;
        // The first interval starts here, so the first rate leaves out the time before
        // construction.
        _LastInterval = context.clock.Now;
        pickingMode = PickingMode.Ignore;
        this.AddStyleSheet(UiAssetLink.StyleSheetOfDebugViewUss);
        Add(FpsLabel);
        Add(MemoryLabel);
        Add(BuildVersionLabel);
        this.Display(false);
    }

    public LocLabel FpsLabel { get; } = new() { name = "FpsLabel" };

    public LocLabel MemoryLabel { get; } = new() { name = "MemoryLabel" };

    public LocLabel BuildVersionLabel { get; } = new("Build:") { name = "buildVersionLabel", pickingMode = PickingMode.Ignore };

    public string FPSText => FpsLabel.GetTextValue();

    public string MemoryText => MemoryLabel.GetTextValue();

    public string BuildText => BuildVersionLabel.GetTextValue();

    /// <summary>To be called once in each frame.</summary>
    public void UpdateShow(bool show)
    {
        _Frames++;
        double now = context.clock.Now;
        // A new value of show thus takes effect only when the interval ends.
        if (now <= _LastInterval + _UpdateInterval) return;
        // Divides by the time that has really passed: 66 frames in 1.1 s give 60.
        float fps = (float)(_Frames / (now - _LastInterval));
        (_Frames, _LastInterval) = (0, now);
        this.Display(show);
        if (show)
        {
            FpsLabel.SetText(FormattableString.Invariant($"FPS：{fps:0.#}"));
            MemoryLabel.SetText($"Memory：{context.platformService.UsedMemorySize() / BytesPerMegabyte}M");
            BringToFront();
        }
        // Starts false, so the first interval sends nothing and the second does. The rate sent
        // covers the latest interval alone.
        if (sendFPS) context.platformService.SendFPS(fps);
        sendFPS = !sendFPS;
    }
}
