using System.Numerics;
using Engine;
using Tessary.IDEGUI;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.Tests.Games;
using Tessary.VM;
using Toolkit;

namespace Tessary.Tests.Ide;

/// <summary>The editor on a project with a dog, a fox and an owl, used through its panels. The dog is chosen.</summary>
internal sealed class TestPanels : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly string _language;

    public TestPanels(string[]? dogScripts = null, string language = "en")
    {
        _language = language;
        var game = new GameFile("garden").Sprite("Dog", "dog", "fox", "owl", "garden").Sprite("Fox", "fox").Sprite("Owl", "owl");
        Program = Open(game.Scripts("Dog", dogScripts ?? []).Build());
    }

    public string Folder => _folder.FullName;

    public TestProgram Program { get; private set; }

    public UIManager Screen => Program.Context.uiManager;

    public StageAssetPanelView List => Screen.StageAssetPanel!;

    public RoleEditorPanelView Dialog => Screen.RolesEditorPanel!;

    public RenderedTarget Dog => Program["Dog"];

    public RenderedTarget Current => Program.Targets.CurrentTarget!;

    /// <summary>The names on the tiles, the chosen one in brackets.</summary>
    public string Tiles => string.Join(' ', List.sprites.Select((_, index) => Tile(index)).Select(tile =>
        tile.ClassListContains(StageAssetGirdItemView.highlightUssClassName) ? $"[{tile.InputName.value}]" : tile.InputName.value));

    /// <summary>The last element of that name, which lies over the others.</summary>
    public VisualElement this[string name] => Screen.Root!.QueryAll<VisualElement>(name)[^1];

    public StageAssetGirdItemView Tile(int index) => List.TileAt(index)!;

    public RoleEditorPanelListItemView Row(int index) => Dialog.listView.RowAt(index)!;

    public void Click(string name) => Program.Click(this[name]);

    public void Click(VisualElement parent, string name) => Program.Click(parent.Q(name)!);

    public void Answer(bool yes) => Program.Click(yes ? Program.Dialog!.ConfirmBtn! : Program.Dialog!.CancelBtn!);

    /// <summary>Replaces the text of a field, and ends the edit unless told not to.</summary>
    public void Write(VisualElement field, string text, bool enter = true)
    {
        Program.Click(field);
        Program.Step(4);
        Program.Input.TapKey(Key.Backspace);
        Program.Step(3);
        Program.Input.Type(text);
        Program.Step(2);
        if (enter) Program.Input.TapKey(Key.Return);
        Program.Step(4);
    }

    public string Shown(string field) => ((ConservativeTextField)this[field]).value;

    public void ChooseFromMenu(int tile, SpriteMenu.Choice choice)
    {
        Vector2 place = Tile(tile).worldBound.center;
        Program.Input.Click(place.X, place.Y, button: 1);
        Program.Step(4);
        Program.Click(Screen.Root!.Q<SpriteMenu>()!.ListView.GetItemFromIndex((int)choice)!);
    }

    /// <summary>Presses at the first place, waits, visits the others and lets go.</summary>
    public void Drag(int heldFrames, params Vector2[] places)
    {
        foreach (var (step, place) in places.Index())
        {
            Program.Input.MoveTo(place.X, place.Y);
            if (step == 0) Program.Input.Press();
            Program.Step(step == 0 ? heldFrames : 3);
            Program.Input.MoveTo(place.X + 1, place.Y);
            Program.Step();
        }
        Program.Input.Release();
        Program.Step(3);
    }

    public void OpenCostumes() => Click(Tile(List.curSpriteIndex), "SettingBtn");

    public void OpenSounds()
    {
        OpenCostumes();
        Click("SecondToggleView");
    }

    /// <summary>Saves the project and starts the program anew with it.</summary>
    public void Reopen()
    {
        Task<byte[]> saving = ProjectSaver.SaveProjectSb3(Program.Context, null);
        Program.Until(() => saving.IsCompleted);
        Program.Dispose();
        Program = Open(saving.Result);
    }

    public void Dispose()
    {
        Program.Dispose();
        _folder.Dispose();
    }

    private TestProgram Open(byte[] project) => new(_folder.Write("project.sb3", project), language: _language);
}
