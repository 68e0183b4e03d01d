using System.Numerics;
using Tessary.VM;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Glides to the category of a tab, and tells the tabs which category is at the top.</summary>
internal sealed partial class CustomListView
{
    private const double StepMs = 15;
    private const float LastCategoryReach = 10; // it counts as reached from so far above
    private const float dampenStrength = 9, PressedDampenStrength = 15;
    private const float momentumAmount = 50; // percent of a drag
    private const float LeastMomentum = 0.1f;

    private ScheduledItem? mScrollTask;
    private ScheduledItem? _momentumTask;
    private int? _waitingCategory;
    private bool mPressed;
    private Vector2 mMomentum;

    /// <summary>Called with the index of the category at the top.</summary>
    public Action<int>? ScrollToCallBack { get; set; }

    /// <summary>Scrolls as soon as the list knows where its categories lie.</summary>
    public void WaitToScrollToTarget(int index)
    {
        if (hasAddBlocks) ScrollToTarget(index);
        else _waitingCategory = index;
    }

    /// <summary>An index beyond the categories means the first one.</summary>
    public void ScrollToTarget(int index)
    {
        StopScroll();
        if (toolBoxView is not { } tabs || blockAreaHeightList.Count == 0) return;
        if (index < 0 || index >= blockAreaHeightList.Count) index = 0;
        int distance = Math.Abs(tabs.curSelectedIndex - index);
        bool glides = distance > 0 && tabs.curSelectedIndex >= 0; // a palette that opens, or is rebuilt, is there at once
        tabs.SelectTag(index);
        tabs.maskOptionChange = true;

        float start = verticalScroller.value;
        float speed = glides ? 2 / MathF.Sqrt(distance) + 4 : 0; // of the way, each second
        float progress = glides ? 0 : 1;
        mScrollTask = schedule.Every(StepMs, StepScrollAnimation);
        if (!glides) verticalScroller.value = blockAreaHeightList[index];

        void StepScrollAnimation(TimerState time)
        {
            progress = MathF.Min(1, progress + time.deltaTime / 1000 * speed);
            verticalScroller.value = float.Lerp(start, blockAreaHeightList.ElementAtOrDefault(index), progress);
            if (progress == 1 && verticalScroller.highValue + 1 >= blockAreaHeightList.ElementAtOrDefault(index)) StopScroll();
        }
    }

    /// <summary>Ends the gliding to a category; the tabs follow the list again.</summary>
    public void StopScroll()
    {
        mScrollTask?.Pause();
        mScrollTask = null;
        _waitingCategory = null;
        if (toolBoxView != null) toolBoxView.maskOptionChange = false;
    }

    /// <summary>A press holds a list that is swinging out.</summary>
    public void Pressed(bool pressed)
    {
        if (pressed && !mPressed) mMomentum = Vector2.Zero;
        mPressed = pressed;
    }

    /// <summary>Gives the list a swing, with which it scrolls on after the press.</summary>
    public void Drag(float offsetX, float offsetY)
    {
        mMomentum = Vector2.Lerp(mMomentum, mMomentum + new Vector2(offsetX, offsetY) * (momentumAmount / 100), 0.67f);
        if (_momentumTask is not { isActive: true }) _momentumTask = schedule.Every(StepMs, Update);
    }

    /// <summary>Marks the tab of the category at the top.</summary>
    public void UpdateToolBoxSelectedIndex()
    {
        if (toolBoxView is not { flyoutIsShowing: true, maskOptionChange: false } tabs || blockAreaHeightList.Count == 0) return;
        tabs.curSelectedIndex = GetCategoryAtTop();
        ScrollToCallBack?.Invoke(tabs.curSelectedIndex);
    }

    /// <summary>-1 while there are no categories.</summary>
    private int GetCategoryAtTop()
    {
        float offset = verticalScroller.value;
        bool isAtLast = offset + LastCategoryReach >= blockAreaHeightList.LastOrDefault();
        return isAtLast ? blockAreaHeightList.Count - 1 : GetIndexInList(offset, blockAreaHeightList);
    }

    private void Update(TimerState time)
    {
        Vector2 way = MathUtil.SpringDampen(ref mMomentum, mPressed ? PressedDampenStrength : dampenStrength, time.deltaTime / 1000);
        if (!mPressed) scrollOffset -= way;
        if (mMomentum.Length() < LeastMomentum) _momentumTask?.Pause();
    }

    /// <summary>The last of the sorted offsets that is not beyond the target; else the first.</summary>
    private static int GetIndexInList(float target, List<float> list)
    {
        int found = list.BinarySearch(target);
        return Math.Max(0, found >= 0 ? found : ~found - 1);
    }
}
