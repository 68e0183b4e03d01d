/*
 * Decides whether a selector applies to an element, going through the selector from right to left
 * while moving up or back through the drawing. ruleMatch starts at the last part; Match tests it
 * with selectorMatch and calls itself for the part before, on the parent, the previous sibling or
 * one ancestor after another, as the combinator asks. Nothing is stored between calls, and a
 * pseudo-class may call ruleMatch again, as :not does.
 */
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

// Selectors are matched from their last part to the first.
public sealed partial class CSSParser
{
    // "Hopeless" means that the ancestors ran out, so trying a higher one cannot help. Without it, long selectors
    // over deep drawings would take forever.
    private enum Outcome { Matches, Fails, Hopeless }

    /// <summary>
    /// The selector needs at least one part, since an empty one would ask for part -1.
    /// </summary>
    public static bool ruleMatch(RuleMatchContext? context, Selector selector, SvgElementBase element) =>
        Match(context, selector, selector.size() - 1, element) == Outcome.Matches;

    private static Outcome Match(RuleMatchContext? context, Selector selector, int part, SvgElementBase element)
    {
        SimpleSelector simple = selector.get(part);
        if (!selectorMatch(context, simple, element)) return Outcome.Fails;
        if (part == 0) return Outcome.Matches;

        switch (simple.combinator)
        {
            case Combinator.CHILD:
                return element.parent is SvgElementBase parent ? Match(context, selector, part - 1, parent) : Outcome.Hopeless;

            case Combinator.FOLLOWS:
                // A first child only fails, because another ancestor may still have a fitting
                // sibling before it.
                return element.childIndex > 0 && element.parent?.GetChildren()[element.childIndex - 1] is SvgElementBase previous
                    ? Match(context, selector, part - 1, previous)
                    : Outcome.Fails;

            default:
                for (var ancestor = element.parent as SvgElementBase; ancestor != null; ancestor = ancestor.parent as SvgElementBase)
                {
                    Outcome outcome = Match(context, selector, part - 1, ancestor);
                    // For "a b c", if no a stands above the nearest b, a higher b has even fewer
                    // ancestors, so Hopeless ends the search here.
                    if (outcome != Outcome.Fails) return outcome;
                }
                return Outcome.Hopeless;
        }
    }

    /// <summary>
    /// A missing tag accepts any element name and missing lists add no condition, so "*" alone
    /// matches everything.
    /// </summary>
    private static bool selectorMatch(RuleMatchContext? context, SimpleSelector simple, SvgElementBase element)
    {
        if (simple.tag != null && !simple.tag.Equals(element.GetNodeName(), StringComparison.OrdinalIgnoreCase)) return false;
        foreach (Attrib attrib in simple.attribs ?? [])
        {
            bool holds = attrib.value != null && attrib.name switch
            {
                ID => attrib.value == element.id,
                CLASS => element.classNames?.Contains(attrib.value) == true,
                _ => false,
            };
            if (!holds) return false;
        }
        foreach (PseudoClass pseudo in simple.pseudos ?? [])
        {
            if (!pseudo.matches(context, element)) return false;
        }
        return true;
    }
}
