namespace Engine;

/// <summary>
/// A part of a scene that takes its turn in every frame. What it awaits with <see cref="Lifetime"/> is cancelled
/// when it is destroyed.
/// </summary>
public abstract class Component
{
    private readonly CancellationTokenSource _lifetime = new();
    private bool _hasStarted;

    protected Component() => Name = GetType().Name;

    public string Name { get; set; }

    /// <summary>The scenes it was added to; null before that and after its end.</summary>
    public SceneHost? Scenes { get; internal set; }

    /// <summary>Its scenes, for code that runs only while the component is in one, such as <see cref="Start"/>.</summary>
    protected SceneHost AttachedScenes => Scenes ?? throw new InvalidOperationException($"{Name} is in no scene.");

    public CancellationToken Lifetime => _lifetime.Token;

    public bool IsDestroyed => _lifetime.IsCancellationRequested;

    /// <summary>The scene it goes with; null when it outlives them all.</summary>
    internal string? SceneName { get; set; }

    public void Destroy()
    {
        if (IsDestroyed) return;
        Run(static c => c._lifetime.Cancel());
        if (Scenes is not { } scenes) return;
        scenes.Forget(this);
        Run(static c => c.OnDestroy());
        Scenes = null;
    }

    /// <summary>From now on it stays when scenes change.</summary>
    public void OutliveScenes() => SceneName = null;

    /// <summary>Runs once, when it is added.</summary>
    public virtual void Wake() { }

    /// <summary>Runs once, before the first update.</summary>
    public virtual void Start() { }

    public virtual void Update() { }

    public virtual void LateUpdate() { }

    /// <summary>The window has lost or regained the user's attention.</summary>
    public virtual void Pause(bool isPaused) { }

    /// <summary>The program ends; <see cref="OnDestroy"/> follows.</summary>
    public virtual void Quit() { }

    public virtual void OnDestroy() { }

    internal void TakeTurn()
    {
        if (!_hasStarted)
        {
            _hasStarted = true;
            Run(static component => component.Start());
        }
        if (!IsDestroyed) Update();
    }

    /// <summary>A failing component doesn't hold up the others.</summary>
    internal void Run(Action<Component> step)
    {
        try
        {
            step(this);
        }
        catch (Exception failure)
        {
            EngineLog.Error(failure, $"{Name} failed");
        }
    }
}
