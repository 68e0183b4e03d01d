namespace Tessary.VM;

internal static class Cast
{
    public const int LIST_INVALID = -1;
    public const int LIST_ALL = -2;

    /// <summary>A zero-based place in a list, <see cref="LIST_INVALID"/> for none, <see cref="LIST_ALL"/> for the whole list.</summary>
    public static int ToListIndex(in DataStruct index, int listLength)
    {
        if (index.IsString)
        {
            switch (index.StringValue)
            {
                case "all": return LIST_ALL;
                case "last": return listLength - 1;
                case "random" or "any": return listLength > 0 ? Random.Shared.Next(listLength) : LIST_INVALID;
            }
        }

        double position = Math.Floor(index.DoubleValue);
        return position >= 1 && position <= listLength ? (int)position - 1 : LIST_INVALID;
    }
}
