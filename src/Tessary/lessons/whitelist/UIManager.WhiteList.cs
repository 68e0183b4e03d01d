using Tessary.OVGUI;

namespace Tessary.IDEGUI;

internal sealed partial class UIManager
{
    /// <summary>Hidden until its ShowPanel. Null while there is no screen.</summary>
    public WhiteListPanelView? WhiteListPanel => field ??= AddPanel<WhiteListPanelView>(UiAssetLink.DocumentOfWhiteListPanel, panel =>
    {
        panel.context = context;
        panel.Display(false);
    });
}
