/*
 * Holds the place, rotation and scale of one map cell apart from the model that shows it. Create
 * and Update only take values from a MapInfo; the model doesn't move until PlaceModel is called,
 * which does nothing while gameObect is null.
 */
using System.Numerics;
using Engine;
using static Tessary.Lessons.GameConsts;

namespace Tessary.Simulation3D;

/// <summary>One cell of the map with its model.</summary>
internal sealed class SimulationGridData(string name)
{
    public string modeName { get; } = name;

    /// <summary>In stage units.</summary>
    public Vector3 position { get; private set; }

    public Quaternion rotaion { get; private set; }

    public Vector3 scale { get; private set; }

    /// <summary>Null until it is loaded.</summary>
    public Node3D? gameObect { get; set; }

    public static SimulationGridData Create(MapInfo info)
    {
        var cell = new SimulationGridData(info.modeName);
        cell.Update(info);
        return cell;
    }

    /// <summary>
    /// Leaves modeName and the model as they are, even if the info names another model.
    /// </summary>
    public void Update(MapInfo info) => (position, rotaion, scale) = (info.position, Node3D.Euler(info.rotaion), info.scale);

    public void PlaceModel()
    {
        if (gameObect is not { } model) return;
        (model.Position, model.Rotation, model.Scale) = (Simulation3DMap.Convert2DTo3DPosition(position), rotaion, scale);
    }
}
