/*
 * Drives the editor with mouse and keys and reads what it shows in return: the cursor's shape, the
 * icon hint, the hint in an empty script area, and which dialog lies on top. Local functions do
 * the reading, and several of them step the program first, because input shows its effect only
 * after some frames. The tests differ in what they start: a whole editor, its panels, or a bare
 * program entered as a student or as a lesson.
 */
using System.Numerics;
using Engine;
using Tessary.IDEGUI;
using Tessary.Proxy;
using Tessary.Tests.Blocks;
using Tessary.Tests.Editor;
using Toolkit;

namespace Tessary.Tests.Ide;

/// <summary>What tells a child where to press and how to get out: cursors, hints and Escape.</summary>
[Collection(EditorCollection.Name)]
public sealed class GuidanceTests
{
    [Fact]
    public void The_cursor_tells_what_lies_under_the_mouse_and_stays_during_a_drag()
    {
        using var editor = new TestEditor("flag show");
        Assert.Equal(CursorShape.Hand, CursorAt(editor.Root.Q("ScaleBtn")!.worldBound.center));
        Assert.Equal(CursorShape.Arrow, CursorAt(editor.EmptyPlace));
        Assert.Equal(CursorShape.Hand, CursorAt(editor.Grip(editor["show"])));
        // The block stays in hand here, so the empty place that gave an arrow a moment ago has to
        // give the hand now.
        editor.Lift(editor["show"]);
        Assert.Equal(CursorShape.Hand, CursorAt(editor.EmptyPlace));

        CursorShape CursorAt(Vector2 place)
        {
            editor.Program.Input.MoveTo(place.X, place.Y);
            editor.Program.Step(2);
            return editor.Program.Loop.Window.Cursor;
        }
    }

    [Theory]
    [InlineData("en", "Costumes and sounds")]
    [InlineData("zh", "造型和声音")]
    public void An_icon_is_explained_while_the_mouse_rests_on_it(string language, string hint)
    {
        using var editor = new TestPanels(language: language);
        Vector2 brush = editor.Tile(1).Q("SettingBtn")!.worldBound.center;
        editor.Program.Input.MoveTo(brush.X, brush.Y);
        // The hint has a delay: nothing may show after 5 steps, but it must be there after 65.
        editor.Program.Step(5);
        Assert.Null(Shown());

        editor.Program.Step(60);
        Assert.Equal(hint, Shown()?.text);

        // The mouse has not been moved away by hand, yet the hint must not stay over the dialog
        // that opens.
        editor.OpenCostumes();
        Assert.Null(Shown());

        Label? Shown() => editor.Program.Root.Q<Label>("IconHint");
    }

    [Theory]
    [InlineData(0, "Choose a color on the left,")]
    [InlineData(301, "A script of this sprite is too long")]
    public void An_empty_script_area_says_how_to_begin_or_why_it_is_empty(int blocks, string hint)
    {
        // 0 gives an editor without any script; 301 gives one script of 301 "show" blocks, which
        // is refused, so the area is empty for another reason.
        using var editor = new TestEditor(blocks == 0 ? [] : [string.Join(' ', Enumerable.Repeat("show", blocks))]);
        // The refused script reports an error, which is taken here, and its message is confirmed
        // before the drag begins.
        if (editor.Program.TakeErrors().Length > 0) editor.Confirm();
        Assert.StartsWith(hint, Shown());
        editor.Drag(editor.Offered("movesteps"), editor.EmptyPlace);
        Assert.Null(Shown());
        // Undo empties the area again, and the hint that returns must be the same one, with the
        // same reason.
        editor.Keys(Key.LeftControl, Key.Z);
        Assert.StartsWith(hint, Shown());

        string? Shown()
        {
            editor.Program.Step(10);
            VisualElement box = editor.Root.Q("NoBlocksHint")!;
            // The hint box stays in the tree and is only switched off, so its display style tells
            // whether it is seen, not its presence.
            return box.resolvedStyle.display == Display.None ? null : box.Q<Label>()!.text;
        }
    }

    [Fact]
    public void Where_a_host_has_fixed_the_blocks_nobody_is_asked_to_drag_some()
    {
        // Set before the editor is built, so that the editor finds it from its first frame.
        IDEProxy.StaticBlock = true;
        using var editor = new TestEditor();
        editor.Program.Step(10);
        Assert.Equal(Display.None, editor.Root.Q("NoBlocksHint")!.resolvedStyle.display);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_question_about_a_very_long_name_keeps_its_buttons_in_the_window(bool isLesson)
    {
        using var program = new TestProgram(
            enter: isLesson ? launcher => launcher.OnEnterChallengeStudentMode() : launcher => launcher.OnEnterStudentMode());
        // 2000 letters without a space offer no place to break the line between words, the hardest
        // case for the layout.
        program.Context.uiManager.ShowConfirm($"Delete {new string('W', 2000)}?", bothButtons: true, null);
        program.Step(5);
        Assert.InRange(program.Dialog!.CancelBtn!.worldBound.yMax, 0, program.Root.layout.height);
    }

    [Fact]
    public void Escape_closes_one_dialog_at_a_time()
    {
        using var editor = new TestPanels();
        editor.OpenSounds();
        RoleEditorPanelView sounds = editor.Dialog;
        // Put over the sounds dialog, so two are open and the first Escape has to choose the upper
        // one.
        editor.Screen.Root!.Add(new RecordSoundPanel(editor.Program.Context));
        editor.Program.Step(2);

        Escape();
        Assert.Null(editor.Screen.Root.Q<RecordSoundPanel>());
        Assert.True(IsOnTop(sounds));
        Escape();
        Assert.False(IsOnTop(sounds));

        // Asks the panel what lies at one point; a dialog that is covered or closed does not
        // contain the element found there.
        bool IsOnTop(VisualElement dialog) => dialog.Contains(editor.Screen.Root.panel!.Pick(new(640, 400)));

        void Escape()
        {
            editor.Program.Input.TapKey(Key.Escape);
            editor.Program.Step(30);
        }
    }
}
