using Engine;
using Tessary.Proxy;

namespace Tessary.VM;

/// <summary>Has the palette built anew, never twice at a time.</summary>
internal sealed partial class TargetManager
{
    private bool toolboxRefreshing;

    /// <summary>Offers the blocks for the edited target.</summary>
    public void RefreshToolbox(bool showFlyout, bool languageChanged) => RefreshToolbox(CurrentTarget, showFlyout, languageChanged);

    /// <param name="showFlyout">False closes the palette.</param>
    public void RefreshToolbox(RenderedTarget? target, bool showFlyout, bool languageChanged)
    {
        if (IDEProxy.StaticBlock || target == null || !BeginToolboxRefresh()) return;
        try
        {
            context.toolbox.UpdateToolbox(target, new StageDataProvider(target, Stage), showFlyout, languageChanged);
        }
        finally
        {
            toolboxRefreshing = false;
        }
    }

    /// <summary>Offers the blocks for a target without holding up a frame, also where the host has locked the blocks.</summary>
    /// <param name="showFlyout">True opens the palette.</param>
    public async Task RefreshToolboxAsync(RenderedTarget? target, bool showFlyout, bool languageChanged)
    {
        if (!BeginToolboxRefresh()) return;
        try
        {
            if (target != null)
                await context.toolbox.UpdateToolboxAsync(target, new StageDataProvider(target, Stage), showFlyout, languageChanged);
        }
        finally
        {
            toolboxRefreshing = false;
        }

        if (!showFlyout) return;
        await Wait.NextFrame();
        context.toolbox.Open();
    }

    private bool BeginToolboxRefresh()
    {
        if (!toolboxRefreshing) return toolboxRefreshing = true;
        ScriptLog.Warn("toolbox is refreshing when try refresh");
        return false;
    }
}
