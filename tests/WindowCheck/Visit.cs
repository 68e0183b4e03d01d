namespace WindowCheck;

/// <summary>One user with an empty home, who may start the program several times.</summary>
internal sealed class Visit(string executable) : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("visit").FullName;
    private RunningProgram? _running;

    /// <summary>The one project that the user has saved.</summary>
    public string SavedFile => Directory.GetFiles(_home, "*.sb3", SearchOption.AllDirectories) is [var file]
        ? file
        : throw new CheckException("There is not exactly one saved project.");

    /// <summary>Closes the program if it runs, and starts it.</summary>
    public RunningProgram Start(params string[] arguments)
    {
        _running?.Close();
        _running?.Dispose();
        _running = null;
        return _running = new RunningProgram(executable, _home, arguments);
    }

    public void End(string picture)
    {
        RunningProgram.SavePicture(picture);
        _running?.End();
    }

    /// <param name="stem">The path of the files, without an extension.</param>
    public void KeepEvidence(string stem)
    {
        RunningProgram.SavePicture(stem + ".png");
        if (_running?.LastScreen is { } screen) File.WriteAllText(stem + ".txt", screen.Outline());
    }

    public void Dispose()
    {
        _running?.Dispose();
        Directory.Delete(_home, recursive: true);
    }
}
