/*
 * Writes through the framework's log and the app's log into a temporary folder, using the json
 * configuration from the assets, then compares the lines found in the file.
 */
using Engine;
using Tessary.Core;
using Tessary.Framework;

namespace Tessary.Tests.Framework;

[Collection(Name)]
[CollectionDefinition(Name, DisableParallelization = true)] // the configuration of the log is shared by the whole program
public sealed class LogFrontTests : IDisposable
{
    private const string Name = "Program log";

    private readonly TempFolder _folder = new();

    [Fact]
    public void The_framework_and_the_app_write_under_their_own_names()
    {
        ProgramLog.Start(File.ReadAllText(Path.Combine(ProgramFolders.Assets, "json", "log.json")), _folder.FullName);
        InternalLog.Info("from a {0}", "frame");
        // A check that holds must write nothing; its text also contains "from a ", so a line
        // written by mistake would pass the filter and fail the comparison.
        Log.Assert(true, "from a good check");
        Log.Assert(false, "from a check");
        LogManager.Cleanup();

        var lines = File.ReadLines(Directory.GetFiles(_folder.FullName, "tessary_*.log").Single()).Where(line => line.Contains("from a "));
        // The 24 characters in front of the level are cut off before comparing.
        Assert.Equal(
            ["[INFO] Mornakine.Framework: from a frame", "[FATAL] App: Assertion failed! from a check"], lines.Select(line => line[24..]));
    }

    public void Dispose() => _folder.Dispose();
}
