using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.Scenes;
using Tessary.Tests.Games;
using Tessary.Tests.Ide;
using Toolkit;

namespace Tessary.Tests.Editor;

/// <summary>
/// The whole program with a child at its block editor: it finds blocks and controls by what they are, and uses them with the mouse
/// or a finger. Places are those of the screen. Tests with it are in the EditorCollection.
/// </summary>
internal sealed class TestEditor : IDisposable
{
    private readonly TempFolder _folder = new();
    private Vector2 _pointer;

    /// <summary>Works in a program that is already running, and ends it.</summary>
    public TestEditor(TestProgram program) => Program = program;

    /// <summary>Opens a project of a fox and a dog. The fox is edited and has the scripts, one below the other.</summary>
    /// <param name="scripts">In the words of ScriptText.</param>
    public TestEditor(params string[] scripts)
    {
        GameFile game = new GameFile("garden").Sprite("Fox", "fox", "hare").Sprite("Dog", "dog").Scripts("Fox", scripts);
        Program = new TestProgram(_folder.Write("game.sb3", game.Build()));
        Workspace.CleanUp();
        foreach (Block top in Workspace.topBlocks) top.MoveBy(40, 100); // with room above
        Program.Step(6);
        Workspace.ClearUndo();
        Program.Context.screen.Sb3Changed = false;
    }

    public TestProgram Program { get; }

    public bool UsesFinger { get; set; }

    public WorkspaceSVG Workspace => BlockworkStatics.currentWorkspace!;

    public Toolbox Toolbox => (Toolbox)Program.Context.toolbox;

    public ToolBoxView Tabs => Toolbox.toolBoxView;

    public VisualElement Root => Program.Context.uiManager.Root!;

    /// <summary>A place right of the scripts that a test begins with.</summary>
    public Vector2 EmptyPlace => new(Workspace.RootView!.worldBound.xMax - 220, 500);

    /// <summary>
    /// The scripts in reading order, by the last words of their types: "whenflagclicked repeat{movesteps(xposition)} | show".
    /// </summary>
    public string Scripts =>
        string.Join(" | ", Workspace.GetTopBlocks(true).Where(block => block.GetSvgRoot()?.style.opacity != 0).Select(Outline));

    /// <summary>The blocks of the palette, from the top.</summary>
    public List<BlockSvg> Palette => [.. Toolbox.Flyout.contentsBuffer.Select(item => item.block).OfType<BlockSvg>()];

    /// <summary>The texts of the open menu; those that cannot be chosen stand in brackets.</summary>
    public string Menu => !ContextMenu.IsOpen ? ""
        : string.Join(", ", ContextMenu.currentOptions!.Select(option => option.enabled ? option.text : $"[{option.text}]"));

    /// <summary>The first block of the scripts whose type ends so.</summary>
    public BlockSvg this[string type] => (BlockSvg)Workspace.GetAllBlocks(true).First(block => Is(block, type));

    /// <summary>Opens the palette and scrolls it until the block whose type ends so can be taken.</summary>
    public BlockSvg Offered(string type) => Offered(Palette.First(block => Is(block, type)));

    public BlockSvg Offered(BlockSvg block)
    {
        Reveal(block.blockView!);
        return block;
    }

    public void Reveal(VisualElement inPalette)
    {
        if (!Tabs.flyoutIsShowing) Tap(Tabs.Q<BlockOptionItemView>()!);
        CustomListView list = Toolbox.Flyout.listView;
        MouseTo(list.worldBound.center);
        Program.Input.Wheel((inPalette.worldBound.y - list.worldBound.center.Y) / list.mouseWheelScrollSize);
        Program.Step(2);
    }

    public BlockOptionItemView Tab(string name) => Tabs.QueryAll<BlockOptionItemView>().First(tab => tab.Q<Label>()!.text == name);

    /// <summary>A place on the block itself, left of its fields.</summary>
    public Vector2 Grip(BlockSvg block)
    {
        Rect bar = block.blockView!.UpBar!.worldBound;
        return new Vector2(bar.x + 5 * ((WorkspaceSVG)block.Workspace!).Scale, bar.center.Y);
    }

    public Vector2 PlaceOf(Connection connection)
    {
        var (x, y) = ((RenderedConnection)connection).PlaceOnCanvas()!.Value;
        return Workspace.GetCanvas()!.contentContainer!.LocalToWorld(new Vector2(x, y));
    }

    public void Press(Vector2 place)
    {
        _pointer = place;
        if (!UsesFinger) MouseTo(place);
        Send(PointerAction.Down);
    }

    public void MoveTo(Vector2 place)
    {
        _pointer = place;
        Send(PointerAction.Move);
    }

    public void MoveBy(Vector2 way) => MoveTo(_pointer + way);

    public void Release()
    {
        Send(PointerAction.Up);
        Program.Step(2); // what a drop pushes aside has moved
    }

    public void Tap(Vector2 place)
    {
        Press(place);
        Release();
    }

    public void Tap(BlockSvg block) => Tap(Grip(block));

    public void Tap(VisualElement element) => Tap(element.worldBound.center);

    /// <summary>Presses on a block and moves until it comes along.</summary>
    /// <returns>What is dragged now: for a block of the palette its copy.</returns>
    public BlockSvg Lift(BlockSvg block)
    {
        Press(Grip(block));
        MoveBy(new Vector2(Constants.DRAG_RADIUS + 2, 0));
        return (BlockSvg)BlockworkStatics.selected!;
    }

    /// <summary>Moves the lifted stack until one of its connections is a little beside one of the scripts.</summary>
    public void Approach(Connection own, Connection other) => MoveBy(PlaceOf(other) - PlaceOf(own) + new Vector2(-6, 3));

    public BlockSvg Drag(BlockSvg block, Vector2 to)
    {
        BlockSvg dragged = Lift(block);
        MoveTo(to);
        Release();
        return dragged;
    }

    /// <summary>Drags a block below another, into a mouth or into an input.</summary>
    public BlockSvg Drag(BlockSvg block, Connection to)
    {
        BlockSvg dragged = Lift(block);
        Approach((dragged.outputConnection ?? dragged.previousConnection)!, to);
        Release();
        return dragged;
    }

    /// <summary>By the secondary button, or by a long press of the finger.</summary>
    public void OpenMenu(Vector2 place)
    {
        if (UsesFinger)
        {
            Press(place);
            Program.Step(50);
            Release();
            return;
        }

        MouseTo(place);
        Program.Input.Press(1);
        Program.Input.Release(1);
        Program.Step(3);
    }

    public void Choose(string text) => Tap(Root.QueryAll<ContextMenuItemView>().First(item => item.label.text == text));

    /// <summary>Holds the keys down one after the other, and lets them go.</summary>
    public void Keys(params Key[] keys)
    {
        foreach (Key key in keys) Program.Input.KeyDown(key);
        foreach (Key key in Enumerable.Reverse(keys)) Program.Input.KeyUp(key);
        Program.Step(4);
    }

    /// <summary>Confirms the dialog that is open.</summary>
    /// <returns>What it said.</returns>
    public string Confirm()
    {
        ConfirmPanel dialog = Program.Dialog!;
        Program.Step(32); // it has come in, and the tap is not the second one of a double click
        string text = dialog.QueryAll<Label>().MaxBy(label => label.text.Length)!.text;
        Tap(dialog.QueryAll<OVGUI.StrongerButton>().MaxBy(button => (button.worldBound.y, button.worldBound.x))!);
        Program.Until(() => Program.Dialog == null);
        return text;
    }

    public void SaveAndReopen()
    {
        Task<byte[]> saving = ProjectSaver.SaveProjectSb3(Program.Context, null);
        Program.Until(() => saving.IsCompleted);
        Program.Context.screen.Sb3Changed = false;
        Program.Reopen(() => Program.Drop(_folder.Write("saved.sb3", saving.Result)));
    }

    public void Dispose()
    {
        _folder.Dispose();
        Program.Dispose();
    }

    private static bool Is(Block block, string type) => !block.IsInsertionMarker() && ("_" + block.realtype).EndsWith("_" + type);

    private static string Outline(Block top)
    {
        var words = new List<string>();
        for (Block? block = top; block != null; block = block.GetNextBlock())
        {
            IEnumerable<string> inside = block.GetChildren(true).Where(child => !child.IsShadow() && child != block.GetNextBlock())
                .Select(child => child.outputConnection == null ? $"{{{Outline(child)}}}" : $"({Outline(child)})");
            words.Add((block.IsInsertionMarker() ? "MARKER" : block.realtype!.Split('_')[^1]) + string.Concat(inside));
        }

        return string.Join(' ', words);
    }

    private void MouseTo(Vector2 place)
    {
        Program.Input.MoveTo(place.X * Root.panel!.scale, place.Y * Root.panel.scale);
        Program.Step();
    }

    private void Send(PointerAction action)
    {
        Vector2 pixel = _pointer * Root.panel!.scale;
        if (UsesFinger) Program.Input.Touch(action, pixel.X, pixel.Y);
        else if (action == PointerAction.Down) Program.Input.Press();
        else if (action == PointerAction.Up) Program.Input.Release();
        else Program.Input.MoveTo(pixel.X, pixel.Y);
        Program.Step();
    }
}
