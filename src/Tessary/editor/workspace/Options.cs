using System.Xml;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

internal readonly record struct GridOptions(float spacing, string colour, float length, bool snap);

internal readonly record struct ZoomOptions(
    bool controls, bool wheel, float startScale, float maxScale, float minScale, float scaleSpeed);

/// <summary>The settings of one workspace.</summary>
internal sealed class Options
{
    /// <summary>The contents of the palette; null for a workspace that cannot be edited.</summary>
    public XmlNode? languageTree;

    public bool hasCategories;
    public bool hasCollapse;
    public bool hasComments = true;
    public bool hasDisable;
    public bool hasSounds;
    public bool hasMode;
    public bool editInput;
    public bool horizontalLayout;
    public bool toolboxAtStart;
    public int toolboxPosition = Constants.TOOLBOX_AT_LEFT;

    /// <summary>The workspace shows a palette: its blocks are in no script.</summary>
    public bool isToolbox;

    public bool hasStyleSheets;
    public bool oneBasedIndex;
    public string pathToMedia = "";
    public bool readOnly;
    public bool hasScrollbars;
    public GridOptions gridOptions;
    public ZoomOptions zoomOptions;

    /// <summary>-1 for no limit.</summary>
    public int MaxBlocks;

    public string? disabledPatternId;
    public string? stackGlowFilterId;
    public LocaleLanguage currentLocale;
    public WorkspaceSVG? parentWorkspace;

    public Options() { }

    /// <summary>Of most keys only the presence counts, whatever their value. A missing "toolbox" is added to the object.</summary>
    public Options(JObject options)
    {
        readOnly = options.GetBool("readOnly");
        if (!readOnly)
        {
            if (!options.ContainsKey("toolbox")) options["toolbox"] = DefaultToolbox.defaultToolbox;
            languageTree = ParseToolboxTree(options.GetString("toolbox"));
            hasCategories = languageTree != null && XmlUtil.GetElementsByTagName(languageTree, "category").Count > 0;
            hasCollapse = options.ContainsKey("collapse");
            hasComments = options.ContainsKey("comments");
            hasDisable = options.ContainsKey("disable");
            hasMode = options.ContainsKey("mode");
            editInput = options.ContainsKey("editInput");
            hasSounds = options.ContainsKey("sounds");
        }
        horizontalLayout = options.ContainsKey("horizontalLayout");
        toolboxAtStart = options.GetString("toolboxPosition") != "end";
        if (horizontalLayout) toolboxPosition = toolboxAtStart ? Constants.TOOLBOX_AT_TOP : Constants.TOOLBOX_AT_BOTTOM;
        hasScrollbars = options.ContainsKey("scrollbars") || hasCategories;
        hasStyleSheets = options.ContainsKey("css");
        if (options.ContainsKey("media")) pathToMedia = options.GetString("media");
        else if (options.ContainsKey("path")) pathToMedia = options.GetString("path") + "media/";
        oneBasedIndex = options.GetBool("oneBasedIndex", true);
        gridOptions = ParseGridOptions(options);
        zoomOptions = ParseZoomOptions(options);
    }

    /// <summary>For a sprite or the stage; each call gives options of their own.</summary>
    public static Options Default() => new(new JObject())
    {
        MaxBlocks = -1,
        hasCategories = true,
        hasComments = true,
        currentLocale = LocaleLanguage.zh,
        zoomOptions = new(true, false, 1, 4.5f, 0.38f, 1.2f),
    };

    public static XmlNode? ParseToolboxTree(Variant<XmlNode, string>? tree)
    {
        if (tree == null) return null;
        if (tree.Is<XmlNode>()) return tree.Get<XmlNode>();
        return string.IsNullOrEmpty(tree.Get<string>()) ? null : Xml.TextToDom(tree.Get<string>());
    }

    public static GridOptions ParseGridOptions(JObject options)
    {
        var grid = options.GetJsonObject("grid");
        var spacing = grid.GetFloat("spacing");
        return new(spacing, grid.GetString("colour", "#888"), grid.GetFloat("length", 1), grid.ContainsKey("snap") && spacing > 0);
    }

    public static ZoomOptions ParseZoomOptions(JObject options)
    {
        var zoom = options.GetJsonObject("zoom");
        return new(
            zoom.ContainsKey("controls"), zoom.ContainsKey("wheel"), zoom.GetFloat("startScale", 1),
            zoom.GetFloat("maxScale", 3), zoom.GetFloat("minScale", 0.3f), zoom.GetFloat("scaleSpeed", 1.2f));
    }
}
