using Toolkit;

namespace Tessary.OVGUI;

/// <summary>The label of the widget set, known to the sheets by its class.</summary>
internal sealed class StrongerLabel : Label
{
    public StrongerLabel() => AddToClassList("ovgui-stronger-label");
}
