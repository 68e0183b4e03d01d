using System.Globalization;
using Tessary.Core;

namespace Tessary.Framework;

public sealed partial class AppModule
{
    /// <summary>Ends an app whose first view fails; null once there is one.</summary>
    internal static Action? StartFailed { get => Held.StartFailed; set => Held.StartFailed = value; }

    private static Holdings Held => ProgramState.Of<Holdings>();

    public static string GetLoadingBackgroundUrl() => "texture/background/1.png";

    public static string GetClassCenterBackgroundUrl() => "texture/background/2.png";

    public static string GetLaunchBackgroundUrl() => "texture/background/3.png";

    public static string GetMainBackgroundUrl() => "texture/background/4.png";

    public static string GetLoginBackgroundUrl() => "texture/background/5.png";

    /// <summary>Such as "v1.0.4, Build 4.10.103444", where the build is the date of the bundles.</summary>
    public static string GetVersionString()
    {
        long seconds = ResourceModule.AssetVersion;
        bool isDate = seconds > 0 && seconds < DateTimeOffset.MaxValue.ToUnixTimeSeconds();
        string build = isDate ? TimeSource.FromUnixTime(seconds).ToString("M.d.HHmmss", CultureInfo.InvariantCulture) : "";
        return $"v{AppDefines.AppVersion}, Build {build}";
    }

    /// <summary>The asset stays until it is unloaded.</summary>
    public static async KxTask PreloadAssetAsync(string name)
    {
        if (Held.Assets.ContainsKey(name)) return;
        AssetLoader loader = await AssetLoader.StartLoad(name).Loaded();
        if (!Held.Assets.TryAdd(name, loader)) loader.Release();
    }

    public static void UnloadAsset(string name)
    {
        if (Held.Assets.Remove(name, out AssetLoader? loader)) loader.Release();
    }

    /// <summary>Makes the objects of "template/NAME.template" below <see cref="SceneObject.Root"/>.</summary>
    /// <param name="pushStack">The template stays loaded until <see cref="PopTemplateLoaderStacks"/>.</param>
    public static async KxTask<SceneObject> CreateTemplateInstance(string templateURL, bool pushStack = false)
    {
        AssetLoader loader;
        try
        {
            loader = await AssetLoader.StartLoad($"template/{templateURL}{Bundle.TemplateExtension}").Loaded();
        }
        catch (ResourceLoaderException failure)
        {
            throw new InvalidOperationException("CreateTemplateInstance: " + failure.Message, failure);
        }

        SceneObject? instance = (loader.asset as ObjectTemplate)?.Instantiate();
        if (pushStack && instance != null) Held.Templates.Push(loader);
        else loader.Release();
        instance?.SetParent(SceneObject.Root);
        return instance ?? throw new InvalidOperationException($"CreateTemplateInstance: {templateURL}, instance is null");
    }

    public static void PopTemplateLoaderStacks()
    {
        while (Held.Templates.TryPop(out AssetLoader? loader)) loader.Release();
    }

    /// <param name="progressRatio">The progress that is reported when all is loaded; below 1 none is reported.</param>
    /// <param name="showLoading">Navigates to the loading view, which stays until the host navigates on.</param>
    public static async KxTask ChangeSceneAsync(string sceneName, int progressRatio = 0, bool showLoading = false)
    {
        if (AppEnvironment.Current.Scenes.ActiveScene == sceneName) return;
        MornakFacade facade = MornakFacade.Instance;
        Action<float>? onProgress = null;
        if (progressRatio >= 1)
        {
            if (showLoading) facade.NavigateView(ViewNavigator.LoadingView);
            facade.SendNotificationImmediately(AppEvents.UI_LOADING_TEXT, FrameworkTexts.LoadingScene.Text());
            onProgress = part => facade.SendNotificationImmediately(AppEvents.UI_LOADING_PROGRESS, (int)(progressRatio * part));
        }

        await SceneLoader.StartLoad($"{sceneName}/{sceneName}", null, onProgress).WaitForCompletion();
    }

    /// <summary>Completes when the screen has been drawn once.</summary>
    public static async KxTask<UIBootstrap> ShowBootstrap()
    {
        await UIModule.PreloadPackageAsync("Common");
        UIObject screen = await UIModule.GetObjectAsync("Bootstrap.Bootstrap");
        var view = new UIBootstrap(screen, AppDefines.AppVersion);
        view.SetBackground(GetLaunchBackgroundUrl());
        screen.AddToStage(fullscreen: true);
        Held.Bootstrap = screen;
        await new WaitForUpdate().AsTask();
        return view;
    }

    /// <summary>For the host module to call when its first view is up.</summary>
    public static void HideBootstrap()
    {
        Held.Bootstrap?.Dispose();
        Held.Bootstrap = null;
        StartFailed = null;
    }

    private sealed class Holdings
    {
        public Dictionary<string, AssetLoader> Assets { get; } = [];

        public Stack<AssetLoader> Templates { get; } = [];

        public UIObject? Bootstrap { get; set; }

        public Action? StartFailed { get; set; }
    }
}
