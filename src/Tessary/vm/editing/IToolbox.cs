using Tessary.Blockwork;
using static Tessary.Core.Locale;

namespace Tessary.VM;

/// <summary>The palette from which blocks are taken.</summary>
internal interface IToolbox
{
    /// <summary>The workspace in which the palette shows its blocks; null while it shows none.</summary>
    Workspace? FlyoutWorkspace { get; }

    /// <summary>Opens the category that is open now again with the next update.</summary>
    void KeepCategory();

    /// <summary>Opens a closed palette at its first category.</summary>
    void Open();

    /// <summary>Offers the blocks for a target. They are dropped into its workspace.</summary>
    /// <param name="showFlyout">False closes the palette.</param>
    void UpdateToolbox(RenderedTarget target, DataBridge dataBridge, bool showFlyout, bool languageChanged);

    /// <summary>Offers the blocks for a target without holding up a frame.</summary>
    Task UpdateToolboxAsync(RenderedTarget target, DataBridge dataBridge, bool showFlyout, bool languageChanged);

    /// <summary>The blocks that move a sprite to a place propose this one.</summary>
    void UpdateTargetTransform(float x, float y);

    /// <summary>Costumes, sounds, sprites or monitors have come or gone: menus and check boxes follow in the next frame.</summary>
    void RequestRefresh();

    /// <summary>Comes before the update for the new language.</summary>
    void LanguageChange(LocaleLanguage language);
}
