using Tessary.VM;
using Tessary.VM.PolygonIntersection;

namespace Tessary.Tests.Stage;

public class PolygonTests
{
    [Theory]
    [InlineData(2, 0, true)]        // a corner on an edge
    [InlineData(2.01, 0, false)]
    [InlineData(1.4, 1.4, true)]
    [InlineData(1.6, 1.6, false)]   // only the diamond's own edges show the gap
    public void A_square_meets_a_diamond_at(float x, float y, bool meets)
    {
        Polygon square = new(), diamond = new();
        square.Set(new Rectangle(-1, 1, -1, 1));
        diamond.Set(new(-1, 0), new(0, 1), new(1, 0), new(1, 0), new(0, -1)); // one edge has no length
        diamond.Offset(x, y);
        Assert.Equal(meets, PolygonCollisions.PolygonCollision(square, diamond).Intersect);
        Assert.Equal(meets, PolygonCollisions.PolygonCollision(diamond, square).Intersect);
    }
}
