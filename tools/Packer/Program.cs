/*
 * Command line of the packer, with one command that writes an app's bundles and one that makes a
 * signing key. Main parses the arguments and invokes the chosen command's action, which does the
 * work through Package or ECDsa. Expected failures from either end as a message on the error
 * stream and exit code 1.
 */
using System.CommandLine;
using System.Security.Cryptography;
using Tessary.Framework;

namespace Tessary.Packer;

internal static class Program
{
    private static int Main(string[] arguments)
    {
        var commands = new RootCommand("Makes the bundles of an app, for its package or its update site.") { Pack(), NewKey() };
        try
        {
            // The library's own handler would catch exceptions first, so it is off to let them
            // reach the catch below.
            return commands.Parse(arguments).Invoke(new InvocationConfiguration { EnableDefaultExceptionHandler = false });
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException or ArgumentException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }

    private static Command Pack()
    {
        Argument<string[]> sources = new("folders") { Description = "Assets; of two files with one path, the later folder's counts." };
        Option<string> output = new("--out") { Description = "Gets a folder with the platform's name.", Required = true };
        Option<string> module = new("--module") { Description = "The host module; its symbols and further libraries lie beside it." };
        Option<string> program = new("--program") { Description = "The program's folder. What lies there is not packed again." };
        Option<string> key = new("--key") { Description = "The private key to sign the module with." };
        Option<string> platform = new("--platform") { DefaultValueFactory = _ => ResourceModule.GetBuildPlatformName() };
        // Seconds since 1970, so a later build gets a higher number without anyone keeping count.
        Option<long> version = new("--asset-version") { DefaultValueFactory = _ => DateTimeOffset.UtcNow.ToUnixTimeSeconds() };

        var command = new Command("pack", "Writes bundles, their manifest and version.json.");
        command.Arguments.Add(sources);
        foreach (Option option in (Option[])[output, module, program, key, platform, version]) command.Options.Add(option);
        command.SetAction(given =>
        {
            var package = new Package();
            // Order matters: a later Add replaces the bytes under the same path, so the module,
            // added after the folders, also wins over their files.
            foreach (string folder in given.GetRequiredValue(sources)) package.AddFolder(folder);
            using ECDsa? signer = given.GetValue(key) is { } keyFile ? ReadKey(keyFile) : null;
            // Without --program the folder is null, and the check for missing libraries is
            // skipped.
            if (given.GetValue(module) is { } dll) package.AddModule(dll, signer, given.GetValue(program));
            package.WriteTo(given.GetRequiredValue(output), given.GetRequiredValue(platform), given.GetValue(version));
        });
        return command;
    }

    private static Command NewKey()
    {
        Argument<string> file = new("file") { Description = "Where to keep the private key. Keep it out of the repository." };
        var command = new Command("new-key", "Makes a key pair and prints the public key, the setting \"moduleKey\".") { file };
        command.SetAction(given =>
        {
            using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
            // CreateNew fails if the file exists, so a key in use can't be overwritten.
            var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
            // Only the owner may read the file. Setting this mode on Windows would throw.
            if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            // The private key is written and closed before the public one is printed, so a failed
            // write prints no key.
            using (var writer = new StreamWriter(given.GetRequiredValue(file), options)) writer.Write(key.ExportPkcs8PrivateKeyPem());
            Console.WriteLine(Convert.ToBase64String(key.ExportSubjectPublicKeyInfo()));
        });
        return command;
    }

    /// <summary>
    /// The caller owns the key and disposes it. The import takes the curve from the file, and text
    /// without a PEM key throws an ArgumentException, which Main reports.
    /// </summary>
    private static ECDsa ReadKey(string file)
    {
        var key = ECDsa.Create();
        key.ImportFromPem(File.ReadAllText(file));
        return key;
    }
}
