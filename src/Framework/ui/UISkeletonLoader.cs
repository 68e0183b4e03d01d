/*
 * Loads a template, makes a scene object of it and sets that as the content of a
 * UIAnimationLoader. LoadSkeleton returns at once while Load goes on by itself, so Dispose can
 * come in between; Load therefore checks after its wait whether the loader is still there.
 */
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Shows an animated template from the bundles in a view. Templates stay loaded.</summary>
public sealed class UISkeletonLoader : IDisposable
{
    /// <summary>
    /// Null once disposed, which is how a running Load learns of it.
    /// </summary>
    private UIAnimationLoader? _loader;
    private SceneObject? _skeleton;

    private UISkeletonLoader(UIAnimationLoader loader) => _loader = loader;

    /// <summary>Null while nothing is shown.</summary>
    public SkeletonAnimation? SkeletonAnimation => _skeleton?.animation;

    public static UISkeletonLoader LoadSkeleton(UIAnimationLoader loader, string res, float scale = 1, Action<SceneObject>? onLoad = null)
    {
        var skeleton = new UISkeletonLoader(loader);
        skeleton.Load(res, scale, onLoad).Coroutine();
        return skeleton;
    }

    public void Dispose()
    {
        // The content is cleared only if a skeleton was set here.
        if (_skeleton != null) _loader?.SetContent(null);
        _skeleton?.Destroy();
        (_loader, _skeleton) = (null, null);
    }

    private async KxVoid Load(string res, float scale, Action<SceneObject>? onLoad)
    {
        Dictionary<string, ObjectTemplate?> templates = ProgramState.Of<State>().Templates;
        if (!templates.ContainsKey(res))
        {
            AssetLoader loaded = await AssetLoader.StartLoad(res).Loaded();
            // Two loads of one name can wait side by side: the first to finish keeps its asset,
            // the other releases its own. An asset of another type is stored as null, and later
            // calls then show nothing.
            if (_loader is null || !templates.TryAdd(res, loaded.asset as ObjectTemplate)) loaded.Release();
        }

        // The loader is tested first, since after a Dispose the name may have no entry.
        if (_loader is null || templates[res] is not { } template) return;
        _skeleton = template.Instantiate();
        _skeleton.localScale = new(scale, scale, 1);
        _loader.SetContent(_skeleton);
        onLoad?.Invoke(_skeleton);
    }

    private sealed class State
    {
        public Dictionary<string, ObjectTemplate?> Templates { get; } = [];
    }
}
