/*
 * Builds the fields of a block from a type name such as "field_number". Two tables, filled once by
 * the static constructor, map the name to a creator: one for JSON definitions, one for init
 * structs. fromJson and fromInitStruct look up the creator, run it and attach the field to its
 * block, while register changes the JSON table only. The helpers at the end read sizes and texts
 * from JSON with message references replaced.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>
/// May return null, which fromJson passes on to its caller.
/// </summary>
internal delegate Field? FromJson(JObject jObject, Block? sourceBlock, bool hasView);

internal delegate Field? FromInitStruct(BlockInitMessageArgStructBase initStruct, Block? sourceBlock, bool hasView);

internal abstract partial class Field
{
    private static readonly Dictionary<string, FromJson> TYPE_MAP = [];
    private static readonly Dictionary<string, FromInitStruct> TYPE_MAP_NEW = [];

    /// <summary>
    /// Runs before the first use of any static member, so a later call to register finds the
    /// built-in types in place and can replace them.
    /// </summary>
    static Field()
    {
        Add("field_input", FieldTextInput.CreateFromJson, FieldTextInput.CreateFromInitStruct);
        Add("field_angle", FieldAngle.CreateFromJson, FieldAngle.CreateFromInitStruct);
        Add("field_colour_slider", FieldColourSlider.CreateFromJson, FieldColourSlider.CreateFromInitStruct);
        Add("field_dropdown", FieldDropdown.CreateFromJson, FieldDropdown.CreateFromInitStruct);
        Add("field_image", FieldImage.CreateFromJson, FieldImage.CreateFromInitStruct);
        Add("field_label", FieldLabel.CreateFromJson, FieldLabel.CreateFromInitStruct);
        Add("field_label_serializable", FieldLabelSerializable.CreateFromJson, FieldLabelSerializable.CreateFromInitStruct);
        Add("field_note", FieldNote.CreateFromJson, FieldNote.CreateFromInitStruct);
        Add("field_number", FieldNumber.CreateFromJson, FieldNumber.CreateFromInitStruct);
        Add("field_numberdropdown", FieldNumbersDropdown.CreateFromJson, FieldNumbersDropdown.CreateFromInitStruct);
        Add("field_textdropdown", FieldTextDropdown.createFromJson, FieldTextDropdown.createFromInitStruct);
        Add("field_input_removable", FieldTextInputRemovable.CreateFromJson, FieldTextInputRemovable.CreateFromInitStruct);
        Add("field_variable", FieldVariable.CreateFromJson, FieldVariable.CreateFromInitStruct);
        Add("field_variable_getter", FieldVariableGetter.CreateFromJson, FieldVariableGetter.CreateFromInitStruct);
        Add("field_vertical_separator", FieldVerticalSeperator.CreateFromJson, FieldVerticalSeperator.CreateFromInitStruct);
        Add("field_grid", FieldGrid.CreateFromJson, FieldGrid.CreateFromInitStruct);

        static void Add(string type, FromJson fromJson, FromInitStruct fromInitStruct)
        {
            // Assigning by key lets a repeated name replace the earlier creator, where
            // Dictionary.Add would throw.
            TYPE_MAP[type] = fromJson;
            TYPE_MAP_NEW[type] = fromInitStruct;
        }
    }

    /// <summary>Null for a type that has no field.</summary>
    public static Field? fromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView)
    {
        // The null test comes first because a dictionary lookup throws on a null key.
        if (options.type == null || !TYPE_MAP_NEW.TryGetValue(options.type, out var create)) return null;
        var field = create(options, sourceBlock, hasView);
        // Set here as well, so that the field knows its block whatever the creator did with the
        // argument.
        if (field != null) field.SourceBlock = sourceBlock;
        return field;
    }

    /// <summary>Null for a type that has no field.</summary>
    public static Field? fromJson(JObject options, Block? sourceBlock, bool hasView)
    {
        if (!TYPE_MAP.TryGetValue(options.GetString("type"), out var create)) return null;
        var field = create(options, sourceBlock, hasView);
        if (field != null) field.SourceBlock = sourceBlock;
        return field;
    }

    /// <summary>
    /// Replaces any creator already held for the type. The type becomes known to fromJson, not to
    /// fromInitStruct.
    /// </summary>
    public static void register(string? type, FromJson fieldClass)
    {
        // An empty or null name is logged and otherwise ignored.
        if (string.IsNullOrEmpty(type)) BlockLog.Warn($"Invalid field type {type}");
        else TYPE_MAP[type] = fieldClass;
    }

    /// <summary>Hands the value on when a block's fields are made anew.</summary>
    public static void CopyValue(Field from, Field to) => to.SetValue(from.GetValueRaw());

    protected static int GetDimension(JObject options, string key)
    {
        // References are replaced before parsing, so a size may come from a message. Only whole
        // numbers within the range of int pass: "24" gives 24, while "24.5" or "24px" is logged
        // and gives 0.
        if (int.TryParse(Utils.ReplaceMessageReferences(options.GetString(key)), CultureInfo.InvariantCulture, out var value)) return value;
        BlockLog.Warn("Parse int failed.");
        return 0;
    }

    /// <summary>A text of a JSON definition with its references replaced.</summary>
    protected static string Localised(JObject options, string key) => Utils.ReplaceMessageReferences(options.GetString(key));
}
