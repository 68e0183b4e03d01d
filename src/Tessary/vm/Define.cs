namespace Tessary.VM;

/// <summary>Limits of the language.</summary>
internal static partial class Define
{
    public const int LIST_ITEM_LIMIT = 200_000;
}
