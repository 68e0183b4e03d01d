/*
 * Derives the addresses of one video's quality variants from a single address and keeps track of
 * the chosen one. SetVideoUrl fills a map from quality to VideoData and picks the starting entry,
 * so it has to run before ChangeVideoQuality can find anything. Reading the address and RandomUrl
 * then work on the chosen entry, while the static helpers need no state.
 */
namespace Tessary.Framework;

/// <summary>As uploaded, then high, standard and low definition.</summary>
public enum VideoQuality { OD, HD, SD, LD }

public sealed class VideoData(string? url, bool isLocal, VideoQuality quality)
{
    private string? videoUrl = url;

    public string? GetUrl() => videoUrl;

    public void SetUrl(string? url) => videoUrl = url;

    public bool IsLocal() => isLocal;

    public VideoQuality GetQuality() => quality;
}

/// <summary>Chooses among the qualities of one video, whose files lie side by side: "intro-HD.mp4" beside "intro.mp4".</summary>
public sealed class VideoQualityManage
{
    private readonly Dictionary<VideoQuality, VideoData> hashMap = [];
    private VideoData? videoSource;

    /// <param name="index">As the menu of a player counts.</param>
    public static VideoQuality GetVideoQualityByIndex(int index) => index switch
    {
        0 => VideoQuality.HD,
        1 => VideoQuality.SD,
        _ => VideoQuality.LD,
    };

    /// <summary>
    /// Null counts as local, which lets getQualityUrl use the address without a further null check.
    /// </summary>
    public static bool isLocalVideo([System.Diagnostics.CodeAnalysis.NotNullWhen(false)] string? url) =>
        url is null || url.StartsWith("file://", StringComparison.Ordinal);

    public static string? SwitchQualityUrl(string? url, int index) => getQualityUrl(url, GetVideoQualityByIndex(index));

    /// <exception cref="ArgumentException">The address has no extension.</exception>
    public static string? getQualityUrl(string? url, VideoQuality quality)
    {
        if (isLocalVideo(url)) return url;
        int dot = url.LastIndexOf('.');
        if (dot < 0) throw new ArgumentException("The address of a video needs an extension.", nameof(url));
        bool hasScheme = url.StartsWith("http:", StringComparison.Ordinal) || url.StartsWith("https:", StringComparison.Ordinal);
        // The dot's index belongs to the address without the prefix, so the insertion comes first.
        // HD turns "intro.mp4" into "intro-HD.mp4"; OD inserts nothing. An address beginning with
        // "//" gains "https:".
        return (hasScheme ? "" : "https:") + url.Insert(dot, quality == VideoQuality.OD ? "" : $"-{quality}");
    }

    /// <summary>Seconds from 1970 to the local time.</summary>
    public static long GetTimeStamp() => (long)Math.Round((DateTime.Now - DateTime.UnixEpoch).TotalSeconds);

    public void SetVideoUrl(string? url, int defaultIndex)
    {
        hashMap.Clear();
        bool isLocal = isLocalVideo(url);
        // A local file gets the OD entry alone. Menu indexes never map to OD, so
        // ChangeVideoQuality then returns false for all of them.
        foreach (VideoQuality quality in isLocal ? [VideoQuality.OD] : Enum.GetValues<VideoQuality>())
            hashMap[quality] = new VideoData(getQualityUrl(url, quality), isLocal, quality);
        videoSource = hashMap[isLocal ? VideoQuality.OD : GetVideoQualityByIndex(defaultIndex)];
    }

    public VideoData? GetVideoSource() => videoSource;

    public string getVideoUrl() => videoSource?.GetUrl() ?? "";

    /// <returns>Whether another quality is chosen now.</returns>
    public bool ChangeVideoQuality(int index)
    {
        // VideoData defines no equality, so this compares references: choosing the current entry
        // again reports no change.
        if (!hashMap.TryGetValue(GetVideoQualityByIndex(index), out VideoData? wanted) || wanted == videoSource) return false;
        videoSource = wanted;
        return true;
    }

    /// <summary>Puts the time into the address, so that no cache answers for it.</summary>
    public void RandomUrl()
    {
        if (videoSource?.GetUrl() is not { } url) return;
        int mark = url.IndexOf('?');
        List<string> parts = mark > 0 && mark < url.Length - 1 ? [.. url[(mark + 1)..].Split('&')] : [];
        int old = parts.FindIndex(part => part.StartsWith("t=", StringComparison.Ordinal));
        if (old >= 0) parts.RemoveAt(old);
        // An old stamp is replaced where it stood: "a.mp4?x=1&t=5&y=2" keeps x before and y after
        // the new t. Without one, the stamp goes last.
        parts.Insert(old >= 0 ? old : parts.Count, $"t={GetTimeStamp()}");
        videoSource.SetUrl($"{(mark > 0 ? url[..mark] : url)}?{string.Join('&', parts)}");
    }
}
