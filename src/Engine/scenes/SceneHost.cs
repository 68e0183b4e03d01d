namespace Engine;

/// <summary>The program's scenes by name, and the components of the open one and of those that outlive it.</summary>
public sealed class SceneHost : IDisposable
{
    private readonly Dictionary<string, Scene> _scenes = [];
    private readonly List<Component> _components = [];
    private readonly List<Component> _taking = [];
    private readonly FrameLoop _loop;
    private CancellationTokenSource? _loading;

    public SceneHost(FrameLoop loop)
    {
        _loop = loop;
        loop.SceneUpdates.Add(Update);
        loop.LateUpdates.Add(LateUpdate);
        loop.FocusChanged += OnFocusChanged;
        if (MainContext.TryGetCurrent(out var context)) context.Scenes = this;
    }

    /// <summary>The scenes of the running program; null where there are none.</summary>
    public static SceneHost? Current => MainContext.TryGetCurrent(out var context) ? context.Scenes : null;

    /// <summary>Name of the open scene, empty before the first.</summary>
    public string ActiveScene { get; private set; } = "";

    /// <param name="open">Adds the scene's components.</param>
    /// <param name="prepare">Loads what they need while the scene before is still open, and reports 0 to 1.</param>
    public void Register(
        string name, Action<SceneHost> open, Func<IProgress<float>, CancellationToken, Task>? prepare = null) =>
        _scenes[name] = new Scene(open, prepare);

    public bool Has(string name) => _scenes.ContainsKey(name);

    /// <summary>
    /// Replaces the open scene, in a later frame at the earliest. A load that another one overtakes is cancelled.
    /// </summary>
    /// <param name="progress">Receives 0 to 1, 1 when the new scene is open.</param>
    public Task Load(string name, IProgress<float>? progress = null)
    {
        var scene = SceneOf(name);
        _loading?.Cancel();
        _loading = new CancellationTokenSource();
        return Load(name, scene, progress, _loading.Token);
    }

    /// <summary>Adds the components of another scene to the open one.</summary>
    public async Task LoadBeside(string name, IProgress<float> progress)
    {
        var scene = SceneOf(name);
        if (scene.Prepare is not null) await scene.Prepare(progress, CancellationToken.None);
        scene.Open(this);
        progress.Report(1);
    }

    /// <summary>Adds a component to the open scene and wakes it.</summary>
    public T Add<T>(T component) where T : Component => Add(component, ActiveScene);

    /// <summary>Adds a component that stays when scenes change.</summary>
    public T AddLasting<T>(T component) where T : Component => Add(component, null);

    /// <summary>The first component of this type and, if given, this name; null when there is none.</summary>
    public T? Find<T>(string? name = null) where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found && (name is null || component.Name == name)) return found;
        }
        return null;
    }

    public IEnumerable<T> FindAll<T>() => _components.OfType<T>();

    /// <summary>Calls <see cref="Component.Quit"/> on all components, then destroys them.</summary>
    public void Dispose()
    {
        _loading?.Cancel();
        _loop.SceneUpdates.Remove(Update);
        _loop.LateUpdates.Remove(LateUpdate);
        _loop.FocusChanged -= OnFocusChanged;
        foreach (var component in _components.ToArray()) component.Run(static c => c.Quit());
        // A scene still needs what outlives scenes.
        foreach (var component in _components.OrderBy(component => component.SceneName is null).ToArray()) component.Destroy();
    }

    internal void Forget(Component component) => _components.Remove(component);

    private Scene SceneOf(string name) =>
        _scenes.GetValueOrDefault(name) ?? throw new ArgumentException($"There is no scene named \"{name}\".", nameof(name));

    private async Task Load(string name, Scene scene, IProgress<float>? progress, CancellationToken cancel)
    {
        progress ??= new Progress<float>();
        // The caller is usually a component of the scene that now ends: let it finish its frame.
        await Wait.NextFrame(cancel);
        if (scene.Prepare is not null) await scene.Prepare(progress, cancel);
        cancel.ThrowIfCancellationRequested();

        foreach (var component in _components.ToArray())
        {
            if (component.SceneName is not null) component.Destroy();
        }
        ActiveScene = name;
        scene.Open(this);
        progress.Report(1);
    }

    private T Add<T>(T component, string? sceneName) where T : Component
    {
        if (component.Scenes is not null || component.IsDestroyed)
            throw new InvalidOperationException($"{component.Name} was added before.");
        component.Scenes = this;
        component.SceneName = sceneName;
        _components.Add(component);
        component.Run(static c => c.Wake());
        return component;
    }

    private void Update() => TakeTurns(static component => component.TakeTurn());

    private void LateUpdate() => TakeTurns(static component => component.LateUpdate());

    private void OnFocusChanged(bool hasFocus) => TakeTurns(component => component.Pause(!hasFocus));

    // Components may add and destroy others meanwhile; new ones begin in the next frame.
    private void TakeTurns(Action<Component> turn)
    {
        _taking.AddRange(_components);
        foreach (var component in _taking)
        {
            if (!component.IsDestroyed) component.Run(turn);
        }
        _taking.Clear();
    }

    private sealed record Scene(Action<SceneHost> Open, Func<IProgress<float>, CancellationToken, Task>? Prepare);
}
