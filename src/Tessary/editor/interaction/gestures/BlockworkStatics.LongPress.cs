using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

internal static partial class BlockworkStatics
{
    /// <summary>A pointer that stays where it was pressed opens the menu there. Only one is waited for.</summary>
    public static void LongStart(PointerDownEvent pointerDown, Gesture gesture)
    {
        LongStop();
        var press =
            new PointerDownEvent { position = pointerDown.position, pointerId = pointerDown.pointerId, pointerType = PointerType.Touch };
        SceneState.Of<LongPress>().longPid = SetTimeout(Expire, Constants.LONGPRESS);

        void Expire()
        {
            if (Starter.TopContainer?.panel is { pressedPointerCount: <= 1 }) gesture.HandleRightClick(press);
        }
    }

    public static void LongStop() => ClearTimeout(SceneState.Of<LongPress>().longPid);

    private sealed class LongPress
    {
        public ScheduledItem? longPid;
    }
}
