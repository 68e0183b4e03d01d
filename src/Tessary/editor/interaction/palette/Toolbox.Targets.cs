/*
 * Points the palette at one target at a time. Both updates follow the same order: hand the flyout
 * the target's workspace, build and show the palette document, then propose the target's position.
 * The position comes last because a rebuild forgets the place proposed before, so the new blocks
 * get it too.
 */
using System.Xml;
using Tessary.VM;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>The palette as the targets see it.</summary>
internal sealed partial class Toolbox : IToolbox
{
    private ScheduledItem? _refresh;

    public Workspace FlyoutWorkspace => Flyout.workspace;

    public void KeepCategory()
    {
        // The next rebuild scrolls to targetIndex and resets it to -1, so this has to run before
        // it.
        if (toolBoxView.flyoutIsShowing) toolBoxView.targetIndex = toolBoxView.curSelectedIndex;
    }

    public void Open()
    {
        if (!toolBoxView.flyoutIsShowing) toolBoxView.ChangeTag(0, force: true);
    }

    public void UpdateToolbox(RenderedTarget target, DataBridge dataBridge, bool showFlyout, bool languageChanged)
    {
        SetTargetWorkspace(target.workspace as WorkspaceSVG);
        UpdateToolbox(DocumentOf(target, language), dataBridge, showFlyout, languageChanged);
        UpdateTargetTransform((float)target.X, (float)target.Y);
    }

    public async Task UpdateToolboxAsync(RenderedTarget target, DataBridge dataBridge, bool showFlyout, bool languageChanged)
    {
        SetTargetWorkspace(target.workspace as WorkspaceSVG);
        XmlNode? tree = await Task.Run(() => DocumentOf(target, language));
        await UpdateToolboxAsync(tree, dataBridge, showFlyout, languageChanged);
        UpdateTargetTransform((float)target.X, (float)target.Y);
    }

    public void RequestRefresh()
    {
        // A burst of workspace changes shares one refresh: requests are dropped while the
        // scheduled one is still active.
        if (_refresh is not { isActive: true }) _refresh = Flyout.View.schedule.Execute(Flyout.Refresh);
    }

    public void LanguageChange(LocaleLanguage language)
    {
        SetLanguage(language);
        Flyout.SetLanguage(language);
    }

    private static XmlNode? DocumentOf(Target target, LocaleLanguage language) =>
        Xml.TextToDom(MakeToolboxXML.makeToolboxXML(target, null, language));
}
