namespace Tessary.Scenes;

/// <summary>What a screen may ask of the program around its scene.</summary>
/// <param name="StartWith">How a file starts that takes the place of the open project.</param>
/// <param name="Reload">Ends the scene and starts it anew.</param>
/// <param name="BelongsToApp">An app has opened the editor and keeps the work.</param>
internal sealed record SceneShell(
    UserSettings Settings, Func<string, SceneStart> StartWith, Action<SceneStart> Reload, Action Quit, bool BelongsToApp);
