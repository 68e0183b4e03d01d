/*
 * Describes the blocks of variables and lists as rows, which Blocks registers through initData.
 * Variables and lists differ in category and colours, "data" against "data-lists". Blocks that act
 * on a variable or list take it as an argument of their line, while data_variable and
 * data_listcontents show nothing but its name. The two index menus are made by Index, as they
 * differ in a single choice.
 */
using static Tessary.Blockwork.Constants;
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

/// <summary>The blocks of variables and lists.</summary>
internal static class DataBlocks
{
    /// <summary>
    /// The rows that show or hide a variable don't use this string: they name only the shape and
    /// take their colours through CategoryColours.
    /// </summary>
    private const string VariableStatement = "colours_data shape_statement";
    private const string ListStatement = "colours_data_lists shape_statement";

    /// <summary>
    /// AnyLanguage stands only on the two rows that hold a bare name and no words. Their definition
    /// is stored with a null language, so GetBlockInitStruct returns it whichever language is asked
    /// for; on a row with translated text, the language built first would then show in all others.
    /// Arguments follow the numbers in the message, not a common order: inserting takes item,
    /// index, list, but replacing takes index, list, item. OutputShape is given where no output_
    /// extension is listed.
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        new("data_variable", "data", "colours_data contextMenu_getVariableBlock output_string",
            Centred("%1", VariableName("VARIABLE", SCALAR_VARIABLE_TYPE))) { AnyLanguage = true, Monitor = true },
        new("data_white_list_dummy", "data", "colours_data contextMenu_getVariableBlock output_string",
            Centred(Texts.LessonBlocks.AnyVariable))
            { Monitor = true },
        new("data_setvariableto", "data", VariableStatement, Line(DATA_SETVARIABLETO, Variable("VARIABLE"), Value("VALUE"))),
        new("data_changevariableby", "data", VariableStatement, Line(DATA_CHANGEVARIABLEBY, Variable("VARIABLE"), Value("VALUE"))),
        new("data_showvariable", "data", "shape_statement",
            Line(DATA_SHOWVARIABLE, Variable("VARIABLE"))) { Colours = CategoryColours("data") },
        new("data_hidevariable", "data", "shape_statement",
            Line(DATA_HIDEVARIABLE, Variable("VARIABLE"))) { Colours = CategoryColours("data") },
        new("data_listcontents", "data-lists", "contextMenu_getListBlock colours_data_lists output_string",
            Only(VariableName("LIST", LIST_VARIABLE_TYPE))) { AnyLanguage = true, Monitor = true },
        Index("data_listindexall", (DATA_INDEX_ALL, "all")),
        Index("data_listindexrandom", (DATA_INDEX_RANDOM, "random")),
        new("data_addtolist", "data-lists", ListStatement, Line(DATA_ADDTOLIST, Value("ITEM"), List("LIST"))),
        new("data_deleteoflist", "data-lists", ListStatement, Line(DATA_DELETEOFLIST, Value("INDEX"), List("LIST"))),
        new("data_deletealloflist", "data-lists", ListStatement, Line(DATA_DELETEALLOFLIST, List("LIST"))),
        new("data_insertatlist", "data-lists", ListStatement, Line(DATA_INSERTATLIST, Value("ITEM"), Value("INDEX"), List("LIST"))),
        new("data_replaceitemoflist", "data-lists", ListStatement,
            Line(DATA_REPLACEITEMOFLIST, Value("INDEX"), List("LIST"), Value("ITEM"))),
        new("data_itemoflist", "data-lists", "colours_data_lists output_string", Line(DATA_ITEMOFLIST, Value("INDEX"), List("LIST")))
            { Output = "", OutputShape = OUTPUT_SHAPE_ROUND },
        new("data_itemnumoflist", "data-lists", "colours_data_lists", Line(DATA_ITEMNUMOFLIST, Value("ITEM"), List("LIST")))
            { Output = "", OutputShape = OUTPUT_SHAPE_ROUND },
        new("data_lengthoflist", "data-lists", "colours_data_lists output_number", Line(DATA_LENGTHOFLIST, List("LIST"))) { Output = "" },
        new("data_listcontainsitem", "data-lists", "colours_data_lists output_boolean",
            Line(DATA_LISTCONTAINSITEM, List("LIST"), Value("ITEM"))),
        new("data_showlist", "data-lists", ListStatement, Line(DATA_SHOWLIST, List("LIST"))),
        new("data_hidelist", "data-lists", ListStatement, Line(DATA_HIDELIST, List("LIST"))),
    ];

    /// <summary>
    /// The parameter last is the third and final choice, not the entry valued "last", which both
    /// menus have. So data_listindexall offers 1, last and all, and data_listindexrandom offers 1,
    /// last and random. The literal "1" reads the same in every language, but the other labels are
    /// translated, so these rows must not be marked AnyLanguage.
    /// </summary>
    private static BlockRow Index(string type, (RowText, string) last) => new(type, "data", "colours_textfield output_string",
        Only(NumberMenu("INDEX", "1", "1", "1", ("1", "1"), (DATA_INDEX_LAST, "last"), last)));
}
