using System.Numerics;
using Tessary.OVGUI;
using Tessary.Proxy;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The button below the tabs, which adds further categories.</summary>
internal sealed partial class ToolBoxView
{
    private const int BottomLeftAnchor = 6;

    /// <summary>The last one is for teachers. The host knows the others by their numbers.</summary>
    private static readonly (string Id, string Icon, Msg.Message Name, int? Number)[] Extensions =
    [
        ("music", "Icons/Blocks/block-music-icon", Msg.Message.CATEGORY_MUSIC, 2),
        ("pen", "Icons/Blocks/block-pen-icon", Msg.Message.CATEGORY_PEN, 1),
        ("magicblocks", "Icons/Blocks/block-magic-icon", Msg.Message.CATEGORY_MAGIC, null),
    ];

    /// <summary>The ids of the categories on offer.</summary>
    public static List<string> moreTitle => [.. Extensions.Select(extension => extension.Id).SkipLast(IDEProxy.IsTeacherMode ? 0 : 1)];

    public StrongerButton? MoreModulesBtn => Q<StrongerButton>("MoreModulesBtn");

    public void ClickMoreModuelsBtn()
    {
        if (IDEProxy.StaticBlock || MoreModulesBtn?.worldBound is not { } button) return;
        var foldout = new LocNormalFoldout { isUseArrow = true, defaultItemHeight = 52, ListValueChangeCallBack = FoldoutValueChange };
        foldout.AddStyleSheet(UiAssetLink.StyleSheetOfToolBoxMoreModuelFoldoutUss);
        foldout.ListView.ItemDistance = 20;
        foldout.ListView.RowCount = 2;
        foldout.Arrow.pickingMode = PickingMode.Ignore; // asking for the arrow makes it
        foldout.UseFixedPosition(button.center + button.size / 4, BottomLeftAnchor);
        foldout.RootPanel = context.uiManager.Root;
        foldout.ShowList(Vector2.Zero, [.. Extensions.Select(extension => extension.Icon)], moreTitle);

        // An icon alone doesn't tell a child what it adds.
        foldout.ListView.bindItem += (item, index) =>
            ((LocNormalFoldoutItem)item).Title.SetText(Msg.Text(Language, Extensions[index].Name));
        foldout.ListView.Refresh();
        InteractiveEvent?.Invoke();
    }

    public void FoldoutValueChange(int index)
    {
        var (id, _, _, number) = Extensions[index];
        if (number != null) IDEProxy.TrackChooseExtension(number.Value);
        if (context.whiteList.whiteList.ContainsKey(id)) return;
        context.uiManager.preventToGreen = true;
        try
        {
            context.whiteList.AddExtension(id);
            context.targetManager.RefreshToolbox(showFlyout: true, languageChanged: false);
        }
        finally
        {
            context.uiManager.preventToGreen = false;
        }

        // Where the category stands is known only now: a lesson may have left out any of the others.
        int added = blockOptionDatas.FindIndex(tab => tab.category == id);
        if (added < 0) return;
        if (!flyoutIsShowing) ShowFlyout(true, showAnim: true);
        BlocksList.WaitToScrollToTarget(added);
    }
}
