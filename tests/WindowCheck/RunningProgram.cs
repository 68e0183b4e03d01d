using System.Diagnostics;
using System.IO.Pipes;
using System.Numerics;
using System.Text.Json;

namespace WindowCheck;

/// <summary>The real program in its window. Input goes through the X server, as a user's does; the probe says where things are.</summary>
internal sealed class RunningProgram : IDisposable
{
    private const int PatienceMs = 45_000, PollMs = 150;

    private readonly Process _process;
    private readonly Task<string> _errors;
    private readonly NamedPipeClientStream _probe;
    private readonly StreamReader _answers;
    private readonly string _window;

    /// <param name="home">The user's folder.</param>
    public RunningProgram(string executable, string home, params string[] arguments)
    {
        var start = new ProcessStartInfo(executable, arguments) { RedirectStandardError = true, RedirectStandardOutput = true };
        start.WorkingDirectory = home;
        start.Environment["DOTNET_STARTUP_HOOKS"] = typeof(Probe).Assembly.Location;
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        start.Environment["SDL_VIDEO_DRIVER"] = "x11"; // xdotool sees no other windows
        // There is no such driver, so the program shows its own dialog, which the probe can see, also where the system has one.
        start.Environment["SDL_FILE_DIALOG_DRIVER"] = "none";
        start.Environment["LC_ALL"] = "en_US.UTF-8";
        foreach (string folder in new[] { "HOME", "XDG_DATA_HOME", "XDG_CONFIG_HOME" }) start.Environment[folder] = home;
        _process = Process.Start(start)!;
        _process.BeginOutputReadLine();
        _errors = _process.StandardError.ReadToEndAsync();
        _probe = new NamedPipeClientStream(Probe.PipeOf(_process.Id));
        _answers = new StreamReader(_probe);
        try
        {
            _probe.Connect(PatienceMs);
            _window = Run("timeout", "60", "xdotool", "search", "--sync", "--onlyvisible", "--pid", $"{_process.Id}").Split('\n')[0];
            Run("xdotool", "windowfocus", _window);
        }
        catch (Exception e) when (e is TimeoutException or CheckException)
        {
            _process.Kill();
            throw new CheckException($"No window appeared.\n{_errors.Result}");
        }
    }

    public Control? LastScreen { get; private set; }

    public Control Screen()
    {
        _probe.WriteByte(0);
        string answer = _answers.ReadLineAsync().WaitAsync(TimeSpan.FromMilliseconds(PatienceMs)).GetAwaiter().GetResult()
            ?? throw new CheckException($"The program has ended.\n{_errors.Result}");
        return LastScreen = JsonSerializer.Deserialize<Control>(answer, Control.Json)!;
    }

    /// <summary>Waits until the innermost such control can be reached.</summary>
    public Control Find(string what, Func<Control, bool> matches) =>
        Find(what, screen => screen.All().LastOrDefault(control => control.IsReachable && control.Size.X > 0 && matches(control)));

    /// <summary>Waits until the control that is chosen from the screen has come to rest.</summary>
    public Control Find(string what, Func<Control, Control?> choose)
    {
        Control? found = null;
        WaitFor(what, screen =>
        {
            Control? before = found;
            found = choose(screen);
            return found != null && found.Place == before?.Place;
        });
        return found!; // else waiting has thrown
    }

    public Control Named(string name) => Find($"#{name}", control => control.Name == name);

    public Control Saying(string text) => Find($"\"{text}\"", control => control.Text.Trim() == text);

    public void WaitFor(string what, Func<Control, bool> holds)
    {
        for (var waited = Stopwatch.StartNew(); !holds(Screen()); Thread.Sleep(PollMs))
            if (waited.ElapsedMilliseconds > PatienceMs) throw new CheckException($"Waited in vain for {what}.");
    }

    public void Click(Control control)
    {
        MoveTo(control.Centre);
        Input("click", "1");
    }

    public void Drag(params Vector2[] way)
    {
        const int steps = 4;
        MoveTo(way[0]);
        Input("mousedown", "1");
        foreach (var (from, to) in way.Zip(way.Skip(1)))
            for (int step = 1; step <= steps; step++) MoveTo(Vector2.Lerp(from, to, (float)step / steps));
        Input("mouseup", "1");
    }

    public void Press(string key) => Input("key", key);

    public static void SavePicture(string file) => Run("import", "-window", "root", file);

    public static string PictureDigest() => Run("import", "-window", "root", "-format", "%#", "info:");

    /// <summary>Closes the window as a user does. With nothing unsaved, the program has to end without a question.</summary>
    public void Close()
    {
        CloseButton.Press(nint.Parse(_window));
        if (!_process.WaitForExit(PatienceMs)) throw new CheckException("The program goes on after its window was asked to close.");
        if (_process.ExitCode != 0) throw new CheckException($"The program ended with {_process.ExitCode}.\n{_errors.Result}");
        CheckLog();
    }

    /// <summary>Ends the program whatever it is doing; it has to leave a clean log.</summary>
    public void End()
    {
        if (_process.HasExited) throw new CheckException($"The program ended by itself.\n{_errors.Result}");
        _process.Kill();
        CheckLog();
    }

    public void Dispose()
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
        _answers.Dispose();
    }

    private void CheckLog()
    {
        if (_errors.Result.Contains("[Error]")) throw new CheckException($"The log holds errors.\n{_errors.Result}");
    }

    private void MoveTo(Vector2 place) => Input("mousemove", "--window", _window, $"{(int)place.X}", $"{(int)place.Y}");

    private void Input(params string[] words)
    {
        Run("xdotool", words);
        // Frames have passed with each answer, so that even a slow machine sees one event after the other.
        Screen();
        Screen();
    }

    private static string Run(string tool, params string[] arguments)
    {
        using Process process = Process.Start(new ProcessStartInfo(tool, arguments) { RedirectStandardOutput = true })!;
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0 ? output : throw new CheckException($"{tool} {string.Join(' ', arguments)} failed.");
    }
}

internal sealed class CheckException(string message) : Exception(message);
