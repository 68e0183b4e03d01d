/*
 * Checks the whole update path of the app, from asking a site for its version to running a
 * downloaded host module. A local web server answers from _site unless _trouble supplies another
 * answer, and _files is an installation on disk that outlives the launched apps, so launching
 * twice is a restart. Tests prepare the site or the disk, launch, answer prompts, and then compare
 * the heading shown, the asset version, the requests and the files left behind. The signature
 * tests use this very assembly as the module.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.Loader;
using System.Security.Cryptography;
using System.Text;
using Tessary.Core;
using Tessary.Packer;
using static TestKit.WebServer;

namespace Tessary.Framework.Tests;

public sealed class UpdateTests : IDisposable
{
    /// <summary>
    /// The heading tells which version runs: Old comes from the installed package, New from the
    /// changed strings on the site.
    /// </summary>
    private const string Old = "Tessary School", New = "New school";
    private const string Failed = "The update failed. Please check the network and try again.";
    private const string CheckFailed = "Could not look for updates. Please check the network and try again.";

    /// <summary>
    /// One changed text and one added file touch two bundles, json.ab and more/deep.ab, which are
    /// what an update has to fetch.
    /// </summary>
    private static readonly (string, byte[])[] Changes =
    [
        TestApp.Text("json/Doredud2I.xml", $"<strings><string name='title' en='{New}'/></strings>"),
        TestApp.Text("more/deep/note.txt", "new"),
    ];

    private readonly Installation _files = new();
    private readonly WebServer _server;
    /// <summary>
    /// The site's files by name, at version 200; tests replace the dictionary or single entries
    /// before they launch.
    /// </summary>
    private OrderedDictionary<string, byte[]> _site = Installation.Pack(null, Changes).Build(Installation.Platform, 200);
    /// <summary>
    /// Asked before _site for each request; null lets the normal answer through. As the server
    /// reads the field anew each time, a test can start or stop the trouble while an app runs.
    /// </summary>
    private Func<string, Answer?> _trouble = _ => null;

    public UpdateTests() => _server = new WebServer(request =>
    {
        string name = NameOf(request);
        return _trouble(name) ?? (_site.TryGetValue(name, out byte[]? file) ? new Answer(file) : new Answer([], 404));
    });

    public void Dispose()
    {
        _server.Dispose();
        _files.Dispose();
    }

    [Fact]
    public void Update_fetches_only_what_changed_and_stays()
    {
        Assert.Equal((New, 200), Run(_server.Url));
        // The order matters: the version leads to the manifest, and the manifest tells which
        // bundles differ.
        Assert.Equal(["version.json", Installation.Platform, "json.ab", "more/deep.ab"], _server.Requests.Select(NameOf));
        // A number in the query makes each address fresh, so that a cache does not answer with an
        // old file.
        Assert.All(_server.Requests, request => Assert.Matches(@"\?_=\d+$", request.Target));

        _server.Requests.Clear();
        Assert.Equal((New, 200), Run(_server.Url));
        // At the same version the first file is enough, and neither the manifest nor a bundle is
        // asked for again.
        Assert.Single(_server.Requests);
    }

    [Theory]
    [InlineData("version.json", "fails", CheckFailed)]
    [InlineData("version.json", "is empty", CheckFailed)]
    [InlineData("version.json", "is another", CheckFailed)]
    [InlineData("manifest", "fails", Failed)]
    [InlineData("manifest", "is another", Failed)]
    [InlineData("more/deep.ab", "is cut", Failed)]
    [InlineData("more/deep.ab", "is empty", Failed)]
    [InlineData("more/deep.ab", "is another", Failed)]
    public void Bad_answer_can_be_retried_or_leaves_the_old_version(string file, string how, string prompt)
    {
        // An empty JSON object is a well-formed answer with the wrong content for a version file,
        // a manifest and a bundle alike.
        byte[] body = how == "is empty" ? [] : "{}"u8.ToArray();
        // On the site the manifest bears the name of the platform, so the word from the test data
        // is replaced by it.
        _trouble = name => name == file.Replace("manifest", Installation.Platform)
            ? new Answer(body, how == "fails" ? 500 : 200, IsCut: how == "is cut")
            : null;
        using (var app = TestApp.Launch(_files, _server.Url))
        {
            // OK tries again and meets the same trouble, so the prompt returns; Cancel then goes
            // on with the old version. The tuple's items run from left to right, which gives this
            // order.
            Assert.Equal((prompt, prompt), (app.Answer("okButton"), app.Answer("cancelButton")));
            Assert.Equal((Old, Installation.Version), (app.UntilHostShows(), ResourceModule.AssetVersion));
        }

        // A later start without a site still shows the old version, so nothing of the failed
        // attempt was put to use.
        Assert.Equal((Old, Installation.Version), Run(site: null));
        using var again = TestApp.Launch(_files, _server.Url);
        // The trouble may end only after the first attempt has failed and its prompt is open;
        // lifted earlier, no prompt would come and there would be nothing to answer.
        again.Loop.StepUntil(() => UIMsgBox.WindowInstance != null);
        _trouble = _ => null;
        again.Answer("okButton");
        Assert.Equal(New, again.UntilHostShows());
    }

    /// <summary>
    /// The names climb out with either kind of slash, start at a root, name a drive, or are a bare
    /// word without the .ab ending.
    /// </summary>
    [Theory]
    [InlineData("../../outside.ab")]
    [InlineData("/tmp/outside.ab")]
    [InlineData(@"ui\..\..\outside.ab")]
    [InlineData("c:outside.ab")]
    [InlineData("Windows")]
    public void Bundle_outside_its_folder_is_never_fetched(string name)
    {
        _site[Installation.Platform] = Package.ManifestOf(200, [new ResourceManifestFile { name = name }]);
        using var app = TestApp.Launch(_files, _server.Url);
        Assert.Equal(Failed, app.Answer("cancelButton"));
        // The two requests are for the version and the manifest; the bundle itself was not asked
        // for.
        Assert.Equal((Old, 2), (app.UntilHostShows(), _server.Requests.Count));
    }

    /// <summary>
    /// A kill is imitated by laying out the folders as it would leave them. Bundles wait in the
    /// .new folder, and the manifest there marks the download as complete. With one bundle moved
    /// and the manifest present, the next start moves the other and runs version 200; without the
    /// manifest it stays with the old version.
    /// </summary>
    [Theory]
    [InlineData(0, false, Old)]
    [InlineData(0, true, New)]
    [InlineData(1, true, New)]
    [InlineData(2, true, New)]
    public void Start_after_a_kill_has_one_whole_version(int bundlesMoved, bool wasCommitted, string expected)
    {
        Run(site: null);
        string[] bundles = ["json.ab", "more/deep.ab"];
        for (int i = 0; i < bundles.Length; i++) Put(i < bundlesMoved ? _files.Downloads : _files.Downloads + ".new", bundles[i]);
        if (wasCommitted) Put(_files.Downloads + ".new", Installation.Platform);

        Assert.Equal((expected, wasCommitted ? 200 : Installation.Version), Run(site: null));
        // Either the bundle has reached its final folder or the unfinished download has left
        // nothing there.
        Assert.Equal(wasCommitted, File.Exists(Path.Combine(_files.Downloads, "more/deep.ab")));

        void Put(string folder, string name) => Engine.SafeFile.Write(Path.Combine(folder, name), _site[name]);
    }

    /// <summary>
    /// Downloads at version 200 are given up when their manifest cannot be read, when the installed
    /// package has version 300, or when the app's own version has changed.
    /// </summary>
    [Theory]
    [InlineData("manifest is cut")]
    [InlineData("package is newer")]
    [InlineData("app is newer")]
    public void Downloads_that_no_longer_fit_are_dropped(string why)
    {
        Run(_server.Url);
        if (why == "manifest is cut") File.WriteAllBytes(Path.Combine(_files.Downloads, Installation.Platform), [1, 2, 3]);
        if (why == "package is newer") Installation.Pack(null).WriteTo(_files.PackageFolder + "/Bundles", Installation.Platform, 300);
        using var app = TestApp.Launch(_files);
        // The version is changed after Launch but before the loop is stepped to the host, so that
        // the check of the downloads meets the new number.
        if (why == "app is newer") AppDefines.AppVersion = new(1, 0, 5);
        Assert.Equal(Old, app.UntilHostShows());
        Assert.False(Directory.Exists(_files.Downloads));
    }

    [Fact]
    public void Download_that_rots_on_the_disk_fails_one_attempt_only()
    {
        Run(_server.Url);
        File.WriteAllText(Path.Combine(_files.Downloads, "json.ab"), "rotten");
        // No site is given, so the damaged bundle cannot be fetched again; after the prompt the
        // app has to come up from its package.
        using var app = TestApp.Launch(_files);
        app.Answer("okButton");
        Assert.Equal(Old, app.UntilHostShows());
    }

    [Theory]
    [InlineData("https://example.org/get", 1)]
    [InlineData("file:///bin/sh", 0)]
    public void Newer_app_sends_the_user_to_its_web_page(string url, int pages)
    {
        _site["version.json"] = Encoding.UTF8.GetBytes($$"""{ "appVersion": "1.0.4.0", "appUrl": "{{url}}" }""");
        using var app = TestApp.Launch(_files, _server.Url);
        Assert.StartsWith("There is a new version", app.Answer("okButton"));
        // The app ends in both cases, but only the web address is opened; the file address is
        // ignored.
        Assert.Equal((pages, true), (app.OpenedPages.Count, app.Loop.Loop.IsEnding));
    }

    [Fact]
    public void Download_that_may_cost_money_needs_consent()
    {
        using var app = TestApp.Launch(_files, _server.Url);
        // Set before the loop gets as far as the question; on a local network the update runs
        // without asking, as the other tests show.
        app.IsOnLocalNetwork = false;
        Assert.Matches(@"download [\d.,]+K?B\.", app.Answer("cancelButton"));
        // Cancel ends the app after the version and the manifest, before a bundle is fetched.
        Assert.Equal((2, true), (_server.Requests.Count, app.Loop.Loop.IsEnding));
    }

    [Theory]
    [InlineData("signed", true)]
    [InlineData("unsigned", false)]
    [InlineData("signed by another", false)]
    [InlineData("changed after signing", false)]
    [InlineData("signed, but no key is set", false)]
    public void Downloaded_module_runs_only_with_a_fitting_signature(string how, bool runs)
    {
        using ECDsa key = ECDsa.Create(ECCurve.NamedCurves.nistP256), another = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        // This assembly holds a Scripts.Hotfix.Entry whose version is 2, which sets it apart from
        // the built-in module with version 1.
        string tests = typeof(UpdateTests).Assembly.Location;
        Package package = Installation.Pack(null);
        package.AddModule(tests, how switch { "unsigned" => null, "signed by another" => another, _ => key }, AppContext.BaseDirectory);
        // Adding the code again under the same path replaces it after the signature was made; one
        // extra byte is enough to make the two disagree.
        if (how == "changed after signing") package.Add(HostModuleFiles.CodePath, [.. File.ReadAllBytes(tests), 0]);
        _site = package.Build(Installation.Platform, 200);

        string publicKey = how.Contains("no key") ? "" : Convert.ToBase64String(key.ExportSubjectPublicKeyInfo());
        using var app = TestApp.Launch(_files, _server.Url, publicKey);
        app.UntilHostShows();
        // The assets reach version 200 in all five cases; a missing or unfitting signature holds
        // back just the module.
        Assert.Equal((200, runs ? 2 : 1), (ResourceModule.AssetVersion, HotfixManager.Instance.GetVersion()));
    }

    [Fact]
    public void Module_brings_its_further_libraries_under_its_signature()
    {
        using var folder = new TempFolder();
        var package = new Package();
        package.AddModule(WriteModuleWithLibrary(folder), null, AppContext.BaseDirectory);
        using Bundle bundle = Bundle.Open(package.Build(Installation.Platform, 1)["table.ab"])!;
        // The bundle is read by file name without the folder; the order code, symbols, libraries
        // is the one that Initialize and HostModuleFiles take.
        byte[][] files = [.. new[] { HostModuleFiles.CodePath, HostModuleFiles.SymbolsPath, HostModuleFiles.LibrariesPath }
            .Select(path => bundle.ReadBytes(Path.GetFileName(path))!)];

        var module = new HotfixRuntimeModule();
        module.Initialize("Scripts.Hotfix.Entry", files[0], files[1], files[2]);
        // The 7 comes from Further.dll, so the call succeeds only if that library was loaded from
        // the third block of bytes.
        Assert.Equal(7, module.GetVersion());

        using ECDsa key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        string publicKey = Convert.ToBase64String(key.ExportSubjectPublicKeyInfo());
        var signed = new HostModuleFiles(files[0], files[1], files[2]);
        byte[] signature = signed.Sign(key);
        Assert.True(signed.IsSigned(signature, publicKey));
        // With the libraries left out, the same signature no longer fits, so they are part of what
        // is signed.
        Assert.False((signed with { Libraries = [] }).IsSigned(signature, publicKey));

        // Without the library beside the module, packing has to fail and name it, so the gap is
        // not first met when the module runs.
        File.Delete(folder.PathOf("Further.dll"));
        var failure = Assert.Throws<InvalidDataException>(
            () => package.AddModule(folder.PathOf("Module.dll"), null, AppContext.BaseDirectory));
        Assert.StartsWith("Module.dll needs Further.dll", failure.Message);
    }

    /// <summary>A module whose version comes from a library that the tests don't have.</summary>
    private static string WriteModuleWithLibrary(TempFolder folder)
    {
        string library = Write("Further", "Further.Numbers", code => code.Emit(OpCodes.Ldc_I4_7));
        // The library is read from a copy of its bytes into a context of its own. This yields the
        // method to call, does not lock the file that the test deletes later, and does not make
        // the library known to the default context.
        MethodInfo seven = new AssemblyLoadContext("Reading").LoadFromStream(new MemoryStream(File.ReadAllBytes(library)))
            .GetType("Further.Numbers")!.GetMethod("GetVersion")!;
        folder.Write("Module.pdb", []);
        return Write("Module", "Scripts.Hotfix.Entry", code => code.Emit(OpCodes.Call, seven));

        // Builds one public class with the two methods, saves it in the folder and returns its
        // path. The type has to be created before the assembly is saved.
        string Write(string name, string className, Action<ILGenerator> version)
        {
            var assembly = new PersistedAssemblyBuilder(new AssemblyName(name), typeof(object).Assembly);
            TypeBuilder type = assembly.DefineDynamicModule(name).DefineType(className, TypeAttributes.Public);
            Define("GetVersion", typeof(int), version);
            Define("Initialize", typeof(void), _ => { });
            type.CreateType();
            assembly.Save(folder.PathOf(name + ".dll"));
            return folder.PathOf(name + ".dll");

            // The body leaves the return value on the stack, or nothing for void, and the closing
            // Ret is added here.
            void Define(string method, Type result, Action<ILGenerator> body)
            {
                const MethodAttributes PublicStatic = MethodAttributes.Public | MethodAttributes.Static;
                ILGenerator code = type.DefineMethod(method, PublicStatic, result, []).GetILGenerator();
                body(code);
                code.Emit(OpCodes.Ret);
            }
        }
    }

    /// <summary>
    /// Requests for /1.0.4/, the platform and a file name are cut down to that name, the key under
    /// which _site holds it.
    /// </summary>
    private static string NameOf(Request request) => request.Path.Replace($"/1.0.4/{Installation.Platform}/", "");

    /// <summary>
    /// One complete start of the installation, up to the host's first view. The version is read
    /// before the app is disposed of; a null site means that no updates are looked for.
    /// </summary>
    private (string Heading, long Version) Run(string? site)
    {
        using var app = TestApp.Launch(_files, site);
        return (app.UntilHostShows(), ResourceModule.AssetVersion);
    }
}
