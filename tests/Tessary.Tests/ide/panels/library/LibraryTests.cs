/*
 * Drives the asset library panel with simulated clicks, typing and pointer moves, then reads the
 * outcome from the project, the recorded audio, a saved file or the screen. Most tests start with
 * Search, which opens the panel for one type of asset and types into its search box. Choose goes
 * on to click the topmost of the Cells that have a width. Tests about a faulty store or an update
 * start local web servers and point shared settings at them, and Dispose resets those settings
 * after each case.
 */
using System.Text;
using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Host;
using Tessary.IDEGUI;
using Tessary.Proxy;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Toolkit;
using static Tessary.Tests.Projects.ProjectFiles;

namespace Tessary.Tests.Ide;

/// <summary>
/// xUnit runs the tests of one collection one after another. That matters here because the
/// materials and the asset host are static and would be shared by tests running side by side.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class LibraryTests : IDisposable
{
    private readonly TempFolder _folder = new();

    /// <summary>
    /// xUnit calls this after each case. Without the reset, a later test would look for its
    /// catalogues in a deleted folder or ask a stopped server for its assets.
    /// </summary>
    public void Dispose()
    {
        (DataManager.Instance.Materials, IDEProxy.AssetHost) = (new(), "");
        _folder.Dispose();
    }

    /// <summary>
    /// The typed language is independent of the editor's: "企鹅" typed in an English editor still
    /// adds a sprite named "Penguin". The beginning of a word is enough, as "pengu" shows.
    /// </summary>
    [Theory]
    [InlineData("en", "pengu", "Penguin")]
    [InlineData("en", "企鹅", "Penguin")]
    [InlineData("zh", "pengu", "企鹅")]
    public void A_sprite_is_found_in_either_language_and_arrives_in_front(string language, string typed, string name)
    {
        using var program = new TestProgram(language: language);
        Choose(program, RoleType.Sprites, typed);
        // The sprite arrives some frames after the click, so the program has to run on until its
        // name can be found.
        program.Until(() => program.Targets.GetTargetByName(name) != null);
        Assert.True(program[name].LayerOrder > program.Targets.targets[1].LayerOrder);
        Assert.True(program.Context.uiManager.Sb3Changed);
        // A successful choice also takes the panel out of the element tree.
        Assert.Null(program.Root.Q<RoleImagePanelView>());
    }

    [Fact]
    public void A_tag_ends_the_search_and_Escape_closes_the_library()
    {
        using var program = new TestProgram();
        RoleImagePanelView panel = Search(program, RoleType.Sprites, "pengu");
        program.Click(panel.QueryAll<RolePanelTagListItemView>().Single(tag => tag.text == "Food"));
        // Clicking the tag has emptied the search box, so "pengu" no longer narrows the list and
        // the topmost cell is one of the tag's own.
        Assert.Equal(("", "Apple"), (panel.Q<TextField>()!.value, Cells(panel)[0].Title.text));

        program.Click("SearchBox");
        program.Input.TapKey(Key.Escape);
        program.Step(3);
        // A closed panel is detached from its parent, which is how the tests here tell open from
        // closed.
        Assert.Null(panel.parent);
    }

    [Theory]
    [InlineData(1024, 640, false)]
    [InlineData(1024, 640, true)]
    public void The_library_fits_the_window_in_both_skins(int width, int height, bool isLesson)
    {
        using var program = new TestProgram(
            width: width, height: height, enter: isLesson ? launcher => launcher.OnEnterOverseaStudentMode() : null);
        RoleImagePanelView panel = Search(program, RoleType.Sprites, "");
        Rect window = program.Root.worldBound, card = panel.Required("Background").worldBound;
        // With two opposite corners inside the window, the whole rectangle is inside.
        Assert.True(window.Contains(card.position) && window.Contains(card.position + card.size), $"{card} in {window}");
    }

    [Fact]
    public void The_loudspeaker_plays_a_sound_to_its_end_and_chooses_nothing()
    {
        using var program = new TestProgram();
        RoleImagePanelView panel = Search(program, RoleType.Sounds, "meow");
        RoleItemView cell = Cells(panel)[0];
        program.Until(() => cell.HasPicture);
        // Taken before the click, to show later that listening left the sprite's sounds as they
        // were.
        int sounds = program["Tess"].SoundCount;
        program.Audio.IsRecording = true;
        program.Click(cell.Q("Speaker")!);
        // The pointer leaves the cell at once, so what is heard from here on can't depend on
        // hovering over the loudspeaker.
        program.Input.MoveTo(5, 5);
        program.Until(() => program.Audio.Left.Exists(sample => sample > 0.1));
        // Dropping the samples recorded so far makes the maximum below speak only for the next 0.1
        // seconds.
        program.Audio.Left.Clear();
        program.Wait(0.1);
        Assert.NotEqual(0, program.Audio.Left.Max());
        Assert.Equal((sounds, true), (program["Tess"].SoundCount, panel.parent != null));

        program.Input.TapKey(Key.Escape); // silence comes with the end of the panel
        // The sound gets 0.3 seconds to die away before the recording is emptied and measured
        // again.
        program.Wait(0.3);
        program.Audio.Left.Clear();
        program.Wait(0.1);
        Assert.Equal(0, program.Audio.Left.Max());
    }

    [Fact]
    public void A_sound_is_heard_while_its_cell_is_pressed_and_letting_go_elsewhere_adds_nothing()
    {
        using var program = new TestProgram();
        RoleImagePanelView panel = Search(program, RoleType.Sounds, "lullaby");
        // Read once and kept, since both the press and the later move are measured from this
        // point.
        var middle = Cells(panel)[0].worldBound.center;
        program.Audio.IsRecording = true;
        program.Input.MoveTo(middle.X, middle.Y);
        program.Input.Press();
        program.Until(() => program.Audio.Left.Exists(sample => sample > 0.1));

        // The pointer is 300 to the right of the cell's centre when the button goes up, so the
        // release doesn't count as a click on the cell.
        program.Input.MoveTo(middle.X + 300, middle.Y);
        program.Input.Release();
        program.Wait(0.3);
        program.Audio.Left.Clear();
        program.Wait(0.3);
        Assert.Equal(0, program.Audio.Left.Max());
        // The panel stays open, whereas choosing a cell would have closed it.
        Assert.NotNull(panel.parent);
    }

    [Fact]
    public void Whatever_is_added_is_in_the_saved_file()
    {
        using var program = new TestProgram();
        int sounds = program["Tess"].SoundCount;
        Choose(program, RoleType.Costumes, "pengu");
        Choose(program, RoleType.Sounds, "meow");
        // The sound is awaited before the current target changes, so that it is sure to land in
        // Tess and not in the stage.
        program.Until(() => program["Tess"].SoundCount == sounds + 1);
        // The stage becomes the current target before a backdrop is chosen.
        program.Targets.ChangeTarget(program.Targets.Stage!.Sprite, targetsListChanged: false, showFrameAnim: false);
        Choose(program, RoleType.Backdrops, "beach");
        Choose(program, RoleType.Sprites, "dragon");
        // Costume, sound and backdrop went into targets that existed already, so the dragon is the
        // third target after the stage and Tess.
        program.Until(() => program.Targets.targets.Count == 3);
        // The chosen file is set before the upload button is clicked, because the file dialog's
        // answer comes from here.
        File.WriteAllBytes(program.Desktop.ChosenFile = _folder.PathOf("photo.png"), PngFile);
        // Each button adds one sprite, so the expected count rises from 3 to 4 with the upload and
        // to 5 with the other button.
        foreach (var (button, count) in ((string, int)[])[("LocUploadBtn", 4), ("DiyBtn", 5)])
        {
            program.Click(Search(program, RoleType.Sprites, "").Required(button));
            program.Until(() => program.Targets.targets.Count == count);
        }

        string path = _folder.PathOf("all.sb3");
        Task saving = ProjectSaver.SaveProjectSb3(program.Context, path);
        program.Until(() => saving.IsCompleted);
        byte[] file = File.ReadAllBytes(path);
        // Flattens the costumes and sounds of all targets, the stage included, into one list of
        // asset records.
        JToken[] records = [.. DocumentOf(file)["targets"]!.SelectMany(target => target["costumes"]!.Concat(target["sounds"]!))];
        // The first set is the one that must be contained in the second, so records the project
        // had from the start do no harm.
        Assert.Superset(new HashSet<string> { "Penguin 1", "Meow", "Beach", "Dragon 6", "Roar", "photo" },
            records.Select(record => record.GetString("name")).ToHashSet());
        // Each record must name a file in the archive whose MD5 equals its asset id, so a missing
        // or mixed-up file fails here.
        Assert.All(records, record => Assert.Equal(record.GetString("assetId"), MD5.Get(Read(file, record.GetString("md5ext")))));
    }

    /// <summary>
    /// Blanks around the name are trimmed before it is compared: " Tess " becomes "Tess", which is
    /// taken, and so "Tess2". "Stage" and "_mouse_" get a number too, although no other sprite has
    /// these names. The long name is cut to its first 50 characters.
    /// </summary>
    [Theory]
    [InlineData("photo", "photo")]
    [InlineData(" Tess ", "Tess2")]
    [InlineData("Stage", "Stage2")]
    [InlineData("_mouse_", "_mouse_2")]
    [InlineData("A very long name, as cameras and web sites give them to files", "A very long name, as cameras and web sites give th")]
    public void Picture_gives_its_sprite_a_name_that_could_be_typed(string file, string name)
    {
        using var program = new TestProgram();
        File.WriteAllBytes(program.Desktop.ChosenFile = _folder.PathOf(file + ".png"), PngFile);
        program.Click(Search(program, RoleType.Sprites, "").Required("LocUploadBtn"));
        program.Until(() => program.Targets.targets.Count == 3);
        Assert.Equal(name, program.Targets.CurrentTarget!.GetName());
    }

    [Theory]
    [InlineData("slow")]
    [InlineData("dead")]
    [InlineData("lying")]
    public void With_a_bad_store_its_entries_ask_to_wait_and_the_shipped_ones_can_be_chosen(string fault)
    {
        // The slow store returns a task that never completes, the dead one is stopped before its
        // first request, and the lying one sends a PNG for whatever name is asked, even that of an
        // SVG.
        using var store = new WebServer(_ => fault == "slow"
            ? new TaskCompletionSource<WebServer.Answer>().Task
            : Task.FromResult(new WebServer.Answer(PngFile)));
        if (fault == "dead") store.Dispose();
        // The remote entry is a copy of the shipped cat, so it is complete in everything but the
        // name, the file and the costumes replaced below.
        JToken cat = JArray.Parse(Resources.Default.LoadText("Data/sprites")!)[0], remote = cat.DeepClone();
        (remote["name"], remote["md5"]) = ("Remote", NameOf(SvgFile, "svg"));
        // Its preview asks for more files than may be downloaded at once.
        remote["json"]!["costumes"] = new JArray(Enumerable.Range(0, 50).Select(i => new JObject { ["baseLayerMD5"] = $"{i}.png" }));
        // The remote entry stands first, which makes it the upper cell, with the shipped cat below
        // it.
        File.WriteAllText(_folder.PathOf("sprites.json"), new JArray(remote, cat).ToString());
        using var program = new TestProgram();
        (DataManager.Instance.Materials, IDEProxy.AssetHost) = (new() { DynamicDataPath = _folder.FullName }, store.Url.TrimEnd('/'));

        RoleImagePanelView panel = Search(program, RoleType.Sprites, "");
        program.Click(Cells(panel)[0]);
        Assert.Equal("Loading image, please wait", program.Message);
        // The message has to be dismissed before the second cell can be clicked.
        program.Click(program.Dialog!.ConfirmBtn!);

        RoleItemView shipped = Cells(panel)[1];
        program.Input.MoveTo(shipped.worldBound.center.X, shipped.worldBound.center.Y);
        // The cat's pictures must all load although the remote entry's requests may still be
        // hanging.
        program.Until(() => shipped.GetAllAsset().All(file => file.picture is not null));
        program.Click(shipped);
        program.Until(() => program.Targets.GetTargetByName("Cat") is { CostumeCount: 6 });
    }

    /// <summary>
    /// Only the file name of an archive entry counts: "../../sounds.json" is installed like
    /// "sounds.json". Text that isn't JSON, a list holding a number and a tag list with an empty
    /// object are refused, and so is a package whose address is a local file, even with good
    /// content.
    /// </summary>
    [Theory]
    [InlineData("sounds.json", "[]", true)]
    [InlineData("../../sounds.json", "[]", true)]
    [InlineData("sounds.json", "<html>", false)]
    [InlineData("SOUNDS.json", "[7]", false)]
    [InlineData("sound-tags.js", "[{}]", false)]
    [InlineData("sounds.json", "[]", false, true)]
    public void An_update_replaces_the_catalogues_only_when_it_is_sound(string entry, string text, bool isInstalled, bool isLocal = false)
    {
        // The archive also holds a bare folder entry, which the installation has to get past.
        byte[] zip = Zip(("folder/", []), (entry, Encoding.UTF8.GetBytes(text)));
        string local = _folder.PathOf("package.zip");
        File.WriteAllBytes(local, zip);
        using var store = new WebServer(new WebServer.Answer(zip));
        string url = isLocal ? new Uri(local).AbsoluteUri : store.Url;
        // The answers are given in order, so the check meets an error code first and must ask
        // again to learn of the package.
        using var service = new WebServer(
            WebServer.Answer.Text("""{ "errCode": 3 }"""),
            WebServer.Answer.Text($$"""{ "errcode": 0, "data": { "url": "{{url}}", "version": 7 } }"""));
        using var program = new TestProgram(enter: launcher => launcher.ShowStartPage());
        Assert.Equal(0, program.Root.Required("UpdateLibrary").worldBound.width); // no service, no offer
        // The installed version 5 is lower than the offered 7, so there is something to update.
        File.WriteAllText(_folder.PathOf("version.json"), """{ "version": 5 }""");
        DataMaterials materials = DataManager.Instance.Materials = new() { DynamicDataPath = _folder.FullName };
        program.Launcher.Services = new() { MaterialHost = service.Url.TrimEnd('/') };

        Task update = program.Launcher.CheckMaterialUpdateAsync(1);
        program.Until(() => update.IsCompleted);
        var sounds = materials.GetMaterialsByType(RoleType.Sounds);
        program.Until(() => sounds.IsCompleted);

        // An installed "[]" leaves no sounds at all, while after a refusal the catalogue still has
        // entries.
        Assert.Equal(isInstalled, sounds.GetAwaiter().GetResult().InfosLength == 0);
        // The version moves only together with the files. For "[7]" it stays 5 and exactly one
        // error is reported.
        Assert.Equal(isInstalled ? 7 : 5, new MaterialPackage(_folder.FullName).Version);
        Assert.Equal(isInstalled ? 0 : 1, program.TakeErrors().Length);
    }

    private static RoleImagePanelView Search(TestProgram program, RoleType type, string typed)
    {
        RoleImagePanelView panel = program.Context.uiManager.RolesAssetPanel!;
        panel.ShowPanel(type);
        // The cells are built over some frames, and typing waits until the first one exists.
        program.Until(() => panel.Q<RoleItemView>() != null);
        program.Click("SearchBox");
        program.Input.Type(typed);
        // The list follows the typed text with a delay, so cells read without this wait could
        // belong to the unfiltered list.
        program.Wait(1);
        return panel;
    }

    private static void Choose(TestProgram program, RoleType type, string typed)
    {
        RoleItemView cell = Cells(Search(program, type, typed))[0];
        // Sounds are clicked without waiting for a picture, other assets only once theirs has
        // loaded.
        program.Until(() => type == RoleType.Sounds || cell.HasPicture);
        program.Click(cell);
    }

    /// <summary>
    /// Cells without a width are left out. Sorting by height on the screen makes index 0 a cell of
    /// the top row, and since the sort is stable, cells of one row keep their order in the tree.
    /// </summary>
    private static RoleItemView[] Cells(RoleImagePanelView panel) =>
        [.. panel.QueryAll<RoleItemView>().Where(cell => cell.worldBound.width > 0).OrderBy(cell => cell.worldBound.center.Y)];
}
