/*
 * Gives each pseudo-class of a selector an object that can test an element. The scanner turns a
 * name into an identifier with fromString, builds one of the types here and stores it in the
 * selector part, and selectorMatch later calls its matches method. Positions are worked out afresh
 * from the parent's child list and the element's childIndex, so those two must agree.
 */
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

public sealed partial class CSSParser
{
    public enum PseudoClassIdents
    {
        target, root, nth_child, nth_last_child, nth_of_type, nth_last_of_type, first_child, last_child, first_of_type,
        last_of_type, only_child, only_of_type, empty, not, lang, link, visited, hover, active, focus, enabled, disabled,
        Checked, indeterminate, UNSUPPORTED,
    }

    /// <summary>
    /// The name nth_last_child becomes "nth-last-child", and Checked, capitalised because checked
    /// is a C# keyword, becomes "checked".
    /// </summary>
    private static readonly Dictionary<string, PseudoClassIdents> cache = Enum.GetValues<PseudoClassIdents>()
        .Where(ident => ident != PseudoClassIdents.UNSUPPORTED)
        .ToDictionary(ident => ident.ToString().Replace('_', '-').ToLowerInvariant());

    public static PseudoClassIdents fromString(string name) => cache.GetValueOrDefault(name, PseudoClassIdents.UNSUPPORTED);

    public interface PseudoClass
    {
        bool matches(RuleMatchContext? context, SvgElementBase element);
    }

    /// <summary>Every A-th element from the B-th on.</summary>
    public sealed record PseudoClassAnPlusB(int a, int b, bool isFromStart, bool isOfType, string? nodeName) : PseudoClass
    {
        public bool matches(RuleMatchContext? context, SvgElementBase element)
        {
            // For -n+3 at place 2, steps is -1, the quotient 1 and the remainder 0, a match; place
            // 5 gives the quotient -2 and fails. The remainder also rejects a quotient rounded to
            // zero, as for 2n+2 at place 1. The long keeps a very low b from overflowing the
            // subtraction.
            long steps = (long)Place(element) - b;
            return a == 0 ? steps == 0 : steps / a >= 0 && steps % a == 0;
        }

        /// <summary>
        /// Counts from 1. The range leaves out the element itself, hence the added one: with
        /// childIndex 1 among 5 children the place is 2 from the start and 5 - 2 + 1 = 4 from the
        /// end.
        /// </summary>
        private int Place(SvgElementBase element)
        {
            if (element.parent == null) return 1;
            List<SvgObject> siblings = element.parent.GetChildren();
            // An of-type test without a tag, as in "*:nth-of-type(2)", counts the siblings that
            // are named like the element.
            string? filter = isOfType && nodeName == null ? element.GetNodeName() : nodeName;
            int first = isFromStart ? 0 : element.childIndex + 1, end = isFromStart ? element.childIndex : siblings.Count;
            if (filter == null) return end - first + 1;
            int place = 1;
            for (int i = first; i < end; i++)
            {
                if (siblings[i].GetNodeName() == filter) place++;
            }
            return place;
        }

        public override string ToString() =>
            $"nth-{(isFromStart ? "" : "last-")}child({a}n{b}{(isOfType ? $" of type <{nodeName}>" : "")})";
    }

    public sealed record PseudoClassOnlyChild(bool isOfType, string? nodeName) : PseudoClass
    {
        public bool matches(RuleMatchContext? context, SvgElementBase element)
        {
            if (element.parent == null) return true;
            string? filter = isOfType && nodeName == null ? element.GetNodeName() : nodeName;
            // The element is in this list too, so a count of 1 means that it stands alone.
            return element.parent.GetChildren().Count(child => filter == null || child.GetNodeName() == filter) == 1;
        }

        public override string ToString() => isOfType ? $"only-of-type <{nodeName}>" : "only-child";
    }

    public sealed class PseudoClassRoot : PseudoClass
    {
        public bool matches(RuleMatchContext? context, SvgElementBase element) => element.parent == null;

        public override string ToString() => "root";
    }

    public sealed class PseudoClassEmpty : PseudoClass
    {
        public bool matches(RuleMatchContext? context, SvgElementBase element) =>
            element is not ISvgContainer container || container.GetChildren().Count == 0;

        public override string ToString() => "empty";
    }

    public sealed class PseudoClassTarget : PseudoClass
    {
        public bool matches(RuleMatchContext? context, SvgElementBase element) =>
            context != null && element == context.targetElement;

        public override string ToString() => "target";
    }

    public sealed class PseudoClassNot(List<Selector> selectorGroup) : PseudoClass
    {
        /// <summary>
        /// One matching selector of the group is enough to refuse the element.
        /// </summary>
        public bool matches(RuleMatchContext? context, SvgElementBase element) =>
            !selectorGroup.Any(selector => ruleMatch(context, selector, element));

        public override string ToString() => $"not({string.Join(", ", selectorGroup)})";
    }

    /// <summary>A state that no element of a drawing is ever in.</summary>
    public sealed class PseudoClassNotSupported(string clazz) : PseudoClass
    {
        /// <summary>
        /// Within :not the answer turns round, so ":not(:hover)" holds for every element.
        /// </summary>
        public bool matches(RuleMatchContext? context, SvgElementBase element) => false;

        public override string ToString() => clazz;
    }
}
