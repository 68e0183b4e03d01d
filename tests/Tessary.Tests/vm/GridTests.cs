using Tessary.VM;

namespace Tessary.Tests.VM;

public class GridTests
{
    [Theory]
    // Cells of 60 units, 8 columns and 6 rows, the first at the top left.
    [InlineData("gotoxy(3, 2)", "3 2", -90, 90)]
    [InlineData("gotoxy(0, -5)", "1 1", -210, 150)]
    [InlineData("gotoxy(100, 1e20)", "8 6", 210, -150)]
    public void On_the_grid_places_are_columns_and_rows(string script, string place, double x, double y)
    {
        using var project = new TestProject(
            $"flag {script} set(n, join(motion_xposition(), join(' ', motion_yposition()))) set(m, of(x position, Cat))");
        project.Stage.IsChessboardMode = true;
        project.Cat.context!.stageGrid = new Grid();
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
        project.Cat.context!.stageGrid = new Grid();
        RenderedTarget dog = project.Sprite("Dog");
        (project.Cat.XIndex, project.Cat.YIndex, project.Cat.Overlap) = (1, 1, false);
        (dog.XIndex, dog.YIndex) = (1, 1);
        Assert.Equal(expected, project.Targets.CheckGridOverlap(column, row)?.GetName());
    }

    private sealed class Grid : IStageGrid
    {
        public int XCount => 8;

        public int YCount => 6;

        public bool CheckIndexAvailable(int column, int row) => column is >= 0 and < 8 && row is >= 0 and < 6;

        public bool GetGridOverlap(int column, int row) => (column, row) != (7, 5);

        public bool GetGridPassable(int column, int row) => true;

        public (double x, double y) GetGridPositon(int column, int row) => (column * 60 - 210, 150 - row * 60);

        public (int column, int row) WorldPositionToGrid(double x, double y) => ((int)(x + 240) / 60, (int)(180 - y) / 60);
    }
}
