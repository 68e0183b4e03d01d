using System.Text.RegularExpressions;
using System.Xml;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Projects;
using static Tessary.Core.Locale;

namespace Tessary.Scenes;

internal static partial class ProjectLoader
{
    public const string ChallengeCategory = "challenge";

    private const string CategoryPattern = "(<category.*?>.*?</category>)", ReplacePattern = @"\$\{(.*?)\}";
    private const string MagicCategory = "magicblocks";

    /// <summary>Ten times what all blocks of a category take. XML nested without end would use up the stack.</summary>
    private const int MostCategoryChars = 100_000;

    /// <summary>Reads which blocks a lesson allows: an object of palette XML by category. What is broken is left out.</summary>
    public static void ReadToolboxWhiteList(string text, ImportedProject project)
    {
        if (text.Length == 0 || CategoriesOf(text) is not { } categories) return;
        project.toolboxWhiteList = [];
        project.toolboxWhiteListXml = [];
        foreach (var (category, value) in categories)
        {
            try
            {
                project.toolboxWhiteList[category] = ReadCategory(value.GetString(), project.toolboxWhiteListXml);
            }
            catch (XmlException e)
            {
                EngineLog.Error(e, $"white list {category} has error {e.Message}");
            }
        }
    }

    /// <summary>Sets up the palette for a project that takes the place of the open one.</summary>
    public static void ProcessToolboxWhiteList(
        Context context, Dictionary<string, HashSet<string>?>? toolboxWhiteList, Dictionary<string, XmlElement>? toolboxWhiteListXml,
        ImportedExtensionsInfo extensions)
    {
        var palette = new BlockWhiteList { whiteListXml = toolboxWhiteListXml ?? [] };
        if (toolboxWhiteList is not null && !context.isTeacherMode) palette.whiteList = new(toolboxWhiteList);
        if (context.isChallengeMode && (context.isTeacherMode || !palette.whiteList.ContainsKey(ChallengeCategory)))
            palette.whiteList[ChallengeCategory] = null;
        if (palette.whiteList.GetValueOrDefault(ChallengeCategory) is { Count: 0 }) palette.whiteList.Remove(ChallengeCategory);
        foreach (string id in extensions.extensionIDs)
            if (id != MagicCategory || context.isTeacherMode) palette.AddExtension(id);
        context.whiteList = palette;
    }

    /// <summary>The text that a placeholder such as "${hello}" stands for.</summary>
    public static string GetDefaultString(Match match) => Msg.Get(LocaleLanguage.zh, match.Value switch
    {
        "${hello}" => Msg.Message.LOOKS_HELLO,
        "${hmm}" => Msg.Message.LOOKS_HMM,
        "${apple}" => Msg.Message.OPERATORS_JOIN_APPLE,
        "${banana}" => Msg.Message.OPERATORS_JOIN_BANANA,
        "${letter}" => Msg.Message.OPERATORS_LETTEROF_APPLE,
        "${name}" => Msg.Message.SENSING_ASK_TEXT,
        _ => Msg.Message.INVALID,
    }) ?? "";

    /// <summary>The block types of one category; null when it names none and so allows all, empty when it is marked as hidden.</summary>
    public static HashSet<string>? ReadCategory(string text, Dictionary<string, XmlElement> xml)
    {
        var category = Xml.TextToDom(CategoryRegex().Match(ReplaceRegex().Replace(OneLine(text), GetDefaultString)).Value);
        if (XmlUtil.GetAttribute(category, "hidden") == "true") return [];
        HashSet<string>? types = null;
        foreach (var block in category.ChildNodes.OfType<XmlElement>())
        {
            if (XmlUtil.GetAttribute(block, "type") is not { Length: > 0 } type) continue;
            (types ??= []).Add(type);
            xml[type] = block;
        }
        return types;
    }

    /// <summary>
    /// Gives a sprite its new name in the menus of the blocks that a lesson offers. Costumes and sounds need none of that: the palette
    /// offers those of the edited sprite, whatever the lesson says.
    /// </summary>
    public static void UpdateWhiteListNames(Context context, string oldName, string newName, Func<string, bool> isMenu)
    {
        if (context.projectExtras.WhiteList is not { Length: > 0 } list || CategoriesOf(list) is not { } categories) return;
        bool hasChanged = false;
        foreach (JProperty category in categories.Properties())
        {
            try
            {
                string text = OneLine(category.Value.GetString()), offered = CategoryRegex().Match(text).Value;
                XmlNode blocks = Xml.TextToDom(offered);
                string before = blocks.OuterXml;
                Workspace.UpdateAssetName(blocks, oldName, newName, type => type is not null && isMenu(type));
                if (blocks.OuterXml == before) continue;
                category.Value = text = text.Replace(offered, blocks.OuterXml); // the white-list editor writes more around it
                hasChanged = true;
                ReadCategory(text, context.whiteList.whiteListXml);
            }
            catch (XmlException e)
            {
                EngineLog.Warning($"white list {category.Name} is damaged and may keep the name {oldName}: {e.Message}");
            }
        }
        if (hasChanged) context.projectExtras.WhiteList = categories.ToString(Newtonsoft.Json.Formatting.None);
    }

    /// <summary>Null for a text that is no list of categories, which is logged.</summary>
    private static JObject? CategoriesOf(string whiteList)
    {
        try
        {
            return (JObject)JsonExtension.Parse(whiteList);
        }
        catch (Exception e) when (e is JsonException or InvalidCastException)
        {
            EngineLog.Error(e, $"white list {whiteList} has error {e.Message}");
            return null;
        }
    }

    private static string OneLine(string text) =>
        text.Length <= MostCategoryChars ? text.Replace("\n", "") : throw new XmlException("The category is too large.");

    [GeneratedRegex(CategoryPattern, RegexOptions.NonBacktracking)]
    private static partial Regex CategoryRegex();

    [GeneratedRegex(ReplacePattern, RegexOptions.NonBacktracking)]
    private static partial Regex ReplaceRegex();
}
