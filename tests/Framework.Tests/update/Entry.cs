using Tessary.Framework;

namespace Scripts.Hotfix;

/// <summary>Makes the tests' own assembly a second host module, which tells itself from the first by its version.</summary>
internal static class Entry
{
    public static void Initialize() { }

    public static int GetVersion() => 2;

    public static void Startup() => MornakFacade.Instance.NavigateView(ViewNavigator.MainView);
}
