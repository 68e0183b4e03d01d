using System.Numerics;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Shows which tab is chosen.</summary>
internal sealed partial class ToolBoxView
{
    private const float RevealSeconds = 0.1f;
    private const float MaskOverlap = 50; // so far the mark may lie under the fading ends of the list

    private static readonly Vector2 SelectIndicatorPosOffset = Vector2.Zero;
    private static readonly Vector2 DravoSelectIndicatorPosOffset = new(0, 210);

    private TweenManager? tm;

    public ToolBoxSelectedIndicator? SelectedIndicator => Q<ToolBoxSelectedIndicator>();

    public ToolBoxSelectedIndicatorDravo? SelectedIndicatorDravo => Q<ToolBoxSelectedIndicatorDravo>();

    /// <param name="index">-1 for none.</param>
    private void SelectTab(int index)
    {
        lastSelectionIndex = index;
        OptionList.SetSelection(index);
        UpdateSelectedIndicatorState(index, useTrackAnim: true);
    }

    private void OnScroll(float offset)
    {
        InteractiveEvent?.Invoke();
        TrackSelectedIndicatorPos(lastSelectionIndex, useTrackAnim: false);
    }

    /// <summary>Null for an index without a tab.</summary>
    private Vector2? PlaceOfMark(int index)
    {
        Vector2 start = OptionList.GetItemStartPosByIndex(index);
        if (float.IsNaN(start.Y)) return null;
        return start + (VEStaticData.isDravo ? DravoSelectIndicatorPosOffset : SelectIndicatorPosOffset);
    }

    private void TrackSelectedIndicatorPos(int index, bool useTrackAnim)
    {
        if (SelectedIndicator is not { IsShow: true } mark || PlaceOfMark(index) is not { } place) return;
        if (useTrackAnim && !mark.IsFadeAnimRunning) mark.TrackPosAnim(place.X, place.Y);
        else mark.TrackPosWithoutAnim(place.X, place.Y);
    }

    private void UpdateSelectedIndicatorState(int index, bool useTrackAnim)
    {
        if (SelectedIndicator is not { } mark) return;
        if (PlaceOfMark(index) is not { } place)
        {
            if (mark.IsShow) mark.FadeOutAnim();
            return;
        }

        if (!mark.IsShow) mark.FadeInAnim();
        TrackSelectedIndicatorPos(index, useTrackAnim);
        Reveal(mark.worldBound.Offset(place - mark.translate));
    }

    /// <summary>Scrolls the tabs until the mark, at the given place on the screen, can be seen.</summary>
    private void Reveal(Rect mark)
    {
        if (mark.isEmpty) return; // not laid out yet
        float top = Q("UpMask")?.worldBound.yMax - MaskOverlap ?? OptionList.worldBound.y;
        float bottom = Q("DownMask")?.worldBound.y + MaskOverlap ?? OptionList.worldBound.yMax;
        float way = mark.y < top ? mark.y - top : MathF.Max(0, mark.yMax - bottom);
        tm ??= TweenManager.Init(this);
        tm.StopAll(); // it may be on its way to the tab that was chosen before
        if (way == 0) return;

        Scroller scroller = OptionList.verticalScroller;
        var offset = new PropFloat<Scroller>(each => each.value, (each, value) => each.value = value, scroller.value + way);
        tm.Tween(scroller).To(RevealSeconds, offset).Start();
    }
}
