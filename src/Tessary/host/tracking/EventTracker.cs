/*
 * Builds the messages and sends them. TrackData and TrackCourseData read the current state of the
 * project or lesson, join it with the event's own members, and reuse a kept body only while that
 * state is unchanged. Both end in Track_New, the single place that calls the platform service and
 * that falls silent after Dispose. The caches are plain dictionaries without a lock, so calls must
 * not overlap on several threads.
 */
using System.Globalization;
using Newtonsoft.Json;
using Tessary.Platforms;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Host;

/// <summary>
/// Tells the host what the user does, as a name and a small JSON text. It goes to the host's bridge and nowhere else;
/// without a host it is dropped.
/// </summary>
internal sealed partial class EventTracker(Context context, PlatformService platformService) : IDisposable
{
    /// <summary>
    /// Two dictionaries, because the same shorthand gets a different prefix in each.
    /// </summary>
    private readonly Dictionary<string, string> messageNames = [], courseMessageNames = [];

    // The same few events come again and again, so a body is kept with what it says of the sprite, or of the lesson.
    private readonly Dictionary<(string Event, string Key), (GenericInfo Info, string Body)> trackCache = [];
    /// <summary>
    /// Study is the lesson's text at the time the body was built; another lesson makes the entry
    /// stale.
    /// </summary>
    private readonly Dictionary<(string Event, string Key), (string Study, string Body)> trackCourseCache = [];
    private bool _isDisposed;

    public string GetAppMessageName(string shorthand) => Prefixed(messageNames, "app_learning_class_s3_", shorthand);

    public string GetAppCourseMessageName(string shorthand) => Prefixed(courseMessageNames, "tech_key_point_course_", shorthand);

    /// <summary>
    /// Moves an HTTP status into the range that starts at 31000, so 404 becomes 31404.
    /// </summary>
    public static int GetHttpErrorCode(int httpErrorCode) => httpErrorCode + (int)CourseStateCode.NetworkHttpError;

    /// <param name="eventInfoKey">Differs whenever <paramref name="eventInfo"/> would.</param>
    /// <param name="eventInfo">Gives the event's own properties, as JSON members without braces.</param>
    /// <param name="arr">For sounds, the index of the sound comes first.</param>
    public void TrackData(
        string eventName, string eventInfoKey = "", Func<string?>? eventInfo = null,
        CommonPropertyType commonPropertyType = CommonPropertyType.Default, bool noCache = false, IReadOnlyList<string>? arr = null)
    {
        // Read on every call, even for a cached event, since it decides whether the kept body
        // still holds.
        GenericInfo info = GetGenericInfoByType(commonPropertyType, arr);
        // GenericInfo compares by value, so a renamed sprite or another selected costume is enough
        // to rebuild the body.
        if (noCache || !trackCache.TryGetValue((eventName, eventInfoKey), out var kept) || kept.Info != info)
        {
            // eventInfo runs only when the body is rebuilt. A value that it reads but the key
            // lacks would therefore go out stale.
            kept = (info, "{" + Join(info.Members, eventInfo?.Invoke()) + "}");
            // Replaces the entry for the same event and key, so only the body for the latest
            // selection is kept.
            if (!noCache) trackCache[(eventName, eventInfoKey)] = kept;
        }

        Track_New(GetAppMessageName(eventName), kept.Body);
    }

    /// <summary>An event that names the lesson.</summary>
    public void TrackCourseData(string eventName, string eventInfoKey, Func<string?>? eventInfo, bool noCache)
    {
        string study = GetInComingStudyInfo();
        if (noCache || !trackCourseCache.TryGetValue((eventName, eventInfoKey), out var kept) || kept.Study != study)
        {
            // The lesson's ids and the event's members share one "context" object, unlike in
            // TrackData, where they stand at the top level.
            kept = (study, "{\"context\":{" + Join(study, eventInfo?.Invoke()) + "}}");
            if (!noCache) trackCourseCache[(eventName, eventInfoKey)] = kept;
        }

        Track_New(GetAppCourseMessageName(eventName), kept.Body);
    }

    public void TrackSpritesData(string eventName, string eventInfoKey = "", Func<string?>? eventInfo = null) =>
        TrackData(eventName, eventInfoKey, eventInfo, CommonPropertyType.Sprites);

    public void TrackCostumeData(string eventName, string eventInfoKey = "", Func<string?>? eventInfo = null) =>
        TrackData(eventName, eventInfoKey, eventInfo, CommonPropertyType.Costumes);

    /// <summary>
    /// Uses the Default type, not Sounds, so the body carries the index alone.
    /// </summary>
    public void TrackSoundData(string eventName, int currentHandleIndex) => TrackMembers(eventName, ("handlingId", currentHandleIndex));

    public void TrackMaterialData(string eventName, string md5, string name) =>
        TrackData(eventName, md5 + name, () => "\"material\":{" + Members(("materialId", md5), ("name", name)) + "}");

    /// <summary>Sends a message as it is.</summary>
    public void Track_New(string dataType, string dataJson = "")
    {
        // Checked here and not in the callers, so that messages given directly to Track_New are
        // stopped too.
        if (!_isDisposed) platformService.SendDataCollection(dataType, dataJson, "");
    }

    public void Dispose()
    {
        // Later calls still build their bodies; this flag only keeps them from being sent.
        _isDisposed = true;
        messageNames.Clear();
        trackCache.Clear();
    }

    private void TrackMembers(string eventName, params (string Name, object? Value)[] members)
    {
        // The text is both key and body, so different values can't share an entry. Without members
        // it is empty, as for an event with no properties.
        string text = Members(members);
        TrackData(eventName, text, () => text);
    }

    private GenericInfo GetGenericInfoByType(CommonPropertyType type, IReadOnlyList<string>? arr)
    {
        // May be null; id and name then stay null and are sent as empty texts.
        RenderedTarget? target = context.targetManager.CurrentTarget;
        switch (type)
        {
            case CommonPropertyType.Sprites:
                return new(type, target?.id, target?.Sprite?.name);
            case CommonPropertyType.Costumes:
                // An index outside the list gives null instead of an exception, so the event is
                // still sent.
                var costume = target?.getCostumes().ElementAtOrDefault(target.CurrentCostume);
                return new(type, costume?.assetId, costume?.name);
            case CommonPropertyType.Sounds:
                // A missing, empty or non-numeric first entry counts as no sound.
                var sound = arr is [var first, ..] && int.TryParse(first, out int index)
                    ? target?.getSounds().ElementAtOrDefault(index)
                    : null;
                return new(type, sound?.assetId, sound?.name);
            default:
                return new(type, null, null);
        }
    }

    private string GetInComingStudyInfo()
    {
        // The four ids are written unquoted, while chapterType goes through Members and becomes
        // the text "101".
        DataChapter chapter = context.dataManager.dataChapter;
        return string.Create(CultureInfo.InvariantCulture,
            $"\"chapterId\":{chapter.chapterId},\"unitId\":{chapter.unitId},\"courseId\":{chapter.courseId},\"classId\":{chapter.classId},")
            + Members(("chapterType", (int)ChapterType.PROJECT));
    }

    /// <summary>JSON members whose values are all texts, numbers too.</summary>
    private static string Members(params (string Name, object? Value)[] members) =>
        string.Join(',', members.Select(member => $"\"{member.Name}\":{Quoted(member.Value)}"));

    /// <summary>
    /// Adds the quotes and escapes the content, with the same number format in every culture: 5
    /// becomes "5" and null becomes "".
    /// </summary>
    private static string Quoted(object? value) => JsonConvert.ToString(Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");

    /// <summary>
    /// Puts the comma only between two non-empty parts, so no stray comma breaks the JSON: "" and
    /// "x" give "x".
    /// </summary>
    private static string Join(string first, string? second) =>
        first.Length > 0 && second is { Length: > 0 } ? $"{first},{second}" : first + second;

    /// <summary>
    /// The assignment stores the new name and also returns it, so each shorthand is joined with its
    /// prefix once.
    /// </summary>
    private static string Prefixed(Dictionary<string, string> names, string prefix, string shorthand) =>
        names.TryGetValue(shorthand, out string? name) ? name : names[shorthand] = prefix + shorthand;

    private readonly record struct GenericInfo(CommonPropertyType Type, string? Id, string? Name)
    {
        /// <summary>
        /// The class name is needed in front of Members because this property hides the method.
        /// Types without a case, such as Material, add nothing.
        /// </summary>
        public string Members => Type switch
        {
            CommonPropertyType.Sprites => "\"sprites\":{" + EventTracker.Members(("spriteId", Id), ("name", Name)) + "}",
            CommonPropertyType.Costumes => "\"costumes\":{" + EventTracker.Members(("name", Name), ("costumeId", Id)) + "}",
            CommonPropertyType.Sounds => "\"sounds\":{" + EventTracker.Members(("name", Name), ("soundId", Id)) + "}",
            _ => "",
        };
    }
}
