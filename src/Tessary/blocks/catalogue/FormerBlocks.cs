/*
 * Holds one table, Rows, in which each retired block type gets its shape, its texts and its
 * inputs. Row makes the grey blocks with sockets, and Choices adds the white menu blocks that fill
 * some of those sockets. Socket and menu are tied by name alone: the input MOTOR_ID goes with the
 * type wedo2_menu_MOTOR_ID. English and Chinese stand side by side here, not in the message table
 * that the other categories use.
 */
using SkiaSharp;
using Tessary.Core;
using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

/// <summary>
/// Blocks that only older projects hold: scrolling, MIDI, cameras and robot kits. They are grey, in no palette, and do nothing,
/// but the scripts around them can be seen, changed and run.
/// </summary>
internal static class FormerBlocks
{
    /// <summary>
    /// No colours_ extension is joined to these shapes, because the rows bring their own colours.
    /// </summary>
    private const string Step = "shape_statement", Hat = "shape_hat", Reporter = "output_number", Question = "output_boolean";

    /// <summary>
    /// Primary, secondary and tertiary colour, opaque, each channel 15 darker than the one before:
    /// red goes 8A, 7B, 6C. Fixed values, so no entry in the colour table is needed.
    /// </summary>
    private static readonly RowColours Grey = () => (new SKColor(0xFF8A93A3), new SKColor(0xFF7B8494), new SKColor(0xFF6C7585));

    /// <summary>
    /// Place numbers follow the order of the input names, not of reading: the Chinese text of
    /// videoSensing_videoOn starts with %2, which is still SUBJECT. motion_align_scene is written
    /// out because it holds a typed field, and Row makes only sockets.
    /// </summary>
    public static readonly BlockRow[] Rows =
    [
        Row("motion_scroll_right", Step, "scroll right %1", "向右滚动 %1", "DISTANCE"),
        Row("motion_scroll_up", Step, "scroll up %1", "向上滚动 %1", "DISTANCE"),
        new("motion_align_scene", null, Step, Line(new Phrase("align scene %1", "对齐场景 %1"), Text("ALIGNMENT"))) { Colours = Grey },
        Row("motion_xscroll", Reporter, "x scroll", "x 滚动量"),
        Row("motion_yscroll", Reporter, "y scroll", "y 滚动量"),
        Row("music_midiPlayDrumForBeats", Step, "play MIDI drum %1 for %2 beats", "击打 MIDI 鼓 %1 %2 拍", "DRUM", "BEATS"),
        Row("music_midiSetInstrument", Step, "set MIDI instrument to %1", "将 MIDI 乐器设为 %1", "INSTRUMENT"),
        Row("videoSensing_whenMotionGreaterThan", Hat, "when video motion > %1", "当视频运动 > %1", "REFERENCE"),
        Row("videoSensing_videoOn", Reporter, "video %1 on %2", "%2 上的视频 %1", "ATTRIBUTE", "SUBJECT"),
        Row("videoSensing_videoToggle", Step, "turn video %1", "摄像头 %1", "VIDEO_STATE"),
        Row("videoSensing_setVideoTransparency", Step, "set video transparency to %1", "将视频透明度设为 %1", "TRANSPARENCY"),
        Row("wedo2_motorOnFor", Step, "run motor %1 for %2 seconds", "电机 %1 转动 %2 秒", "MOTOR_ID", "DURATION"),
        Row("wedo2_motorOn", Step, "start motor %1", "开启电机 %1", "MOTOR_ID"),
        Row("wedo2_motorOff", Step, "stop motor %1", "关闭电机 %1", "MOTOR_ID"),
        Row("wedo2_startMotorPower", Step, "give motor %1 power %2", "电机 %1 的功率为 %2", "MOTOR_ID", "POWER"),
        Row("wedo2_setMotorDirection", Step, "turn motor %1 %2", "电机 %1 的方向为 %2", "MOTOR_ID", "MOTOR_DIRECTION"),
        Row("wedo2_setLightHue", Step, "colour the lamp %1", "灯的颜色为 %1", "HUE"),
        Row("wedo2_playNoteFor", Step, "beep %1 for %2 seconds", "鸣响 %1 %2 秒", "NOTE", "DURATION"),
        Row("wedo2_whenDistance", Hat, "when distance %1 %2", "当距离 %1 %2", "OP", "REFERENCE"),
        Row("wedo2_whenTilted", Hat, "when tilted %1", "当倾斜 %1", "TILT_DIRECTION_ANY"),
        Row("wedo2_getDistance", Reporter, "distance", "距离"),
        Row("wedo2_isTilted", Question, "tilted %1?", "倾斜 %1？", "TILT_DIRECTION_ANY"),
        Row("wedo2_getTiltAngle", Reporter, "tilt %1", "倾角 %1", "TILT_DIRECTION"),
        .. Choices("videoSensing", "ATTRIBUTE", "SUBJECT", "VIDEO_STATE"),
        .. Choices("wedo2", "MOTOR_ID", "MOTOR_DIRECTION", "OP", "TILT_DIRECTION_ANY", "TILT_DIRECTION"),
    ];

    /// <summary>
    /// Each name in inputs becomes a socket in turn, the first being %1, so both texts need a place
    /// for each name. Without names the line is text alone.
    /// </summary>
    private static BlockRow Row(string type, string shape, string english, string chinese, params string[] inputs) =>
        new(type, null, shape, Line(new Phrase(english, chinese), [.. inputs.Select(Value)])) { Colours = Grey };

    /// <summary>
    /// The type is made from family and name: "wedo2" and "OP" give wedo2_menu_OP, whose field is
    /// called just OP. The field takes free text, so no list of options has to be kept. A name that
    /// two blocks use, such as TILT_DIRECTION_ANY, is listed once.
    /// </summary>
    private static IEnumerable<BlockRow> Choices(string family, params string[] names) =>
        names.Select(name => new BlockRow($"{family}_menu_{name}", null, "output_string", Only(Text(name))) { Colours = White });
}
