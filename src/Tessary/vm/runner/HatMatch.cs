namespace Tessary.VM;

/// <summary>
/// The field that a hat must have to answer an event: its id or text equals the value, or its text the name. Case is ignored.
/// </summary>
internal readonly record struct HatMatch(string field, string value, string? name = null)
{
    public bool Fits(BlockSkeleton hat)
    {
        if (IsSame(hat.GetFieldValue(field), value)) return true;
        return name != null && IsSame(hat.GetFieldValue(field, isNotId: true), name);
    }

    private static bool IsSame(string? text, string wanted) => string.Equals(text, wanted, StringComparison.OrdinalIgnoreCase);
}
