namespace Tessary.Scenes;

/// <summary>What a screen may ask of the program around its scene.</summary>
/// <param name="Reload">Ends the scene and starts it anew.</param>
internal sealed record SceneShell(UserSettings Settings, Action<SceneStart> Reload, Action Quit);
