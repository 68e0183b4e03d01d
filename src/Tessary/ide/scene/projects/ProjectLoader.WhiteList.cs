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
        if (text.Length == 0) return;
        JObject categories;
        try
        {
            categories = (JObject)JsonExtension.Parse(text);
        }
        catch (Exception e) when (e is JsonException or InvalidCastException)
        {
            EngineLog.Error(e, $"white list {text} has error {e.Message}");
            return;
        }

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
        if (text.Length > MostCategoryChars) throw new XmlException("The category is too large.");
        text = ReplaceRegex().Replace(text.Replace("\n", ""), GetDefaultString);
        var category = Xml.TextToDom(CategoryRegex().Match(text).Value);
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

    [GeneratedRegex(CategoryPattern, RegexOptions.NonBacktracking)]
    private static partial Regex CategoryRegex();

    [GeneratedRegex(ReplacePattern, RegexOptions.NonBacktracking)]
    private static partial Regex ReplaceRegex();
}
