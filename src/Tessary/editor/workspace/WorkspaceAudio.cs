namespace Tessary.Blockwork;

/// <summary>Sound hooks of a workspace. They have no effect: the gestures play the editor's sounds themselves.</summary>
internal sealed class WorkspaceAudio(WorkspaceSVG? parent) : IDisposable
{
    public WorkspaceSVG? parentWorkspace { get; private set; } = parent;

    public Dictionary<string, object>? soundDB { get; private set; } = [];

    public void Load(string[] fileNames, string name) { }

    public void Preload() { }

    public void Play(string name, float optVolume = 1) { }

    public void Dispose() => (parentWorkspace, soundDB) = (null, null);
}
