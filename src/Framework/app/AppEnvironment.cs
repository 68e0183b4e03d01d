using System.ComponentModel;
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

    /// <summary>Hands an address to the system. Callers go through <see cref="ShowWebPage"/>.</summary>
    public Action<Uri> OpenUrl { get; init; } = url => Process.Start(new ProcessStartInfo(url.AbsoluteUri) { UseShellExecute = true });

    /// <summary>Makes the control behind an <see cref="EmbeddedBrowser"/>. A host that brings one sets this.</summary>
    public Func<IWebView> CreateWebView { get; set; } = () => new SystemBrowser();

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

    /// <summary>Shows a page in the user's browser. Only http and https: for other addresses the system would start a program.</summary>
    /// <returns>False when it is refused or there is no browser; the log says which.</returns>
    public bool ShowWebPage(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? page) || page.Scheme is not ("http" or "https"))
        {
            EngineLog.Warning("Only web pages can be shown.");
            return false;
        }
        try
        {
            OpenUrl(page);
            return true;
        }
        catch (Win32Exception e)
        {
            EngineLog.Warning($"There is no browser to show {page.Host}: {e.Message}");
            return false;
        }
    }

    private sealed class State
    {
        public AppEnvironment? Environment { get; set; }
    }
}
