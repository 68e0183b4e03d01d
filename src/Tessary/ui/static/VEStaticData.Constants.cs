using Tessary.VM;

namespace Tessary.Blockwork;

internal static partial class VEStaticData
{
    public const int MAX_NAME_COUNT = 50;
    public const int MAX_DES_COUNT = 48;

    /// <summary>Interface units that a pointer moves before a press becomes a drag.</summary>
    public const float MOUSE_DRAG_RADIUS = 20;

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

    /// <summary>Largest imported pictures.</summary>
    public const int LOAD_IMAGE_MAX_WIDTH = 480;
    public const int LOAD_IMAGE_MAX_HEIGHT = 360;

    /// <summary>Size of dialogs in the Dravo skin.</summary>
    public const float POP_UP_SCALE = 1.25f;

    /// <summary>The style class of the start button while scripts run.</summary>
    public const string UCN_START_BTN_HIGHLIGHT = "stage-start-btn__highlight";

    public const string ROLE_PANEL_SOUND_ICON_PATH = "Icons/GUI/icon-sound-item";

    public const string AUDIO_EFFECT_DRAG = "Music/blocks/audio_drag";
    public const string AUDIO_EFFECT_DROP = "Music/blocks/audio_drop";
    public const string AUDIO_EFFECT_CONNECTION = "Music/blocks/audio_drop_connect";
    public const string AUDIO_EFFECT_DELETE = "Music/blocks/audio_destroy";
    public const string AUDIO_EFFECT_START_BTN = "Music/blocks/audio_start_btn";
    public const string AUDIO_EFFECT_CREATE = AUDIO_EFFECT_DRAG;
}
