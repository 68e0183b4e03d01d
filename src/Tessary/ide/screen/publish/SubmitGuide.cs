/*
 * Moves a hand near the bottom right corner of the top bar along one chain of tweens, which ends
 * by removing the element. Init has to come first: without a context or a top bar, PlayAnim
 * returns at once.
 */
using System.Numerics;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A hand that taps at the submit button when a lesson is done, and then leaves.</summary>
internal sealed class SubmitGuide : VisualElement
{
    private const float TapSeconds = 0.25f, BackSeconds = 0.2f, PauseSeconds = 0.5f, RestSeconds = 1;

    private static readonly Vector2 guideHandOffsetWithBtn = new(-180, -10); // from the bar's bottom right corner
    private static readonly Vector2 guideHandMoveOffset = new(40, 30);

    private Context? context;

    public TweenManager TweenManager => field ??= TweenManager.Init(this);

    public void Init(Context context)
    {
        this.context = context;
        pickingMode = PickingMode.Ignore;
        AddToClassList("SubmitGuide");
    }

    public void PlayAnim()
    {
        if (context?.uiManager.TopContainer is not { } bar) return;
        bool hasButton = bar.SubmitBtn.resolvedStyle is { display: Display.Flex, visibility: Visibility.Visible };
        this.Display(hasButton);
        if (!hasButton) return;

        // With the corner at (1000, 80) the hand taps at (820, 70) and draws back to (860, 100).
        Vector2 handTargetPos = new Vector2(bar.worldBound.xMax, bar.worldBound.yMax) + guideHandOffsetWithBtn;
        Vector2 handStartPos = translate = handTargetPos + guideHandMoveOffset;
        // An earlier chain would pull at the same hand and remove it before this one is through.
        TweenManager.StopAll();
        var hand = TweenManager.TweenUI(this).Delay(RestSeconds).MoveTo(TapSeconds, handTargetPos);
        // With the first move this makes three double taps, with a pause after the first and the
        // second pair.
        TapAgain().Delay(PauseSeconds);
        TapAgain();
        TapAgain().Delay(PauseSeconds);
        TapAgain();
        TapAgain().Delay(RestSeconds).RemoveSelf().Start();

        TweenUI TapAgain() => hand.MoveTo(BackSeconds, handStartPos).MoveTo(TapSeconds, handTargetPos);
    }
}
