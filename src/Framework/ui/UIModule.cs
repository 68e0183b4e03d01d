using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Keeps one object for each view and the packages that are loaded ahead, and shows message boxes.</summary>
[MornakModule("UIModule", -8000)]
public sealed class UIModule : MornakModule, IRequestPrompts
{
    public static bool viewBatching { get => Shared.ViewBatching; set => Shared.ViewBatching = value; }

    private static State Shared => ProgramState.Of<State>();

    /// <summary>Nothing is loaded yet.</summary>
    public static UIObject GetObject(string viewName, object?[]? args = null) =>
        Shared.Objects.TryGetValue(viewName, out UIObject? known) ? known : Shared.Objects[viewName] = UIObject.Create(viewName, args);

    /// <summary>The object, ready to be shown.</summary>
    public static async KxTask<UIObject> GetObjectAsync(string viewName, object?[]? args = null)
    {
        UIObject view = GetObject(viewName, args);
        await view.WaitForInitialization();
        return view;
    }

    /// <summary>Does nothing unless an object of its name is kept here.</summary>
    public static void DisposeObject(UIObject obj)
    {
        if (Shared.Objects.Remove(obj.ViewName)) obj.Dispose();
    }

    public static void DisposeAll()
    {
        foreach (UIObject view in Shared.Objects.Values.ToArray()) view.Dispose();
        foreach (UIPackageLoader loader in Shared.Packages.Values) loader.Release();
        Shared.Packages.Clear();
        ResourceModule.Collect();
    }

    public static void UnloadPackage(string name)
    {
        if (Shared.Packages.Remove(name, out UIPackageLoader? loader)) loader.Release(now: true);
    }

    public static UIPackageLoader? FindPackage(string name) => Shared.Packages.GetValueOrDefault(name);

    /// <summary>The package stays until it is unloaded.</summary>
    public static async KxTask PreloadPackageAsync(string name)
    {
        if (Shared.Packages.ContainsKey(name)) return;
        UIPackageLoader loader = await UIPackageLoader.StartLoad(name).Loaded();
        if (!Shared.Packages.TryAdd(name, loader)) loader.Release();
    }

    /// <summary>Loads all at once; fails as the first in the list does that fails.</summary>
    public static async KxTask PreloadPackagesAsync(IEnumerable<string> packageNames)
    {
        foreach (KxTask load in packageNames.Select(PreloadPackageAsync).ToArray()) await load;
    }

    /// <summary>There is one box of each type: whoever asks while it is open gets the same answer.</summary>
    /// <returns>A <see cref="MsgBoxResult"/>.</returns>
    public static KxTask<int> MsgBox(string title, string prompt, MsgBoxType type = MsgBoxType.OkOnly, string specialType = "default")
    {
        string viewName = type switch
        {
            MsgBoxType.OkOnly => "MsgBox.Common",
            MsgBoxType.OkCancel_custom => "MsgBoxOkCancel_custom.Common",
            _ => "MsgBoxOkCancel.Common",
        };
        var box = (UIMsgBox)GetObject(viewName);
        box.SetContent(title, prompt, specialType);
        return box.ShowModal();
    }

    public static void ShowModalWait() => UIRoot.Instance.ShowModalWait();

    public static void CloseModalWait() => UIRoot.Instance.CloseModalWait();

    public override void Initialize()
    {
        UIPackage.RegisterFont("Fonts/BANCOITCSTD-HEAVY");
        UIPackage.RegisterFont("Fonts/SourceHanSansCN-Bold");
        PopupWindow.Initialize();
        HttpRequest.Instance.Prompts = this;
    }

    public override void Shutdown() { }

    void IRequestPrompts.ShowModalWait() => ShowModalWait();

    void IRequestPrompts.CloseModalWait() => CloseModalWait();

    KxTask IRequestPrompts.ShowNetworkError() =>
        MsgBox(FrameworkTexts.NetworkError.Text(), FrameworkTexts.CheckNetwork.Text(), MsgBoxType.OkOnly, "networkError");

    private sealed class State
    {
        public bool ViewBatching { get; set; } = true;

        public Dictionary<string, UIPackageLoader> Packages { get; } = [];

        public Dictionary<string, UIObject> Objects { get; } = [];
    }
}
