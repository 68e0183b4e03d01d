/*
 * Reads one category element of the palette's XML into a name, a colour and the list of nodes that
 * the palette will turn into items. The constructor does all the reading: attributes first, then
 * the children, which are filtered by the allowed types and swapped for a teacher's version where
 * there is one. A category with a builder name skips the children and hands out only that name,
 * which Flyout later resolves against its target workspace.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using SkiaSharp;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>One category of the palette, with those of its blocks that the lesson allows.</summary>
internal sealed partial class Category : IDisposable
{
    /// <param name="allowed">Null allows every block.</param>
    /// <param name="teacherXml">By block type, what a teacher wants shown in place of the usual block.</param>
    public Category(
        CategoryMenu parent, XmlNode element, LocaleLanguage language, IReadOnlySet<string>? allowed,
        IReadOnlyDictionary<string, XmlElement> teacherXml)
    {
        this.parent = parent;
        name = Msg.Get(language, XmlUtil.GetAttribute(element, "name")) ?? "";
        id = XmlUtil.GetAttribute(element, "id") ?? "";
        color = ReadColour(XmlUtil.GetAttribute(element, "colour") ?? "");
        custom = XmlUtil.GetAttribute(element, "custom");
        iconURL = XmlUtil.GetAttribute(element, "iconURI");
        showStatusButton = XmlUtil.GetAttribute(element, "showStatusButton");
        // Comes last because the warning about unknown children prints name and id.
        if (string.IsNullOrEmpty(custom)) ReadContents(element, allowed, teacherXml);
    }

    /// <summary>Null once disposed.</summary>
    public CategoryMenu? parent { get; private set; }

    public string name { get; }

    public string id { get; }

    public SKColorF color { get; }

    /// <summary>Names the builder of a category whose blocks depend on the project.</summary>
    public string? custom { get; }

    public string? iconURL { get; }

    public string? showStatusButton { get; }

    /// <summary>
    /// Holds nodes of the palette's document itself, except for teachers' versions, which are
    /// clones. GetContents returns this same list for an ordinary category, so Dispose empties it
    /// for a caller that still holds it.
    /// </summary>
    public List<XmlNode> contents { get; } = [];

    /// <summary>For a custom category one text node with the name of its builder.</summary>
    public List<XmlNode> GetContents() => string.IsNullOrEmpty(custom) ? contents : [XmlUtil.CreateTextDom(custom)];

    public void Dispose()
    {
        parent = null;
        contents.Clear();
    }

    /// <summary>
    /// "#4C97FF" is taken as a hex colour and "120" as a hue; "#FFF" is neither, so it gives white,
    /// as does a missing attribute.
    /// </summary>
    private static SKColorF ReadColour(string text)
    {
        if (HexColour().IsMatch(text)) return Colours.ColorFromHtmlString(text);
        return int.TryParse(text, CultureInfo.InvariantCulture, out int hue) ? BlockworkStatics.HueToRgbColor(hue) : SKColors.White;
    }

    private void ReadContents(XmlNode element, IReadOnlySet<string>? allowed, IReadOnlyDictionary<string, XmlElement> teacherXml)
    {
        // Stays true until a block or text is added, so the separators around filtered-out blocks
        // shrink to one: of SEP, forbidden BLOCK, SEP only the first is kept. Labels, buttons and
        // shadows do not reset it.
        bool followsSeparator = false;
        foreach (XmlNode child in element.ChildNodes)
        {
            switch (child.Name.ToUpperInvariant())
            {
                case "BLOCK":
                    string type = XmlUtil.GetAttribute(child, "type") ?? "";
                    // Without a set the comparison is null == false, which is false, so the block
                    // passes. The break leaves the switch only, and the loop goes on.
                    if (allowed?.Contains(Block.WithoutDisguise(type)) == false) break;
                    contents.Add(TeachersVersion(type, teacherXml) ?? child);
                    followsSeparator = false;
                    break;
                case "SHADOW" or "LABEL" or "BUTTON":
                    contents.Add(child);
                    break;
                case "SEP":
                    if (!followsSeparator) contents.Add(child);
                    followsSeparator = true;
                    break;
                case "TEXT":
                    contents.Add(child);
                    followsSeparator = false;
                    break;
                default:
                    BlockLog.Warn($"name {name} id {id} add unknown with {child.OuterXml}");
                    break;
            }
        }
    }

    /// <summary>
    /// Null means that the usual node stays, also for types in WhiteListIgnore that have a
    /// teacher's entry.
    /// </summary>
    private static XmlNode? TeachersVersion(string type, IReadOnlyDictionary<string, XmlElement> teacherXml)
    {
        string plainType = Block.WithoutDisguise(type);
        if (Toolbox.WhiteListIgnore.Contains(plainType) || !teacherXml.TryGetValue(plainType, out XmlElement? chosen)) return null;
        // The dictionary's element is shared, so the type is changed on a copy. Entries are found
        // by plain type; a disguised block gets its own type back here.
        XmlNode copy = chosen.CloneNode(deep: true);
        if (type != plainType) XmlUtil.SetAttribute(copy, "type", type);
        return copy;
    }

    [GeneratedRegex("^#[0-9a-fA-F]{6}$")]
    private static partial Regex HexColour();
}
