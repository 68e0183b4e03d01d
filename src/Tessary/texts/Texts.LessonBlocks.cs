/*
 * Supplies the words on the lesson blocks and the entries of their menus, in English and Chinese.
 * Marks such as %1 are places for the arguments of a block, while {0} and {1} are filled with
 * values to make a text. The short words at the top are worded to read on inside the sentences
 * below, so both have to be changed together. Arguments are told apart by number, which lets each
 * language put them in its own order.
 */
using Tessary.Core;

namespace Tessary;

internal static partial class Texts
{
    /// <summary>The words on the blocks of lessons and in their menus. "%1" is the first argument of a block.</summary>
    public static class LessonBlocks
    {
        public static readonly Phrase NormalStage = new("normal", "普通模式");
        /// <summary>
        /// Filled with two sizes: 8 and 6 give "grid of 8x6".
        /// </summary>
        public static readonly Phrase GridStage = new("grid of {0}x{1}", "棋盘模式{0}x{1}");
        /// <summary>
        /// The eight directions follow clockwise from the right, with the place itself as the ninth
        /// entry.
        /// </summary>
        public static readonly Phrase Right = new("right", "右");
        public static readonly Phrase DownRight = new("down right", "右下");
        public static readonly Phrase Down = new("down", "下");
        public static readonly Phrase DownLeft = new("down left", "左下");
        public static readonly Phrase Left = new("left", "左");
        public static readonly Phrase UpLeft = new("up left", "左上");
        public static readonly Phrase Up = new("up", "上");
        public static readonly Phrase UpRight = new("up right", "右上");
        public static readonly Phrase Here = new("here", "中");
        /// <summary>
        /// The compass directions go clockwise too, but from the east and without diagonals.
        /// </summary>
        public static readonly Phrase East = new("east", "东");
        public static readonly Phrase South = new("south", "南");
        public static readonly Phrase West = new("west", "西");
        public static readonly Phrase North = new("north", "北");
        public static readonly Phrase Can = new("can", "可");
        public static readonly Phrase Cannot = new("cannot", "不可");
        /// <summary>
        /// Begins with "be" to follow "can" in English: "cell ( 2 , 3 ) can be walked on". The
        /// Chinese needs no such word.
        /// </summary>
        public static readonly Phrase WalkedOn = new("be walked on", "通过");
        public static readonly Phrase JumpedOver = new("be jumped over", "穿过");
        public static readonly Phrase PickUp = new("pick up", "拿起");
        public static readonly Phrase Attack = new("attack", "攻击");
        public static readonly Phrase PickedUp = new("be picked up", "被拿起");
        public static readonly Phrase Attacked = new("be attacked", "被攻击");
        /// <summary>
        /// `Move` and `Turn` also read on after "take 2 seconds to".
        /// </summary>
        public static readonly Phrase Move = new("move", "移动");
        public static readonly Phrase Turn = new("turn", "转向");
        public static readonly Phrase Celebrate = new("celebrate", "庆祝");
        public static readonly Phrase Lose = new("lose", "失败");
        public static readonly Phrase Rest = new("rest", "停止");
        public static readonly Phrase Background = new("background", "普通背景");
        public static readonly Phrase Road = new("road", "道路");
        public static readonly Phrase Thing = new("object", "其他物体");
        public static readonly Phrase EmptyCell = new("empty", "空地");
        public static readonly Phrase SetStageType = new("set stage to %1", "将舞台设为 %1");
        /// <summary>
        /// The Chinese text adds the default in brackets: a cell can be neither walked on nor
        /// jumped over. The English leaves this out.
        /// </summary>
        public static readonly Phrase SetGridType = new(
            "cell ( %1 , %2 ) %3 %4",
            "设置格子( %1 , %2 )为 %3 %4 (默认为不可通行不可穿行/跳)");
        /// <summary>
        /// The Chinese text explains more than the English: the mark is saved with the project and
        /// used to set up the map. It also names the defaults, which are neither for normal cells,
        /// both for roads, and only jumping over for objects. If those rules change, this text must
        /// too.
        /// </summary>
        public static readonly Phrase SetGridTips = new(
            "mark cell ( %1 , %2 ) as %3 named %4",
            "格子( %1 , %2 )标记为 %3 使用素材 %4 (会保存到sb3中用于初始化地图,普通默认不可通行不可穿行/跳，道路默认可通行可穿行，物体默认不可通行可穿行)");
        /// <summary>
        /// Here "can" is part of the sentence, so %3 takes only the rest, as in "can cell ( 2 , 3 )
        /// be jumped over ?".
        /// </summary>
        public static readonly Phrase GetGridType = new("can cell ( %1 , %2 ) %3 ?", "格子( %1 , %2 )是否可 %3");
        public static readonly Phrase GetGridTip = new("mark of cell ( %1 , %2 )", "格子( %1 , %2 )的标签和素材");
        public static readonly Phrase SetTargetAttribute = new("from now on I %1 %2", "设置为 %1 %2");
        public static readonly Phrase SetTargetInfo = new("set my number to %1", "设置信息为 %1");
        /// <summary>
        /// The order differs: English has the seconds, %2, before the action, %1, and Chinese the
        /// other way round. Swapping the numbers would put the arguments in the wrong places.
        /// </summary>
        public static readonly Phrase SetTargetSpeed = new("take %2 seconds to %1", "设置 %1 的速度为 %2");
        public static readonly Phrase GetTargetInfo = new("number at %1", "%1 上的数字");
        public static readonly Phrase MoveOneStep = new("go one step %1", "向 %1 走一步");
        /// <summary>
        /// %1 is the direction and %2 the count, as in "go right for 3 steps".
        /// </summary>
        public static readonly Phrase MoveSteps = new("go %1 for %2 steps", "向 %1 走 %2 步");
        public static readonly Phrase Jump = new("jump %1", "向 %1 跳");
        public static readonly Phrase PickUpAt = new("pick up %1", "拿起 %1");
        public static readonly Phrase AttackAt = new("attack %1", "攻击 %1");
        public static readonly Phrase WhenPickedUp = new("when picked up", "当被拿起");
        public static readonly Phrase WhenAttacked = new("when attacked", "当被攻击");
        public static readonly Phrase IsTargetInGrid = new("%1 is %2", "%1 是 %2");
        public static readonly Phrase WhenMoveFails = new("when a step fails", "当移动失败");
        public static readonly Phrase WhenJumpFails = new("when a jump fails", "当跳跃失败");
        public static readonly Phrase WhenOverlap = new("when stepped on", "当重叠");
        public static readonly Phrase WhenThrough = new("when jumped over", "当被跳过");
        public static readonly Phrase BlockCount = new("student's block count", "学生代码块数量");
        public static readonly Phrase TimeCost = new("time in the level", "关卡耗时");
        public static readonly Phrase CanI = new("can I %1 ?", "是否可 %1");
        public static readonly Phrase StepsMade = new("steps made", "角色移动步数");
        /// <summary>
        /// The sending side of a pair; `WhenLevelStarts` below is the head of the scripts that
        /// answer it.
        /// </summary>
        public static readonly Phrase StartLevel = new("start the level and wait", "广播开始闯关并等待");
        public static readonly Phrase WhenLevelStarts = new("when the level starts", "当接收到 开始闯关");
        public static readonly Phrase WaitAndPlay = new("wait %1 seconds and %2", "等待 %1 并播放动画 %2");
        /// <summary>
        /// From here to `WhenSettingUp` the first two arguments stand before the words. The
        /// variants with information therefore have theirs as %3.
        /// </summary>
        public static readonly Phrase GoNext = new("%1 %2 go to the next lesson", "%1 %2 进入下一课");
        public static readonly Phrase GoNextWithInfo = new("%1 %2 go to the next lesson with %3", "%1 %2 进入下一课 %3");
        public static readonly Phrase Fail = new("%1 %2 report failure", "%1 %2 通知通关失败");
        public static readonly Phrase FailWithInfo = new("%1 %2 report failure with %3", "%1 %2 通知通关失败 %3");
        public static readonly Phrase HideUs = new("%1 %2 hide this script", "%1 %2 隐藏我们");
        public static readonly Phrase WhenSettingUp = new("%1 %2 when setting up", "%1 %2 当初始化");
        public static readonly Phrase NextStudy = new("go to the next lesson", "进入下一课");
        public static readonly Phrase AnyCustomBlock = new("my blocks", "自定义代码块");
        public static readonly Phrase AnyVariable = new("my variable", "我的变量");
        /// <summary>
        /// Same English as `PickedUp`, but the Chinese lacks the mark of the passive, so the two
        /// can't be merged. `Attackable` differs from `Attacked` in the same way.
        /// </summary>
        public static readonly Phrase Pickable = new("be picked up", "拿起");
        public static readonly Phrase Attackable = new("be attacked", "攻击");
    }
}
