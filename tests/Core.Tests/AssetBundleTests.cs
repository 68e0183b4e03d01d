/*
 * Checks how assets are found, kept and given up: from packed bundles on disk, from damaged bundle
 * bytes, as numbered pictures, and as a component with a single instance. xUnit makes a new object
 * for each test, so each has its own loop and temporary folder, and Dispose ends both. AssetLoad
 * is static, so the load type and path set by the first test are not tied to that object.
 */
using System.Text;
using Engine;
using Tessary.Core;

namespace Tessary.Tests.Core;

public sealed class AssetBundleTests : IDisposable
{
    private readonly TestLoop _loop = new(8, 8);
    private readonly DirectoryInfo _root = Directory.CreateTempSubdirectory("bundles");

    public void Dispose()
    {
        _loop.Dispose();
        _root.Delete(recursive: true);
    }

    [Fact]
    public void Bundle_that_was_used_longest_ago_is_closed_first()
    {
        (AssetLoad.CurLoadType, AssetLoad.FirstPath) = (AssetLoad.LoadType.ASSESTBUNDLE, _root.FullName + "/");
        DirectoryInfo folder = _root.CreateSubdirectory("Android/Data");
        for (int i = 0; i < 20; i++)
        {
            byte[] text = Encoding.UTF8.GetBytes($"text {i}");
            File.WriteAllBytes(Path.Combine(folder.FullName, $"{i}"), Bundle.Pack([new("a.txt", text), new("b.txt", text)]));
            Assert.Equal($"text {i}", AssetLoad.LoadText($"{i}/a"));
            // Using bundle 0 again in each round keeps it recent, which leaves bundle 1 as the one
            // unused for longest.
            AssetLoad.LoadText("0/a");
        }

        // With the files gone, only what is still in memory can be loaded.
        folder.Delete(recursive: true);
        // The "b" texts were not loaded before, so they need their bundle to be open: 0 still is,
        // 1 is not. "1/a" was loaded earlier and outlives its bundle.
        Assert.Equal(("text 0", null, "text 1"), (AssetLoad.LoadText("0/b"), AssetLoad.LoadText("1/b"), AssetLoad.LoadText("1/a")));
    }

    [Fact]
    public void Damaged_bundle_gives_nothing_or_the_whole_asset()
    {
        byte[] asset = [.. Enumerable.Range(0, 300).Select(i => (byte)(i % 7))], whole = Bundle.Pack([new("a.bytes", asset)]);
        for (int i = 0; i < whole.Length; i++)
        {
            // A fresh copy per round means that exactly one byte differs from the whole bundle.
            byte[] damaged = [.. whole];
            damaged[i] ^= 0xFF;
            Assert.Contains(Bundle.Open(damaged)?.ReadBytes("a.bytes")?.Length, (int?[])[null, asset.Length]);
            // A bundle cut short at any length, down to no bytes, must not open.
            Assert.Null(Bundle.Open(whole[..i]));
        }
    }

    /// <summary>
    /// Sorted as text, "10" would come before "2"; the expected order is by value.
    /// </summary>
    [Fact]
    public void Pictures_of_an_animation_come_by_their_numbers() =>
        Assert.Equal([AssetLoad.LoadSprite("Frames/2")!, AssetLoad.LoadSprite("Frames/10")!], AssetLoad.LoadSprites("Frames"));

    [Fact]
    public void Single_component_is_found_or_made_and_gone_after_the_end()
    {
        var scenes = new SceneHost(_loop.Loop);
        Keeper placed = scenes.Add(new Keeper());
        Assert.Same(placed, Keeper.Instance);
        placed.Destroy();
        // The first argument is evaluated first: reading Instance makes the component that Find
        // then looks up by its name.
        Assert.Same(Keeper.Instance, scenes.Find<Keeper>("(singleton) " + typeof(Keeper).FullName));
        scenes.Dispose();
        Assert.Null(Keeper.Instance);
    }

    private sealed class Keeper : ComponentSingleton<Keeper>;
}
