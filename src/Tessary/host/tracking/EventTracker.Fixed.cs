/*
 * Builds complete JSON bodies by hand and gives them directly to Track_New, past TrackData, so no
 * sprite properties are added and no body is cached. Lines supplies the opening brace and the line
 * breaks, Members the quoted and escaped values, and the callers of Lines close the braces
 * themselves.
 */
namespace Tessary.Host;

/// <summary>The older events. Their bodies are laid out on lines, with the indents that the host has always got.</summary>
internal sealed partial class EventTracker
{
    public void Track_LangSwitch(string stageDisplayMode, string href) =>
        Track_New("s3_lang_switch", getJsonStr_DisplayModeHref(stageDisplayMode, href));

    public void Track_StageBackdropChose(string stageDisplayMode, string href) =>
        Track_New("s3_stage_backdrop_choose", getJsonStr_DisplayModeHref(stageDisplayMode, href));

    public void Track_SpriteCostumeChoose(string stageDisplayMode, string href) =>
        Track_New("s3_sprite_costume_choose", getJsonStr_DisplayModeHref(stageDisplayMode, href));

    public void Track_SoundChoose(string stageDisplayMode, string href) =>
        Track_New("s3_sound_choose", getJsonStr_DisplayModeHref(stageDisplayMode, href));

    public void Track_SoundRecord(string stageDisplayMode, string href) =>
        Track_New("s3_sound_record", getJsonStr_DisplayModeHref(stageDisplayMode, href));

    public void Track_SaveFail(string? errorMessage) => Track_New("s3_save_fail", getJsonStr_ErrorMessage(errorMessage));

    /// <summary>
    /// Unlike its neighbours this name is a shorthand, which goes out as
    /// app_learning_class_s3_stage_play_snapshot_upload_fail.
    /// </summary>
    public void TrackS3_Stage_Play_Snapshot_Upload_Fail(string? errorMessage) =>
        Track_New(GetAppMessageName("stage_play_snapshot_upload_fail"), getJsonStr_ErrorMessage(errorMessage));

    public void TrackS3_Stage_Play(string stageDisplayMode, string homeworkFileUrl, string blockListUrl) =>
        Track_New("s3_stage_play", Lines(
        (28, "\"context\":{" + Members(("platform", "mobile"), ("stageDisplayMode", stageDisplayMode)) + "},"),
        (28, "\"param\":{" + Members(("homeworkFileUrl", homeworkFileUrl), ("blockListUrl", blockListUrl)) + "}"),
        (28, "}")));

    private static string getJsonStr_ErrorMessage(string? errorMessage) =>
        Lines((28, "\"context\":{"), (32, Members(("error", errorMessage))), (32, "}"), (26, "}"));

    /// <summary>
    /// The comma after currentUrl is added by hand, since Lines puts only breaks and indents
    /// between entries. The brace at 32 closes context, the one at 26 the whole body.
    /// </summary>
    private static string getJsonStr_DisplayModeHref(string stageDisplayMode, string href) => Lines(
        (28, "\"context\":{"), (32, Members(("currentUrl", href)) + ","), (32, Members(("stageDisplayMode", stageDisplayMode))),
        (32, "}"), (26, "}"));

    /// <summary>
    /// The break is a fixed \r\n, not the system's own, so the text is the same on every platform.
    /// </summary>
    private static string Lines(params (int Indent, string Text)[] lines) =>
        "{" + string.Concat(lines.Select(line => "\r\n" + new string(' ', line.Indent) + line.Text));
}
