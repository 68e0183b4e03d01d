/*
 * Makes the word parts of a block from JSON or an init struct, with the words in Text. JSON texts
 * pass through Localised, struct texts are used as given.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>Fixed words of a block.</summary>
internal partial class FieldLabel : Field
{
    /// <summary>
    /// Validator and block go to the base as null, so the factories' sourceBlock is not used.
    /// </summary>
    public FieldLabel(string? text, string? optClass, bool hasView) : base(null, null, hasView)
    {
        className = optClass;
        Text = text ?? "";
    }

    public static Field CreateFromJson(JObject options, Block? sourceBlock, bool hasView) =>
        new FieldLabel(Localised(options, "text"), options.GetString("class"), hasView);

    public static Field CreateFromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView) =>
        new FieldLabel(options.text, options.className, hasView);
}

/// <summary>The name on an argument of a custom block.</summary>
internal sealed partial class FieldLabelSerializable : FieldLabel
{
    public FieldLabelSerializable(string? text, bool hasView) : base(text, null, hasView) => EDITABLE = false;

    /// <summary>
    /// Hides the inherited factory instead of overriding it: the type named in the call decides
    /// which label is made, so FieldLabel.CreateFromJson gives a plain one.
    /// </summary>
    public static new Field CreateFromJson(JObject options, Block? sourceBlock, bool hasView) =>
        new FieldLabelSerializable(Localised(options, "text"), hasView);

    public static new Field CreateFromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView) =>
        new FieldLabelSerializable(options.text, hasView);
}
