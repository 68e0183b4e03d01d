/*
 * Shows blocks on a zoomable canvas and checks that their fields lie inside them and that label
 * texts have enough room. One test lays out the whole catalogue of block types in columns, the
 * other a handful of nested scripts at several zooms. Both write their blocks as XML with the
 * helpers of ShownBlocks and end in Check, which draws a frame, stores the picture if a folder is
 * set, and then measures.
 */
using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Tests.Blocks;
using Toolkit;
using static Tessary.Tests.Editor.ShownBlocks;

namespace Tessary.Tests.Editor;

/// <summary>Shows every block. With CONTACT_SHEETS set to a folder, the pictures are kept there.</summary>
[Collection(EditorCollection.Name)]
public sealed class ContactSheetTests
{
    private const float Gap = 14;

    /// <summary>
    /// Blocks without a given id get a fresh one once, when this field is initialised, so two uses
    /// of the script in one workspace would share their ids.
    /// </summary>
    public static readonly string Script = Stack(
        Block("event_whenflagclicked", id: "hat"),
        Block("data_setvariableto", Shadow("VALUE", "text", "TEXT", "0"), "set"),
        Block("control_forever", Mouth(Stack(
            Block("motion_movesteps", Value("STEPS", Block("operator_random", Number("FROM", "2") + Number("TO", "8"), "random")), "move"),
            Block("pen_setPenColorToColor", Shadow("COLOR", "colour_picker", "COLOUR", "#9A55E8")),
            Block("motion_goto", Shadow("TO", "motion_goto_menu", "TO", "_random_")),
            Block("control_if_else",
                Value("CONDITION", Block("operator_and", Value("OPERAND1", Block("operator_gt",
                    Value("OPERAND1", Block("data_variable", "<field name='VARIABLE'>score</field>"))
                    + Shadow("OPERAND2", "text", "TEXT", "50")))))
                + Mouth(Stack(Block("motion_turnright", Shadow("DEGREES", "math_angle", "NUM", "270")), Block("control_stop", id: "stop"))),
                "if"),
            Block("looks_say", Shadow("MESSAGE", "text", "TEXT", "Hello, 你好! 🙂"), "say"))), "forever"));

    /// <summary>
    /// Definition and call use the same text, so their signatures agree. The placeholders %s, %b
    /// and %n pair in order with the ids a, b and c, and with the names in argumentnames; another
    /// placeholder needs an entry in both lists.
    /// </summary>
    private const string Arguments = "proccode='jump %s high %b %n' argumentids='[\"a\",\"b\",\"c\"]'";

    private static readonly string Custom = Stack(
        Block("procedures_definition", Mouth(
            $"<shadow type='procedures_prototype'><mutation {Arguments} argumentnames='[\"steps\",\"fast\",\"n\"]'/></shadow>",
            "custom_block")),
        Block("procedures_call", $"<mutation {Arguments} generateshadows='true'/>"),
        Block("control_repeat", Number("TIMES", "10")));

    [Theory]
    [InlineData("en")]
    [InlineData("zh")]
    public void Every_block_holds_its_fields_and_texts(string language)
    {
        using ShownBlocks shown = new(Enum.Parse<Locale.LocaleLanguage>(language), 1, 3400, 1500);
        Vector2 at = new(Gap);
        float widest = 0;
        foreach (string type in Blockwork.Blocks.Instance.Types)
        {
            BlockSvg block = shown.Add(Block(type));
            Vector2 size = block.blockView!.worldBound.size;
            // Fills a column from top to bottom. With a panel 1500 high the limit is 1486, so a
            // block 50 high at 1440 would end at 1490 and starts a new column instead, right of
            // the widest block so far.
            if (at.Y + size.Y > shown.Ui.Panel.size.Y - Gap) (at, widest) = (new(at.X + widest + Gap, Gap), 0);
            block.Translate(at);
            (at.Y, widest) = (at.Y + MathF.Ceiling(size.Y) + Gap, MathF.Max(widest, MathF.Ceiling(size.X)));
        }

        Check(shown, "catalogue-" + language);
    }

    /// <summary>
    /// The window grows with the zoom, so the same 1120 by 800 units fit: zoom 2 gives 2240 by 1600
    /// pixels. The zoom alone names the picture, so rows must differ in it.
    /// </summary>
    [Theory]
    [InlineData(0.38f, "en")]
    [InlineData(1, "en")]
    [InlineData(2, "zh")]
    [InlineData(4.5f, "en")]
    public void Nested_scripts_hold_their_fields_and_texts(float zoom, string language)
    {
        using ShownBlocks shown = new(Enum.Parse<Locale.LocaleLanguage>(language), zoom, (int)(1120 * zoom), (int)(800 * zoom));
        shown.Add(Script).UpdateGlowingStack(true);
        shown.Add(Custom, 390);
        shown.Add(Nest(5, Block("looks_show"), inner => Block("control_if", Mouth(inner))), 390, 240);
        // Eight joins lie inside one another around a reporter, which tests nesting in width as
        // the line above tests it in height.
        shown.Add(Nest(8, Block("sensing_timer"), inner => Block("operator_join", Value("STRING1", inner))), 20, 630);
        shown.Add(Block("looks_say", Shadow("MESSAGE", "text", "TEXT", string.Concat(Enumerable.Repeat("a long 文本 ", 14)))), 20, 740);
        // The prefix gives this second copy ids of its own beside the first one.
        shown.Add(Script.Replace(" id='", " id='grey "), 760).BlockChangeToBleak(true);
        Check(shown, "scripts-" + zoom);
    }

    private static string Nest(int depth, string innermost, Func<string, string> wrap) =>
        depth == 0 ? innermost : wrap(Nest(depth - 1, innermost, wrap));

    private static void Check(ShownBlocks shown, string sheet)
    {
        shown.Ui.Step(1);
        // Comes before the assertions, so that a sheet that fails them can still be looked at. The
        // folder must exist already.
        if (Environment.GetEnvironmentVariable("CONTACT_SHEETS") is { } folder)
        {
            File.WriteAllBytes(Path.Combine(folder, sheet + ".png"), ImageCodec.EncodePng(shown.Ui.Loop.ReadPicture()));
        }

        foreach (BlockSvg block in shown.Workspace.GetAllBlocks().Cast<BlockSvg>())
        {
            // A hundredth of a unit makes up for rounding in the scaled layout.
            Rect body = block.blockView!.worldBound.Inflate(0.01f);
            foreach (Field field in block.inputList.SelectMany(input => input.fieldRow))
            {
                // An empty label has no extent and would fail the test for an empty box below.
                if (field is FieldImage image && image.GetFlipRTL() || field is FieldLabel { Text: "" }) continue;
                Rect box = field.View!.worldBound;
                bool isInside = body.Contains(box.position) && body.Contains(box.position + box.size);
                Assert.True(isInside && !box.isEmpty, $"{block.rawType}: {field.Text} lies at {box}, outside {body}");
                if (field.View.Q<StraightLabel>() is { } label) Assert.True(label.textWidth <= label.contentRect.width + 0.01f, field.Text);
            }
        }
    }
}
