namespace Tessary.Blockwork;

/// <summary>The palette of a workspace whose options name none. The editor never shows it: it writes its own for each target.</summary>
internal static class DefaultToolbox
{
    public const string defaultToolbox =
        "<xml><category name='CATEGORY_EVENTS' id='events'><block type='event_whenflagclicked'/></category></xml>";
}
