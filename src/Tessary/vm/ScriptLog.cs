namespace Tessary.VM;

/// <summary>Where running scripts report trouble. The program's log listens to it.</summary>
internal static class ScriptLog
{
    public static event Action<string>? Warned;

    public static event Action<string>? Failed;

    public static void Warn(string message) => Warned?.Invoke(message);

    public static void Error(string message) => Failed?.Invoke(message);
}
