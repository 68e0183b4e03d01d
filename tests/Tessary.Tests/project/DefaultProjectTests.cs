using Tessary.Scenes;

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

        scene.Context.blockRunner.StartClick();
        scene.Frames(6 * 60); // it greets for four seconds first
        Assert.InRange(tess.X, 50, 150);
    }
}
