/*
 * Gives the screen its block palette: tabs that are looked up in the loaded screen, and a block
 * list that is built in code. Each is made ready at its first read and then kept, with a look and
 * a place that depend on VEStaticData.isDravo. The two effect methods draw on Root and do nothing
 * while it is null.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The tabs, the palette, and the effects of dragged blocks.</summary>
internal sealed partial class UIManager
{
    /// <summary>Null on a screen without an editor.</summary>
    public ToolBoxView? ToolBoxView
    {
        get
        {
            // A miss is not kept: a read before Init returns null, and the next read searches
            // again.
            if (field != null || Root?.Q<ToolBoxView>() is not { } tabs) return field;
            tabs.context = context;
            if (VEStaticData.isDravo) tabs.DravoModeInit();
            else tabs.OrgModeInit();
            tabs.AddStyleSheet(AssetLoad.LoadStyleSheet(VEStaticData.isDravo ? "DravoToolBoxViewUss" : "ToolBoxViewUss"));
            return field = tabs;
        }
    }

    /// <summary>The list of the palette. It lies over the scripts, and is closed at first.</summary>
    public CustomListView WorkspaceFlyoutRoot => field ??= AddPaletteList();

    /// <param name="position">On the screen.</param>
    public void ShowDestroyAnim(Vector2 position)
    {
        if (Root != null) DestoryAnimKit.ShowDestroyAnim(Root, Root.WorldToLocal(position));
    }

    /// <summary>
    /// Hands the position on as it is, whereas ShowDestroyAnim first converts its own to Root's
    /// coordinates.
    /// </summary>
    public void ShowConnectedAnim(Vector2 position, float scale)
    {
        if (Root != null) ConnectionAnimKit.ShowConnectionAnim(Root, position, scale);
    }

    /// <summary>
    /// Runs once, at the first read of WorkspaceFlyoutRoot. Root must be set by then, because the
    /// frame is attached only here.
    /// </summary>
    private CustomListView AddPaletteList()
    {
        var frame = new VisualElement { name = "FlyoutParent" };
        frame.AddToClassList("FlyoutParent");
        frame.style.position = Position.Absolute;
        // Both edges at 0 stretch the absolute frame over its parent's full height.
        frame.style.top = frame.style.bottom = 0;
        if (VEStaticData.isDravo)
        {
            frame.AddStyleSheet(AssetLoad.LoadStyleSheet("DravoCustomBlockListUss"));
            Root?.Q("LeftContainer")?.Insert(1, frame);
        }
        else
        {
            Root?.Q("BlockContainer")?.Add(frame);
        }

        var list = new CustomListView(context) { name = "FlyoutRoot" };
        frame.Add(list);
        list.DisplayBlocks(show: false, showAnim: false);
        return list;
    }
}
