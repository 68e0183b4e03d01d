using Tessary.Projects;
using Tessary.Proxy;

namespace Tessary.Scenes;

internal sealed partial class Context
{
    public CloudDataManager cloudDataManager { get; set; } = new();

    /// <summary>Teachers see and edit what lessons hide from children.</summary>
    public bool isTeacherMode { get; set; } = IDEProxy.IsTeacherMode;

    /// <summary>Lessons are played as levels on a grid.</summary>
    public bool isChallengeMode { get; set; } = IDEProxy.IsChallengeMode;

    /// <summary>The blocks that the palette offers; a new object for each project.</summary>
    public BlockWhiteList whiteList { get; set; } = new();

    /// <summary>What the open project holds besides its targets and monitors.</summary>
    public ProjectExtras projectExtras { get; set; } = new();
}
