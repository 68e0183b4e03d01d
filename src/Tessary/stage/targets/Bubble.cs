/*
 * Reads "think" in any letter case as Think, all other text as Say.
 */
namespace Tessary.VM;

internal static class Bubble
{
    public enum EBubbleType { Say, Think }

    public static EBubbleType CoverStringToType(string text) =>
        text.Equals("think", StringComparison.OrdinalIgnoreCase) ? EBubbleType.Think : EBubbleType.Say;
}
