/*
 * Describes the definition, call, prototype and declaration of custom blocks, the reporters and
 * editors of their arguments, and two blocks for lessons. Rows for call, prototype and declaration
 * have no line here, because their content depends on the custom block.
 */
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

/// <summary>The blocks of which custom blocks are made. Most take their rows from their mutation.</summary>
internal static class ProcedureBlocks
{
    private const string Statement = "colours_more shape_statement";

    /// <summary>
    /// The definition builds its statement input in place, since Mouth gives a whole line without
    /// words and this input must sit inside a message. The argument editors name no colours_
    /// extension and are White instead; "foo" is the text they start with.
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        new("procedures_definition", null, "colours_more shape_procedures_definition procedure_def_contextmenu",
            new BlockLine(PROCEDURES_DEFINITION, null, _ => new() { type = "input_statement", name = Constants.PROTOTYPE_INPUT })),
        new("procedures_call", null, Statement + " procedure_call_contextmenu") { AnyLanguage = true },
        new("procedures_prototype", null, Statement) { AnyLanguage = true },
        new("procedures_declaration", null, Statement) { AnyLanguage = true },
        new("argument_reporter_boolean", null, "colours_more output_boolean", Only(NameLabel("VALUE"))) { AnyLanguage = true },
        new("argument_reporter_string_number", null, "colours_more output_number output_string",
            Only(NameLabel("VALUE"))) { AnyLanguage = true },
        new("argument_editor_boolean", null, "output_boolean", Only(RemovableText("TEXT", "foo"))) { AnyLanguage = true, Colours = White },
        new("argument_editor_string_number", null, "output_number output_string", Only(RemovableText("TEXT", "foo")))
            { AnyLanguage = true, Colours = White },
        new("procedures_next_study", null, "colours_more shape_end", Centred(Texts.LessonBlocks.NextStudy)),
        new("procedures_white_list_dummy", null, Statement, Centred(Texts.LessonBlocks.AnyCustomBlock)),
    ];
}
