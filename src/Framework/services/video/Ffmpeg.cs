using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;

namespace Tessary.Framework;

/// <summary>
/// Decodes one video through the system's ffmpeg. All of it fails with an <see cref="IOException"/>, also where there is none.
/// </summary>
internal sealed class Ffmpeg(string url)
{
    public const int FramesPerSecond = 30;

    private const int Frequency = 32000;

    // A list of pieces from the web must not name files of this machine, and nothing may name a device or a program.
    private string[] Input => url.StartsWith("file://", StringComparison.Ordinal)
        ? ["-protocol_whitelist", "file", "-i", "file:" + new Uri(url).LocalPath]
        : ["-protocol_whitelist", "http,https,tcp,tls,crypto", "-i", url];

    /// <summary>In seconds.</summary>
    public async Task<double> ReadLength(CancellationToken cancel)
    {
        using var run = new Run("ffprobe", [.. Input, "-show_entries", "format=duration", "-of", "csv=p=0"]);
        string answer = await new StreamReader(run.Output).ReadToEndAsync(cancel);
        return double.TryParse(answer, CultureInfo.InvariantCulture, out double seconds)
            ? seconds
            : throw new IOException("It is no video.");
    }

    /// <summary>Null for a video without sound.</summary>
    public async Task<AudioClip?> ReadSound(CancellationToken cancel)
    {
        using var run = new Run("ffmpeg", [.. Input, "-vn", "-ac", "1", "-ar", $"{Frequency}", "-f", "f32le", "-"]);
        using var bytes = new MemoryStream();
        await run.Output.CopyToAsync(bytes, cancel);
        float[] samples = MemoryMarshal.Cast<byte, float>(bytes.GetBuffer().AsSpan(0, (int)bytes.Length)).ToArray();
        return samples.Length == 0 ? null : new AudioClip(url, samples, 1, Frequency);
    }

    /// <summary>
    /// The pictures from a moment on, as wide as asked and centred, bottom row first. The array is used again for the next.
    /// </summary>
    public async IAsyncEnumerable<byte[]> ReadPictures(double start, int width, int height,
        [EnumeratorCancellation] CancellationToken cancel)
    {
        string filters =
            $"fps={FramesPerSecond},format=rgba,scale={width}:-1,crop={width}:'min(ih,{height})',pad={width}:{height}:-1:-1,vflip";
        string from = start.ToString("0.###", CultureInfo.InvariantCulture);
        using var run = new Run("ffmpeg", ["-ss", from, .. Input, "-an", "-vf", filters, "-f", "rawvideo", "-pix_fmt", "rgba", "-"]);
        var picture = new byte[width * height * 4];
        while (await run.Output.ReadAtLeastAsync(picture, picture.Length, throwOnEndOfStream: false, cancel) == picture.Length)
            yield return picture;
        await run.Finish(cancel);
    }

    private sealed class Run : IDisposable
    {
        private readonly Process _process;

        public Run(string program, string[] arguments)
        {
            var start = new ProcessStartInfo(program, ["-v", "quiet", .. arguments])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                CreateNoWindow = true,
            };
            try
            {
                _process = Process.Start(start) ?? throw new IOException($"{program} did not start.");
            }
            catch (Win32Exception e)
            {
                throw new IOException($"Videos can't be played: {program} is not installed.", e);
            }
        }

        public Stream Output => _process.StandardOutput.BaseStream;

        /// <summary>Output that breaks off looks like its end; only the exit code tells them apart.</summary>
        public async Task Finish(CancellationToken cancel)
        {
            await _process.WaitForExitAsync(cancel);
            if (_process.ExitCode != 0) throw new IOException("The video can't be read any further.");
        }

        public void Dispose()
        {
            _process.Kill();
            _process.Dispose();
        }
    }
}
