using System.Globalization;
using System.Numerics;
using System.Xml;
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>One column of the white-list editor: the blocks of a category, of which the greyed ones are left out of the lesson.</summary>
internal sealed class CategoryBlocks : IDisposable
{
    private const int DefaultGap = 12;

    /// <summary>A challenge offers all its blocks unless the list speaks of them, so leaving them out has to be said.</summary>
    private const string HiddenChallenge = "<category id=\"challenge\" hidden=\"true\"></category>";

    /// <param name="makeBlock">Builds the block for one element of the category.</param>
    public CategoryBlocks(XmlElement category, Func<XmlElement, BlockSvg> makeBlock)
    {
        categoryId = category.GetAttribute("id");
        listPanel.style.position = Position.Absolute;
        foreach (XmlElement child in category.ChildNodes.OfType<XmlElement>())
        {
            switch (child.Name.ToUpperInvariant())
            {
                case "BLOCK":
                    blocks.Add(makeBlock(child));
                    gaps.Add(GapOf(child) ?? DefaultGap);
                    break;
                case "SEP":
                    if (GapOf(child) is { } gap && gaps.Count > 0) gaps[^1] = gap;
                    else gaps.Add(DefaultGap);
                    break;
            }
        }
    }

    public string categoryId { get; }

    public VisualElement listPanel { get; } = new() { name = "ListPanel" };

    public List<BlockSvg> blocks { get; } = [];

    /// <summary>The room below each block.</summary>
    public List<int> gaps { get; } = [];

    /// <summary>Known after <see cref="LayoutBlocks"/>.</summary>
    public float Height { get; private set; }

    /// <summary>One block stands for the whole category.</summary>
    private bool IsPlaceholder => categoryId is "variables" or "myBlocks";

    public void AddBlocks()
    {
        foreach (BlockView view in blocks.Select(block => block.blockView).OfType<BlockView>())
        {
            listPanel.Add(view);
            view.AsRoot();
        }
    }

    /// <summary>Stacks the blocks, whose views have to be laid out.</summary>
    public void LayoutBlocks()
    {
        float y = 0;
        for (int i = 0; i < blocks.Count; i++)
        {
            if (blocks[i].blockView is not { } view) continue;
            view.SetRelativePos(new Vector2(0, y));
            float notch = blocks[i].nextConnection is null ? 0 : BlockOutline.NotchDepth; // it is drawn below the box
            y += (view.GetBoundingBox().height + notch + gaps[i]) * Constants.BLOCK_SCALE_DEFAULT;
        }
        listPanel.style.height = Height = y;
    }

    /// <summary>Greys the blocks that a student with this list would not get.</summary>
    public void GreyUnlisted(Dictionary<string, HashSet<string>?> whiteList)
    {
        bool isNamed = whiteList.TryGetValue(categoryId, out HashSet<string>? types);
        foreach (BlockSvg block in blocks)
        {
            bool isAllowed = isNamed && (types is null || IsPlaceholder || types.Contains(block.rawType ?? ""));
            if (!isAllowed) block.BlockChangeToBleak(true);
        }
    }

    /// <param name="stored">The blocks of the last save, by type.</param>
    public void Save(JObject whiteList, Dictionary<string, XmlElement>? stored = null)
    {
        if (blocks.Exists(block => !block.isBleak)) whiteList[categoryId] = GenWhiteListString(stored);
        else if (categoryId == PaletteCategory.Challenge.Id) whiteList[categoryId] = HiddenChallenge;
    }

    public string GenWhiteListString(Dictionary<string, XmlElement>? stored = null)
    {
        string template = MakeWhiteListXML.getWhiteListTemplate(categoryId);
        if (IsPlaceholder) return template;
        string content = string.Concat(blocks.Where(block => !block.isBleak).Select(block => Xml.DomToText(ToDom(block, stored))));
        return template.Replace("${blocksContent}", content.Replace("xml:space=\"preserve\" ", "").Replace("\r\n", "\n"));
    }

    public void Dispose() => listPanel.RemoveFromHierarchy();

    /// <summary>Values that nobody reads keep their stored form: some are random, and would change the list with every save.</summary>
    private static XmlElement ToDom(BlockSvg block, Dictionary<string, XmlElement>? stored) =>
        block.rawType is { } type && Toolbox.WhiteListIgnore.Contains(type) && stored?.GetValueOrDefault(type) is { } unchanged
            ? unchanged
            : Xml.BlockToWhiteListDom(block);

    private static int? GapOf(XmlElement element) =>
        int.TryParse(element.GetAttribute("gap"), CultureInfo.InvariantCulture, out int gap) ? gap : null;
}
