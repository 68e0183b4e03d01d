/*
 * Keeps constants, panel titles and resource paths beside the shared interface settings of the
 * same partial class. The panel titles form a table that GetStaticTitle indexes by the number of a
 * StaticTitle member, so the enum and the table must stay in step. The scroll offset has a setter
 * and lives in a state object that SceneState hands out, not in a static field.
 */
using Tessary.Core;
using Tessary.VM;

namespace Tessary.Blockwork;

// Nothing in the program reads these: changing a value has no effect. Their names and values are fixed.
internal static partial class VEStaticData
{
    public const int SCREEN_MIN_WIDTH = 1024;
    public const int SCREEN_MIN_HEIGHT = 800;

    public const float STAGE_SCALE_DEFAULT = 0.25f;
    public const float STAGE_ITEM_SCALE_DEFAULT = 0.25f;

    public const float DRAGGERABLE_MIN_DISTANCE = 3;

    /// <summary>Interface units that end a long press.</summary>
    public const float LONG_PRESS_MIN_DISTANCE = 20;

    public const float ANIMATION_SPEED = 5;
    public const float ANIMATION_USETIME = 0.1f; // seconds

    public const int LOAD_IMAGE_MAX_WIDTH_DRAVO = 1440;
    public const int LOAD_IMAGE_MAX_HEIGHT_DRAVO = 1080;
    public const int LOAD_IMAGE_MAX_WIDTH_DRAVO_STAGE = 1920;
    public const int LOAD_IMAGE_MAX_HEIGHT_DRAVO_STAGE = 1440;

    public const string START_BTN_TITLE_START = "Start";
    public const string START_BTN_TITLE_STOP = "Stop";
    public const string TAG_ROLE = "Role";
    public const string TAG_BACKGROUND = "Background";

    public const string UCN_ADD_ROLE_BTN_PESS = "stage-item-add__pess";

    public const string ANGLE_40 = "Icons/GUI/angle-40";
    public const string CIRCLE_40 = "Icons/GUI/circle-40";
    public const string CIRCLE_256 = "Icons/GUI/circle-256";
    public const string RING_32 = "Icons/GUI/ring-32";

    /// <summary>The titles of the asset panels.</summary>
    public enum StaticTitle
    {
        /// <summary>
        /// The position is the index into STATIC_TITLES: Search is 0, Direction is 12, and the
        /// table has thirteen entries. A member added in the middle needs a title at the same
        /// place.
        /// </summary>
        Search, Pose, Backdrop, Audio, SelectPose, SelectBackdrop, SelectAudio, LocUpload, DiyDraw, DiyRecord, AddRole, Scale,
        Direction,
    }

    public static readonly string[] STATIC_TITLES =
        ["搜索", "造型", "背景", "声音", "选择造型", "选择背景", "选择声音", "上传本地", "自己画", "自己录", "添加角色", "大小", "方向"];

    public static readonly string[] ROLE_PANEL_TITLE = ["选择一个角色", "选择一个造型", "选择一个声音", "选择一个背景"];

    /// <summary>
    /// Same order as ROLE_PANEL_TITLE: role, costume, sound, backdrop. StaticTitle differs, with
    /// Backdrop before Audio.
    /// </summary>
    public static readonly string[] ROLE_JSON_DATA_PATH =
        ["Data/sprites_bin", "Data/costumes_bin", "Data/sounds_bin", "Data/backdrops_bin"];

    /// <summary>
    /// The same words as entries 4 to 9 of STATIC_TITLES.
    /// </summary>
    public static readonly string[] EDITOR_PANEL_BTNS_TITLE = ["选择造型", "选择背景", "选择声音", "上传本地", "自己画", "自己录"];

    public static readonly string[] EDITOR_PANEL_BTNS_ICON_PATH =
        ["Icons/GUI/icon-btn-pose", "Icons/GUI/icon-btn-draw", "Icons/GUI/icon-btn-add", "Icons/GUI/icon-btn-record"];

    public static readonly Rectangle stageBounds = Rectangle.Stage;

    public static float ListScrollOffest
    {
        get => SceneState.Of<UnusedState>().ListScrollOffest;
        set => SceneState.Of<UnusedState>().ListScrollOffest = value;
    }

    /// <summary>
    /// SelectPose is 4 and gives 选择造型. A number outside 0 to 12, cast to the enum, throws
    /// IndexOutOfRangeException.
    /// </summary>
    public static string GetStaticTitle(StaticTitle type) => STATIC_TITLES[(int)type];

    private sealed class UnusedState
    {
        public float ListScrollOffest;
    }
}
