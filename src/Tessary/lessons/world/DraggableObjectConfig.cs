using System.Numerics;
using Tessary.Core;

namespace Tessary.Simulation3D;

internal enum eDragPlane { XZ, XY, YZ }

/// <summary>The plane in which models are dragged.</summary>
internal static class DraggableObjectConfig
{
    public static eDragPlane DragPlane { get => SceneState.Of<State>().Plane; set => SceneState.Of<State>().Plane = value; }

    /// <summary>The axis along which a drag changes nothing.</summary>
    public static Vector3 Normal => DragPlane switch
    {
        eDragPlane.XY => Vector3.UnitZ,
        eDragPlane.YZ => Vector3.UnitX,
        _ => Vector3.UnitY,
    };

    public static Plane GetDragPlane(Vector3 point) => new(Normal, -Vector3.Dot(Normal, point));

    private sealed class State
    {
        public eDragPlane Plane { get; set; }
    }
}
