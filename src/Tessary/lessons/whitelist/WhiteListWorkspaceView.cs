using System.Numerics;
using System.Xml;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Shows every block that a lesson could offer, a column for each category, and reads and writes the teacher's choice.</summary>
internal class WhiteListWorkspaceView : ScrollView, IDisposable
{
    private const float ColumnWidth = 300, Margin = 20;

    /// <summary>The stored list as it was read; empty when there is none or it is damaged.</summary>
    private JObject _stored = [];

    public WhiteListWorkspaceView() : base(ScrollViewMode.Both)
    {
        Add(virtualPanel);
        RegisterCallback<PointerDownEvent>(_ => BlockworkStatics.HideChaff());
    }

    public Context context { get => field ?? throw new InvalidOperationException("The view has not been initialised."); private set; }

    /// <summary>Null before <see cref="Init"/> and once disposed.</summary>
    public WorkspaceSVG? workspace { get; private set; }

    public List<CategoryBlocks> categories { get; } = [];

    /// <summary>The text that was last loaded or saved.</summary>
    public string? whiteListString { get; private set; }

    /// <summary>The allowed block types by category, null for all of one. Null without a list that can be read.</summary>
    public Dictionary<string, HashSet<string>?>? whiteList { get; private set; }

    /// <summary>The blocks with the teacher's values, by type.</summary>
    public Dictionary<string, XmlElement>? whiteListXml { get; private set; }

    /// <summary>As large as the columns, which take no room themselves.</summary>
    public VisualElement virtualPanel { get; } = new() { name = "VirtualPanel" };

    private Toolbox Toolbox => (Toolbox)context.toolbox;

    public void Init(Context context)
    {
        this.context = context;
        var options = new Options([]) { currentLocale = context.currentLanguage };
        workspace = new WorkspaceSVG(this, options, context.uiManager.Root, null) { IsWhiteListEditor = true };
    }

    public void Show(List<XmlElement> categoryElements)
    {
        if (workspace is not { } blocks || context.targetManager.CurrentTarget is not { } target) return;
        blocks.SetResizesEnabled(false);
        using (Events.Off("w"))
        {
            ClearOldBlocks();
            // Since the last time, the language may have changed and the sprite may have been deleted.
            blocks.Language = context.currentLanguage;
            blocks.SetDataBridge(new StageDataProvider(target, context.targetManager.Stage));
            LoadWhiteList();
            foreach (XmlElement element in categoryElements) AddColumn(new CategoryBlocks(element, offered => MakeBlock(offered, blocks)));
        }
        AddBlocks();
        blocks.SetResizesEnabled(true);
        if (whiteList is { } allowed) categories.ForEach(column => column.GreyUnlisted(allowed));
        LayoutWorkspace();
    }

    public virtual void ClearOldBlocks()
    {
        using (Events.Off("w"))
        {
            foreach (Block block in Enumerable.Reverse(workspace?.GetTopBlocks(false) ?? [])) block.Dispose();
        }
        categories.ForEach(column => column.Dispose());
        categories.Clear();
    }

    public void LoadWhiteList()
    {
        (whiteList, whiteListXml, _stored) = (null, null, []);
        whiteListString = Toolbox.GetWhiteList().text;
        if (string.IsNullOrEmpty(whiteListString)) return;
        try
        {
            var stored = (JObject)JsonExtension.Parse(whiteListString);
            Dictionary<string, XmlElement> xml = [];
            whiteList = stored.Properties()
                .ToDictionary(member => member.Name, member => ProjectLoader.ReadCategory(member.Value.GetString(), xml));
            (whiteListXml, _stored) = (xml, stored);
        }
        catch (Exception e) when (e is JsonException or InvalidCastException or XmlException)
        {
            EngineLog.Error($"white list {whiteListString} has error {e.Message} with stack {e.StackTrace}");
        }
    }

    public void AddBlocks()
    {
        categories.ForEach(column => column.AddBlocks());
        UpdateLayout();
        categories.ForEach(column => column.LayoutBlocks());
    }

    public void LayoutWorkspace()
    {
        float tallest = categories.Select(column => column.Height).DefaultIfEmpty().Max();
        float width = categories.Count * ColumnWidth + Margin;
        virtualPanel.SetLocBoundSize(width, tallest + Margin);

        // A scroll view makes its content no wider than itself, and long blocks stick out of the last column.
        float lastEdge = categories is [.., var last] ? last.listPanel.GetBoundingBoxInParentSpace().xMax : 0;
        contentContainer.style.minWidth = MathF.Max(width, lastEdge + Margin);
    }

    public void ToggleCategoryWhiteList(string categoryId, bool toGrey)
    {
        if (categories.Find(column => column.categoryId == categoryId) is not { } switched) return;
        BlockworkStatics.HideChaff();
        foreach (BlockSvg block in switched.blocks) block.BlockChangeToBleak(toGrey);

        // Most columns are out of sight, and the teacher has to see what the button did.
        float left = switched.listPanel.translate.X - Margin;
        float leastOffset = switched.listPanel.GetBoundingBoxInParentSpace().xMax + Margin - contentViewport.layout.width;
        scrollOffset = new Vector2(MathF.Min(MathF.Max(scrollOffset.X, leastOffset), left), 0);
    }

    public bool Offers(string categoryId) =>
        categories.Exists(column => column.categoryId == categoryId && column.blocks.Exists(block => !block.isBleak));

    public void SaveWhiteList()
    {
        var choice = new JObject();
        categories.ForEach(column => column.Save(choice, whiteListXml));

        // What has no column here, such as the challenge blocks outside a challenge, stays as it was.
        foreach (var (id, text) in _stored)
            if (!categories.Exists(column => column.categoryId == id)) choice[id] = text;

        string saved = choice.ToString(Newtonsoft.Json.Formatting.None);
        if (saved != whiteListString) context.uiManager.Sb3Changed = true;
        Toolbox.SetWhiteList("project.xml", whiteListString = saved);
    }

    public void Dispose()
    {
        ClearOldBlocks();
        workspace?.Dispose();
        workspace = null;
    }

    // An open editor would no longer lie on its field.
    protected override void OnScrolled() => BlockworkStatics.HideChaff();

    private void AddColumn(CategoryBlocks column)
    {
        column.listPanel.translate = new Vector2(categories.Count * ColumnWidth + Margin, Margin);
        Add(column.listPanel);
        categories.Add(column);
    }

    private BlockSvg MakeBlock(XmlElement offered, WorkspaceSVG blocks)
    {
        string type = offered.GetAttribute("type");
        XmlNode? stored = Toolbox.WhiteListIgnore.Contains(type) ? null : whiteListXml?.GetValueOrDefault(type)?.CloneNode(deep: true);
        Block? chosen = stored is null ? null : Xml.TryDomToBlock(stored, blocks);
        return (BlockSvg)(chosen ?? Xml.DomToBlock(offered, blocks));
    }
}
