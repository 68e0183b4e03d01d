namespace Tessary.Framework;

/// <summary>A package that is loaded when a window first needs it.</summary>
public sealed class UISource(string packageName, Action? cb) : IDisposable
{
    private UIPackageLoader? _loader;

    public string fileName { get; set; } = packageName;

    /// <summary>Also after a failure.</summary>
    public bool loaded { get; private set; }

    /// <param name="callback">Called after a success only.</param>
    public void Load(Action? callback)
    {
        UIPackageLoader? before = _loader;
        _loader = UIPackageLoader.StartLoad(fileName, (isOk, _) =>
        {
            loaded = true;
            if (isOk) (cb + callback)?.Invoke();
        });
        before?.Release();
    }

    public void Cancel() => Dispose();

    public void Dispose()
    {
        _loader?.Release();
        _loader = null;
    }
}
