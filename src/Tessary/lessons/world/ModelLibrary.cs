using Engine;
using Tessary.VM;

namespace Tessary.Simulation3D;

/// <summary>The models that ship with the program. Lessons made elsewhere name others, which get a stand-in.</summary>
internal static class ModelLibrary
{
    private const string Folder = "model/";

    public static Node3D ForCell(string name) => Make(name, standIn: "crate");

    public static Node3D ForSprite(string name) => Make(name, standIn: IsEffect(name) ? "eff_sparkle" : "buddy");

    public static bool IsEffect(string name) => name.StartsWith(SimulationDefine.EffPrefix, StringComparison.Ordinal);

    private static Node3D Make(string name, string standIn)
    {
        Model3D? model = name == RenderedTarget3D.ModelNameFor2DTarget ? null : Load(name) ?? StandIn();
        Node3D made = model?.Instantiate(name) ?? new Node3D(name);
        IDEUtil.SetLayerRecursive(made, SimulationDefine.PlayerLayer);
        return made;

        Model3D? StandIn()
        {
            ScriptLog.Warn($"There is no model {name}; {standIn} stands in for it");
            return Load(standIn);
        }
    }

    /// <summary>Only names in the list of the program's files are found, so no name can lead out of the folder.</summary>
    private static Model3D? Load(string name) => Resources.Default.Load(Folder + name, ResourceKind.Model, file => new Model3D(file));
}
