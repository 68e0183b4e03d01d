using SkiaSharp;
using Tessary.Core;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>One block type of the catalogue. Its lines are made with the words of <see cref="RowWords"/>.</summary>
/// <param name="Category">The category that the block names; null for menus and values, which name none.</param>
/// <param name="Extensions">The extensions in their order, separated by blanks.</param>
internal sealed record BlockRow(string Type, string? Category, string Extensions, params BlockLine[] Lines)
{
    /// <summary>The definition reads the same in every language, so it is built only once.</summary>
    public bool AnyLanguage { get; init; }

    /// <summary>What the output offers, where no extension says so.</summary>
    public string? Output { get; init; }

    public int? OutputShape { get; init; }

    /// <summary>Colours of its own, where no extension gives them.</summary>
    public RowColours? Colours { get; init; }

    /// <summary>The palette shows a box beside the block that puts its value on the stage.</summary>
    public bool? Monitor { get; init; }

    public BlockInitStruct Build(LocaleLanguage language)
    {
        var (colour, secondary, tertiary) = Colours?.Invoke() ?? default;
        return new BlockInitStruct
        {
            language = AnyLanguage ? null : language,
            message = Lines.Length == 0 ? null : Lines.Select(line => line.Build(language)).ToList(),
            category = Category,
            extensions = [.. Extensions.Split(' ', StringSplitOptions.RemoveEmptyEntries)],
            output = Output,
            outputShape = OutputShape,
            colour = colour,
            colourSecondary = secondary,
            colourTertiary = tertiary,
            checkboxInFlyout = Monitor,
        };
    }
}

internal delegate (SKColorF colour, SKColorF secondary, SKColorF tertiary) RowColours();

/// <summary>One line of a block: a text in which "%1" stands for the first argument.</summary>
/// <param name="Align">Alignment of a line that ends in words or a field.</param>
internal sealed record BlockLine(RowText Text, int? Align, params RowArg[] Args)
{
    public BlockInitMessageStruct Build(LocaleLanguage language) => new()
    {
        message = Text.In(language),
        args = Args.Length == 0 ? null : Args.Select(arg => arg(language)).ToList(),
        lastDummyAlign = Align,
    };
}

internal delegate BlockInitMessageArgStructBase RowArg(LocaleLanguage language);

/// <summary>A message of the text table, a phrase, or a text that stays the same in every language.</summary>
internal readonly struct RowText
{
    private readonly Msg.Message message;
    private readonly Phrase? phrase;

    private RowText(Msg.Message message, Phrase? phrase) => (this.message, this.phrase) = (message, phrase);

    public static implicit operator RowText(Msg.Message message) => new(message, null);

    public static implicit operator RowText(Phrase phrase) => new(default, phrase);

    public static implicit operator RowText(string literal) => new Phrase(literal, literal);

    public string In(LocaleLanguage language) => phrase?.In(language) ?? Msg.Text(language, message);
}
