/*
 * Checks the helpers beneath the block XML that need no workspace: encoding and reading text, the
 * indented form, argument lists and colours by hue. Typed text must come back unchanged both from
 * the DOM and from written XML, while text encoded by hand is read leniently.
 */
using Tessary.Blockwork;

namespace Tessary.Tests.Blocks;

public class XmlTextTests
{
    /// <summary>
    /// Texts that look like entities, CDATA or comments must stay plain text. The fifth holds half
    /// a surrogate pair and U+FFFE, which XML 1.0 can't represent and which need an encoding of
    /// their own.
    /// </summary>
    [Theory]
    [InlineData(@"a < b & 'c' \")]
    [InlineData("<b>hi</b> &amp; &lt; \"]]>\"")]
    [InlineData("  two  blanks,\ttab,\nline\r\nand \r end ")]
    [InlineData("&#65; &bogus; & ; <![CDATA[x]]> <?pi?> <!-- c -->")]
    [InlineData("积木 😀 \u0001 \ud83d \uFFFE")]
    [InlineData(" ")]
    public void A_typed_text_comes_back_from_xml(string typed)
    {
        var element = XmlUtil.CreateDom("field", null, typed);
        Assert.Equal(typed, XmlUtil.TextContent(element));

        // DomToText indents, so this also shows that no blanks get into a text.
        var read = Xml.TextToDom("<xml>" + Xml.DomToText(element) + "</xml>").FirstChild!;
        Assert.Equal(typed, XmlUtil.TextContent(read));
    }

    /// <summary>
    /// Known and numeric entities are decoded and tags are dropped, but a lone &lt; or &amp; and an
    /// unknown entity stay as typed.
    /// </summary>
    [Theory]
    [InlineData("a &lt; b & c", "a < b & c")]          // written by hands that encode only some characters
    [InlineData("a < b", "a < b")]
    [InlineData("<b>hi</b> you", "hi you")]
    [InlineData("&#x4E2D;&#25991;&unknown;", "中文&unknown;")]
    public void Half_encoded_texts_read_as(string text, string expected) => Assert.Equal(expected, XmlUtil.xmlUnescape(text));

    [Fact]
    public void Indented_text_has_four_blanks_a_level_and_short_empty_elements()
    {
        var dom = XmlUtil.CreateDom("a");
        dom.AppendChild(XmlUtil.CreateDom("b", null, "x"));
        dom.AppendChild(XmlUtil.CreateDom("next", null, XmlUtil.CreateDom("c")));
        // The raw string loses the indentation of its closing quotes, so the expected text starts
        // at the margin.
        Assert.Equal("""
            <a xml:space="preserve">
                <b xml:space="preserve">x</b>
                <next>
                    <c xml:space="preserve" />
                </next>
            </a>
            """, Xml.DomToText(dom));
    }

    [Fact]
    public void Text_with_a_document_type_is_refused() =>
        Assert.ThrowsAny<System.Xml.XmlException>(() =>
            Xml.TextToDom("<!DOCTYPE x [<!ENTITY e SYSTEM 'file:///etc/hostname'>]><x>&e;</x>"));

    /// <summary>
    /// The date has to stay the text it was: a JSON reader that recognises dates, as Newtonsoft's
    /// does by default, would turn it into another form. A null joins as an empty entry.
    /// </summary>
    [Theory]
    [InlineData("[\"a\",\n \"2020-01-01T00:00:00Z\"]", "a|2020-01-01T00:00:00Z")]
    [InlineData("[1, null, \"\\u4e2d\"]", "1||中")]
    [InlineData("[]", "")]
    public void Argument_lists_read_as(string json, string expected) =>
        Assert.Equal(expected, string.Join('|', ProcedureUtils.JsonStringToList(json)!));

    /// <summary>
    /// The result is six hex digits without a leading sign; a third of the circle moves the high
    /// value A6 from red to green.
    /// </summary>
    [Theory]
    [InlineData(0, "A65B5B")]
    [InlineData(120, "5BA65B")]
    public void A_hue_is_the_colour(int hue, string expected) => Assert.Equal(expected, BlockworkStatics.HueToRgb(hue));
}
