using Engine;
using Tessary.IDEGUI;

namespace Tessary.Scenes;

internal sealed partial class Context
{
    /// <summary>Null while the scene runs without a screen.</summary>
    public UIManager? uiManager { get; set; }

    /// <summary>Keys and buttons as they are in this frame; null without a window.</summary>
    public InputState? input { get; set; }
}
