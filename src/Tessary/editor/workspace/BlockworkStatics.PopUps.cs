namespace Tessary.Blockwork;

internal static partial class BlockworkStatics
{
    /// <summary>Closes the open field editor at once. Set by the editor; null while there is none.</summary>
    public static Action? HideFieldEditors { get; set; }

    /// <summary>Closes what the block editor has popped up. The argument counts for nothing.</summary>
    public static void HideChaff(bool allowToolbox) => HideFieldEditors?.Invoke();
}
