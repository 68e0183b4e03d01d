/*
 * Checks the project that opens by default, either built from blocks or read from a file in the
 * data folder. The tests run it in a TestScene, where Await and Frames move loading and scripts
 * on, and then look at the sprite or at the project saved again.
 */
using Newtonsoft.Json.Linq;
using Tessary.Projects;
using Tessary.Scenes;
using static Tessary.Core.Locale;

namespace Tessary.Tests.Projects;

public class DefaultProjectTests
{
    [Fact]
    public void Default_project_opens_and_walks_at_the_flag()
    {
        using var scene = new TestScene();
        scene.Await(ProjectLoader.LoadDefaultProject(scene.Context));
        var tess = scene["Tess"];
        Assert.Equal(tess, scene.Targets.CurrentTarget);
        Assert.Equal((0, 2, 2), ((int)tess.X, tess.CostumeCount, tess.SoundCount));
        Assert.True(tess.getAABB(true).width > 50);
        Assert.Empty(scene.Targets.Stage!.blocks!.scripts); // they would go on working in the child's own game

        scene.Context.blockRunner.StartClick();
        // Four times 60 frames leave time to walk after the greeting.
        scene.Frames(4 * 60); // it greets for two seconds first
        Assert.InRange(tess.X, 50, 150);
    }

    [Fact]
    public void Default_project_is_named_in_the_language_of_the_scene_and_its_blocks_follow()
    {
        using var scene = new TestScene();
        // Set before loading, because the names are chosen while the project is built.
        scene.Context.currentLanguage = LocaleLanguage.zh;
        var (_, project) = scene.Await(new DefaultProject().LoadDefaultProjectWithBlock(scene.Context));
        ProjectLoader.LoadImportedProject(scene.Context, project);

        JToken tess = Sb3.Serialize(scene.Context)["targets"]![1]!;
        Assert.Equal(["走路 1", "走路 2", "啵", "你好"], tess.SelectTokens("['costumes','sounds'][*].name").Values<string>());
        // The sound menu refers to a sound by its name and so has to carry the translated one,
        // while the key option is a fixed value and stays as it is.
        Assert.Equal("你好", (string?)tess.SelectToken("blocks.*.fields.SOUND_MENU[0]"));
        Assert.Equal("space", (string?)tess.SelectToken("blocks.*.fields.KEY_OPTION[0]"));
    }

    [Fact]
    public void Test_file_is_read_from_the_data_folder()
    {
        using var scene = new TestScene();
        using var folder = new TempFolder();
        // The file is expected under TestData/project.sb3 inside the folder that DataFolder names.
        Directory.CreateDirectory(folder.PathOf("TestData"));
        folder.Write("TestData/project.sb3", EverythingProject.File);

        var (success, project) = scene.Await(new DefaultProject { DataFolder = folder.FullName }.LoadDefaultProjectWithSb3(scene.Context));

        Assert.True(success);
        Assert.Contains(project.targets, target => target.GetName() == "Dog" && target.CostumeCount > 0);
    }
}
