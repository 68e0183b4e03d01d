namespace Toolkit;

/// <summary>Where the toolkit reports what went wrong without stopping: exceptions in handlers, faulty sheets and documents.</summary>
public static class Faults
{
    /// <summary>Set by the program to bring warnings into its log.</summary>
    public static Action<string> Warn { get; set; } = Console.Error.WriteLine;

    internal static void Report(Exception fault) => Warn(fault.ToString());
}
