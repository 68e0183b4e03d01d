using Tessary.Core;

namespace Tessary.Framework;

/// <summary>The switches that the app was built with, for the host module.</summary>
public static class SymbolDefines
{
    public static HashSet<string> defines => ProgramState.Of<State>().Defines;

    public static void Init() =>
        defines.UnionWith(["NO_NATIVE_CUSTOM_KEYBOARD", "UI_TEXT_SHAPING", "HOTFIX_RUNTIME", "HOTFIX_NO_DEBUGGER", "NO_CRASH_REPORT"]);

    public static bool Has(string d) => defines.Contains(d);

    private sealed class State
    {
        public HashSet<string> Defines { get; } = [];
    }
}
