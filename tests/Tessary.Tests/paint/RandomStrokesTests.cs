/*
 * Plays random but repeatable sessions in the paint editor and checks that undo, redo and storing
 * agree on the picture. Act performs one action: it picks a tool of the current mode, drags, then
 * may press a button. The random generator is seeded and shared by the whole run, so one more or
 * one fewer call to it changes what follows.
 */
using Engine;
using Tessary.ZedavuzPaint;

namespace Tessary.Tests.Paint;

public class RandomStrokesTests
{
    private const int Actions = 40;

    public static TheoryData<int> Seeds => [.. Enumerable.Range(0, 6)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Undoing_all_gives_the_first_picture_redoing_all_the_last_and_the_costume_looks_like_it(int seed)
    {
        var random = new Random(seed);
        using var canvas = new TestCanvas(isBitmap: seed % 2 == 1);
        Texture first = canvas.Picture;
        for (int i = 0; i < Actions; i++) Act(canvas, random);
        // Closes a text box left open; RedoAll then goes to the newest state, since the last
        // actions may have been undos.
        canvas.Editor.FinishEditing();
        canvas.RedoAll();
        Texture last = canvas.Picture;
        PictureAssert.Equal(last, TestCanvas.OnStage(canvas.Costume), tolerance: 80, mostOthers: 150, $"stored-{seed}");

        // Twice, for the second round finds the objects that the first has made.
        for (int round = 0; round < 2; round++)
        {
            canvas.UndoAll();
            // Undoing must restore the picture exactly, while redoing may differ slightly.
            PictureAssert.Equal(first, canvas.Picture, tolerance: 0, name: $"undone-{seed}");
            canvas.RedoAll();
            PictureAssert.Equal(last, canvas.Picture, tolerance: 64, mostOthers: 30, $"redone-{seed}");
        }
    }

    [Fact]
    public void Each_tool_has_the_same_number_in_both_modes()
    {
        using var canvas = new TestCanvas();
        PaintEditor editor = canvas.Editor;
        foreach (SvgPaintTool tool in Enum.GetValues<SvgPaintTool>())
        {
            editor.CurPaintToolIndex = (int)tool;
            // The cast gives null for a tool of the other mode, which fails the comparison too.
            Assert.Equal(tool, (editor.CurTool as ISvgPaintTool)?.ToolType);
        }

        editor.SwitchPaintMode();
        foreach (BitmapPaintTool tool in Enum.GetValues<BitmapPaintTool>())
        {
            editor.CurPaintToolIndex = (int)tool;
            Assert.Equal(tool, (editor.CurTool as IBitmapPaintTool)?.ToolType);
        }
    }

    private static void Act(TestCanvas canvas, Random random)
    {
        PaintEditor editor = canvas.Editor;
        // Yields 0, 0x3F5A7D or 0x7EB4FA; no product reaches the top byte, which gets half alpha
        // in about one of five cases.
        uint Color() => (uint)random.Next(3) * 0x3F5A7D | (random.Next(5) == 0 ? 0x80000000 : 0xFF000000);
        // One to five points as x, y pairs; one point is a click.
        float[] Way() => [.. Enumerable.Range(0, 2 * random.Next(1, 6)).Select(_ => random.Next(200, 520) + random.NextSingle())];
        Action[] buttons =
        [
            editor.HandleCopy, editor.HandlePaste, editor.HandleFlipHorizontal, editor.HandleFlipVertical, editor.SwitchPaintMode,
            editor.Undo, editor.Redo, () => editor.IsOutline = !editor.IsOutline, () => editor.VectorStrokeWidth = random.Next(12),
            () => editor.BrushSize = random.Next(1, 60),
            () => canvas.Choose((GradientType)random.Next(4), Color(), random.Next(3) == 0 ? 0 : Color()),
        ];
        Action[] vectorButtons =
        [
            editor.HandleGroup, editor.HandleUngroup, editor.HandleForward, editor.HandleBack, editor.HandleCurved, editor.HandlePointed,
        ];

        // Read anew, as an earlier action may have switched the mode.
        canvas.Use(random.GetItems(PaintToolInfo.PaletteOf(editor.CurPaintMode), 1)[0].Kind);
        for (int i = random.Next(1, 3); i > 0; i--)
        {
            canvas.Drag(random.Next(6) == 0, random.Next(6) == 0, Way());
            if (canvas.IsTyping) canvas.Text = random.Next(4) == 0 ? "" : "Hi  猫\ngy";
        }

        if (random.Next(3) > 0) buttons[random.Next(buttons.Length)]();
        // Asked after the button, which may have changed both selection and mode.
        if (editor.GetSelectedItems().Count == 0) return;
        if (random.Next(8) == 0) editor.HandleDelete();
        else if (!editor.IsBitmapMode) vectorButtons[random.Next(vectorButtons.Length)]();
    }
}
