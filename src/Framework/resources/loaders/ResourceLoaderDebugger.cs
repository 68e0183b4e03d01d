/*
 * Shows a loader as a scene object whose name follows the loader's desc and which is removed when
 * the loader raises disposeEvent.
 */
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Mirrors a live loader below <see cref="SceneObject.Root"/>. Loaders get one while a debugger is attached.</summary>
public sealed class ResourceLoaderDebugger(AbstractResourceLoader loader)
{
    private const string Group = "ResourceLoaderDebuger";

    public AbstractResourceLoader TheLoader => loader;

    public int RefCount => loader.refCount;

    /// <summary>
    /// Until the load ends finishTime is still 0, so a start at 12 would give -12; 0 is shown
    /// instead.
    /// </summary>
    public float FinishUsedTime => loader.isCompleted ? loader.usedTime : 0;

    public static ResourceLoaderDebugger Create(string type, AbstractResourceLoader loader)
    {
        var mirror = new SceneObject($"{type}:{loader.url} {loader.desc}");
        DebuggerObjectTool.SetParent(Group, type, mirror);
        loader.setDescEvent += desc => mirror.name = $"{type}:{loader.url} {desc}";
        loader.disposeEvent += () => DebuggerObjectTool.RemoveFromParent(Group, type, mirror);
        return new ResourceLoaderDebugger(loader);
    }
}
