using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Stacks the entries by translations, so that a change of one lays out no other.</summary>
internal sealed partial class CustomListView
{
    private readonly List<(VisualElement View, float Gap)> entryElements = [];
    private readonly List<VisualElement> categoryLabelList = [];

    /// <summary>The scroll offset at which each category stands at the top.</summary>
    private readonly List<float> blockAreaHeightList = [];

    private bool _listItemLayoutDirty;

    /// <summary>The entries are laid out and in their places.</summary>
    public bool hasAddBlocks { get; private set; }

    /// <param name="disList">The room below each entry.</param>
    /// <param name="showFlyout">True opens the palette if a category waits to be shown; false closes it.</param>
    public void SetList(List<Flyout.ContentsType> typeList, List<int> disList, bool showFlyout)
    {
        AddBlocks(typeList, disList);
        ListPanel.UpdateLayout();
        SetBlockAreaHeight();
        if (toolBoxView is not { } tabs) return;
        int wanted = tabs.targetIndex;
        tabs.targetIndex = -1;
        if (!showFlyout)
        {
            tabs.ShowFlyout(false, showAnim: false);
        }
        else if (wanted > 0 || wanted == 0 && tabs.flyoutIsShowing)
        {
            if (!tabs.flyoutIsShowing) tabs.ShowFlyout(true, showAnim: true);
            WaitToScrollToTarget(wanted);
        }
    }

    public Task SetListAsync(List<Flyout.ContentsType> typeList, List<int> disList, bool showFlyout)
    {
        SetList(typeList, disList, showFlyout);
        return Task.CompletedTask;
    }

    private static VisualElement WithCheckBox(BlockView view)
    {
        if (view.checkBoxContainer is { } known) return known;
        var container = new CheckBoxContainer();
        view.checkBoxContainer = container;
        view.EnterFlow();
        container.AddChild(view);
        container.CheckBox.ChangeValueCallBack = view.ToggleChangeValue;
        view.SetToggleValueCallBack = container.CheckBox.SetToggleState;
        view.SetToggleValue(view.isChecked);
        return container;
    }

    private void AddBlocks(List<Flyout.ContentsType> typeList, List<int> disList)
    {
        categoryLabelList.Clear();
        entryElements.Clear();
        for (int i = 0; i < typeList.Count; i++)
        {
            switch (typeList[i].block)
            {
                case BlockSvg { blockView: { } view } block:
                    view.AsChind();
                    view.staysStill = true;
                    int gap = block.nextConnection == null ? disList[i] : Math.Max(disList[i], Flyout.GAP_Y); // room for the notch
                    AddEntry(view.hasCheckBox ? WithCheckBox(view) : view, gap);
                    break;
                case FlyoutButton { View: { } view } button:
                    if (button.isCategoryLabel) BeginCategory(view);
                    AddEntry(view, disList[i]);
                    break;
            }
        }
    }

    /// <summary>Leaves so much room above the heading that nothing of the category before it shows when it stands at the top.</summary>
    private void BeginCategory(VisualElement heading)
    {
        categoryLabelList.Add(heading);
        if (entryElements is [.., var (last, gap)]) entryElements[^1] = (last, MathF.Max(gap, Flyout.GAP_X / ListPanel.scale.Y));
    }

    private void AddEntry(VisualElement entry, float gap)
    {
        entryElements.Add((entry, gap / ListPanel.scale.Y));
        entry.style.position = Position.Absolute;
        if (entry.parent == ListPanel) return;
        ListPanel.Add(entry);
        entry.RegisterCallback<GeometryChangedEvent>(OnEntryGeometryChanged);
    }

    private void OnEntryGeometryChanged(GeometryChangedEvent e)
    {
        if (_listItemLayoutDirty || e.oldRect.height == e.newRect.height) return;
        _listItemLayoutDirty = true;
        schedule.Execute(CheckLayoutListItems);
    }

    private void CheckLayoutListItems()
    {
        if (_listItemLayoutDirty) SetBlockAreaHeight();
    }

    private void SetBlockAreaHeight()
    {
        _listItemLayoutDirty = false;
        hasAddBlocks = contentViewport.layout.height > 0;
        if (!hasAddBlocks || entryElements.Count == 0) return;

        int atTop = GetCategoryAtTop();
        float headingAtTop = blockAreaHeightList.ElementAtOrDefault(atTop);
        float top = 0;
        foreach (var (entry, gap) in entryElements)
        {
            entry.translate = new Vector2(0, top);
            top += entry.layout.height + gap;
        }

        blockAreaHeightList.Clear();
        blockAreaHeightList.AddRange(categoryLabelList.Select(label => label.translate.Y * ListPanel.scale.Y));
        FlatVirtualPanel(top * ListPanel.scale.Y + 2 * ListPanel.layout.y);
        bool goesElsewhere = mScrollTask != null || toolBoxView is { targetIndex: >= 0 };
        if (!goesElsewhere) StayAt(atTop, headingAtTop);
        FitSheet();
        if (_waitingCategory is { } index) WaitToScrollToTarget(index);
    }

    /// <summary>Keeps what is at the top there when blocks above it grow, come or go.</summary>
    /// <param name="formerPlace">Where the category was.</param>
    private void StayAt(int category, float formerPlace)
    {
        float place = blockAreaHeightList.ElementAtOrDefault(category);
        if (place == formerPlace) return; // scrolling closes menus
        float offset = place + (verticalScroller.value - formerPlace);

        // The scroller itself learns only with the next layout that the list has become longer.
        verticalScroller.highValue = MathF.Max(verticalScroller.highValue, blockAreaHeightList.LastOrDefault());
        verticalScroller.value = offset;
    }

    /// <summary>Even a short last category can be scrolled to the top.</summary>
    private void FlatVirtualPanel(float entriesHeight) =>
        VirtualPanel.style.height = MathF.Max(entriesHeight, blockAreaHeightList.LastOrDefault() + contentViewport.layout.height);
}
