/*
 * Draws a bin from two pictures and animates it. The constructor places the body and a lid hung on
 * a turning anchor, and leaves the whole hidden until FadeInAnim is called. OpenTrashCan turns the
 * anchor and tints both pictures; isOpen holds the state last asked for.
 */
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The bin of the lessons' skin. It appears while something is dragged and lifts its lid under the pointer.</summary>
internal sealed class TrashCanView : VisualElement
{
    private const float WIDTH = 90, HEIGHT = 90;
    private const float COVER_WIDTH = 58, COVER_HEIGHT = 13;
    private const float BODY_WIDTH = 48, BODY_HEIGHT = 48, BODY_Y = 36;
    private const float FADE_ANIM_DURATION = 0.15f, OPEN_ANIM_DURATION = 0.15f; // seconds
    private const float OPEN_ANGLE = -30;
    private const string TrashCanBodyResUrl = "Icons/Dravo/trashcan_body", TrashCanCoverResUrl = "Icons/Dravo/trashcan_cover";

    private static readonly SKColorF TrashCanOpenColor = new(1, 0.459f, 0.459f);

    private readonly VisualElement bodyView, coverAnchor, coverView;
    private readonly TweenManager tm;
    private readonly Fader _fader;
    private bool isOpen;

    public TrashCanView()
    {
        AddToClassList("blockwork-trashcan");
        this.SetLocBoundSize(WIDTH, HEIGHT);
        style.opacity = 0;
        style.visibility = Visibility.Hidden;
        bodyView = AddPart(this, "body", new Rect((WIDTH - BODY_WIDTH) / 2, BODY_Y, BODY_WIDTH, BODY_HEIGHT), TrashCanBodyResUrl);
        // A point without size at the lid's lower left corner, so that turning it swings the lid
        // as on a hinge. Its x is (90 - 58) / 2 = 16 and its y is 36, the top of the body; the lid
        // lies above it, from y 23 to 36.
        coverAnchor = AddPart(this, "cover-anchor", new Rect((WIDTH - COVER_WIDTH) / 2, BODY_Y, 0, 0), null);
        coverView = AddPart(coverAnchor, "cover", new Rect(0, -COVER_HEIGHT, COVER_WIDTH, COVER_HEIGHT), TrashCanCoverResUrl);
        tm = TweenManager.Init(this);
        _fader = new Fader(this, FADE_ANIM_DURATION);
    }

    public void FadeInAnim() => _fader.FadeIn();

    public void FadeOutAnim() => _fader.FadeOut();

    public void OpenTrashCan(bool open)
    {
        // Asking again for the present state must not restart the tweens.
        if (isOpen == open) return;
        isOpen = open;
        // Tweens still under way would go on pulling toward the old angle and colour beside the
        // new ones.
        tm.StopAll();
        float angle = open ? OPEN_ANGLE : 0;
        float seconds = MathF.Abs((angle - MathF.Abs(coverAnchor.rotate)) / OPEN_ANGLE) * OPEN_ANIM_DURATION;
        tm.TweenUI(coverAnchor).RotateTo(seconds, angle, Easing.CubicInOut).Start();
        foreach (VisualElement part in (VisualElement[])[coverView, bodyView])
            tm.TweenUI(part).TintTo(seconds, open ? TrashCanOpenColor : SKColors.White, Easing.CubicInOut).Start();
    }

    private static VisualElement AddPart(VisualElement parent, string name, Rect place, string? picture)
    {
        // The parts are not picked by the pointer, and a null picture leaves the anchor without an
        // image.
        var part = new VisualElement { name = name, pickingMode = PickingMode.Ignore, translate = place.position };
        part.style.position = Position.Absolute;
        part.style.backgroundImage = picture == null ? null : AssetLoad.LoadSprite(picture);
        part.SetLocBoundSize(place.size);
        parent.Add(part);
        return part;
    }
}
