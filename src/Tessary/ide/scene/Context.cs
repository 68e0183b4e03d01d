namespace Tessary.Scenes;

/// <summary>The services of one scene. Each subject adds its own in a file of its name.</summary>
internal sealed partial class Context;
