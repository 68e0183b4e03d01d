namespace Engine;

/// <summary>Where the program's own files and the user's data lie on this machine.</summary>
public static class ProgramFolders
{
    /// <summary>The folder "assets" beside the program, or that of the repository in which it was built.</summary>
    public static string Assets { get; } = FindAssets(AppContext.BaseDirectory);

    /// <summary>The user's documents; where there is no such folder, the home folder.</summary>
    public static string Documents =>
        new[] { Environment.SpecialFolder.MyDocuments, Environment.SpecialFolder.UserProfile }
            .Select(folder => Environment.GetFolderPath(folder)).FirstOrDefault(Directory.Exists) ?? Environment.CurrentDirectory;

    /// <summary>The place in which this system keeps a program's data for the user; made when missing.</summary>
    public static string UserData(string program)
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return UserData(program, home);
    }

    internal static string UserData(string program, string home)
    {
        try
        {
            if (home.Length > 0) return Directory.CreateDirectory(Path.Combine(home, program)).FullName;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The user's data can't be kept in {home}: {failure.Message}");
        }

        // An account without a home folder, or with one that is closed to it, still gets a place to write to.
        return Directory.CreateDirectory(Path.Combine(Path.GetTempPath(), program)).FullName;
    }

    internal static string FindAssets(string start)
    {
        for (var folder = new DirectoryInfo(start); folder is not null; folder = folder.Parent)
        {
            var assets = Path.Combine(folder.FullName, "assets");
            if (Directory.Exists(assets)) return assets;
        }
        return Path.Combine(start, "assets");
    }
}
