using System.Xml;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

internal readonly record struct ZoomOptions(
    bool controls, bool wheel, float startScale, float maxScale, float minScale, float scaleSpeed);

/// <summary>The settings of one workspace.</summary>
internal sealed partial class Options
{
    /// <summary>The contents of the palette; null for a workspace that cannot be edited.</summary>
    public XmlNode? languageTree;

    public bool hasCollapse;
    public bool hasComments = true;
    public bool hasMode;
    public bool horizontalLayout;
    public bool toolboxAtStart;
    public int toolboxPosition = Constants.TOOLBOX_AT_LEFT;

    /// <summary>The workspace shows a palette: its blocks are in no script.</summary>
    public bool isToolbox;

    public bool readOnly;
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
            hasCollapse = options.ContainsKey("collapse");
            hasComments = options.ContainsKey("comments");
            hasMode = options.ContainsKey("mode");
        }
        horizontalLayout = options.ContainsKey("horizontalLayout");
        toolboxAtStart = options.GetString("toolboxPosition") != "end";
        if (horizontalLayout) toolboxPosition = toolboxAtStart ? Constants.TOOLBOX_AT_TOP : Constants.TOOLBOX_AT_BOTTOM;
        ReadUnused(options);
    }

    /// <summary>For a sprite or the stage; each call gives options of their own.</summary>
    public static Options Default()
    {
        var options = new Options(new JObject()) { hasComments = true, currentLocale = LocaleLanguage.zh };
        options.SetUnusedDefaults();
        return options;
    }

    public static XmlNode? ParseToolboxTree(Variant<XmlNode, string>? tree)
    {
        if (tree == null) return null;
        if (tree.Is<XmlNode>()) return tree.Get<XmlNode>();
        return string.IsNullOrEmpty(tree.Get<string>()) ? null : Xml.TextToDom(tree.Get<string>());
    }
}
