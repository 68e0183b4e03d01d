namespace TestKit;

/// <summary>The program's assets as the tests see them: copied beside the test assembly.</summary>
public static class AssetFolder
{
    public static string Path { get; } = System.IO.Path.Combine(AppContext.BaseDirectory, "assets");
}
