/*
 * Adds drag, palette and colour constants to the partial class Constants. A const is copied at
 * compile time into the code that names it, while the static readonly arrays are built at run time
 * and their elements stay writable.
 */
using SkiaSharp;
using Tessary.Core;

namespace Tessary.Blockwork;

// Nothing in the program reads these: changing a value has no effect. Their names and values are fixed.
internal static partial class Constants
{
    public const int FLYOUT_DRAG_RADIUS = 10;
    public const int COLLAPSE_CHARS = 30;
    public const int LINE_SCROLL_MULTIPLIER = 15;
    public const int SOUND_LIMIT = 100;
    public const bool DRAG_STACK = true;
    public const float HSV_SATURATION = ColorUtil.HueSaturation;
    public const float HSV_VALUE = ColorUtil.HueValue;
    public const float BLOCK_SCALE_LOADING = 0.25f;
    public const float DOUBLE_CLICK_INTERVAL_TIME = 0.8f; // seconds

    /// <summary>
    /// DRAG_STICKY and DRAG_BEGIN are both 1, so a stored 1 cannot tell them apart.
    /// </summary>
    public const int DRAG_NONE = 0;
    public const int DRAG_STICKY = 1;
    public const int DRAG_BEGIN = 1;
    public const int DRAG_FREE = 2;

    public const string SVG_NS = "http://www.w3.org/2000/svg";
    public const string HTML_NS = "http://www.w3.org/1999/xhtml";

    /// <summary>
    /// Matched by index with the keys and colours below: place 0 is "Motion", "motion" and the
    /// first blue. The last two names, at 9 and 10, have no key or colour.
    /// </summary>
    public static readonly string[] BLOCK_OPTION_TAGS_NAME =
        ["Motion", "Looks", "Sound", "Events", "Control", "Sensing", "Operators", "Variables", "My Blocks", "Music", "Pen"];

    public static readonly string[] BLOCK_OPTION_KEYS =
        ["motion", "looks", "sound", "events", "control", "sensing", "operator", "variables", ""];

    /// <summary>One colour for each of <see cref="BLOCK_OPTION_KEYS"/>.</summary>
    public static readonly SKColorF[] BLOCK_OPTION_TAGS_COLOR =
    [
        new(0.298f, 0.5921f, 1), new(0.6f, 0.4f, 1), new(0.8392f, 0.3607f, 0.8392f),
        new(0.8823f, 0.7294f, 0.247f), new(1, 0.6705f, 0.098f), new(0.298f, 0.749f, 0.9019f),
        new(0.2509f, 0.749f, 0.29f), new(1, 0.549f, 0.1019f), new(1, 0.4f, 0.5019f),
    ];
}
