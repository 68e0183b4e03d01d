using System.Numerics;
using Engine;
using Tessary.Simulation3D;
using Tessary.VM;

namespace Tessary.Lessons;

/// <summary>How a project steers the 3D scene: through variables of these names, which it makes itself.</summary>
internal sealed partial class GameConsts
{
    public const string StageID = "#stage_id*", CameraMode = "#camera_mode*", Map = "#map*";
    public const string ModelID = "#model_id*", Action = "#action*", ActionLoop = "#action_loop*";
    public const string Z = "#z*";
    public const string RotationX = "#rotation_x*", RotationY = "#rotation_y*", RotationZ = "#rotation_z*";
    public const string ScaleX = "#scale_x*", ScaleY = "#scale_y*", ScaleZ = "#scale_z*";

    private const int MapSide = 12; // cells
    private const float MapCell = 30, FirstCellCentre = -165; // stage units

    private Target? _stage;

    public enum CameraModeEnum { TopView, VerticalView, SideView }

    public enum MapAction { Add, Remove, Change }

    /// <summary>One cell of the 3D map.</summary>
    /// <param name="position">In stage units.</param>
    /// <param name="rotaion">In degrees.</param>
    public sealed record MapInfo(string modeName, Vector3 position, Vector3 rotaion, Vector3 scale);

    public CameraModeEnum CurrentCameraMode =>
        _stage?.GetVariable(CameraMode, Variable.SCALAR_TYPE)?.value.IntValue == (int)CameraModeEnum.SideView
            ? CameraModeEnum.SideView
            : CameraModeEnum.VerticalView;

    private bool IsSideView => CurrentCameraMode == CameraModeEnum.SideView;

    public static void OnMapChanged(int index, MapInfo? info, MapAction action) =>
        Simulation3DMap.OnChangeMapData(index, info, action).Forget();

    public static void ClearMap() => Simulation3DMap.ClearMapData();

    public void SetStage(Target? stage) => _stage = stage;

    public Vector3 TransformTargetPosition(RenderedTarget3D target) =>
        Arrange((float)target.X, (float)target.Y, target.GetVariableFloat(Z, 0));

    public Vector3 TransformTargetRotaion(RenderedTarget3D target)
    {
        float x = target.GetVariableFloat(RotationX, 0), y = target.GetVariableFloat(RotationY, 0);
        float z = target.GetVariableFloat(RotationZ, 0);
        return IsSideView ? new(x, y + 180, z - 90) : new(x, z, y);
    }

    public Vector3 TransformTargetScale(RenderedTarget3D target)
    {
        var (x, y, z) = (target.GetVariableFloat(ScaleX, 100), target.GetVariableFloat(ScaleY, 100), target.GetVariableFloat(ScaleZ, 100));
        return (IsSideView ? new Vector3(x, y, z) : new Vector3(x, z, y)) / 100;
    }

    /// <summary>The map is a stack of square layers, the first of which lies just below the sprites' feet.</summary>
    public Vector3 GetPositionFromIndex(int index)
    {
        var (layer, inLayer) = Math.DivRem(index, MapSide * MapSide);
        var (row, column) = Math.DivRem(inLayer, MapSide);
        return Arrange(FirstCellCentre + column * MapCell, FirstCellCentre + row * MapCell, (layer - 1) * MapCell);
    }

    /// <summary>Null for an empty name.</summary>
    public MapInfo? MakeMapInfo(string name, int index) =>
        name.Length == 0 ? null : new(name, GetPositionFromIndex(index), new(0, IsSideView ? 90 : 0, 0), Vector3.One);

    /// <summary>Null for a project without a map.</summary>
    public MapInfo?[]? InitMap() => _stage?.GetVariable(Map, Variable.LIST_TYPE)?.value.ListValue
        ?.Select((item, index) => MakeMapInfo(item.StringValue, index)).ToArray();

    /// <summary>The stage is the floor of the scene, or seen from the side its back wall.</summary>
    private Vector3 Arrange(float x, float y, float offStage) => IsSideView ? new(x, y, -offStage) : new(x, offStage, y);
}
