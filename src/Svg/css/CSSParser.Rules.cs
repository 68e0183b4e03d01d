/*
 * Models a style sheet once it is read: a Ruleset holds rules, each of which joins a Selector to a
 * Style and its source, and a Selector is a row of SimpleSelectors in reading order. The scanner
 * adds the parts and raises the specificity alongside; the parser then hands the finished selector
 * to the Ruleset in a rule, which is placed by that number. Lists stay null until their first
 * entry, so readers have to allow for null.
 */
using System.Text;

namespace Tessary.SvgEngine;

// What a style sheet is read into.
public sealed partial class CSSParser
{
    public enum MediaType { all, aural, braille, embossed, handheld, print, projection, screen, speech, tty, tv }

    public enum Combinator { DESCENDANT, CHILD, FOLLOWS, undefine }

    public enum AttribOp { EXISTS, EQUALS, INCLUDES, DASHMATCH, undefine }

    /// <summary>Rules of the render options live for one drawing only.</summary>
    public enum Source { Document, RenderOptions }

    public sealed record Attrib(string name, AttribOp operation, string? value);

    public sealed class SimpleSelector(Combinator combinator, string? tag)
    {
        /// <summary>
        /// With undefine replaced here, matching has only three combinators to tell apart.
        /// </summary>
        public readonly Combinator combinator = combinator == Combinator.undefine ? Combinator.DESCENDANT : combinator;
        public readonly string? tag = tag;
        /// <summary>
        /// This list and the next are conditions that must all hold at once; null means that there
        /// are none.
        /// </summary>
        public List<Attrib>? attribs;
        public List<PseudoClass>? pseudos;

        public void addAttrib(string name, AttribOp operation, string? value) => (attribs ??= []).Add(new(name, operation, value));

        public void addPseudo(PseudoClass pseudo) => (pseudos ??= []).Add(pseudo);

        public override string ToString()
        {
            var text = new StringBuilder();
            if (combinator == Combinator.CHILD) text.Append("> ");
            if (combinator == Combinator.FOLLOWS) text.Append("+ ");
            text.Append(tag ?? "*");
            foreach (Attrib attrib in attribs ?? [])
            {
                string sign = attrib.operation switch
                {
                    AttribOp.EQUALS => "=",
                    AttribOp.INCLUDES => "~=",
                    AttribOp.DASHMATCH => "|=",
                    _ => "",
                };
                // EXISTS has an empty sign, so it prints as "[name]" without a value.
                text.Append('[').Append(attrib.name).Append(sign).Append(sign == "" ? "" : attrib.value).Append(']');
            }
            foreach (PseudoClass pseudo in pseudos ?? []) text.Append(':').Append(pseudo);
            return text.ToString();
        }
    }

    public sealed class Selector
    {
        public List<SimpleSelector>? simpleSelectors;
        /// <summary>
        /// Raised while the parts are read: "#a .b c" gives 1000000 + 1000 + 1 = 1001001. It has to
        /// be final before the rule enters a Ruleset, which does not sort again.
        /// </summary>
        public int specificity;

        public void add(SimpleSelector part) => (simpleSelectors ??= []).Add(part);
        public int size() => simpleSelectors?.Count ?? 0;
        public SimpleSelector get(int i) => simpleSelectors![i]; // callers stay below size()
        public bool isEmpty() => size() == 0;
        public void addedIdAttribute() => specificity += SPECIFICITY_ID_ATTRIBUTE;
        public void addedAttributeOrPseudo() => specificity += SPECIFICITY_ATTRIBUTE_OR_PSEUDOCLASS;
        public void addedElement() => specificity += SPECIFICITY_ELEMENT_OR_PSEUDOELEMENT;

        public override string ToString() => string.Concat((simpleSelectors ?? []).Select(part => part + " ")) + $"[{specificity}]";
    }

    public sealed record Rule(Selector selector, Style style, Source source)
    {
        public override string ToString() => $"{selector} {{...}} (src={source})";
    }

    /// <summary>Rules from the weakest selector to the strongest, equals in the order they came.</summary>
    public sealed class Ruleset
    {
        private List<Rule>? rules;

        public void add(Rule rule)
        {
            rules ??= [];
            // The search runs from the end to the first rule that is not stronger: with 1, 1000
            // and 1000 present, a new 1000 goes last and a new 1 goes to index 1. The strict
            // comparison is what keeps equals in order.
            int at = rules.Count;
            while (at > 0 && rules[at - 1].selector.specificity > rule.selector.specificity) at--;
            rules.Insert(at, rule);
        }

        public void addAll(Ruleset other)
        {
            // Going through add merges the rules by specificity; appending them would break the
            // order.
            foreach (Rule rule in other.rules ?? []) add(rule);
        }

        /// <summary>
        /// This is the list itself, not a copy, and null until a rule was added; inserting into it
        /// directly would bypass the ordering.
        /// </summary>
        public List<Rule>? getRules() => rules;
        public bool isEmpty() => ruleCount() == 0;
        public int ruleCount() => rules?.Count ?? 0;
        public void removeFromSource(Source source) => rules?.RemoveAll(rule => rule.source == source);
        public override string ToString() => string.Concat((rules ?? []).Select(rule => rule + "\n"));
    }

    /// <summary>What ":target" stands for in this drawing.</summary>
    public sealed class RuleMatchContext
    {
        public SVGBase.SvgElementBase? targetElement;

        public override string ToString() =>
            targetElement == null ? "" : $"<{targetElement.GetNodeName()} id=\"{targetElement.id}\">";
    }
}
