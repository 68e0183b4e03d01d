using Tessary.IDEGUI;

namespace Tessary.Tests.Ide;

internal static class UnsavedWork
{
    /// <summary>Changes something that a child would miss: whoever leaves now has to be asked.</summary>
    public static void Change(this UIManager screen, Action change)
    {
        screen.Sb3Changed = false;
        change();
        Assert.True(screen.Sb3Changed);
    }
}
