namespace Tessary.Platforms;

/// <summary>The names of a host's notifications.</summary>
public static class Events
{
    /// <summary>With {"isBack": true} to leave the editor, without it to go to another lesson.</summary>
    public const string APP_WANT_LEAVE = "app_want_leave";

    public const string APP_RELOAD_IDE = "app_reload_ide";

    public const string SAVE_DRAFT = "save_draft";

    /// <summary>With {"haveImMessage": true or false}.</summary>
    public const string SEND_IM_MSG = "send_im_msg";

    /// <summary>With {"haveAssistant": true or false}.</summary>
    public const string SEND_ASSISTANT_MSG = "send_assistant_msg";

    public const string SAVE_LIGHT_DRAFT = "save_light_draft";

    public const string CAPTURE_SCREEN = "capture_screen";

    /// <summary>With "True" or "False".</summary>
    public const string IDE_MUTE = "ide_mute";

    public const string IDE_UNLOAD = "ide_unload";

    /// <summary>With "PUBLISHED" to hand the work in; anything else saves it.</summary>
    public const string SAVE_HOMEWORK = "save_homework";

    public const string REDO = "redo";
}
