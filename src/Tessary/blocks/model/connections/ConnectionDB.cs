using System.Numerics;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

/// <summary>The connections of one type on a workspace, sorted by height, so that those near a point are found quickly.</summary>
internal sealed class ConnectionDB
{
    private readonly List<Connection> connections = [];

    /// <summary>The connection found, or null, and its distance, or the radius of the search.</summary>
    public readonly record struct ClosestConnection(Connection? connection, float radius);

    public static void Init(Workspace workspace) =>
        workspace.ConnectionDBList = new()
        {
            [INPUT_VALUE] = new(),
            [OUTPUT_VALUE] = new(),
            [NEXT_STATEMENT] = new(),
            [PREVIOUS_STATEMENT] = new(),
        };

    /// <summary>Connections of a palette are never listed.</summary>
    public void AddConnection(Connection connection)
    {
        if (connection.inDB)
        {
            BlockLog.Warn("Connection already in database.");
            return;
        }
        if (connection.GetSourceBlock()?.isInFlyout == true) return;
        connections.Insert(FindPositionForConnection(connection), connection);
        connection.inDB = true;
    }

    public void RemoveConnection(Connection connection)
    {
        if (!connection.inDB)
        {
            BlockLog.Warn("Connection not in database.");
            return;
        }
        var index = FindConnection(connection);
        if (index < 0)
        {
            BlockLog.Warn("Unable to find connection in connectionDB");
            return;
        }
        connections.RemoveAt(index);
        connection.inDB = false;
    }

    /// <summary>Where a connection of that height belongs.</summary>
    public int FindPositionForConnection(Connection connection)
    {
        var (low, high) = (0, connections.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (connections[middle].y < connection.y) low = middle + 1;
            else if (connections[middle].y > connection.y) high = middle;
            else return middle;
        }
        return low;
    }

    /// <summary>-1 when the connection is not listed.</summary>
    public int FindConnection(Connection conn)
    {
        var start = FindPositionForConnection(conn);
        for (var i = start; i >= 0 && i < connections.Count && connections[i].y == conn.y; i--)
            if (connections[i] == conn)
                return i;
        for (var i = start; i < connections.Count && connections[i].y == conn.y; i++)
            if (connections[i] == conn)
                return i;
        return -1;
    }

    /// <summary>The connections closer than the radius.</summary>
    public List<Connection> GetNeighbours(Connection connection, float maxRadius)
    {
        var near = new List<Connection>();
        var start = FindPositionForConnection(connection);
        for (var i = start - 1; i >= 0 && connection.y - connections[i].y < maxRadius; i--) Test(connections[i]);
        for (var i = start; i < connections.Count && connections[i].y - connection.y < maxRadius; i++) Test(connections[i]);
        return near;

        void Test(Connection other)
        {
            if (Distance(connection, other) < maxRadius) near.Add(other);
        }
    }

    public bool IsInYRange(int index, int baseY, int maxRadius)
    {
        if (index < 0 || index >= connections.Count) return false;
        var y = connections[index].y;
        // The extremes stand for "no place".
        return y is not (int.MinValue or int.MaxValue) && baseY is not (int.MinValue or int.MaxValue)
            && Math.Abs((long)y - baseY) <= maxRadius;
    }

    /// <summary>The closest connection that the given one may join.</summary>
    /// <param name="dxy">How far the connection's block was dragged since its place was last worked out.</param>
    /// <param name="from">Measures from the place of this one instead.</param>
    public ClosestConnection SearchForClosest(RenderedConnection conn, float maxRadius, Vector2 dxy, RenderedConnection? from = null)
    {
        if (connections.Count == 0) return new(null, maxRadius);
        var (x, y) = (conn.x, conn.y);
        (conn.x, conn.y) = (from ?? conn).PlaceOnCanvas() ?? new(x + (int)dxy.X, y + (int)dxy.Y);
        var best = new ClosestConnection(null, maxRadius);
        var start = FindPositionForConnection(conn);
        for (var i = start - 1; IsInYRange(i, conn.y, (int)maxRadius); i--) Test(connections[i]);
        for (var i = start; IsInYRange(i, conn.y, (int)maxRadius); i++) Test(connections[i]);
        (conn.x, conn.y) = (x, y);
        return best;

        // Of equally distant ones the last is taken.
        void Test(Connection candidate)
        {
            if (conn.isConnectionAllowed(candidate, best.radius)) best = new(candidate, Distance(conn, candidate));
        }
    }

    public void Dispose()
    {
        foreach (var connection in connections.ToArray()) connection.Dispose();
        connections.Clear();
    }

    public static float Distance(Connection a, Connection b)
    {
        double dx = a.x - (double)b.x, dy = a.y - (double)b.y;
        return (float)Math.Sqrt(dx * dx + dy * dy);
    }
}
