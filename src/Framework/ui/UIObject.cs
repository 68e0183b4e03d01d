/*
 * Turns a name such as "Hints.Common" into a component on the stage. StartLoad asks for the
 * package, its callback runs Build, and Build makes the component and announces it; Dispose undoes
 * both and leaves the object ready for another StartLoad. Two fields carry the state: a loader
 * means that loading was started, a component that it succeeded.
 */
namespace Tessary.Framework;

/// <summary>One view. It loads its package when asked to, and keeps it until it is disposed.</summary>
public class UIObject : IDisposable
{
    /// <summary>
    /// Stays set after a failed load too, so StartLoad tries again only after Dispose.
    /// </summary>
    private UIPackageLoader? _loader;
    private bool _isDisposed;

    /// <param name="viewName">Component and package, joined by a dot: "Hints.Common".</param>
    public UIObject(string viewName)
    {
        // The last dot counts: "A.B.Common" gives the name "A.B" and the package "Common".
        int dot = viewName.LastIndexOf('.');
        if (dot < 0) throw new ArgumentException($"UIObject: invalid view name '{viewName}'");
        (ViewName, Name, PackageName) = (viewName, viewName[..dot], viewName[(dot + 1)..]);
    }

    public event Action<UIObject>? onCreate;

    public event Action<UIObject>? onDestroy;

    public event Action<UIObject>? onShown;

    public event Action<UIObject>? onHide;

    public string ViewName { get; }

    public string Name { get; }

    public string PackageName { get; }

    /// <summary>Null before the package has loaded, and once disposed.</summary>
    public UIComponent? Component { get; private set; }

    public bool Initialized => Component != null;

    /// <summary>With or without success.</summary>
    public bool LoadCompleted => _loader is { isCompleted: true };

    public bool Batching
    {
        // Without a component this reads false, and a value set then is dropped, not kept for
        // later.
        get => Component is { batching: true };
        set => Component?.batching = value;
    }

    internal bool IsLoading => _loader is { isCompleted: false };

    /// <summary>Names that begin with "Popup" and "MsgBox" give those kinds.</summary>
    /// <param name="args">Title and prompt of a message box.</param>
    public static UIObject Create(string viewName, object?[]? args = null)
    {
        if (viewName.StartsWith("Popup", StringComparison.OrdinalIgnoreCase)) return new UIPopup(viewName);
        if (!viewName.StartsWith("MsgBox", StringComparison.OrdinalIgnoreCase)) return new UIObject(viewName);
        // Both must be non-null strings; further entries are ignored, and anything else gives the
        // default texts.
        return args is [string title, string prompt, ..]
            ? new UIMsgBox(viewName, title, prompt)
            : new UIMsgBox(viewName, "unnamed", "here is a prompt.");
    }

    public void StartLoad()
    {
        if (_loader != null) return;
        _isDisposed = false;
        // The field is set before the callback is added, because the callback compares against it.
        UIPackageLoader loader = _loader = UIPackageLoader.StartLoad(PackageName);
        loader.AddCallback((isOk, _) =>
        {
            // After Dispose, or Dispose and a new StartLoad, the field no longer holds this
            // loader, so a late callback builds nothing.
            if (isOk && _loader == loader && !Initialized) Build();
        });
    }

    public void AddToStage(bool fullscreen = false)
    {
        if (Component is null) InternalLog.Error("UIObject.AddToStage(): not initialized." + ViewName);
        else Component.AddToStage(fullscreen);
    }

    public void RemoveFromStage()
    {
        if (Component is null) InternalLog.Error("UIObject.RemoveFromStage(): not initialized." + ViewName);
        else Component.RemoveFromStage();
    }

    /// <summary>It can be loaded again afterwards.</summary>
    public virtual void Dispose()
    {
        if (_isDisposed) return;
        // Set before the handlers run, so one that calls Dispose again returns at once. They still
        // find the component in place.
        _isDisposed = true;
        onDestroy?.Invoke(this);
        Component?.Dispose();
        _loader?.Release();
        (Component, _loader) = (null, null);
    }

    internal Exception InitializeError() => new InvalidOperationException($"{PackageName}.{Name} is initialize error.");

    protected virtual UIComponent? CreateComponent() => UIPackage.CreateObject(PackageName, Name);

    private void Build()
    {
        Component = CreateComponent();
        // The view then counts as LoadCompleted but not Initialized.
        if (Component is null)
        {
            InternalLog.Error("UIObject.CreateComponent() error." + ViewName);
            return;
        }

        // Linked before onCreate, so a handler there that puts the view on stage also raises
        // onShown.
        Component.onAddedToStage.Add(() => onShown?.Invoke(this));
        Component.onRemovedFromStage.Add(() => onHide?.Invoke(this));
        onCreate?.Invoke(this);
    }
}
