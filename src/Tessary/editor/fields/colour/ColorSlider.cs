/*
 * Draws a rounded gradient track with a round handle, and holds one number between lowValue and
 * highValue. Each change of that number passes through ReRender, which limits it, asks for a
 * repaint and raises ValueChangedEvent if told to. The gradient is separate: the owner sets Hue,
 * Saturation and Brightness and then calls UpdateColor, which rebuilds the shader that Draw uses.
 * Handle, gradient and pointer input share FirstCentre and Way, so that the handle stands on the
 * colour it picks.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>
/// A slider for hue (0 to 360), saturation (0 to 1) or brightness (0 to 255). Its track shows the colours that it runs
/// through, given the other two.
/// </summary>
internal sealed partial class ColorSlider : VisualElement, IKeepsPointer
{
    public const string styleClassName = "blockwork-color-slider";

    public static readonly SKColorF HANDLE_COLOR = new(1, 1, 1);
    public static readonly SKColorF HANDLE_STROKE_COLOR = new(0, 0, 0, 0.15f);

    /// <summary>
    /// One stop for each whole degree of hue, with both 0 and 360 included.
    /// </summary>
    private const int StopCount = 361;
    private const float LeastRange = 0.1f;

    private readonly SKPaint _track = new() { IsAntialias = true };
    private readonly SKPaint _handle = new() { IsAntialias = true };
    private float value;
    private float highValue = 100;
    private float lowValue;
    /// <summary>
    /// So small that ReRender widens no change in practice until Step is set.
    /// </summary>
    private float step = float.Epsilon;

    public ColorSlider() : this(Channel.Hue) { }

    public ColorSlider(Channel channel)
    {
        this.channel = channel;
        AddToClassList(styleClassName);
        this.SetLocBoundSize(Width, Height);
        // Key events go to the focused element, so OnKey depends on this.
        focusable = true;
        UpdateColor();
        RegisterCallback<PointerDownEvent>(OnPointerDown);
        RegisterCallback<PointerMoveEvent>(OnPointerMove);
        RegisterCallback<PointerUpEvent>(OnPointerUp);
        RegisterCallback<PointerCaptureOutEvent>(_ => pointerId = PointerId.Invalid);
    }

    public enum Channel
    {
        Hue,
        Saturation,
        Brightness,
    }

    /// <summary>The user has changed the value.</summary>
    public event Action<float, Channel>? ValueChangedEvent;

    public static float ColorBarWidth => 150 * VEStaticData.SkinScale;

    public static float ColorBarHeight => 22 * VEStaticData.SkinScale;

    public static float HandleBtnBorderWidth => 4 * VEStaticData.SkinScale;

    public static float HandleBtnRadius => 13 * VEStaticData.SkinScale;

    public static float HandleOffset => 2 * VEStaticData.SkinScale;

    public static float Width => ColorBarWidth + 2 * TrackInset;

    public static float Height => ColorBarHeight + 2 * TrackInset;

    public Channel channel { get; }

    /// <summary>The three tint the track from the next <see cref="UpdateColor"/> on.</summary>
    public float Hue { get; set; } = 360;

    public float Saturation { get; set; } = 1;

    public float Brightness { get; set; } = 255;

    /// <summary>The change for an arrow key or a step of the wheel.</summary>
    public float UnitIncrement { get; set; } = 1;

    /// <summary>The change for a page key, or an arrow key with Shift.</summary>
    public float BlockIncrement { get; set; } = 10;

    /// <summary>Setting it raises no event.</summary>
    public float Value
    {
        get => value;
        set => ReRender(this.value, value, false);
    }

    public float HighValue
    {
        get => highValue;
        // Keeps the range above zero, because HandleCentre divides by it: 0 with a lowValue of 0
        // becomes 0.1. The present value is not limited again here.
        set => highValue = value > lowValue ? value : lowValue + LeastRange;
    }

    public float LowValue
    {
        get => lowValue;
        set => lowValue = value < highValue ? value : highValue - LeastRange;
    }

    /// <summary>The smallest change.</summary>
    public float Step
    {
        get => step;
        // Capped at the UnitIncrement of the moment, so that a single arrow step is not widened.
        // Set UnitIncrement first.
        set => step = MathF.Min(value, UnitIncrement);
    }

    private static float TrackInset => HandleBtnBorderWidth + HandleOffset;

    /// <summary>The handle runs between the centres of the track's round ends.</summary>
    private static float FirstCentre => HandleBtnBorderWidth + HandleBtnRadius;

    /// <summary>
    /// At scale 1 this is 150 - 22 = 128. The centres then run from 17 to 145, and with its ring's
    /// radius of 17 the handle just fits the width of 162.
    /// </summary>
    private static float Way => ColorBarWidth - ColorBarHeight;

    private Vector2 HandleCentre => new(FirstCentre + Way * (Limit(value) - lowValue) / (highValue - lowValue), Height / 2);

    /// <summary>The colour of three values on the sliders' scales.</summary>
    public static SKColorF ColourOf(float hue, float saturation, float brightness) =>
        SKColorF.FromHsv(hue % 360, saturation * 100, brightness / 255 * 100);

    /// <summary>
    /// Undoes ColourOf, but a grey has no hue to give back: white returns (0, 0, 255).
    /// </summary>
    public static (float hue, float saturation, float brightness) ValuesOf(SKColorF colour)
    {
        colour.ToHsv(out float hue, out float saturation, out float brightness);
        return (hue, saturation / 100, brightness / 100 * 255);
    }

    public void UpdateColor()
    {
        SKColorF[] stops = CreateColourStops();
        if (stops.Length == 0) return;
        using SKShader shader = SKShader.CreateLinearGradient(
            new(FirstCentre, 0), new(FirstCentre + Way, 0), stops, null, SKShaderTileMode.Clamp);
        // The paint holds its own reference to the native shader, so the gradient outlives the
        // disposal at the end of this method.
        _track.Shader = shader;
        MarkDirtyRepaint();
    }

    public SKColorF[] CreateColourStops()
    {
        // ColourAt treats whatever is not hue or saturation as brightness, so an undefined channel
        // has to be stopped here. The empty array makes UpdateColor keep the old shader.
        if (Enum.IsDefined(channel)) return [.. Enumerable.Range(0, StopCount).Select(i => ColourAt(i / (StopCount - 1f)))];
        BlockLog.Warn($"Unknown channel for colour sliders: {channel}");
        return [];
    }

    public void ReRender(float oldValue, float newValue, bool sendEvent)
    {
        float change = newValue - oldValue;
        // A change below the step is widened to a whole one: with a step of 0.001, asking for
        // 0.5004 at 0.5 gives 0.501. An equal value has sign 0 and does not move.
        value = Limit(MathF.Abs(change) < step ? oldValue + step * MathF.Sign(change) : newValue);
        MarkDirtyRepaint();
        if (sendEvent) ValueChangedEvent?.Invoke(value, channel);
    }

    protected override void Draw(SKCanvas canvas)
    {
        if (contentRect.isEmpty) return;
        canvas.DrawRoundRect(TrackInset, TrackInset, ColorBarWidth, ColorBarHeight, ColorBarHeight / 2, ColorBarHeight / 2, _track);
        Vector2 centre = HandleCentre;
        _handle.ColorF = HANDLE_STROKE_COLOR;
        // The larger disc goes first; the white one then covers its middle and leaves a ring.
        canvas.DrawCircle(centre.X, centre.Y, HandleBtnRadius + HandleBtnBorderWidth, _handle);
        _handle.ColorF = HANDLE_COLOR;
        canvas.DrawCircle(centre.X, centre.Y, HandleBtnRadius, _handle);
    }

    private SKColorF ColourAt(float share) => channel switch
    {
        Channel.Hue => ColourOf(share * 360, Saturation, Brightness),
        Channel.Saturation => ColourOf(Hue, share, Brightness),
        _ => ColourOf(Hue, Saturation, share * 255),
    };

    private float Limit(float proposed) => Math.Clamp(proposed, lowValue, highValue);
}
