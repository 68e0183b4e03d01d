namespace Tessary.Framework;

public enum MsgBoxType { OkOnly, OkCancel, OkCancel_custom }

public static class MsgBoxResult
{
    public const int Close = -1;
    public const int Cancel = 0;
    public const int Ok = 1;
    public const int Result1 = 1;
    public const int Result2 = 2;
    public const int Result3 = 3;

    /// <summary>The same as <see cref="Result3"/>; hosts rely on it.</summary>
    public const int Result4 = 3;
}
