/*
 * Shows the piano and the answer pop-up on their own in an editor's root, without a block, and
 * checks what they display and where. Both tests add the view, give it its content, call ShowPanel
 * with Anchor and let 20 steps pass before they tap or measure.
 */
using Tessary.Blockwork;
using Tessary.Tests.Blocks;
using Toolkit;

namespace Tessary.Tests.Editor;

[Collection(EditorCollection.Name)]
public class FoldoutTests
{
    private static readonly Rect Anchor = new(800, 200, 60, 30);

    /// <summary>
    /// The shown text is the note, then the Cs at both ends of its octave: 62 lies between 60 and
    /// 72. Notes stop at 130, so 119 moved up an octave gives 130 and not 131. The octave buttons
    /// change what is shown but leave the stored "0".
    /// </summary>
    [Theory]
    [InlineData("62", null, "D(62) C(60) C(72)", "0")]
    [InlineData("200", null, "Bb(130) C(120) C(132)", "0")]
    [InlineData("120", "KeyToggle", "Bb(130) C(120) C(132)", "130")] // the top C lies beyond the highest note
    [InlineData("60", "BlackKeyToggle", "Bb(70) C(60) C(72)", "70")]
    [InlineData("119", "RightBtn", "Bb(130) C(120) C(132)", "0")]
    [InlineData("5", "LeftBtn", "F(5) C(0) C(12)", "0")]
    public void The_piano_shows_its_note_and_stores_a_touched_one(string note, string? lastPartNamed, string shown, string stored)
    {
        using var editor = new TestEditor();
        var piano = new PianoFoldoutView { fieldNoteView = new FieldNote("0", null, null, false) };
        editor.Root.Add(piano);
        piano.UpdateString(note);
        // Text that isn't a number leaves the note as it was.
        piano.UpdateString("abc");
        piano.ShowPanel(Anchor);
        editor.Program.Step(20);
        if (lastPartNamed != null) editor.Tap(piano.QueryAll<VisualElement>().Last(part => part.name == lastPartNamed));

        string[] labels = ["MusicalScaleLabel", "LeftScaleLabel", "RightScaleLabel"];
        Assert.Equal(shown, string.Join(' ', labels.Select(name => piano.Q<LocLabel>(name)!.text)));
        Assert.Equal(stored, piano.fieldNoteView.GetText());
        Assert.Single(piano.QueryAll<LocToggle>(), key => key.ClassListContains("loc-toggle__highlight"));
    }

    [Fact]
    public void An_answer_lies_below_what_it_belongs_to()
    {
        using var editor = new TestEditor();
        var answer = new AnswerFoldoutView();
        editor.Root.Add(answer);
        answer.SetText("42 个苹果");
        answer.ShowPanel(Anchor);
        editor.Program.Step(20);
        Rect text = answer.Q<LocLabel>()!.worldBound;
        // Anchor ends at 230, so the text has to start between 230 and 270.
        Assert.Equal(Anchor.center.X, text.center.X, tolerance: 2);
        Assert.InRange(text.y, Anchor.yMax, Anchor.yMax + 40);
    }
}
