using Tessary.VM;

namespace Tessary.Scenes;

internal sealed partial class Context
{
    /// <summary>Null in a player, where nothing is edited.</summary>
    public IEditorPanels? editorPanels { get; set; }

    /// <summary>Null in a player.</summary>
    public IToolbox? toolbox { get; set; }
}
