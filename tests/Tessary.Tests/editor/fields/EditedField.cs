using System.Numerics;
using System.Xml;
using Engine;
using Tessary.Blockwork;
using Toolkit;

namespace Tessary.Tests.Editor;

/// <summary>A block that was pulled from the palette into the whole program, and one of its fields.</summary>
internal sealed class EditedField : IDisposable
{
    /// <param name="type">The end of the block's type.</param>
    public EditedField(string type)
        : this(editor => editor.Drag(editor.Offered(type), editor.EmptyPlace - new Vector2(0, 200))) { }

    private EditedField(Func<TestEditor, BlockSvg> make)
    {
        Block = make(Editor);
        Editor.Program.Step(30);
        Editor.Workspace.ClearUndo();
    }

    public TestEditor Editor { get; } = new();

    public BlockSvg Block { get; }

    /// <summary>Those that have an editor, in reading order.</summary>
    public List<Field> Fields =>
    [
        .. Block.inputList.SelectMany(input => input.fieldRow.Concat(input.connection?.TargetBlock()?.inputList[0].fieldRow ?? []))
            .Where(each => each is FieldTextInput or FieldDropdown or FieldGrid or FieldColourSlider),
    ];

    public Field Field => Fields[0];

    public bool IsOpen => Field.viewBundle != null;

    /// <summary>What scripts run with and what is saved.</summary>
    public string Stored => Editor.Program["Fox"].blocks!.getBlock(Field.SourceBlock!.Id)!.fields[Field.name!].fieldData;

    /// <summary>A block that the palette doesn't offer.</summary>
    public static EditedField Of(string xml) => new(editor =>
    {
        var document = new XmlDocument();
        document.LoadXml(xml);
        var block = (BlockSvg)Xml.DomToBlock(document.DocumentElement!, editor.Workspace);
        block.MoveBy(300, 200);
        return block;
    });

    public void Open()
    {
        Editor.Tap(Field.View!);
        Editor.Program.Step(20); // the pop-up has slid in
    }

    public VisualElement Part(string name) => DropDownKit.view!.Q(name)!;

    /// <summary>Types a text, presses a key such as "[Return]", or taps a part of the pop-up such as "#button-5".</summary>
    public void Do(string steps)
    {
        foreach (string step in steps.Split(' '))
        {
            if (step[0] == '[') Editor.Keys([.. step[1..^1].Split('+').Select(Enum.Parse<Key>)]);
            else if (step[0] == '#') Editor.Tap(Part(step[1..]));
            else Editor.Program.Input.Type(step);
            Editor.Program.Step(2);
        }
    }

    public void Dispose() => Editor.Dispose();
}
