/*
 * Drives the dialogs for variables, lists and custom blocks with taps and keys in a whole editor,
 * then checks the workspace, the message and the dialog itself. Open taps a palette button and
 * returns the dialog that appears. Type then sends text to whatever has the keyboard, so the order
 * of taps decides which field receives it. The last test needs no editor: it checks how a block's
 * code string is split into labels and inputs.
 */
using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Tests.Blocks;
using Tessary.Tests.Ide;
using Toolkit;

namespace Tessary.Tests.Editor;

/// <summary>
/// Classes of one xUnit collection don't run in parallel with each other, which matters because the
/// editor keeps state in statics such as VEStaticData.isInInputField.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class DialogTests
{
    [Theory]
    [InlineData("Make a Variable", "", false)]
    [InlineData("Make a Variable", "", true)]
    [InlineData("Make a List", "list", true)]
    public void A_variable_is_made_renamed_and_its_name_is_taken(string button, string type, bool isLocal)
    {
        using var editor = new TestEditor("show");
        CreateVariablePanelView dialog = Open(editor, button);
        Type(editor, "分数");
        editor.Tap(dialog.Q("FixedToggle")!); // stays on
        if (isLocal) editor.Tap(dialog.Q("SecondToggleLabel")!);
        Keep(editor, "dialog-variable");
        editor.Program.Context.uiManager.Change(() => editor.Tap(dialog.Q("SubmitBtn")!));
        IVariableModel made = editor.Workspace.GetVariable("分数", type)!;
        Assert.Equal((isLocal, null), (made.IsLocal, dialog.panel));

        // This dialog opens without the palette, so the steps are taken here. The typed name
        // replaces the old one instead of being added to it.
        Variables.renameVariable(editor.Workspace, made);
        editor.Program.Step(3);
        Assert.StartsWith("Rename all 分数 ", editor.Root.Q<Label>("NewNameLabel")!.text);
        Type(editor, "points");
        editor.Keys(Key.Return);
        Assert.Equal("points", made.VariableName);

        dialog = Open(editor, button);
        Type(editor, "  ");
        editor.Keys(Key.Return);
        // A name of blanks makes nothing and raises no message; the 1 is the renamed variable.
        Assert.Equal((null, 1), (editor.Program.Message, editor.Workspace.GetVariablesOfType(type).Count));

        dialog = Open(editor, button);
        Type(editor, "points");
        // The second attempt picks the same scope as the existing variable, this time through the
        // toggle and not its label.
        if (isLocal) editor.Tap(dialog.Q("SecondToggle")!);
        editor.Keys(Key.Return);
        Assert.Equal("A variable named \"points\" already exists.", editor.Program.Message);
    }

    /// <summary>
    /// With a way of 0 the press and release fall on one point and count as a tap; 30 makes it a
    /// drag. Neither submits, so the typed name must not turn up in the workspace.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(30, true)]
    public void A_tap_beside_the_dialog_closes_it_but_a_drag_does_not(float way, bool staysOpen)
    {
        using var editor = new TestEditor("show");
        CreateVariablePanelView dialog = Open(editor, "Make a Variable");
        Type(editor, "lost");
        editor.Press(new Vector2(100, 700));
        editor.MoveBy(new Vector2(way, 0));
        editor.Release();
        Assert.Equal((staysOpen, null), (dialog.panel != null, editor.Workspace.GetVariable("lost", "")));
    }

    [Fact]
    public void A_custom_block_is_edited_and_its_call_keeps_what_was_typed_into_it()
    {
        // The percent sign, markup, quotes, ampersand and emoji would show up any loss or double
        // escaping on the way through the block's code and the saved project.
        const string label = "100 %s <b>\"x\" & 🙂";
        using var editor = new TestEditor("show");
        CreateVariablePanelView dialog = Open(editor, "Make a Block");
        DummyBlockFieldView name = dialog.Preview!.fieldList[0];
        Assert.True(name.deleteBtn.worldBound.isEmpty); // the only field cannot be deleted
        Assert.True(VEStaticData.isInInputField); // so the keys don't start scripts
        Type(editor, label); // the proposed name is selected
        editor.Tap(dialog.Q("FieldAddBtn0")!);
        Type(editor, "height");
        // This label comes after an input, so it becomes a field of its own and keeps its proposed
        // text.
        editor.Tap(dialog.Q("FieldAddBtn2")!);
        editor.Tap(dialog.Q("FieldAddBtn1")!);
        Type(editor, "height"); // two inputs of one name would hold the same value
        editor.Tap(dialog.Q("FixedToggle")!);
        Keep(editor, "dialog-block");
        editor.Tap(dialog.Q("SubmitBtn")!);
        Assert.False(VEStaticData.isInInputField); // now they do
        BlockSvg call = editor.Drag(editor.Offered("procedures_call"), editor.EmptyPlace);
        call.GetChildren(true)[0].SetFieldValue("42", "TEXT");

        // The language changes before the edit, yet "label text" is still expected: the text was
        // stored with the block and isn't translated again.
        editor.Program.Context.CurrentLocale = Locale.LocaleLanguage.zh;
        Procedures.editProcedureCallback(call);
        editor.Program.Step(3);
        dialog = editor.Root.Q<CreateVariablePanelView>()!;
        Assert.Equal([label, "height", "label text", "height2"], dialog.Preview!.fieldList.Select(field => field.GetText()));
        Keep(editor, "dialog-block-zh");
        editor.Tap(dialog.Preview.fieldList[2].inputField);
        editor.Tap(dialog.Preview.fieldList[2].deleteBtn);
        editor.Keys(Key.Return);

        Assert.False(VEStaticData.isInInputField);
        Assert.Equal(label + " 42  ?", call.ToString());
        Assert.True(((ProcedureUtils)call.blockMixin!).Warp);

        editor.SaveAndReopen();
        // A different object shows that the block was built anew from the save, so the next
        // comparison tests what was stored.
        Assert.NotSame(call, editor["procedures_call"]);
        Assert.Equal(label + " 42  ?", editor["procedures_call"].ToString());
    }

    /// <summary>
    /// Single also checks that the label joins the name and doesn't become a second field. After
    /// "pattern:" the typed word follows a space, and a second press before typing adds nothing
    /// more.
    /// </summary>
    [Theory]
    [InlineData("pattern:", 1, "pattern: repeat")]
    [InlineData("pattern:", 2, "pattern: repeat")]
    [InlineData(null, 1, "repeat")] // the proposed name goes
    [InlineData(null, 2, "repeat")]
    [InlineData("", 1, "repeat")]
    public void A_label_that_is_added_to_a_name_lengthens_it(string? name, int presses, string expected)
    {
        using var editor = new TestEditor("show");
        CreateVariablePanelView dialog = Open(editor, "Make a Block");
        if (name is not null) Type(editor, name);
        for (int press = 0; press < presses; press++) editor.Tap(dialog.Q("FieldAddBtn2")!);
        Type(editor, "repeat");
        Assert.Equal(expected, dialog.Preview!.fieldList.Single().GetText());
    }

    /// <summary>
    /// The number before each colon is the field's kind: %s and %n give 0, %b gives 1 and a label
    /// gives 2. Names go to the inputs in order, so two inputs with the single name "a" end as "0:a
    /// 0:".
    /// </summary>
    [Theory]
    [InlineData("say %s and %b", "[\"a\",\"b\"]", "2:say 0:a 2:and 1:b")]
    [InlineData("%n up", "[\"a\"]", "0:a 2:up")]
    [InlineData("% %s %s", "[\"a\"]", "2:% 0:a 0:")] // a lone sign is a label, and a name is missing
    public void A_code_is_read_into_labels_and_inputs(string code, string names, string expected)
    {
        var mutation = XmlUtil.CreateDom("mutation");
        XmlUtil.SetAttribute(mutation, "proccode", code);
        XmlUtil.SetAttribute(mutation, "argumentnames", names);
        Assert.Equal(expected, string.Join(' ', PreviewMutation.Read(mutation).Select(field => $"{field.Kind}:{field.Text}")));
    }

    /// <summary>
    /// The button is revealed before the tap because it may lie outside the visible part of the
    /// palette. An unknown caption throws in First.
    /// </summary>
    private static CreateVariablePanelView Open(TestEditor editor, string caption)
    {
        VisualElement button = editor.Toolbox.Flyout.buttons.First(each => each.text == caption).View!;
        editor.Reveal(button);
        editor.Tap(button);
        editor.Program.Step(3);
        return editor.Root.Q<CreateVariablePanelView>()!;
    }

    private static void Type(TestEditor editor, string text)
    {
        editor.Program.Input.Type(text);
        editor.Program.Step(3);
    }

    /// <summary>
    /// Saves a screenshot for viewing by eye, and does nothing unless CONTACT_SHEETS is set; no
    /// assertion depends on it.
    /// </summary>
    private static void Keep(TestEditor editor, string picture)
    {
        if (Environment.GetEnvironmentVariable("CONTACT_SHEETS") is { } folder) editor.Program.Save(Path.Combine(folder, picture + ".png"));
    }
}
