/*
 * Checks that a refresh from a document resets the targets of an open project without replacing
 * them. The test opens the project, changes its stage and one sprite in many ways, removes another
 * sprite, and then applies the document to the same scene.
 */
using Tessary.Scenes;

namespace Tessary.Tests.Projects;

public class RefreshTests
{
    [Fact]
    public void Refreshing_puts_back_places_looks_and_values_and_nothing_else()
    {
        using var scene = new TestScene();
        scene.Await(ProjectLoader.LoadProject(EverythingProject.File, scene.Context));
        // These references are kept across the refresh, so the assertions also show that the
        // existing objects are updated.
        var (cat, stage) = (scene["Cat"], scene.Targets.Stage!);
        stage.SetMode("60");
        cat.SetGrid(7, 5);
        cat.setDirection(10);
        cat.setVisible(true);
        cat.goToFront();
        stage.CurrentCostume = 0;
        stage.variables["v1"].value = "lost";
        stage.variables["l1"].value.ListValue!.Clear();
        // The document has no record of this variable, so it has to keep its 5.
        cat.variables["new"] = new("new", "new", "") { value = 5 };
        scene.Targets.Remove(scene["Dog"]); // its record finds nobody

        var document = EverythingProject.Document;
        document["targets"]![0]!["direction"] = 30; // the stage never turns

        scene.Await(ProjectLoader.UpdateTargetFromJson(document, scene.Context));

        Assert.Equal((-30, 90, -45, false), (cat.X, cat.Y, cat.Direction, cat.visible)); // the middle of its cell
        Assert.Equal((3, 4, 90), (cat.XIndex, cat.YIndex, stage.Direction));
        // The list was emptied above, so its 4 items can only come from the document.
        Assert.Equal((1, 0.1, 4),
            (stage.CurrentCostume, stage.variables["v1"].value.DoubleValue, stage.variables["l1"].value.ListValue!.Count));
        Assert.Equal(5, cat.variables["new"].value.DoubleValue);
        // The sprite was brought to the front before the refresh and must still be the last in the
        // layer order.
        Assert.Equal(cat, scene.Targets.targetsLayerOrder[^1]);
    }
}
