/*
 * Fits the children of one line to the room along the main axis. FinishLine calls Flex after
 * FindBasis has filled in Basis, Main and the limits. Each round, Remainder works out the room
 * left beside the frozen children, WantedSize gives each open child its part, and FreezeOffenders
 * settles those that a limit stopped. The outcome is left in Main; IsFrozen only serves these
 * rounds.
 */
namespace Toolkit;

// Growing and shrinking along the main axis.
internal readonly ref partial struct FlexContainer
{
    /// <summary>Shares out missing or spare room until no child breaks its limits.</summary>
    private void Flex(int first, int end, float room, bool grows)
    {
        int open = 0;
        for (int i = first; i < end; i++)
        {
            VisualElement child = _children[i];
            if (!TakesPart(child)) continue;
            ref LayoutState state = ref child.LayoutState;
            float factor = grows ? child.Computed.layout.flexGrow : child.Computed.layout.flexShrink;
            // A child also keeps its size from the start if its limits already moved it the other
            // way: one cut down by its maximum can't grow, one raised by its minimum can't shrink.
            state.IsFrozen = factor <= 0 || (grows ? state.Basis > state.Main : state.Basis < state.Main);
            if (!state.IsFrozen) open++;
        }
        while (open > 0)
        {
            (float free, float factors, float weights) = Remainder(first, end, room, grows);
            // Factors that sum to less than 1 hand out only that part: a single child with
            // flexGrow 0.5 and 100 free gets 50.
            if (factors < 1) free *= factors;
            float violation = 0;
            for (int i = first; i < end; i++)
            {
                VisualElement child = _children[i];
                if (!TakesPart(child) || child.LayoutState.IsFrozen) continue;
                ref LayoutState state = ref child.LayoutState;
                // Starts from Basis again, not from the Main of the round before, so shares do not
                // add up over rounds.
                float wanted = WantedSize(child, grows, free, weights);
                state.Main = Clamp(wanted, state.MinMain, state.MaxMain);
                violation += state.Main - wanted;
            }
            int left = FreezeOffenders(first, end, grows, free, weights, violation);
            if (left == open) return; // rounding errors only
            open = left;
        }
    }

    private (float Free, float Factors, float Weights) Remainder(int first, int end, float room, bool grows)
    {
        float factors = 0, weights = 0;
        for (int i = first; i < end; i++)
        {
            VisualElement child = _children[i];
            if (!TakesPart(child)) continue;
            ref LayoutState state = ref child.LayoutState;
            // Open children count with Basis because their Main is about to be replaced. The
            // result is negative when the line is too long.
            room -= state.MainStart + state.MainEnd + (state.IsFrozen ? state.Main : state.Basis);
            if (state.IsFrozen) continue;
            factors += grows ? child.Computed.layout.flexGrow : child.Computed.layout.flexShrink;
            weights += Weight(child, grows);
        }
        return (room, factors, weights);
    }

    /// <summary>
    /// Fixes the children that hit a limit on the side that weighs more; all of them when none did. Returns how many remain.
    /// </summary>
    private int FreezeOffenders(int first, int end, bool grows, float free, float weights, float violation)
    {
        int open = 0;
        for (int i = first; i < end; i++)
        {
            VisualElement child = _children[i];
            if (!TakesPart(child) || child.LayoutState.IsFrozen) continue;
            ref LayoutState state = ref child.LayoutState;
            float own = state.Main - WantedSize(child, grows, free, weights);
            // Say 100 is free for two children of basis 0 and equal flexGrow, one with a maximum
            // of 30. Both want 50, the violation is -20, and only the limited one freezes. The
            // next round gives the other 70.
            state.IsFrozen = violation == 0 || (violation > 0 ? own > 0 : own < 0);
            if (!state.IsFrozen) open++;
        }
        return open;
    }

    /// <summary>
    /// A negative free takes room away. The check for weights avoids dividing by zero when the open
    /// children that shrink all have a basis of 0.
    /// </summary>
    private static float WantedSize(VisualElement child, bool grows, float free, float weights) =>
        child.LayoutState.Basis + (weights > 0 ? free * Weight(child, grows) / weights : 0);

    // Large children give way more than small ones.
    private static float Weight(VisualElement child, bool grows) => grows
        ? child.Computed.layout.flexGrow
        : child.Computed.layout.flexShrink * child.LayoutState.Basis;
}
