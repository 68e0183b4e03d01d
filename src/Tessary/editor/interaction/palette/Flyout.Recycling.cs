using System.Xml;

namespace Tessary.Blockwork;

/// <summary>Keeps the items of the last filling hidden, so that the next one need not make them again.</summary>
internal abstract partial class Flyout
{
    /// <summary>Blocks that depend on the project or the target.</summary>
    private static readonly HashSet<string?> dontRecycleBlockType =
    [
        "data_variable", "data_setvariableto", "data_changevariableby", "data_showvariable", "data_hidevariable", "data_listcontents",
        "data_addtolist", "data_deleteoflist", "data_deletealloflist", "data_insertatlist", "data_replaceitemoflist", "data_itemoflist",
        "data_itemnumoflist", "data_lengthoflist", "data_listcontainsitem", "data_showlist", "data_hidelist", "procedures_call",
        "event_whenbroadcastreceived", "event_broadcast_menu", "event_broadcast", "event_broadcastandwait", "control_create_clone_of",
        "sensing_touchingcolor", "sensing_coloristouchingcolor",
    ];

    /// <summary>Blocks whose values are words.</summary>
    private static readonly HashSet<string?> dontRecycleBlockTypeLanguageChanged =
    [
        "looks_sayforsecs", "looks_say", "looks_thinkforsecs", "looks_think", "operator_join", "operator_letter_of", "operator_length",
        "operator_contains", "sensing_askandwait",
    ];

    private readonly Dictionary<string, BlockSvg> recycleBlocksDic = [];
    private readonly Dictionary<string, FlyoutButton> recycleButtonsDic = [];

    /// <summary>The key under which each block is kept, and the XML that it was made of. A block with an id serves one target.</summary>
    private readonly Dictionary<BlockSvg, (string Key, string Xml, Workspace? Owner)> _origins = [];

    public bool recyclingEnabled { get; set; } = true;

    public virtual void ClearOldBlocks()
    {
        using EventScope quiet = Events.Off("flyout base clear old block");
        foreach (BlockSvg block in ShownBlocks)
        {
            if (!_origins.TryGetValue(block, out var origin) || !block.Visible) continue; // cleared before
            if (block.blockView is { } view) view.CheckboxClickeCallback = null;
            bool isKept = recyclingEnabled && !dontRecycleBlockType.Contains(block.realtype) && recycleBlocksDic.TryAdd(origin.Key, block);
            if (isKept) block.Visible = false;
            else Discard(block);
        }

        DiscardBlocksOfDeletedTargets();
        foreach (FlyoutButton button in buttons)
        {
            if (!string.IsNullOrEmpty(button.RecycleKey) && recycleButtonsDic.TryAdd(button.RecycleKey, button)) button.Visible = false;
            else button.Dispose();
        }

        buttons.Clear();
    }

    /// <summary>Null when the teacher's version of the block is damaged.</summary>
    private BlockSvg? TakeBlock(XmlNode node, bool languageChanged)
    {
        string id = XmlUtil.GetAttribute(node, "id") ?? "";
        string key = id.Length > 0 ? id : XmlUtil.GetAttribute(node, "type") ?? "";
        string xml = node.OuterXml;
        if (recycleBlocksDic.Remove(key, out BlockSvg? kept))
        {
            // Another lesson may want other values in the same block.
            bool isStale = _origins[kept].Xml != xml || languageChanged && dontRecycleBlockTypeLanguageChanged.Contains(kept.realtype);
            if (!isStale)
            {
                kept.Visible = true;
                RefreshMenus(kept);
                return kept;
            }

            Discard(kept);
        }

        if (Xml.TryDomToBlock(node, workspace) is not BlockSvg block) return null;
        _origins[block] = (key, xml, id.Length > 0 ? targetWorkspace : null);
        RefreshMenus(block);
        return block;
    }

    /// <summary>A value that this target doesn't know may be right for the next one, so the block is made anew then.</summary>
    private void RefreshMenus(BlockSvg block)
    {
        if (RefreshBlockDropdownData(block) && _origins.TryGetValue(block, out var origin)) _origins[block] = origin with { Xml = "" };
    }

    private FlyoutButton TakeButton(XmlNode node, bool languageChanged)
    {
        bool isLabel = node.Name.Equals("label", StringComparison.OrdinalIgnoreCase);
        bool isHeader = isLabel && XmlUtil.GetAttribute(node, "showStatusButton") == "true";
        if (recycleButtonsDic.Remove(XmlUtil.GetAttribute(node, isLabel ? "id" : "callbackKey") ?? "", out FlyoutButton? kept))
        {
            if (!languageChanged && !isHeader && kept.rawText == XmlUtil.GetAttribute(node, "text"))
            {
                kept.Visible = true;
                kept.InitCallback(targetWorkspace, XmlUtil.GetAttribute(node, "callbackKey"));
                return kept;
            }

            kept.Dispose();
        }

        FlyoutButton button = isHeader
            ? new FlyoutExtensionCategoryHeader(workspace, targetWorkspace, node)
            : new FlyoutButton(workspace, targetWorkspace, node, isLabel);
        button.CreateView();
        return button;
    }

    private void DiscardBlocksOfDeletedTargets()
    {
        foreach (var (key, block) in recycleBlocksDic)
        {
            if (_origins[block].Owner is not { Rendered: false }) continue;
            recycleBlocksDic.Remove(key);
            Discard(block);
        }
    }

    private void Discard(BlockSvg block)
    {
        _origins.Remove(block);
        block.Dispose();
    }

    /// <summary>The blocks themselves go with their workspace.</summary>
    private void DisposeItems()
    {
        foreach (FlyoutButton button in buttons.Concat(recycleButtonsDic.Values)) button.Dispose();
        buttons.Clear();
        recycleButtonsDic.Clear();
        recycleBlocksDic.Clear();
        _origins.Clear();
        contentsBuffer.Clear();
    }
}
