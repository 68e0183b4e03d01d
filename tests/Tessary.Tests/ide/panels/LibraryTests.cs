/*
 * Tests the library of sprites, costumes and sounds: searching it, adding from it, saving what was
 * added, and replacing its catalogues by a download. The Choose helper goes through the asset
 * panel as a user would, and the tests then wait for the target, costume or sound to arrive, since
 * loading goes on over several frames. One test skips the panel and loads every sprite of the
 * catalogue directly. The update test answers the launcher from local web servers and looks at the
 * folder that the catalogues are read from.
 */
using System.IO.Compression;
using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Host;
using Tessary.IDEGUI;
using Tessary.Scenes;
using Tessary.Tests.Blocks;
using Toolkit;

namespace Tessary.Tests.Ide;

/// <summary>
/// Besides the log, the tests share DataManager.Instance, whose Materials the update test replaces
/// for a while.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class LibraryTests
{
    /// <summary>
    /// The search takes both languages whatever the program's own is, but the sprite is named in
    /// the program's language.
    /// </summary>
    [Theory]
    [InlineData("en", "pengu", "Penguin")]
    [InlineData("en", "企鹅", "Penguin")]
    [InlineData("zh", "pengu", "企鹅")]
    public void A_sprite_is_found_in_either_language_and_arrives_in_front(string language, string typed, string name)
    {
        using var program = new TestProgram(language: language);
        Choose(program, RoleType.Sprites, typed);
        program.Until(() => program.Targets.GetTargetByName(name) != null);
        // The target at index 1 is the first sprite after the stage; a higher LayerOrder lies
        // further in front.
        Assert.True(program[name].LayerOrder > program.Targets.targets[1].LayerOrder);
        Assert.True(program.Context.uiManager.Sb3Changed);
        Assert.Null(program.Root.Q<RoleImagePanelView>());
    }

    [Fact]
    public void Costumes_and_sounds_go_to_the_edited_sprite_and_into_its_file()
    {
        using var program = new TestProgram();
        // The counts from before are also the indexes at which the new costume and sound will
        // stand in the saved lists.
        var (costumes, sounds) = (program["Tess"].CostumeCount, program["Tess"].SoundCount);
        Choose(program, RoleType.Costumes, "pengu");
        Choose(program, RoleType.Sounds, "bell");
        program.Until(() => program["Tess"].SoundCount == sounds + 1);

        string file = Path.GetTempFileName();
        Task saving = ProjectSaver.SaveProjectSb3(program.Context, file);
        program.Until(() => saving.IsCompleted);
        // The archive is closed at the end of this block, as Windows would refuse to delete a file
        // that is still open.
        using (ZipArchive zip = ZipFile.OpenRead(file))
        {
            JToken tess = JObject.Parse(new StreamReader(zip.GetEntry("project.json")!.Open()).ReadToEnd())["targets"]![1]!;
            // A record alone is not enough: the file that md5ext names has to be in the archive
            // too.
            Assert.NotNull(zip.GetEntry(tess["costumes"]![costumes]!.GetString("md5ext")));
            Assert.NotNull(zip.GetEntry(tess["sounds"]![sounds]!.GetString("md5ext")));
        }

        File.Delete(file);
    }

    [Fact]
    public void Every_sprite_arrives_whole_in_a_size_that_suits_the_stage_and_turns_about_its_middle()
    {
        using var program = new TestProgram();
        RoleInfos all = DataMaterials.ParseMaterials(Resources.Default.LoadText("Data/sprites")!, RoleType.Sprites);
        for (int i = 0; i < all.InfosLength; i++)
        {
            var record = JObject.Parse(all.Infos(i).Json);
            var adding = ProjectLoader.LoadProjectSb2(record, program.Context);
            program.Until(() => adding.IsCompleted);
            var sprite = program[all.Infos(i).Name];
            Assert.Equal(
                (record.GetJsonArray("costumes").Count, record.GetJsonArray("sounds").Count),
                (sprite.CostumeCount, sprite.SoundCount));
            var box = sprite.getBounds();
            // The longer side may reach 240, half the width of the stage.
            Assert.InRange(Math.Max(box.width, box.height), 30, 240);
            // left + right is twice the middle of the box, so a sum below 50 puts the middle less
            // than 25 from the origin. The same goes for top and bottom.
            Assert.True(Math.Abs(box.left + box.right) < 50 && Math.Abs(box.top + box.bottom) < 50, all.Infos(i).Name);
            program.Targets.Remove(sprite);
        }
    }

    /// <summary>
    /// The second entry has a path before its name and still replaces the catalogue. The third
    /// can't be read as JSON, so the old catalogue has to stay.
    /// </summary>
    [Theory]
    [InlineData("sounds.json", "[]", true)]
    [InlineData("../../sounds.json", "[]", true)]
    [InlineData("sounds.json", "<html>", false)]
    public void An_update_replaces_the_catalogues_only_when_it_is_sound(string entry, string text, bool isInstalled)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        var zip = new MemoryStream();
        // The archive's directory is written when this block ends, so the bytes are taken only
        // afterwards; ToArray works on a closed MemoryStream too.
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create))
        {
            archive.CreateEntry("folder/");
            using var writer = new StreamWriter(archive.CreateEntry(entry).Open());
            writer.Write(text);
        }

        using var store = new WebServer(new WebServer.Answer(zip.ToArray()));
        // The first answer has an error code and no data, so the download can only come from the
        // second, which names version 7.
        using var service = new WebServer(
            WebServer.Answer.Text("""{ "errCode": 3 }"""),
            WebServer.Answer.Text($$"""{ "errcode": 0, "data": { "url": "{{store.Url}}", "version": 7 } }"""));
        using var program = new TestProgram(enter: launcher => launcher.ShowStartPage());
        File.WriteAllText(Path.Combine(folder, "version.json"), """{ "version": 5 }""");
        DataMaterials materials = DataManager.Instance.Materials = new() { DynamicDataPath = folder };
        program.Launcher.Services = new() { MaterialHost = service.Url.TrimEnd('/') };

        Task update = program.Launcher.CheckMaterialUpdateAsync(1);
        program.Until(() => update.IsCompleted);
        var sounds = materials.GetMaterialsByType(RoleType.Sounds);
        program.Until(() => sounds.IsCompleted);

        Assert.Equal(isInstalled, sounds.GetAwaiter().GetResult().InfosLength == 0);
        // A refused update leaves version 5 and logs one error. TakeErrors also empties the list,
        // without which Dispose would fail the test.
        Assert.Equal((isInstalled ? 7 : 5, isInstalled ? 0 : 1), (new MaterialPackage(folder).Version, program.TakeErrors().Length));
        DataManager.Instance.Materials = new();
        Directory.Delete(folder, recursive: true);
    }

    private static void Choose(TestProgram program, RoleType type, string typed)
    {
        RoleImagePanelView panel = program.Context.uiManager.RolesAssetPanel!;
        panel.ShowPanel(type);
        program.Until(() => panel.Q<RoleItemView>() != null);
        program.Click("SearchBox");
        program.Input.Type(typed);
        // Gives the search time to take up the typed text before the cells are read.
        program.Wait(1);
        // Cells without a width are not on the screen and can't be clicked.
        RoleItemView cell = panel.QueryAll<RoleItemView>().First(each => each.worldBound.width > 0);
        // A sound is chosen without waiting for a picture; for the other types the cell must have
        // loaded its own.
        program.Until(() => type == RoleType.Sounds || cell.HasPicture);
        program.Click(cell);
    }
}
