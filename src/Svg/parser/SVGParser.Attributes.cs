namespace Tessary.SvgEngine;

public sealed partial class SVGParser
{
    /// <summary>The attributes of one start tag as written. An index outside the list gives empty texts.</summary>
    public sealed class Attributes
    {
        private readonly record struct Attribute(string uri, string localName, string qName, string value, SVGAttr kind);

        private readonly List<Attribute> list = [];

        // Drawing programs add attributes of their own, and "xmlns:x" is no place on the canvas either.
        public void AddAttribute(string uri, string localName, string qName, string value) =>
            list.Add(new(uri, localName, qName, value, uri is "" or XLINK_NAMESPACE ? SVGAttrFromString(localName) : SVGAttr.UNSUPPORTED));

        /// <summary>Those of which each, taken alone, passes the test.</summary>
        public Attributes Where(Predicate<Attributes> passes)
        {
            var kept = new Attributes();
            foreach (Attribute attribute in list)
                if (passes(new Attributes { list = { attribute } })) kept.list.Add(attribute);
            return kept;
        }

        /// <summary>Kind and trimmed value of each, in document order.</summary>
        public IEnumerator<(SVGAttr Kind, string Value)> GetEnumerator()
        {
            foreach (Attribute attribute in list) yield return (attribute.kind, attribute.value.Trim());
        }

        public int getLength() => list.Count;
        public string getURI(int index) => IsInside(index) ? list[index].uri : "";
        public string getLocalName(int index) => IsInside(index) ? list[index].localName : "";
        public string getQName(int index) => IsInside(index) ? list[index].qName : "";
        public string getValue(int index) => IsInside(index) ? list[index].value : "";

        /// <summary>What <see cref="SVGAttrFromString"/> says of the local name; UNSUPPORTED in a foreign namespace.</summary>
        public SVGAttr getKind(int index) => IsInside(index) ? list[index].kind : SVGAttr.UNSUPPORTED;

        private bool IsInside(int index) => (uint)index < (uint)list.Count;
    }
}
