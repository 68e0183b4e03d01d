/*
 * Loads a scene's bundle through a held AssetLoader, then has the program's SceneHost open the
 * scene. Progress joins both phases, and the caller's callback sees only its rising values. At the
 * end HandOver settles ownership: the loader of an opened scene stays in the shared State as
 * current until the next success releases it, while a failed one releases itself.
 */
using System.Collections;
using Engine;
using Tessary.Core;

namespace Tessary.Framework;

public enum LoadSceneMode { Single, Additive }

/// <summary>
/// Opens one of the program's scenes once its bundle is there. Don't release it: that is done when the next scene has opened,
/// or when it fails.
/// </summary>
public sealed class SceneLoader : AbstractResourceLoader, IProgress<float>
{
    private AssetLoader? _assetLoader;
    private Action<float>? _onProgress;
    /// <summary>
    /// The last value given to the callback. It starts below 0 so that a first value of 0 gets
    /// through; progress itself also takes values that are not higher.
    /// </summary>
    private float _reported = -1;

    /// <summary>The loader of the scene that was opened last.</summary>
    public static SceneLoader? current => ProgramState.Of<State>().Current;

    public string sceneName => Path.GetFileNameWithoutExtension(url);

    public override int loadedBytes => _assetLoader?.loadedBytes ?? 0;

    /// <param name="onProgress">Gets growing values from 0 to 1.</param>
    public static SceneLoader StartLoad(
        string URL, Action<bool>? callback = null, Action<float>? onProgress = null,
        LoadSceneMode mode = LoadSceneMode.Single, bool asyncMode = true)
    {
        SceneLoader loader = CreateLoader<SceneLoader>($"scene/{URL}{Bundle.SceneExtension}", OutcomeTo(callback), true, asyncMode, mode);
        loader._onProgress = onProgress;
        loader.AddCallback((isOk, _) => loader.HandOver(isOk));
        return loader;
    }

    /// <summary>
    /// The opening is the second half: a host value of 0.4 is reported as 0.7.
    /// </summary>
    void IProgress<float>.Report(float value) => Report(0.5f + value / 2);

    protected override void OnCreate(object? initArg) => Run(Load(initArg is LoadSceneMode.Additive));

    protected override void OnDispose() => InternalLog.Trace("Dispose SceneLoader: {0}", sceneName);

    private IEnumerator Load(bool isAdditive)
    {
        AssetLoader loader = _assetLoader = Hold(AssetLoader.StartLoad(url, null, isAsyncMode));
        while (!loader.isCompleted)
        {
            Report(loader.progress * (isAsyncMode ? 0.5f : 0.9f));
            yield return null;
        }

        SceneHost scenes = AppEnvironment.Current.Scenes;
        // The asset of a scene is only its bundle, so the host must also know the scene by its
        // file name.
        if (loader.asset is null || !scenes.Has(sceneName))
        {
            Fail("Load Scene Failed: " + url);
            yield break;
        }

        Task opening = isAdditive ? scenes.LoadBeside(sceneName, this) : scenes.Load(sceneName, this);
        while (!opening.IsCompleted) yield return null;
        // A cancelled task has no Exception, hence the null checks in the message.
        if (opening.IsCompletedSuccessfully) Finish(loader);
        else Fail($"The scene {sceneName} could not be opened. {opening.Exception?.InnerException}");
    }

    private void Report(float value)
    {
        progress = value;
        if (value <= _reported || _onProgress is null) return;
        _reported = value;
        _onProgress(value);
    }

    /// <summary>
    /// The previous loader is released before Current changes, since afterwards current would be
    /// this one.
    /// </summary>
    private void HandOver(bool isOk)
    {
        (isOk ? current : this)?.Release();
        if (isOk) ProgramState.Of<State>().Current = this;
    }

    private sealed class State
    {
        public SceneLoader? Current { get; set; }
    }
}
