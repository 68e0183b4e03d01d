using System.Globalization;
using System.Numerics;
using System.Xml;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>Turns the document of the palette into one long list of blocks under headings, and a tab for each heading.</summary>
internal sealed partial class Toolbox : IDisposable
{
    /// <summary>The colour of what extensions add, whatever their categories say.</summary>
    public static readonly SKColorF ExtensionColour = new(1 / 255f, 194 / 255f, 181 / 255f);

    private static readonly string[] ExtensionCategories = ["magicblocks", "music", "pen", "challenge"];
    private static readonly string[] xTransformBlockId = ["glidex", "movex", "setx"];
    private static readonly string[] yTransformBlockId = ["glidey", "movey", "sety"];

    private readonly Context _context;
    private Vector2? _proposedPlace;

    /// <param name="checkboxCallback">Called when the check box beside a reporter is toggled.</param>
    public Toolbox(Context context, Action<Block, bool> checkboxCallback, VisualElement ideRoot)
    {
        _context = context;
        IDERoot = ideRoot;
        this.checkboxCallback = checkboxCallback;
        language = context.currentLanguage;
        categoryMenu = new CategoryMenu(this, language);
        toolBoxView = context.uiManager.ToolBoxView ?? throw new InvalidOperationException("The screen has no category tabs.");
        toolBoxView.InteractiveEvent += HidePopUps;
        var options = new Options(new JObject()) { isToolbox = true, currentLocale = language };
        Flyout = new VerticalFlyout(options, toolBoxView.BlocksList, ideRoot) { checkboxCallback = checkboxCallback, parentToolbox = this };
        Flyout.workspace.AddChangeListener(RequestRefresh); // another choice in a reporter's menu means another monitor
    }

    public Flyout Flyout { get; }

    public CategoryMenu categoryMenu { get; }

    public ToolBoxView toolBoxView { get; }

    public VisualElement IDERoot { get; }

    /// <summary>The target for which the palette was last built.</summary>
    public DataBridge? dataBridge { get; private set; }

    public LocaleLanguage language { get; private set; }

    public Action<Block, bool> checkboxCallback { get; }

    public Category? selectedItem { get; private set; }

    public void SetTargetWorkspace(WorkspaceSVG? workspace) => Flyout.SetTargetWorkspace(workspace);

    /// <param name="showFlyout">False closes the palette.</param>
    public void UpdateToolbox(XmlNode? tree, DataBridge bridge, bool showFlyout, bool languageChanged)
    {
        Flyout.Show(ReadCategories(tree, bridge), bridge, showFlyout, languageChanged);
        ShowTabs();
    }

    /// <summary>Fills the palette and its tabs over several frames.</summary>
    public async Task UpdateToolboxAsync(XmlNode? tree, DataBridge bridge, bool showFlyout, bool languageChanged)
    {
        await Flyout.ShowAsync(ReadCategories(tree, bridge), bridge, showFlyout, languageChanged);
        ShowTabs();
    }

    /// <summary>The blocks that move a sprite to a place propose the one where it is.</summary>
    public void UpdateTargetTransform(float x, float y)
    {
        // On a grid "go to x y" takes the numbers of a cell, counted from 1.
        if (_context.targetManager.Stage is { IsChessboardMode: true, context.stageGrid: { GridSideLength: > 0 } grid })
        {
            var (column, row) = grid.WorldPositionToGrid(x, y);
            (x, y) = (column + 1, row + 1);
        }

        // While the sprite rests, what the child types into these blocks stays.
        Vector2 place = Vector2.Round(new Vector2(x, y));
        if (place == _proposedPlace) return;
        _proposedPlace = place;
        Propose(xTransformBlockId, place.X);
        Propose(yTransformBlockId, place.Y);
    }

    public void SetLanguage(LocaleLanguage language) => categoryMenu.language = this.language = language;

    public void Dispose()
    {
        Flyout.Dispose();
        categoryMenu.Dispose();
        toolBoxView.InteractiveEvent -= HidePopUps;
    }

    private static void HidePopUps() => BlockworkStatics.HideChaff();

    private List<XmlNode> ReadCategories(XmlNode? tree, DataBridge bridge)
    {
        dataBridge = bridge;
        categoryMenu.Populate(tree);
        return [.. categoryMenu.categories.SelectMany(category => category.GetContents().Prepend(HeadingOf(category)))];
    }

    private static XmlElement HeadingOf(Category category)
    {
        SKColorF colour = ExtensionCategories.Contains(category.id) ? ExtensionColour : category.color;
        XmlElement label = XmlUtil.CreateDom("label");
        XmlUtil.SetAttribute(label, "text", category.name);
        XmlUtil.SetAttribute(label, "id", category.id);
        XmlUtil.SetAttribute(label, "color", FormattableString.Invariant($"{colour.Red}#{colour.Green}#{colour.Blue}#{colour.Alpha}"));
        XmlUtil.SetAttribute(label, "category-label", "true");
        XmlUtil.SetAttribute(label, "showStatusButton", category.showStatusButton);
        XmlUtil.SetAttribute(label, "web-class", "categoryLabel");
        return label;
    }

    private void ShowTabs()
    {
        _proposedPlace = null;
        selectedItem = categoryMenu.categories.FirstOrDefault() ?? selectedItem;
        toolBoxView.SetCategoryMenu(categoryMenu.GetMenuDataForUI() ?? []);
    }

    private void Propose(string[] shadowIds, float coordinate)
    {
        string text = ((long)coordinate).ToString(CultureInfo.InvariantCulture);
        using EventScope quiet = Events.Off("toolbox target transform");
        foreach (string id in shadowIds)
        {
            if (Flyout.workspace.GetBlockById(id)?.inputList is [{ fieldRow: [var field, ..] }, ..] && field.GetText() != text)
                field.SetValue(text);
        }
    }
}
