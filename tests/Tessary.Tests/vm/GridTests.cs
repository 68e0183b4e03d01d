/*
 * Checks the stage once it is divided into square cells: where sprites stand, what blocks a cell,
 * which way a neighbouring cell lies, and how the map is kept in a project file. SetMode takes the
 * cell size as text and moves the sprites at once. Blocks in scripts count columns and rows from 1
 * at the lower left, while the methods of the grid count from 0. The last test loads, saves and
 * loads a whole project in one scene.
 */
using System.Text;
using Newtonsoft.Json.Linq;
using Tessary.Lessons;
using Tessary.Scenes;
using Tessary.Tests.Projects;
using Tessary.VM;

namespace Tessary.Tests.VM;

public class GridTests
{
    /// <summary>
    /// Cells of 60 make 8 columns and 6 rows. Column 3 has its middle at -240 + 2.5 * 60 = -90, and
    /// row 2 at -180 + 1.5 * 60 = -90. Places outside are moved to the nearest cell.
    /// </summary>
    [Theory]
    [InlineData("gotoxy(3, 2)", "3 2", -90, -90)]
    [InlineData("gotoxy(0, -5)", "1 1", -210, -150)]
    [InlineData("gotoxy(100, 1e20)", "8 6", 210, 150)]
    public void On_the_grid_places_are_columns_and_rows(string script, string place, double x, double y)
    {
        // On the grid the position blocks give cells, while X and Y keep the stage position. The
        // expected column is the first character of the place, which works because columns have
        // one digit here.
        using var project = new TestProject(
            $"flag {script} set(n, join(motion_xposition(), join(' ', motion_yposition()))) set(m, of(x position, Cat))");
        project.Stage.SetMode("60");
        project.Flag().Frames(3);
        Assert.Equal((place, place[..1], x, y), (project["n"], project["m"], project.Cat.X, project.Cat.Y));
    }

    [Theory]
    [InlineData(1, 1, "Cat")]
    [InlineData(2, 2, null)]
    [InlineData(7, 5, "Stage")] // an empty cell that is blocked
    [InlineData(8, 0, "Stage")] // beyond the edge
    public void A_cell_is_blocked_by(int column, int row, string? expected)
    {
        using var project = new TestProject();
        project.Stage.SetMode("60");
        project.Cat.context.stageGrid.SetGridTip(2, 2, "Road", "");
        RenderedTarget dog = project.Sprite("Dog");
        project.Cat.SetGrid(1, 1);
        dog.SetGrid(1, 1);
        // Both sprites stand in the cell and only Cat refuses to share it, so Cat must be the one
        // named. The list of sprites in the cell still has both.
        project.Cat.Overlap = false;
        Assert.Equal(expected, project.Targets.CheckGridOverlap(column, row)?.GetName());
        Assert.Equal(["Cat", "Dog"], project.Cat.GetGridTarget("Center")!.Select(target => target.GetName()));
    }

    /// <summary>
    /// For x = 0 the column is (0 + 240) / 40 = 6, with its middle at -240 + 6.5 * 40 = 20. The
    /// right edge would give column 12 and is held at 11. A mode without a grid leaves the indexes
    /// at 0.
    /// </summary>
    [Theory]
    [InlineData("40", 0, 0, 6, 4, 20, 0)]
    [InlineData("40", 240, 180, 11, 8, 220, 160)]
    [InlineData("40", -240, -180, 0, 0, -220, -160)]
    [InlineData("40", -1.5, 2.5, 5, 4, -20, 0)]
    [InlineData("7", 0, 0, 0, 0, 0, 0)] // fits no grid, so the sprite stays
    [InlineData("chess", 0, 0, 0, 0, 0, 0)]
    [InlineData("Normal", 0, 0, 0, 0, 0, 0)]
    public void A_sprite_goes_to_the_middle_of_its_cell(string mode, double x, double y, int column, int row, double middleX,
        double middleY)
    {
        using var project = new TestProject();
        project.Cat.setXY(x, y, true);
        project.Stage.SetMode(mode);
        Assert.Equal((column, row, middleX, middleY), (project.Cat.XIndex, project.Cat.YIndex, project.Cat.X, project.Cat.Y));
    }

    /// <summary>
    /// The turn is the cell's direction minus the sprite's, brought to the shorter way round:
    /// DownLeft is -135, and -135 - 90 = -225 becomes 135. Center needs no turn, whatever the
    /// direction.
    /// </summary>
    [Theory]
    [InlineData(90, "Up", -90)]
    [InlineData(90, "DownLeft", 135)]
    [InlineData(-90, "Down", -90)]
    [InlineData(37, "Center", 0)]
    public void A_sprite_turns_towards_a_cell(double direction, string towards, double turn)
    {
        using var project = new TestProject();
        project.Cat.setDirection(direction);
        Assert.Equal(turn, project.Cat.TowardsGrid(GameConsts.ToGridDirection(towards)));
    }

    [Theory]
    [InlineData("""{"x":4,"y":3,"gridInfos":[{},{"overlap":true,"passable":true,"tip":7,"source":"tree"}]}""", true, "unknown 使用素材：tree")]
    [InlineData("""{"x":8,"y":6,"gridInfos":[{},{"overlap":true}]}""", false, "Background 使用素材：")] // of another grid
    [InlineData("{ damaged", false, "Background 使用素材：")]
    public void A_project_keeps_its_map(string map, bool isOpen, string cell)
    {
        using var scene = new TestScene();
        var document = EverythingProject.Document;
        // Cells of 120 make a map of 4 by 3, so only the first row's map has the right size.
        document["targets"]![0]!["ChessboardMode"] = "120";
        Open(ProjectFiles.Zip(document, ("challengeMap.json", Encoding.UTF8.GetBytes(map))));
        Assert.Equal((isOpen, cell), (scene.Context.stageGrid.GetGridOverlap(0, 1), scene.Context.stageGrid.GetGridTip(0, 1)));

        byte[] saved = scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null));

        string savedMap = Encoding.UTF8.GetString(ProjectFiles.Read(saved, "challengeMap.json"));
        // A map that was used is saved with all 12 cells, though the file listed two. One that did
        // not fit or could not be read is saved back exactly as it came.
        if (isOpen) Assert.Equal((12, "tree"), (CellsOf(savedMap).Count(), (string?)CellsOf(savedMap)[1]!["source"]));
        else Assert.Equal(map, savedMap);

        // Marking a cell changes the map, so the next save must write the new one, even where the
        // old text was kept until now. Cell 1, 1 of the block is 0, 0 below.
        ScriptText.Store(scene.Targets.Stage!, "key(q) mark(1, 1, Road, sand)");
        scene.Context.blockRunner.RunHats("event_whenkeypressed");
        scene.Frames(3);
        Open(scene.Await(ProjectSaver.SaveProjectSb3(scene.Context, null)));
        Assert.Equal("Road 使用素材：sand", scene.Context.stageGrid.GetGridTip(0, 0));

        static JToken CellsOf(string text) => JObject.Parse(text)["gridInfos"]!;

        // A map that cannot be used must not stop the project from loading, so success is required
        // for every row.
        void Open(byte[] file)
        {
            var (success, project) = scene.Await(ProjectLoader.LoadProject(file, scene.Context));
            Assert.True(success, project.errorMsg);
        }
    }
}
