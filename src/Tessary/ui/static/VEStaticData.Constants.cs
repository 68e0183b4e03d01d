using Tessary.VM;

namespace Tessary.Blockwork;

internal static partial class VEStaticData
{
    public const int MAX_NAME_COUNT = 50;
    public const int MAX_DES_COUNT = 48;

    public const float STAGE_SCALE_DEFAULT = 0.25f;
    public const float STAGE_ITEM_SCALE_DEFAULT = 0.25f;

    /// <summary>Interface units that a pointer moves before a press becomes a drag.</summary>
    public const float MOUSE_DRAG_RADIUS = 20;

    public const float DRAGGERABLE_MIN_DISTANCE = 3;

    /// <summary>Interface units that end a long press.</summary>
    public const float LONG_PRESS_MIN_DISTANCE = 20;

    public const float ANIMATION_SPEED = 5;
    public const float ANIMATION_USETIME = 0.1f; // seconds

    public const int SCREEN_MIN_WIDTH = 1024;
    public const int SCREEN_MIN_HEIGHT = 800;
    public const int DESIGN_SPACE_WIDTH = 1920;
    public const int DESIGN_SPACE_HEIGHT = 1080;

    public const int STAGE_WIDTH = Rectangle.StageWidth;
    public const int STAGE_HEIGHT = Rectangle.StageHeight;
    public const int HALF_STAGE_WIDTH = STAGE_WIDTH / 2;
    public const int HALF_STAGE_HEIGHT = STAGE_HEIGHT / 2;

    /// <summary>The small stage, in interface units.</summary>
    public const int STAGE_VIEW_WIDTH = 333;
    public const int STAGE_VIEW_HEIGHT = 250;

    /// <summary>The area in which monitors are placed.</summary>
    public const int MONITOR_STAGE_WIDTH = 530;
    public const int MONITOR_STAGE_HEIGHT = 400;
    public const float STAGE_TO_MONITOR_WIDTH_SCALE = (float)MONITOR_STAGE_WIDTH / STAGE_VIEW_WIDTH;
    public const float STAGE_TO_MONITOR_HEIGHT_SCALE = (float)MONITOR_STAGE_HEIGHT / STAGE_VIEW_HEIGHT;

    /// <summary>Largest imported pictures; the Dravo skin takes larger ones.</summary>
    public const int LOAD_IMAGE_MAX_WIDTH = 480;
    public const int LOAD_IMAGE_MAX_HEIGHT = 360;
    public const int LOAD_IMAGE_MAX_WIDTH_DRAVO = 1440;
    public const int LOAD_IMAGE_MAX_HEIGHT_DRAVO = 1080;
    public const int LOAD_IMAGE_MAX_WIDTH_DRAVO_STAGE = 1920;
    public const int LOAD_IMAGE_MAX_HEIGHT_DRAVO_STAGE = 1440;

    /// <summary>Size of dialogs in the Dravo skin.</summary>
    public const float POP_UP_SCALE = 1.25f;

    public const string START_BTN_TITLE_START = "Start";
    public const string START_BTN_TITLE_STOP = "Stop";
    public const string TAG_ROLE = "Role";
    public const string TAG_BACKGROUND = "Background";

    /// <summary>Style classes.</summary>
    public const string UCN_START_BTN_HIGHLIGHT = "stage-start-btn__highlight";
    public const string UCN_ADD_ROLE_BTN_PESS = "stage-item-add__pess";

    public const string ROLE_PANEL_SOUND_ICON_PATH = "Icons/GUI/icon-sound-item";
    public const string ANGLE_40 = "Icons/GUI/angle-40";
    public const string CIRCLE_40 = "Icons/GUI/circle-40";
    public const string CIRCLE_256 = "Icons/GUI/circle-256";
    public const string RING_32 = "Icons/GUI/ring-32";

    public const string AUDIO_EFFECT_DRAG = "Music/blocks/audio_drag";
    public const string AUDIO_EFFECT_DROP = "Music/blocks/audio_drop";
    public const string AUDIO_EFFECT_CONNECTION = "Music/blocks/audio_drop_connect";
    public const string AUDIO_EFFECT_DELETE = "Music/blocks/audio_destroy";
    public const string AUDIO_EFFECT_START_BTN = "Music/blocks/audio_start_btn";
    public const string AUDIO_EFFECT_CREATE = AUDIO_EFFECT_DRAG;

    /// <summary>The titles of the asset panels.</summary>
    public enum StaticTitle
    {
        Search, Pose, Backdrop, Audio, SelectPose, SelectBackdrop, SelectAudio, LocUpload, DiyDraw, DiyRecord, AddRole, Scale,
        Direction,
    }

    public static readonly string[] STATIC_TITLES =
        ["搜索", "造型", "背景", "声音", "选择造型", "选择背景", "选择声音", "上传本地", "自己画", "自己录", "添加角色", "大小", "方向"];

    public static readonly string[] ROLE_PANEL_TITLE = ["选择一个角色", "选择一个造型", "选择一个声音", "选择一个背景"];

    public static readonly string[] ROLE_JSON_DATA_PATH =
        ["Data/sprites_bin", "Data/costumes_bin", "Data/sounds_bin", "Data/backdrops_bin"];

    public static readonly string[] EDITOR_PANEL_BTNS_TITLE = ["选择造型", "选择背景", "选择声音", "上传本地", "自己画", "自己录"];

    public static readonly string[] EDITOR_PANEL_BTNS_ICON_PATH =
        ["Icons/GUI/icon-btn-pose", "Icons/GUI/icon-btn-draw", "Icons/GUI/icon-btn-add", "Icons/GUI/icon-btn-record"];
}
