using SkiaSharp;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>A parameter of a block type: a field, or a value input.</summary>
internal readonly record struct ParamInfo(bool isField, string name);

/// <summary>The definition of one block type in one language. Only read once it is preprocessed: all blocks of the type share it.</summary>
internal sealed class BlockInitStruct
{
    /// <summary>Null when the definition reads the same in every language.</summary>
    public LocaleLanguage? language;

    public string? type;
    public List<BlockInitMessageStruct>? message;

    /// <summary>The one type name that the output offers; null without an output.</summary>
    public string? output;

    public int? outputShape;
    public bool? inputsInline;
    public List<string>? previousStatement;
    public List<string>? nextStatement;
    public string? tooltip;
    public bool? enableContextMenu;
    public string? helpUrl;
    public string? mutator;
    public string? category;
    public List<string>? extensions;
    public SKColorF colour;
    public SKColorF colourSecondary;
    public SKColorF colourTertiary;
    public bool? checkboxInFlyout;

    /// <summary>All parameters in the order of their declaration, line after line.</summary>
    public readonly List<ParamInfo> paramInfos = [];

    /// <summary>Orders the elements of each line. Throws when a line and its arguments don't fit together.</summary>
    public void Preprocess(string type)
    {
        if (message == null) return;
        for (var i = 0; i < message.Count; i++)
        {
            message[i].Preprocess(type, i);
            paramInfos.AddRange(message[i].GetParamInfo());
        }
    }
}

/// <summary>One line of a block's text with the inputs and fields that "%1", "%2" stand for.</summary>
internal sealed class BlockInitMessageStruct
{
    /// <summary>The kinds of argument that count as parameters of the block.</summary>
    public static readonly string[] ParamArg =
    [
        "input_value", "field_variable", "field_dropdown", "field_number", "field_matrix", "field_input", "field_note",
        "field_colour_slider", "field_variable_getter", "field_numberdropdown", "field_angle", "field_textdropdown",
    ];

    public string message = "";
    public List<BlockInitMessageArgStructBase>? args;

    /// <summary>Alignment of the dummy input that closes the line.</summary>
    public int? lastDummyAlign;

    /// <summary>The line as it is shown; null until preprocessed.</summary>
    public List<BlockInitMessageArgStructBase>? elements { get; set; }

    public void Preprocess(string type, int messageId)
    {
        elements = [];
        var seen = new HashSet<int>();
        foreach (var token in Utils.TokenizeInterpolation(message, true))
        {
            if (Utils.TryReadReference(token, out var index))
            {
                if (args == null || index < 1 || index > args.Count) throw Fault(type, $"Message index %{token} out of range.");
                if (!seen.Add(index)) throw Fault(type, $"Message index %{token} duplicated.");
                elements.Add(args[index - 1]);
            }
            else if (token.Trim() is { Length: > 0 } text)
                elements.Add(BlockInitMessageArgStructBase.CreateRawStringArg(text));
        }
        if (args != null && seen.Count != args.Count) throw Fault(type, $"Message does not reference all {args.Count} arg(s).");

        // Fields hang on the input that follows them.
        if (elements.Count > 0 && (elements[^1].IsRawString || elements[^1].IsField))
            elements.Add(new() { type = "input_dummy", name = "input_dummy_" + messageId, align = lastDummyAlign });
    }

    public List<ParamInfo> GetParamInfo()
    {
        var infos = new List<ParamInfo>();
        foreach (var arg in args ?? [])
            if (arg.type != null && ParamArg.Contains(arg.type))
                infos.Add(new(arg.type != "input_value", arg.name));
        return infos;
    }

    internal static InvalidOperationException Fault(string? type, string text) => new($"Block \"{type}\": {text}");
}
