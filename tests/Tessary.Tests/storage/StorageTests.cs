/*
 * Loads assets through ZedavuzStorage from small HTTP stores on this machine, from the built-in
 * defaults and from bytes given directly. A Store gets one behaviour by name, such as dead, silent
 * or missing, and counts the connections it accepts, so a test can tell a request to the web from
 * an answer out of memory. The other tests cover decoding of defaults, a cut-off photo and the
 * replacement of lost assets.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Engine;
using Tessary.Core;
using Tessary.VM;

namespace Tessary.Tests.Storage;

public class StorageTests
{
    private static readonly byte[] Sound = WavOf(0.5f);
    /// <summary>
    /// The id is the hash of the bytes, which lets the storage notice that a store answered with a
    /// different, though readable, sound.
    /// </summary>
    private static readonly string SoundId = MD5.Get(Sound) + ".wav";

    [Theory]
    [InlineData("right", "dead", true)]
    [InlineData("dead", "right", true)]
    [InlineData("missing", "right", true)]
    [InlineData("other bytes", "right", true)]
    [InlineData("no bytes", "right", true)]
    [InlineData("silent", "right", true)]
    [InlineData("no address", "right", true)]
    [InlineData("other bytes", "missing", false)]
    public async Task Asset_comes_from_the_first_web_store_that_has_it(string first, string second, bool isFound)
    {
        using var storage = await NewStorage();
        using Store a = new(first), b = new(second);
        // The silent store never answers, so a short limit ends the wait for it. The limit belongs
        // to the webHelper that serves both stores, so it has to be raised again before the second
        // one is asked.
        if (first == "silent") storage.webHelper.TimeoutSeconds = 0.1;
        storage.addWebStore([AssetType.Sound], a.AddressOf);
        // This function runs when the storage wants the second address, after the first store has
        // failed, which makes it the place to lengthen the time limit.
        storage.addWebStore([AssetType.ImageBitmap, AssetType.Sound], asset =>
        {
            storage.webHelper.TimeoutSeconds = 60; // a busy machine takes its time
            return b.AddressOf(asset);
        });

        var asset = await storage.load(AssetType.Sound, SoundId);

        Assert.Equal(isFound, asset is not null);
        if (asset is null)
        {
            // What was not found must not stand in the way of the real asset.
            Assert.Null(await storage.get(SoundId));
            // The bytes come under the very id that was just not found. A remembered failure would
            // show here as a null asset or as wrong data.
            asset = await storage.createAsset(AssetType.Sound, DataFormat.WAV, Sound, SoundId, false);
        }
        Assert.Equal(SoundId, asset!.assetId);
        Assert.Equal(Sound, asset.data);
        Assert.IsType<AudioClip>(asset.assetObj);

        // The second load has to be served from what the storage keeps, so the count of both
        // stores must not move.
        int requests = a.Requests + b.Requests;
        Assert.Equal(Sound, (await storage.load(AssetType.Sound, SoundId))?.data);
        Assert.Equal(requests, a.Requests + b.Requests);
    }

    [Fact]
    public async Task Default_assets_are_there_and_decode()
    {
        using var storage = await NewStorage();
        foreach (var type in new[] { AssetType.ImageBitmap, AssetType.Sound, AssetType.ImageVector })
        {
            var asset = await storage.get(storage.getDefaultAssetId(type));
            // The id of a default asset must be the one generated from its own bytes, so
            // exchanging a bundled file means changing its id too.
            Assert.Equal(asset!.assetId, Asset.GenerateId(asset.data, type.runtimeFormat));
            Assert.NotNull(asset.assetObj);
            // A second get returns the same decoded object, not a newly decoded one.
            Assert.Same(asset.assetObj, (await storage.get(asset.assetId))!.assetObj);
        }
    }

    [Fact]
    public async Task A_photo_without_its_end_is_shown_as_far_as_it_goes()
    {
        byte[] photo = ImageCodec.EncodeJpeg(new Texture(400, 300));
        var asset = new Asset(AssetType.ImageBitmap, "a.jpg", DataFormat.JPG, photo[..^200]);
        await asset.createAsset();
        Assert.Equal(400, ((Texture)asset.assetObj!).Width);
    }

    [Fact]
    public async Task Lost_assets_become_default_ones_when_asked_for()
    {
        using var storage = await NewStorage();
        storage.ReplacesLostAssets = true;
        var asset = await storage.load(AssetType.ImageBitmap, "lost.png");
        // The replacement keeps the id that was asked for and takes only the data of the default
        // picture. A lost project stays null.
        Assert.Equal(("lost.png", storage.builtinHelper.GetDefaultBitmapData()), (asset!.assetId, asset.data));
        Assert.Null(await storage.load(AssetType.Project, "lost"));
    }

    private static async Task<ZedavuzStorage> NewStorage()
    {
        var storage = new ZedavuzStorage(new Resources(AssetFolder.Path));
        await storage.Init();
        return storage;
    }

    /// <summary>
    /// Another level gives other bytes and so another hash, which is how the "other bytes" store
    /// fails the check.
    /// </summary>
    private static byte[] WavOf(float level) => new AudioClip("beep", [level, -level], 1, 22050).ToWav();

    /// <summary>A store on this machine that answers every request in one way.</summary>
    internal sealed class Store : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system choose a free port, so stores can run side by side.
        /// </summary>
        private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
        private readonly string _behaviour;
        private readonly string _address;

        public Store(string behaviour)
        {
            _behaviour = behaviour;
            _listener.Start();
            // The port is known only after Start, so the address is built while the listener runs.
            // A dead store stops afterwards and leaves an address where nobody listens.
            _address = behaviour == "no address" ? "" : Host + "/asset/";
            if (behaviour == "dead") _listener.Stop();
            else _ = Serve();
        }

        public int Requests { get; private set; }

        public string Host => $"http://{_listener.LocalEndpoint}";

        public string AddressOf(Asset asset) => _address.Length == 0 ? "" : _address + asset.assetId;

        public void Dispose() => _listener.Dispose();

        /// <summary>
        /// Runs unawaited and serves one client after another, until Dispose closes the listener
        /// and the pending accept throws.
        /// </summary>
        private async Task Serve()
        {
            try
            {
                while (true) await Answer();
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException or IOException)
            {
                // The test is over. A failure that nobody awaits would be told in the middle of another one.
            }
        }

        private async Task Answer()
        {
            using var client = await _listener.AcceptTcpClientAsync();
            // One connection is one request, because the answer announces that it closes the
            // connection. It is counted before the reply, so failed answers count too.
            Requests++;
            var stream = client.GetStream();
            // The request is not parsed: its arrival is enough, as the behaviour alone decides the
            // answer.
            await stream.ReadAtLeastAsync(new byte[4096], 1);
            if (_behaviour == "silent")
            {
                await stream.ReadAtLeastAsync(new byte[1], 1, throwOnEndOfStream: false); // until the program hangs up
                return;
            }

            // Both "no bytes" and "missing" send an empty body. They differ in the status, 200
            // against 404.
            byte[] body = _behaviour switch
            {
                "right" => Sound,
                "other bytes" => WavOf(0.25f),
                _ => [],
            };
            string status = _behaviour == "missing" ? "404 Not Found" : "200 OK";
            await stream.WriteAsync(
                Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n"));
            await stream.WriteAsync(body);
        }
    }
}
