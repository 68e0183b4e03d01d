/*
 * Reads one parsed ExCSS selector into a Selector, or refuses it whole. TryRead makes one
 * SelectorPart for each step between combinators and stores them from right to left; TryAdd fills
 * a part and adds to the weight, and LinkChildren then marks the parts joined by ">". The ids come
 * from StyleNames, and matching later compares them as integers.
 */
using System.Diagnostics.CodeAnalysis;
using ExCSS;

namespace Toolkit;

/// <summary>Turns the parser's selectors into ours: types, classes, names and states, joined by blanks or ">".</summary>
internal static class SelectorReader
{
    /// <summary>
    /// The wide steps keep a lower kind from outranking a higher one until a hundred of them add
    /// up: "#a .b Label:hover" weighs 10,000 + 100 + 1 + 100 = 10,201.
    /// </summary>
    private const int NameWeight = 10_000, ClassWeight = 100, TypeWeight = 1;

    private static readonly Dictionary<string, ElementState> States = new()
    {
        ["hover"] = ElementState.Hover, ["active"] = ElementState.Active, ["focus"] = ElementState.Focus,
        ["disabled"] = ElementState.Disabled, ["root"] = ElementState.Root,
    };

    public static bool TryRead(ISelector source, [NotNullWhen(true)] out Selector? selector)
    {
        selector = null;
        int weight = 0;
        List<SelectorPart> parts = [];
        if (source is ComplexSelector complex)
        {
            foreach (CombinatorSelector step in complex)
            {
                SelectorPart part = new();
                if (!TryAdd(step.Selector, part, ref weight)) return false;
                if (step.Delimiter is not (null or "" or " " or ">")) return false;
                parts.Insert(0, part);
            }
            LinkChildren(complex, parts);
        }
        else
        {
            SelectorPart part = new();
            if (!TryAdd(source, part, ref weight)) return false;
            parts.Add(part);
        }
        selector = new([.. parts], weight);
        return true;
    }

    /// <summary>The parser keeps each combinator with the part to its left.</summary>
    private static void LinkChildren(ComplexSelector complex, List<SelectorPart> parts)
    {
        int fromLeft = 0;
        foreach (CombinatorSelector step in complex)
        {
            // Steps are counted from the left but parts are stored from the right: "a > b c" is
            // stored as c, b, a, and the ">" kept with a gives index 3 - 1 - 1 = 1, so b is
            // marked.
            fromLeft++;
            if (step.Delimiter == ">") parts[parts.Count - 1 - fromLeft].IsChildOfNext = true;
        }
    }

    private static bool TryAdd(ISelector source, SelectorPart part, ref int weight)
    {
        switch (source)
        {
            case CompoundSelector compound:
                foreach (ISelector inner in compound)
                {
                    if (!TryAdd(inner, part, ref weight)) return false;
                }
                return true;
            case AllSelector:
                return true;
            case TypeSelector type:
                part.TypeId = StyleNames.IdOfType(type.Name);
                weight += TypeWeight;
                return true;
            case ClassSelector styleClass:
                part.ClassIds.Add(StyleNames.IdOfClass(styleClass.Class));
                weight += ClassWeight;
                return true;
            case IdSelector id:
                part.NameId = StyleNames.IdOfElementName(id.Id);
                weight += NameWeight;
                return true;
            case PseudoClassSelector state when States.TryGetValue(state.Class, out ElementState known):
                part.States |= known;
                weight += ClassWeight;
                return true;
            // An unknown state or another kind of selector ends the whole read; TryRead then drops
            // the half-filled part and weight.
            default:
                return false;
        }
    }
}
