using Toolkit;

namespace Tessary.Blockwork;

internal static partial class Starter
{
    /// <summary>Gives the editor its keys, once.</summary>
    public static void BindDocumentEvents()
    {
        if (Current.KeyRoot != null || (container ?? TopContainer)?.panel?.root is not { } root) return;

        // While nothing has the focus, keys go to the root of the window alone.
        Current.KeyRoot = root;
        root.RegisterCallback<KeyDownEvent>(BlockworkStatics.OnKeyDown);
        root.RegisterCallback<PointerDownEvent>(OnPress, TrickleDown.TrickleDown);
    }

    /// <summary>The window outlasts the scene.</summary>
    public static void UnbindDocumentEvents()
    {
        Current.KeyRoot?.UnregisterCallback<KeyDownEvent>(BlockworkStatics.OnKeyDown);
        Current.KeyRoot?.UnregisterCallback<PointerDownEvent>(OnPress, TrickleDown.TrickleDown);
        Current.KeyRoot = null;
    }

    // A user who turns to the stage or the sprites doesn't mean a block with the next Delete.
    private static void OnPress(PointerDownEvent e)
    {
        if (UIHelper.BlocksPanel?.worldBound.Contains(e.position) == false) BlockworkStatics.selected?.UnSelect();
    }
}
