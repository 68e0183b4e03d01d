/*
 * Turns user actions into messages by pairing a fixed event name with the properties that belong
 * to it. Events with nothing to add go straight to TrackData; the helpers for sprites and costumes
 * add what is current at that moment, and TrackMembers adds the arguments as JSON texts. TrackData
 * then wraps, caches and sends the body under a prefixed name. The events about the start of a
 * lesson go through TrackCourseData instead, which adds the lesson's ids and is told not to cache.
 * The quoted words are what is sent, so changing one changes the message.
 */
namespace Tessary.Host;

/// <summary>The events, by the names that the host knows.</summary>
internal sealed partial class EventTracker
{
    /// <summary>
    /// With no properties of its own and the Default type, such an event has the body {}. This one
    /// goes out as app_learning_class_s3_sprite_add.
    /// </summary>
    public void Track_SpriteAdd() => TrackData("sprite_add");
    public void Track_SpriteAddExit() => TrackData("spriteAdd_exit");
    public void Track_SpriteSearchClick() => TrackData("spriteSearch_click");
    public void Track_SpriteClassifyExit() => TrackData("spriteClassify_exit");
    public void Track_CustomeAdd() => TrackData("custome_add");
    public void Track_CostumeSelect() => TrackData("costume_select");
    public void Track_CostumeAddExit() => TrackData("costumeAdd_exit");
    public void Track_CostumeSearchClick() => TrackData("costumeSearch_click");
    public void Track_CostumeClassifyExit() => TrackData("costumeClassify_exit");
    public void Track_SoundAdd() => TrackData("sound_add");
    public void Track_SoundRecordEnter() => TrackData("sound_record_enter");
    public void Track_SoundSelect() => TrackData("sound_select");
    public void Track_SoundAddExit() => TrackData("soundAdd_exit");
    public void Track_SoundSearchClick() => TrackData("soundSearch_click");
    public void Track_SoundClassifyExit() => TrackData("soundClassify_exit");
    public void Track_SoundRecordExit() => TrackData("sound_record_exit");
    public void Track_SoundRecordRedo() => TrackData("sound_record_redo");
    public void Track_SoundRecordPlay() => TrackData("sound_record_play");
    public void Track_SoundRecordAddConfirm() => TrackData("sound_record_addConfirm");
    public void Track_StagePlayClick() => TrackData("stage_play_click");
    public void Track_StageStopClick() => TrackData("stage_stop_click");
    public void Track_ReFetchProject() => TrackData("refetch_project");
    public void Track_ReturnClick() => TrackData("return_click");
    public void Track_Redo() => TrackData("redo");
    public void Track_RedoConfirmPopup() => TrackData("redo_confirmPopup");
    public void Track_ReloadProject() => TrackData("reload_project");
    public void Track_OpenTasksList() => TrackData("openTasksList");
    public void Track_BlockDropIn() => TrackData("block_drop_in");
    public void Track_BlockSimuClick() => TrackData("block_simuClick");
    public void Track_BlockValueSelect() => TrackData("block_value_select");
    public void Track_BlockValueInput() => TrackData("block_value_input");
    public void Track_BlockRemove() => TrackData("block_remove");
    public void Track_BlockLongClick() => TrackData("block_longClick");

    /// <summary>
    /// The id and name come from the target that is current when the call is made, so an event sent
    /// after the selection has moved on describes the new sprite.
    /// </summary>
    public void Track_SpriteRenameClick() => TrackSpritesData("sprite_rename_click");
    public void Track_SpriteRemove() => TrackSpritesData("sprite_remove");
    public void Track_SpriteRemoveConfirm() => TrackSpritesData("sprite_remove_confirm");
    public void Track_SpriteRemoveCancel() => TrackSpritesData("sprite_remove_cancel");

    /// <summary>
    /// Reports the current costume of the current target, looked up at the call; a caller that
    /// changes the selection first reports another costume.
    /// </summary>
    public void Track_CostumeCopy() => TrackCostumeData("costume_copy");
    public void Track_CostumeNameChange() => TrackCostumeData("costume_name_change");
    public void Track_CostumeRemoveConfirm() => TrackCostumeData("costume_remove_confirm");
    public void Track_CostumeRemoveCancel() => TrackCostumeData("costume_remove_cancel");

    /// <summary>
    /// Only the index is sent, as text: 2 gives {"handlingId":"2"}. The sound's id and name are not
    /// looked up.
    /// </summary>
    public void Track_SoundPlay(int selectedSoundIndex) => TrackSoundData("sound_play", selectedSoundIndex);
    public void Track_SoundNameChange(int selectedSoundIndex) => TrackSoundData("sound_name_change", selectedSoundIndex);
    public void Track_SoundRemoveConfirm(int selectedSoundIndex) => TrackSoundData("sound_remove_confirm", selectedSoundIndex);
    public void Track_SoundRemoveCancel(int selectedSoundIndex) => TrackSoundData("sound_remove_cancel", selectedSoundIndex);

    /// <summary>
    /// The body holds just the two arguments, nested under "material"; nothing of the current
    /// target is added.
    /// </summary>
    public void Track_SpriteNewSelect(string md5, string name) => TrackMaterialData("spriteNew_select", md5, name);
    public void Track_CostumeNewSelect(string md5, string name) => TrackMaterialData("costumeNew_select", md5, name);
    public void Track_SoundNewSelect(string md5, string name) => TrackMaterialData("soundNew_select", md5, name);

    /// <summary>
    /// true gives {"result":"success"} and false gives {"result":"fail"}, with no member for a
    /// reason.
    /// </summary>
    public void Track_Launch(bool success) => TrackMembers("launch", Result(success));
    public void Track_SoundRecordFinish(bool result) => TrackMembers("sound_record_finish", Result(result));
    /// <summary>
    /// The message counts only on failure; on success it is left out even if one is given. A
    /// failure without a message still sends "errorMessage":"".
    /// </summary>
    public void Track_FetchProject(bool success, string? errorMessage = null) => TrackOutcome("fetch_project", success, errorMessage);
    public void Track_OpenProject(bool success, string? errorMessage = null) => TrackOutcome("project_open", success, errorMessage);
    public void Track_Submit(bool success, string? errorMessage = null) => TrackOutcome("submit", success, errorMessage);

    public void Track_CharacterClick(string id) => TrackMembers("character_click", ("characterId", id));
    /// <summary>
    /// Positions are sent as given, but as texts: a move from 0 to 2 gives
    /// {"before":"0","after":"2"}.
    /// </summary>
    public void Track_CostumeDrag(int before, int after) => TrackMembers("costume_drag", ("before", before), ("after", after));
    public void Track_SoundDrag(int before, int after) => TrackMembers("sound_drag", ("before", before), ("after", after));

    /// <summary>
    /// A null id is sent as an empty text, so commentId is present either way.
    /// </summary>
    public void Track_CommentUnFoldClick(CommentType type, string? commentId) => TrackComment("comment_unfold_click", type, commentId);
    public void Track_CommentFoldClick(CommentType type, string? commentId) => TrackComment("comment_fold_click", type, commentId);
    public void Track_CommentDeleteClick(CommentType type, string? commentId) => TrackComment("comment_delete_click", type, commentId);

    /// <summary>
    /// The words are written out because Members would turn a bool into True or False, with a
    /// capital.
    /// </summary>
    public void Track_StageSpriteVisibility(bool isVisible) =>
        TrackMembers("stage_sprite_visibility", ("isVisible", isVisible ? "true" : "false"));

    /// <summary>
    /// A null type leaves "name" in the body as an empty text.
    /// </summary>
    public void Track_ToolboxClick(bool fold, string? type) =>
        TrackMembers("toolbox_click", ("status", fold ? "fold" : "unfold"), ("name", type));

    /// <summary>
    /// Everything but Toolbox counts as workspace, so a value added to the enum is reported as
    /// workspace until it gets a case here.
    /// </summary>
    public void Track_BlockDrag(BlockDragAreaType blockDragAreaType) =>
        TrackMembers("block_drag", ("type", blockDragAreaType == BlockDragAreaType.Toolbox ? "toolbox" : "workspace"));

    /// <summary>
    /// The mode decides under which name the other block's id goes. Top and Bottom share the type
    /// "other", so only onBlockId or belowBlockId tells them apart: Top with the id "a" gives
    /// {"type":"other","onBlockId":"a"}. An unlisted mode still sends the event, with the body {}.
    /// </summary>
    public void Track_BlockAttach(BlockAttachMode blockAttachMode, string? attachBlockId) =>
        TrackMembers("block_attach", blockAttachMode switch
        {
            BlockAttachMode.Embed => [("type", "embed"), ("embedBlockId", attachBlockId)],
            BlockAttachMode.Top => [("type", "other"), ("onBlockId", attachBlockId)],
            BlockAttachMode.Bottom => [("type", "other"), ("belowBlockId", attachBlockId)],
            _ => [],
        });

    /// <summary>
    /// Each outcome uses only its own argument: the time on success, the message on failure,
    /// neither when nothing changed. Success with 120 gives
    /// {"result":"success","consumedTime":"120"}. noChange is written here because Result knows
    /// only two outcomes.
    /// </summary>
    public void Track_AutoSave(AutoSaveMode autoSaveMode, long consumedTime, string? errorMessage) =>
        TrackMembers("autosave", autoSaveMode switch
        {
            AutoSaveMode.Success => [Result(true), ("consumedTime", consumedTime)],
            AutoSaveMode.Fail => [Result(false), ("errorMessage", errorMessage)],
            AutoSaveMode.NoChange => [("result", "noChange")],
            _ => [],
        });

    /// <param name="timeInterval">Milliseconds since the scene began.</param>
    public void Track_CourseBegin(CourseStateCode stateCode, string? errorInfo, long timeInterval, string? url, int httpErrorCode = 0) =>
        TrackCourseData("begin", "", () =>
            $"{ErrorMembers(stateCode, httpErrorCode, errorInfo)},\"timeInterval\":{timeInterval},{Members(("url", url))}", noCache: true);

    /// <summary>
    /// The body changes with the arguments while the key stays empty, so caching has to be off;
    /// otherwise a second error in the same lesson would go out with the first one's body.
    /// </summary>
    public void Track_CourseError(CourseStateCode stateCode, string? errorInfo, string? url, int httpErrorCode = 0) =>
        TrackCourseData("error", "", () => $"{ErrorMembers(stateCode, httpErrorCode, errorInfo)},{Members(("url", url))}", noCache: true);

    /// <summary>
    /// Leaves errorMessage out on success instead of sending it empty, so the presence of that
    /// member marks a failure.
    /// </summary>
    private void TrackOutcome(string eventName, bool success, string? errorMessage) =>
        TrackMembers(eventName, success ? [Result(true)] : [Result(false), ("errorMessage", errorMessage)]);

    /// <summary>
    /// Any type but Block is reported as canvas, Workspace included.
    /// </summary>
    private void TrackComment(string eventName, CommentType type, string? commentId) =>
        TrackMembers(eventName, ("type", type == CommentType.Block ? "block" : "canvas"), ("commentId", commentId));

    /// <summary>
    /// Shared by the launch, recording, outcome and autosave events, so that they use the same two
    /// words.
    /// </summary>
    private static (string, object?) Result(bool success) => ("result", success ? "success" : "fail");

    /// <summary>
    /// Gives members without braces or a trailing comma; the callers add what goes between and
    /// around them.
    /// </summary>
    private static string ErrorMembers(CourseStateCode stateCode, int httpErrorCode, string? errorInfo)
    {
        // Only NetworkHttpError takes in the HTTP status: 404 gives 31000 + 404 = 31404, and the
        // default 0 gives 31000. For other states the status is ignored, so UserActionQuit stays
        // 10002.
        int code = stateCode == CourseStateCode.NetworkHttpError ? GetHttpErrorCode(httpErrorCode) : (int)stateCode;
        // The code is a bare JSON number, while Members puts errorInfo in quotes, escapes it and
        // turns null into an empty text.
        return $"\"errorCode\":{code},{Members(("errorInfo", errorInfo))}";
    }
}
