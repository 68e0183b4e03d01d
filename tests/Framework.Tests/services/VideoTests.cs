/*
 * Checks the choice of video addresses, the events told about a viewing, and the player itself.
 * The first two need no running app: addresses go through VideoQualityManage, and
 * PlayerEventManage is driven by a clock that the test advances by hand. The player tests start a
 * TestApp and step its loop until an event, a pixel or the playing state shows the result.
 */
using System.Diagnostics;

namespace Tessary.Framework.Tests;

public sealed class VideoTests
{
    /// <summary>
    /// The quality goes before the extension: index 1 turns v.mp4 into v-SD.mp4, and the
    /// out-of-range index 7 ends at LD. Switching to 2 answers false when LD is already chosen or
    /// when, as with the file address, there are no qualities to choose from.
    /// </summary>
    [Theory]
    [InlineData("//a.b/v.mp4", 1, "https://a.b/v-SD.mp4", true)]
    [InlineData("http://a.b/v.mp4", 0, "http://a.b/v-HD.mp4", true)]
    [InlineData("http://a.b/v.mp4", 7, "http://a.b/v-LD.mp4", false)]
    [InlineData("file:///sd/v.mp4", 1, "file:///sd/v.mp4", false)]
    public void Qualities_lie_side_by_side(string url, int index, string expected, bool switchesToLow)
    {
        var qualities = new VideoQualityManage();
        qualities.SetVideoUrl(url, index);
        Assert.Equal(expected, qualities.getVideoUrl());
        Assert.Equal(switchesToLow, qualities.ChangeVideoQuality(2));
    }

    /// <summary>
    /// An existing t parameter gets its new value in place, so its neighbours x and y stay as they
    /// were; without one, t is appended.
    /// </summary>
    [Theory]
    [InlineData("file:///v", @"v\?t=\d{9,}$")]
    [InlineData("file:///v?x=1&t=5&y=2", @"v\?x=1&t=\d{9,}&y=2$")]
    public void A_fresh_address_carries_the_time(string url, string expected)
    {
        var qualities = new VideoQualityManage();
        qualities.SetVideoUrl(url, 0);
        qualities.RandomUrl();
        Assert.Matches(expected, qualities.getVideoUrl());
    }

    [Fact]
    public void A_viewing_tells_of_its_begin_its_stalls_and_its_end()
    {
        var clock = new TestClock();
        List<string> told = [];
        // Each event is noted as its name without the first ten characters, followed by its
        // loading time or, where it has none, by context_loaderTimes.
        var events = new PlayerEventManage(
            (name, map) => told.Add($"{name[10..]} {map.GetValueOrDefault("loadingTime") ?? map["context_loaderTimes"]}"), clock);
        events.SetDataSource("a", 0, "HD", 1);
        After(0.5, () => events.Start(false));
        events.LoadingStart();
        // This end comes after 0.08 seconds and is not told; the stall runs on to the next end,
        // which reports 0.08 + 0.12 = 0.2.
        After(0.08, events.LoadingEnd);
        After(0.12, events.LoadingEnd);
        events.SeekStart(1000);
        // A stall between SeekStart and SeekEnd is told as a seek of 0.3 seconds and not as a
        // load.
        events.LoadingStart();
        After(0.3, events.LoadingEnd);
        events.SeekEnd(9000);
        // Setting another source is what ends the first viewing; no separate call is made for it.
        events.SetDataSource("b", 0, "HD", 1);
        Assert.Equal(["begin 0.5", "load 0.2", "seek 0.3", "end 1"], told);

        // The clock moves before the action runs, so the seconds are the time since the previous
        // call.
        void After(double seconds, Action action)
        {
            clock.Advance(seconds);
            action();
        }
    }

    [Theory]
    [InlineData("file:///no/such/video.mp4")]
    [InlineData("concat:/etc/hosts")]
    public void What_cannot_be_played_says_so(string url)
    {
        using var app = new TestApp();
        VideoPlayer player = VideoPlayerManager.Instance.GetVideoPlayer(32, 32);
        string? problem = null;
        player.errorReceived += text => problem = text;
        player.url = url;
        player.Play();
        app.Loop.StepUntil(() => problem != null);
        Assert.False(player.isPlaying);
    }

    [FactWithFfmpeg]
    public void A_video_plays_pauses_seeks_and_ends()
    {
        using var app = new TestApp();
        string file = Path.Combine(Directory.CreateDirectory(app.Files.UserFolder).FullName, "红 blue.mkv");
        // One second of red, then one of blue, under a two-second tone: 0.3 lies in the red half
        // and 1.5 in the blue one, so a pixel's colour tells which part is shown.
        const string RedThenBlue = "color=red:32x16:d=1[a];color=blue:32x16:d=1[b];[a][b]concat;sine=d=2";
        Process.Start("ffmpeg", ["-v", "error", "-filter_complex", RedThenBlue, "-c:v", "ffv1", "-c:a", "pcm_s16le", file]).WaitForExit();
        VideoPlayer player = VideoPlayerManager.Instance.GetVideoPlayer(64, 64);
        int ends = 0;
        player.loopPointReached += () => ends++;
        // The address form escapes the space and the Chinese character, so the player has to turn
        // them back to find the file.
        player.url = new Uri(file).AbsoluteUri;

        app.Loop.Audio.IsRecording = true;
        player.Play();
        app.Loop.StepUntil(() => player.time > 0.3 && player.targetTexture[32, 32].R > 200);
        Assert.True(app.Loop.Audio.Left.Max() > 0.05);
        // The 32x16 picture fills the 64-wide target at a height of 32, which leaves 16 empty rows
        // on either side; row 2 lies in the upper ones.
        Assert.Equal(0, player.targetTexture[32, 2].R); // above and below a wide picture

        player.Pause();
        player.time = 1.5;
        // The new frame has to appear while the player is paused, and the time must then still be
        // exactly 1.5.
        app.Loop.StepUntil(() => player.targetTexture[32, 32].B > 200);
        Assert.Equal(1.5, player.time);

        player.Play();
        app.Loop.StepUntil(() => !player.isPlaying);
        Assert.Equal((1, 2.0), (ends, Math.Round(player.time, 1)));
    }

    private sealed class FactWithFfmpegAttribute : FactAttribute
    {
        public FactWithFfmpegAttribute()
        {
            string[] folders = (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator);
            string program = OperatingSystem.IsWindows() ? "ffmpeg.exe" : "ffmpeg";
            // Setting Skip in the constructor makes the runner report the test as skipped, where
            // Process.Start would otherwise throw.
            if (!folders.Any(folder => File.Exists(Path.Combine(folder, program)))) Skip = "ffmpeg is not installed.";
        }
    }
}
