/*
 * Reads typed values from XML attributes and merges an object's element with its template. The
 * attribute readers return a default or null when the attribute is missing, and leave most of the
 * conversion to StringExtensions or the framework. CombineWithTemplate parses the template and
 * changes the object in place, and what the object has itself wins.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Tessary.Framework;

public static class XmlExtensions
{
    /// <exception cref="FormatException">The attribute is there, but no <typeparamref name="T"/>.</exception>
    public static T? GetAttributeAs<T>(this XElement? element, string name, T? defaultValue = default)
    {
        if (element?.Attribute(name)?.Value is not { } text) return defaultValue;
        // An unknown enum name doesn't throw: ToEnum logs it and gives the zero value.
        if (typeof(T).IsEnum) return text.ToEnum<T>();
        // ChangeType knows "true" and "false" but would throw for "1" and "0", so these are read
        // here first. Other words go on to it and throw.
        if (typeof(T) == typeof(bool) && StringExtensions.ReadBool(text) is T truth) return truth;
        return (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture);
    }

    public static SKColorF GetAttributeAsColor(this XElement element, string name, SKColorF defaultColor) =>
        element.Attribute(name)?.Value.ToColor() ?? defaultColor;

    /// <summary>Reads "0,0 10,5"; null when the attribute is missing or empty.</summary>
    public static Vector2[]? GetAttributeAsVector2Array(this XElement? element, string name) =>
        element?.Attribute(name)?.Value is { Length: > 0 } points ? [.. points.Split(' ').Select(ReadPoint)] : null;

    /// <summary>Gives an object the attributes, children and properties of its template that it doesn't have itself.</summary>
    public static void CombineWithTemplate(this XElement xObject, string template)
    {
        XElement pattern = Parse(template);
        xObject.Add(pattern.Attributes().Where(attribute => xObject.Attribute(attribute.Name) is null));
        foreach (XElement child in pattern.Elements())
        {
            // Nodes that already have a parent are copied when added, so the pattern stays whole.
            // Of several children with the same name the first is taken, as the object has one by
            // then.
            if (child.Name.LocalName != "properties" && xObject.Element(child.Name) is null) xObject.Add(child);
        }

        var properties = new OrderedDictionary<string, XElement>();
        foreach (XElement property in pattern.Descendants("property")) properties.Add(NameOf(property), property);
        // Replacing a value keeps its place in the order: a=1, b=2 in the template and b=3, c=4 in
        // the object give a=1, b=3, c=4.
        foreach (XElement property in xObject.Descendants("property")) properties[NameOf(property)] = property;
        if (properties.Count == 0) return;
        // The old list goes first, or the object would end up with two.
        xObject.Element("properties")?.Remove();
        xObject.Add(new XElement("properties", properties.Values));
    }

    /// <summary>Documents may come from a server: their definitions of entities are not read.</summary>
    internal static XElement Parse(string xml)
    {
        using var reader = XmlReader.Create(new StringReader(xml), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
        return XElement.Load(reader);
    }

    private static string NameOf(XElement property) =>
        property.Attribute("name")?.Value ?? throw new XmlException("A property has no name.");

    /// <summary>
    /// Numbers after the second are ignored. An empty piece, as two blanks in a row leave it,
    /// throws.
    /// </summary>
    private static Vector2 ReadPoint(string text) => text.Split(',') is [var x, var y, ..]
        ? new(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture))
        : throw new FormatException($"'{text}' is no point.");
}
