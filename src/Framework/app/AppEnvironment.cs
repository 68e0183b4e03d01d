using System.Diagnostics;
using System.Net.NetworkInformation;
using Engine;
using Tessary.Core;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.Framework;

/// <summary>What the framework needs from the program that it runs in.</summary>
/// <param name="screen">The element that views are shown in, above what scenes put there.</param>
/// <param name="userFolder">Where downloads, preferences and logs are kept.</param>
public sealed class AppEnvironment(FrameLoop loop, SceneHost scenes, Mixer mixer, VisualElement screen, string userFolder)
{
    public static AppEnvironment Current =>
        Existing ?? throw new InvalidOperationException("The framework has no environment yet: install one first.");

    public FrameLoop Loop => loop;

    public SceneHost Scenes => scenes;

    public Mixer Mixer => mixer;

    public VisualElement Screen => screen;

    public string UserFolder => userFolder;

    /// <summary>The read-only files that ship with the app; its bundles lie in "Bundles" there.</summary>
    public string PackageFolder { get; init; } = AppContext.BaseDirectory;

    public Preferences Preferences => field ??= new(Path.Combine(userFolder, "app-preferences.json"));

    public ServiceSettings Services { get; init; } = ServiceSettings.Default;

    /// <summary>The language of the framework's own texts, and of the views that are made from now on.</summary>
    public LocaleLanguage Language { get; set; }

    /// <summary>Shows a web page in the user's browser.</summary>
    public Action<Uri> OpenUrl { get; init; } = url => Process.Start(new ProcessStartInfo(url.AbsoluteUri) { UseShellExecute = true });

    /// <summary>Whether downloads go by cable or Wi-Fi, where they cost nothing.</summary>
    public Func<bool> IsOnLocalNetwork { get; init; } = () => NetworkInterface.GetAllNetworkInterfaces().Any(adapter =>
        adapter is { OperationalStatus: OperationalStatus.Up, NetworkInterfaceType: not NetworkInterfaceType.Loopback }
        && adapter.NetworkInterfaceType is not (NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2));

    /// <summary>True when the app ends because it could not start.</summary>
    public bool HasFailed { get; internal set; }

    /// <summary>Null where only the tasks or the requests are used.</summary>
    internal static AppEnvironment? Existing => ProgramState.Of<State>().Environment;

    /// <summary>Seconds of the program's clock.</summary>
    internal static float Time => (float)MainContext.Current.Clock.Now;

    /// <summary>Makes this the environment of the running program.</summary>
    public void Install() => ProgramState.Of<State>().Environment = this;

    private sealed class State
    {
        public AppEnvironment? Environment { get; set; }
    }
}
