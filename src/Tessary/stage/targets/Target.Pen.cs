using SkiaSharp;

namespace Tessary.VM;

internal partial class Target
{
    public PenState penState { get; set; } = new();

    /// <summary>Hues are whole numbers from 0 to 100, where 101 is 0 again.</summary>
    public static float WrapColor(double value) => MathUtil.WrapClamp((long)value, 0, 100);

    public static double ClampColorParam(double value) => MathUtil.Clampd(value, 0, 100);

    public static double TransparencyToAlpha(double transparency) => 1 - transparency / 100;

    /// <param name="param">"color", "saturation", "brightness" or "transparency".</param>
    /// <param name="change">Adds the value to the present one.</param>
    public void SetOrChangeColorParam(string param, double value, bool change)
    {
        switch (param)
        {
            case "color": penState.hue = WrapColor(change ? penState.hue + value : value); break;
            case "saturation": penState.saturation = ClampColorParam(change ? penState.saturation + value : value); break;
            case "brightness": penState.brightness = ClampColorParam(change ? penState.brightness + value : value); break;
            case "transparency": penState.transparency = ClampColorParam(change ? penState.transparency + value : value); break;
        }
        UpdatePenColor();
    }

    /// <summary>Mixes the colour that the pen draws with from hue, saturation, brightness and transparency.</summary>
    public void UpdatePenColor() =>
        UpdatePenColor(Color.hsvToRgb(new(penState.hue * 360 / 100, penState.saturation / 100, penState.brightness / 100)));

    /// <summary>Draws with this colour at the pen's transparency; hue, saturation and brightness stay.</summary>
    public void UpdatePenColor(uint rgba)
    {
        byte alpha = (byte)(TransparencyToAlpha(penState.transparency) * 255);
        penState.color = new SKColor((byte)Color.Red(rgba), (byte)Color.Green(rgba), (byte)Color.Blue(rgba), alpha);
    }

    /// <summary>For the older blocks that set hue and shade: the shade darkens below 50 and lightens above.</summary>
    public void _legacyUpdatePenColor()
    {
        uint rgb = Color.hsvToRgb(new(penState.hue * 360 / 100, 1, 1));
        double shade = penState._shade > 100 ? 200 - penState._shade : penState._shade;
        uint mixed = shade < 50
            ? Color.mixRgb(Color.Black, rgb, (shade + 10) / 60)
            : Color.mixRgb(rgb, Color.White, (shade - 50) / 60);
        var hsv = Color.rgbToHsv(mixed);
        penState.hue = hsv.h * 100 / 360;
        penState.saturation = hsv.s * 100;
        penState.brightness = hsv.v * 100;
        UpdatePenColor();
    }
}
