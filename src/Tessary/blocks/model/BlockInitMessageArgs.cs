/*
 * Holds the settings of the inputs, fields and text pieces that make up a block's message lines.
 * BlockInitMessageStruct.Preprocess picks these records by their "%1" references, wraps loose text
 * with CreateRawStringArg and closes a line that ends in text or a field with a dummy input. Each
 * derived class stores its settings in underscore fields and overrides the matching accessors,
 * while the others keep the base defaults. All blocks of a type share the records, so they must
 * not be changed once preprocessed.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tessary.Blockwork;

/// <summary>The text shown in a menu and the value stored for it.</summary>
internal readonly record struct BlockInitMessageArgDropdownOption(string text, string value);

/// <summary>
/// An input or field of a message line, or a piece of its text. Fields read their settings through the accessors here,
/// so a record of another kind gives defaults.
/// </summary>
internal class BlockInitMessageArgStructBase
{
    /// <summary>"input_value", "input_statement", "input_dummy" or a field type; null for plain text.</summary>
    public string? type;

    /// <summary>The name of the input or field; for plain text, the text.</summary>
    public string name = "";

    /// <summary>What a plugged-in block must offer; null accepts anything.</summary>
    public List<string>? check;

    /// <summary>
    /// Null means that no alignment was given; the closing dummy input takes its value from the
    /// line's lastDummyAlign.
    /// </summary>
    public int? align;

    /// <summary>
    /// Unset texts read as "" and sizes as 0, but options and variableTypes read as null and need a
    /// check before they are walked.
    /// </summary>
    public virtual string text => "";
    public virtual string value => "";
    public virtual string colour => "";
    public virtual List<BlockInitMessageArgDropdownOption>? options => null;
    public virtual string src => "";
    public virtual int width => 0;
    public virtual int height => 0;
    public virtual string alt => "";
    public virtual bool flipRtl => false;
    public virtual string className => "";
    /// <summary>
    /// The limits are texts, so an absent limit, "", stays distinct from a limit of "0".
    /// </summary>
    public virtual string min => "";
    public virtual string max => "";
    public virtual string precision => "";
    public virtual string variable => "";
    public virtual string[]? variableTypes => null;
    public virtual string variableType => "";

    /// <summary>
    /// The attribute lets the compiler treat type as non-null wherever this is false.
    /// </summary>
    [MemberNotNullWhen(false, nameof(type))]
    public bool IsRawString => type == null;

    /// <summary>
    /// True for "field_number", false for "input_value" and for plain text. Preprocess relies on it
    /// to see that a line ends in a field that still needs an input to hang on.
    /// </summary>
    public bool IsField => type != null && type.StartsWith("field_", StringComparison.Ordinal);

    /// <summary>
    /// Leaving type null is what marks the record as plain text. The words go into name, so the
    /// text accessor still gives "" here.
    /// </summary>
    public static BlockInitMessageArgStructBase CreateRawStringArg(string text) => new() { name = text };
}

internal sealed class BlockInitMessageArgTextInput : BlockInitMessageArgStructBase
{
    public string _text = "";
    public override string text => _text;
}

internal sealed class BlockInitMessageArgAngle : BlockInitMessageArgStructBase
{
    public string _value = "";
    public override string value => _value;
}

internal sealed class BlockInitMessageArgColourSlider : BlockInitMessageArgStructBase
{
    /// <summary>
    /// Keeps the setting as written, "RANDOM" included. The accessor asks for a random colour on
    /// every read, so a caller that needs the same colour twice must keep the first result.
    /// </summary>
    public string _colour = "";

    /// <summary>"RANDOM" gives every new block a colour of its own.</summary>
    public override string colour => _colour == "RANDOM" ? Blocks.RandomColour() : _colour;
}

internal sealed class BlockInitMessageArgDropdown : BlockInitMessageArgStructBase
{
    public List<BlockInitMessageArgDropdownOption>? _options;
    public override List<BlockInitMessageArgDropdownOption>? options => _options;
}

internal sealed class BlockInitMessageArgImage : BlockInitMessageArgStructBase
{
    public string _src = "";
    public int _width;
    public int _height;
    public string _alt = "";
    public bool _flipRtl;
    public override string src => _src;
    public override int width => _width;
    public override int height => _height;
    public override string alt => _alt;
    public override bool flipRtl => _flipRtl;
}

internal sealed class BlockInitMessageArgLabel : BlockInitMessageArgStructBase
{
    public string _text = "";
    public string _className = "";
    public override string text => _text;
    public override string className => _className;
}

internal sealed class BlockInitMessageArgNote : BlockInitMessageArgStructBase
{
    public string _value = "";
    public override string value => _value;
}

internal class BlockInitMessageArgNumber : BlockInitMessageArgStructBase
{
    public string _value = "";
    public string _min = "";
    public string _max = "";
    public string _precision = "";
    public override string value => _value;
    public override string min => _min;
    public override string max => _max;
    public override string precision => _precision;
}

/// <summary>
/// Inherits value and limits from the number record and adds a menu. It therefore also matches a
/// type test for BlockInitMessageArgNumber, so test for this class first.
/// </summary>
internal sealed class BlockInitMessageArgNumberDropdown : BlockInitMessageArgNumber
{
    public List<BlockInitMessageArgDropdownOption>? _options;
    public override List<BlockInitMessageArgDropdownOption>? options => _options;
}

internal sealed class BlockInitMessageArgTextDropdown : BlockInitMessageArgStructBase
{
    public string _text = "";
    public List<BlockInitMessageArgDropdownOption>? _options;
    public override string text => _text;
    public override List<BlockInitMessageArgDropdownOption>? options => _options;
}

internal sealed class BlockInitMessageArgVariable : BlockInitMessageArgStructBase
{
    public string _variable = "";
    public string[]? _variableTypes;
    public override string variable => _variable;
    public override string[]? variableTypes => _variableTypes;
}

/// <summary>
/// Names one type in variableType, where BlockInitMessageArgVariable has a list in variableTypes;
/// reading the other accessor gives only its default.
/// </summary>
internal sealed class BlockInitMessageArgVariableGetter : BlockInitMessageArgStructBase
{
    public string _text = "";
    public string _className = "";
    public string _variableType = "";
    public override string text => _text;
    public override string className => _className;
    public override string variableType => _variableType;
}

internal sealed class BlockInitMessageArgVerticalSeparator : BlockInitMessageArgStructBase
{
    public int _width;
    public int _height;
    public string _colour = "";
    public override int width => _width;
    public override int height => _height;
    public override string colour => _colour;
}
