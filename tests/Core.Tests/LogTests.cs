/*
 * Checks the log from its rules and layouts up to the files it writes. Some tests drive the parts
 * directly: JsonConfiguration, SimpleLayout, or a FileTarget through the helper Write. Others
 * start the static LogManager with a whole configuration, log through it and read the result with
 * ReadWhileOpen. That manager is shared by the process, so tests that initialize it must call
 * Cleanup before the next one runs. Files go into a temporary folder that belongs to one test.
 */
using System.Runtime.CompilerServices;
using System.Text;
using Engine;
using Tessary.Core;

namespace Tessary.Tests.Core;

[Collection(Name)]
[CollectionDefinition(Name, DisableParallelization = true)] // other tests listen to what loggers report
public sealed class LogTests : IDisposable
{
    private const string Name = "Program log";

    /// <summary>
    /// A piece of JSON without outer braces, to be set into a larger text. The types "memory" and
    /// "Memory" differ on purpose in case and must both be found.
    /// </summary>
    private const string Targets = """
        "targets": [{ "type": "memory", "name": "A", "layout": "" }, { "type": "Memory", "name": "B", "layout": "", "maxCount": 2 }]
        """;

    private readonly TempFolder _folder = new();

    /// <summary>
    /// The expected text has one group for each level, from the lowest up: "-" is no target, "AB" a
    /// chain of two. Logger names are compared with case, target and level names without. "levels"
    /// wins over "minLevel". A final rule holds back later rules only for the levels it takes
    /// itself, hence "B B A A A A". Two rules with the same target enter it twice, hence "AA".
    /// </summary>
    [Theory]
    [InlineData("{ 'name': 'App', 'writeTo': 'A' }", "App", "A A A A A A")]
    [InlineData("{ 'name': 'App', 'writeTo': 'A' }", "App.Sub", "- - - - - -")]
    [InlineData("{ 'name': 'App', 'writeTo': 'A' }", "app", "- - - - - -")]
    [InlineData("{ 'name': 'App*', 'writeTo': 'A' }", "App.Sub", "A A A A A A")]
    [InlineData("{ 'name': '*.S?b', 'writeTo': 'A' }", "App.Sub", "A A A A A A")]
    [InlineData("{ 'name': '*', 'writeTo': 'a,B', 'minLevel': 'warn', 'maxLevel': 'ERROR' }", "X", "- - - AB AB -")]
    [InlineData("{ 'name': '*', 'writeTo': 'A', 'levels': 'info, error', 'minLevel': 'fatal' }", "X", "- - A - A -")]
    [InlineData("{ 'name': '*', 'writeTo': 'A', 'minLevel': 'off' }", "X", "- - - - - -")]
    [InlineData("{ 'name': 'App', 'final': true, 'minLevel': 'info', 'writeTo': 'A' }, { 'name': '*', 'writeTo': 'B' }", "App",
        "B B A A A A")]
    [InlineData("{ 'name': '*', 'writeTo': 'A' }, { 'name': '*', 'levels': 'error', 'writeTo': 'A' }", "X", "A A A A AA A")]
    public void Rules_choose_targets_by_name_and_level(string rules, string logger, string expected)
    {
        var configuration = new JsonConfiguration();
        // The rows use single quotes to stay readable; JSON needs double ones.
        configuration.Initialize($$"""{ {{Targets}}, "rules": [{{rules.Replace('\'', '"')}}] }""");
        LoggerConfiguration chosen = configuration.GetConfigurationForLogger(logger);
        // The last enum value is left out, which leaves the six levels of the expected text.
        var names = Enum.GetValues<LogLevel>()[..^1].Select(level => Names(chosen.GetTargetsForLevel(level)) ?? "-");
        Assert.Equal(expected, string.Join(' ', names));

        // Follows the chain to its end. Null adds nothing to the joined text, so "-" appears only
        // when there is no chain at all.
        static string? Names(LoggerTargetChain? chain) => chain is null ? null : chain.Target.Name + Names(chain.NextChain);
    }

    /// <summary>
    /// Spaces around the whole layout are dropped, renderer names are read without regard to case,
    /// and a "$" without a brace stays text. An unclosed "${" still works as a renderer.
    /// </summary>
    [Theory]
    [InlineData("${level} ${message}", "WARN hello. System.Exception: why https://a.test/x?…")]
    [InlineData("  [${LEVEL:}] $5 ", "[WARN] $5")]
    [InlineData("${logger} ${logger:short=true}", "Game.Stage Stage")]
    [InlineData("${date} ${date:format=HH:mm} ${time}", "2026-01-31 09:05:07.123 09:05 09:05:07.123")]
    [InlineData(@"${message:withException=false}${literal:text=\t\u0041:\}}", "hello\tA:}")]
    [InlineData("${message:with=5:withException=false", "hello. System.Exception: why https://a.test/x?…")] // one value only
    [InlineData("${stacktrace:topFrames=1}", "")]
    public void A_layout_writes(string format, string expected)
    {
        // The fixed time makes the date rows exact. The address carries a query so that the rows
        // can show it shortened to "…" in the output.
        var entry = new LogEventInfo(LogLevel.Warn, "Game.Stage", "hello",
            new Exception("why https://a.test/x?sign=abc"))
        { dateTime = new DateTime(2026, 1, 31, 9, 5, 7, 123) };
        Assert.Equal(expected, new SimpleLayout(format).Render(entry));
    }

    /// <summary>
    /// "#" stands for the targets above. The cases go from text that is no JSON, through missing,
    /// mistyped or unknown entries, to file names that lead outside the log folder.
    /// </summary>
    [Theory]
    [InlineData("{", "Error reading")]
    [InlineData("{ # }", "\"rules\" is missing")]
    [InlineData("{ #, 'rules': [{ 'writeTo': 'A' }] }", "\"name\" is missing")]
    [InlineData("{ #, 'rules': [{ 'name': '*', 'final': 'true' }] }", "\"final\" is missing or of a wrong kind")]
    [InlineData("{ #, 'rules': [{ 'name': '*', 'writeTo': 'A, B' }] }", "Parse Rule error:[A, B]'s ' B' is invalid")]
    [InlineData("{ #, 'rules': [{ 'name': '*', 'minLevel': '2' }] }", "Unknown log level: 2")]
    [InlineData("{ 'targets': [{ 'type': 'Paper', 'layout': '' }] }", "LoggerTarget cannot be found: 'Paper'")]
    [InlineData("{ 'targets': [{ 'type': 'File', 'layout': '', 'size': 5 }] }", "Parameter size not supported on FileTarget")]
    [InlineData("{ 'targets': [{ 'type': 'File', 'layout': '', 'archive': 5.5 }] }", "archive can't be \"5.5\"")]
    [InlineData("{ 'targets': [{ 'type': 'File', 'layout': '${ level}' }] }", "LayoutRenderer cannot be found: ' level'")]
    // one letter alone is no pattern
    [InlineData("{ 'targets': [{ 'type': 'File', 'layout': '${date:format=H}' }] }", "format can't be \"H\"")]
    [InlineData("{ 'targets': [{ 'type': 'File', 'layout': '' }] }", "no name")]
    [InlineData("{ 'targets': [{ 'type': 'File', 'name': 'f', 'layout': '', 'fileName': '../app' }] }", "\"../app\" lies outside")]
    [InlineData("{ 'targets': [{ 'type': 'File', 'name': 'f', 'layout': '', 'fileName': 'app', 'logDir': '/' }] }", "\"app\" lies outside")]
    public void A_damaged_configuration_is_reported_once_and_the_log_goes_on(string configuration, string problem)
    {
        using var console = new LogRecorder();
        try
        {
            LogManager.Initialize(configuration.Replace('\'', '"').Replace("#", Targets), _folder.FullName);
            LogManager.GetLogger("Game").Info("still {0}", "here");
            // The text asks for a second argument that is not given. The entry must still be
            // written, with its unformatted text first.
            LogManager.GetLogger("Game").Warn("wrong {1}", "place");
            // Exactly one message may speak of the configuration, and it must name the problem.
            Assert.Contains(problem, Assert.Single(console.Messages, text => text.Contains("configuration of the log")));
            // Although the configuration failed, a log file must exist in the given folder and
            // take entries.
            string log = ReadWhileOpen("tessary_*.log");
            Assert.Contains("[INFO] Game: still here\n", log);
            Assert.Contains("[WARN] Game: wrong {1}: ", log);
        }
        finally
        {
            // Without this, the configuration would stay in the static manager and reach later
            // tests, even after a failed assertion.
            LogManager.Cleanup();
        }
    }

    [Fact]
    public void Libraries_and_loggers_write_into_one_file_and_onto_the_console_once()
    {
        using var console = new LogRecorder();
        // This is the log.json from the program's assets, so a change of its layout or levels can
        // break this test.
        ProgramLog.Start(File.ReadAllText(Path.Combine(ProgramFolders.Assets, "json", "log.json")), _folder.FullName);
        try
        {
            EngineLog.Warning("from a library");
            EngineLog.Error(new InvalidOperationException("with a trace"));
            LogManager.GetLogger("Game").Warn("from a logger");
            LogManager.GetLogger("Game").Debug("a detail");
            string log = ReadWhileOpen("tessary_*.log");
            // The first 24 characters are the time, 23 for date and clock and one space. "a
            // detail" is searched for as well, so the comparison below also proves that the debug
            // entry was not written.
            string[] lines = log.Split('\n').Where(line => line.Contains("from a ") || line.Contains("a detail"))
                .Select(line => line[24..]).ToArray();
            Assert.Equal(["[WARN] Engine: from a library", "[WARN] Game: from a logger"], lines);
            Assert.Contains("System.InvalidOperationException: with a trace", log);
            // Exactly one console message may have this text, so an entry that arrives by two ways
            // would fail here.
            Assert.Single(console.Messages, "Game: from a logger");
        }
        finally
        {
            LogManager.Cleanup();
        }
    }

    [Fact]
    public void Each_day_has_its_file_and_none_is_deleted()
    {
        string folder = Directory.CreateDirectory(_folder.PathOf("days")).FullName;
        // Both targets lead to the same file by different routes, one through the file name and
        // one through the folder. They must add to it in turn and not overwrite each other.
        using (var first = new FileTarget { LogDir = _folder.FullName, FileName = "days/app", Archive = true })
        using (var second = new FileTarget { LogDir = folder, FileName = "app", Archive = true })
        {
            // Day numbers count from 1 January, so 29 to 33 run from 29 January to 2 February,
            // across the end of the month.
            for (int day = 29; day < 34; day++) Write(first, $"day {day}", new DateTime(2026, 1, 1).AddDays(day - 1));
            // The last second of a day still belongs to the file of that day.
            Write(first, "later", new DateTime(2026, 2, 2, 23, 59, 59));
            Write(second, "another program", new DateTime(2026, 2, 2));
            Write(first, "the first again", new DateTime(2026, 2, 2));
            // nothing was closed yet
            Assert.Equal("day 33\nlater\nanother program\nthe first again\n", ReadWhileOpen("days/app_20260202.log"));
        }

        Assert.Equal(
            ["app_20260129.log", "app_20260130.log", "app_20260131.log", "app_20260201.log", "app_20260202.log"],
            Directory.GetFiles(folder).Select(Path.GetFileName).Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// With 10 bytes left, 9 letters and a line break fit exactly, and the notice follows at the
    /// next entry. Of 100 letters only 10 are written before the notice. A file that is already
    /// full gets nothing, not even the notice.
    /// </summary>
    [Theory]
    [InlineData(LogFile.MaxBytes - 10, 9)]
    [InlineData(LogFile.MaxBytes - 10, 100)]
    [InlineData(LogFile.MaxBytes, 9)] // full before the program starts
    public void A_file_ends_at_its_limit_with_one_line_that_says_so(int length, int entry)
    {
        // Gives the file its length without writing the content.
        using (FileStream old = File.Create(_folder.PathOf("app.log"))) old.SetLength(length);
        using (var first = new FileTarget { LogDir = _folder.FullName, FileName = "app" })
        using (var second = new FileTarget { LogDir = _folder.FullName, FileName = "app" })
        {
            for (int i = 0; i < 3; i++)
            {
                Write(first, new string('a', entry), DateTime.Now);
                Write(second, new string('b', entry), DateTime.Now);
            }
        }

        // A target opened later must neither go on writing nor repeat the notice.
        using (var afterwards = new FileTarget { LogDir = _folder.FullName, FileName = "app" }) Write(afterwards, "c", DateTime.Now);
        // The filler is zero bytes, which read as one character each, so the byte length also
        // serves as the index into the text.
        string end = ReadWhileOpen("app.log")[length..];
        string notice = "\nThis file has reached 20 MB. What follows is not logged.\n";
        Assert.Equal(length == LogFile.MaxBytes ? "" : new string('a', Math.Min(entry, 10)) + (entry < 10 ? "\n" : "") + notice, end);
    }

    [Fact]
    public void A_log_that_cannot_be_written_stops_nobody()
    {
        // A file stands where the log folder should be, so no log can be created until it is
        // deleted. The first entry is lost without an exception, and the next one tries again.
        string file = _folder.PathOf("file");
        File.WriteAllText(file, "");
        using var target = new FileTarget { LogDir = file, FileName = "app" };
        Write(target, "lost", DateTime.Now);
        File.Delete(file);
        Write(target, "kept", DateTime.Now);
        Assert.Equal("kept\n", File.ReadAllText(Path.Combine(file, "app.log")));
    }

    [Fact]
    public async Task Logger_of_a_class_names_its_caller_through_a_renderer_of_another_assembly()
    {
        const string Json = """
            { "targets": [{ "type": "File", "name": "f", "fileName": "app", "layout": "${logger}${heart}${stacktrace:topFrames=1}" }],
              "rules": [{ "name": "*.LogTests", "levels": "info", "writeTo": "f" }] }
            """;
        // The assembly is handed over so that ${heart}, which is declared in this class, can be
        // found.
        LogManager.Initialize(Json, _folder.FullName, typeof(LogTests).Assembly);
        // Called in a lambda on another thread, and yet the logger must bear the name of this
        // class, or the rule "*.LogTests" would not match.
        ILogger logger = await Task.Run(() => LogManager.GetCurrentClassLogger());
        Assert.Equal((false, true), (logger.IsDebugEnabled, logger.IsInfoEnabled));
        Call(logger);
        LogManager.Cleanup();
        Assert.StartsWith("Tessary.Tests.Core.LogTests♥LogTests.Call at line:", ReadWhileOpen("app.log"));
    }

    [Fact]
    public void A_level_that_nobody_takes_costs_no_memory()
    {
        Logger logger = LogManager.GetLogger("Quiet");
        // The arguments are references to objects that exist already, so what is counted would
        // come from the call itself, such as an argument array or a formatted text.
        Assert.Equal(0, Allocations.AllocatedBy(() => logger.Debug("text {0} {1}", "a", logger), 1000));
    }

    [Fact]
    public async Task Entries_of_many_threads_stay_whole()
    {
        using var target = new FileTarget { LogDir = _folder.FullName, FileName = "app" };
        await Task.WhenAll(Enumerable.Range(0, 8).Select(thread => Task.Run(() =>
        {
            // One letter for each thread: a line with mixed letters would show that two entries
            // ran into each other. 8 threads with 200 entries make 1600 lines.
            for (int i = 0; i < 200; i++) Write(target, new string((char)('a' + thread), 50), DateTime.Now);
        })));
        string[] lines = ReadWhileOpen("app.log").TrimEnd('\n').Split('\n');
        Assert.Equal(1600, lines.Length);
        Assert.All(lines, line => Assert.Equal(new string(line[0], 50), line));
    }

    public void Dispose() => _folder.Dispose();

    /// <summary>
    /// Inlining or optimizing could remove this method's stack frame, and the test expects the
    /// frame to be named as the caller.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining | MethodImplOptions.NoOptimization)]
    private static void Call(ILogger logger) => logger.Info(5);

    private static void Write(FileTarget target, string message, DateTime time)
    {
        // Runs before each entry, so initializing a target again, also from several threads, must
        // be harmless.
        target.Initialize();
        target.WriteThreadSafe(new LogEventInfo(LogLevel.Info, "App", message, null) { dateTime = time });
    }

    /// <summary>
    /// The pattern must match exactly one file, or Single throws; it may begin with a subfolder.
    /// </summary>
    private string ReadWhileOpen(string pattern)
    {
        // Sharing for writing is needed because a target may still hold the file open.
        using var stream =
            new FileStream(Directory.GetFiles(_folder.FullName, pattern).Single(), FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        return new StreamReader(stream).ReadToEnd();
    }

    [LayoutRenderer("heart")]
    private sealed class HeartRenderer : LayoutRenderer
    {
        public override void AppendBuilder(LogEventInfo logEvent, StringBuilder builder) => builder.Append('♥');
    }
}
