namespace Tessary.Core;

/// <summary>The events of <see cref="IDEEventDispatcher"/>.</summary>
public static class EventNameDef
{
    public const string BEGIN_PICK_COLOR = "begin_pick_color";

    /// <summary>Carries the picked colour, or nothing when the pointer left the stage.</summary>
    public const string END_PICK_COLOR = "end_pick_color";

    /// <summary>Carries the note number.</summary>
    public const string PLAY_NOTE_FOR_PICKER = "play_note_for_picker";

    /// <summary>Carries whether the axis view is shown.</summary>
    public const string AXIS_VIEW_VISIBLE = "axis_view_visible";
}
