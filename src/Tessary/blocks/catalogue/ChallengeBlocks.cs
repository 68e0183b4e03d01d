using static Tessary.Blockwork.RowWords;

namespace Tessary.Blockwork;

/// <summary>The blocks of the game on a grid. They speak Chinese in every language.</summary>
internal static class ChallengeBlocks
{
    private const string Statement = "colours_pen shape_statement";
    private const string Move = "colours_motion shape_statement";
    private const string Hat = "colours_event shape_hat";
    private const string Number = "colours_pen output_number";
    private const string Truth = "colours_pen output_boolean";

    // The value is the side of a cell on the stage of 480 x 360.
    private static readonly (RowText, string)[] StageTypes =
    [
        ("普通模式", "Normal"),
        .. new[] { 4, 8, 12, 16, 20, 24, 32, 40, 48, 60, 80 }
            .Select(columns => ((RowText)$"棋盘模式{columns}x{columns * 3 / 4}", $"{480 / columns}")),
    ];

    private static readonly (RowText, string)[] Around =
    [
        ("右", "Right"), ("右下", "DownRight"), ("下", "Down"), ("左下", "DownLeft"),
        ("左", "Left"), ("左上", "UpLeft"), ("上", "Up"), ("右上", "UpRight"),
    ];

    private static readonly RowArg Ability = Menu("AVAILABLE", ("可", "True"), ("不可", "False"));
    private static readonly RowArg CellAttribute = Menu("ATTRIBUTE", ("通过", "Overlap"), ("穿过", "Passable"));
    private static readonly RowArg Direction = Grid("CHOOSEDIR_OPTION", ("东", "Right"), ("南", "Down"), ("西", "Left"), ("北", "Up"));
    private static readonly RowArg Cell = Grid("CHOOSEGRID_OPTION", [.. Around, ("中", "Center")]);
    private static readonly RowArg Neighbour = Grid("CHOOSEGRID2_OPTION", Around);

    public static readonly BlockRow[] Rows =
    [
        new("challenge_setStageType", "challenge", Statement, Line("将舞台设为 %1", Menu("TYPE", StageTypes))),
        new("challenge_setGridType", "challenge", Statement,
            Line("设置格子( %1 , %2 )为 %3 %4 (默认为不可通行不可穿行/跳)", Value("X"), Value("Y"), Ability, CellAttribute)),
        new("challenge_setGridTips", "challenge", Statement,
            Line("格子( %1 , %2 )标记为 %3 使用素材 %4 (会保存到sb3中用于初始化地图,普通默认不可通行不可穿行/跳，道路默认可通行可穿行，物体默认不可通行可穿行)",
                Value("X"), Value("Y"), Menu("TIPS", ("普通背景", "Background"), ("道路", "Road"), ("其他物体", "Object")), Value("SOURCE"))),
        new("challenge_getGridType", "challenge", Truth, Line("格子( %1 , %2 )是否可 %3", Value("X"), Value("Y"), CellAttribute)) { Monitor = false },
        new("challenge_getGridTip", "challenge", "colours_pen output_string", Line("格子( %1 , %2 )的标签和素材", Value("X"), Value("Y")))
            { Monitor = false },
        new("challenge_setTargetAttribute", "challenge", Statement, Line("设置为 %1 %2", Ability,
            Menu("ATTRIBUTE", ("通过", "Overlap"), ("穿过", "Passable"), ("拿起", "Pickable"), ("攻击", "Attackable")))),
        new("challenge_setTargetInfo", "challenge", Statement, Line("设置信息为 %1", Value("INFO"))),
        new("challenge_setTargetSpeed", "challenge", Statement, Line("设置 %1 的速度为 %2",
            Menu("MOVETYPE", ("移动", "move"), ("转向", "turn"), ("攻击", "attack"), ("拿起", "pick")), Value("SPEED"))),
        new("challenge_getTargetInfoNumber", "challenge", Number, Line("%1 上的数字", Cell)),
        new("challenge_moveonestep", "motion", Move, Line("向 %1 走一步", Direction)),
        new("challenge_movesteps", "motion", Move, Line("向 %1 走 %2 步", Direction, Value("STEPS"))),
        new("challenge_jump", "motion", Move, Line("向 %1 跳", Direction)),
        MenuBlock("challenge_choosediroptions", "motion", Direction),
        MenuBlock("challenge_choosegridoptions", "pen", Cell),
        MenuBlock("challenge_choosegrid2options", "pen", Neighbour),
        new("challenge_pickup", "challenge", Statement, Line("拿起 %1", Cell)),
        new("challenge_attack", "challenge", Statement, Line("攻击 %1", Neighbour)),
        new("challenge_whenbepickedup", "events", Hat, Line("当被拿起")),
        new("challenge_whenbeattacked", "events", Hat, Line("当被攻击")),
        new("challenge_istargetingrid", "challenge", Truth, Line("%1 是 %2", Cell, Value("CHALLENGETARGET_OPTION"))),
        MenuBlock("challenge_targetoptions", "pen", Menu("CHALLENGETARGET_OPTION", ("空地", "_empty_"))),
        new("challenge_whenMoveFail", "events", Hat, Line("当移动失败")),
        new("challenge_whenJumpFail", "events", Hat, Line("当跳跃失败")),
        new("challenge_whenOverlap", "events", Hat, Line("当重叠")),
        new("challenge_whenThrough", "events", Hat, Line("当被跳过")),
        new("challenge_studentBlockCount", "challenge", Number, Line("学生代码块数量")),
        new("challenge_timeCost", "challenge", Number, Line("关卡耗时")),
        new("challenge_attribute", "challenge", Truth, Line("是否可 %1",
            Menu("ATTRIBUTE", ("通过", "Overlap"), ("穿过", "Passable"), ("被拿起", "Pickable"), ("被攻击", "Attackable")))) { Monitor = true },
        new("challenge_targetMoved", "challenge", Number, Line("角色移动步数")),
        new("challenge_start", "events", "colours_event shape_statement", Line("广播开始闯关并等待")),
        new("challenge_whenStart", "events", Hat, Line("当接收到 开始闯关")),
        new("challenge_waitAndPlayAnimation", "challenge", Statement, Line("等待 %1 并播放动画 %2", Value("DURATION"), Menu("ANIMATION",
            ("攻击", "Attacking"), ("被攻击", "UnderAttacking"), ("拿起", "Picking"), ("被拿起", "BePicking"),
            ("庆祝", "Celebrating"), ("失败", "Losing"), ("停止", "Idle")))),
    ];

    private static BlockRow MenuBlock(string type, string colours, RowArg menu) =>
        new(type, null, "output_string", Only(menu)) { Colours = MenuColours(colours) };
}
