using Tessary.Blockwork;

namespace Tessary.VM;

/// <summary>The palette from which blocks are taken.</summary>
internal interface IToolbox
{
    /// <summary>The workspace in which the palette shows its blocks; null while it shows none.</summary>
    Workspace? FlyoutWorkspace { get; }

    /// <summary>Opens the category that is open now again with the next update.</summary>
    void KeepCategory();

    /// <summary>Offers the blocks for a target. They are dropped into its workspace.</summary>
    /// <param name="showFlyout">Opens the palette when it is closed.</param>
    void UpdateToolbox(RenderedTarget target, DataBridge dataBridge, bool showFlyout, bool languageChanged);
}
