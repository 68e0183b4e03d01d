/*
 * Holds one colour as text, built from JSON or from an init struct. The stored value keeps its
 * full spelling and GetValueRaw returns that, while GetText works out the short form on each call.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>A colour as "#" and six hexadecimal digits.</summary>
internal sealed partial class FieldColourSlider(string? colour, FieldValidator? optValidator, Block? sourceBlock, bool hasView)
    : Field(optValidator, sourceBlock, hasView)
{
    private string colour = colour ?? "";

    public static Field CreateFromJson(JObject options, Block? sourceBlock, bool hasView) =>
        new FieldColourSlider(options.GetString("colour"), null, sourceBlock, hasView);

    public static Field CreateFromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView) =>
        new FieldColourSlider(options.colour, null, sourceBlock, hasView);

    /// <summary>Short where that is exact: "#ABC" for "#AABBCC".</summary>
    public static string Shorten(string colour)
    {
        // Both digits of each pair must match, ignoring case, so "#AABBCC" gives "#ABC". "#AABBCD"
        // comes back whole because its last pair differs.
        return colour is ['#', _, _, _, _, _, _] && IsPair(1) && IsPair(3) && IsPair(5) ? $"#{colour[1]}{colour[3]}{colour[5]}" : colour;

        bool IsPair(int at) => char.ToUpperInvariant(colour[at]) == char.ToUpperInvariant(colour[at + 1]);
    }

    public override string GetText() => Shorten(colour);

    public override string GetValueRaw() => colour;

    public override void SetValue(string? newValue)
    {
        if (newValue == null || newValue == colour) return;
        // Announce takes the old and the new value, so it must run before the field is
        // overwritten.
        Announce(colour, newValue);
        colour = newValue;
        Changed?.Invoke();
    }
}
