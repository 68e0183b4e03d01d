using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

internal static partial class Events
{
    /// <summary>Null when the text names no type of event.</summary>
    public static EventsAbstract? FromJson(JObject json, Workspace workspace)
    {
        EventsAbstract? e = json.GetString("type") switch
        {
            CREATE => new EventsBlockCreate(null),
            DELETE => new EventsBlockDelete(null, false, 0, 0),
            CHANGE => new EventsBlockChange(null, "", "", "", ""),
            MOVE => new EventsBlockMove(null),
            VAR_CREATE => new EventsVarCreate(null),
            VAR_DELETE => new EventsVarDelete(null),
            VAR_RENAME => new EventsVarRename(null, ""),
            COMMENT_CREATE => new EventsCommentCreate(null),
            COMMENT_CHANGE => new EventsCommentChange(null, null, null),
            COMMENT_MOVE => new EventsCommentMove(null),
            COMMENT_DELETE => new EventsCommentDelete(null),
            UI => new EventsUI(null, "", "", ""),
            DRAG_OUTSIDE => new EventsDragBlockOutside(null),
            END_DRAG => new EventsEndBlockDrag(null, false),
            _ => null,
        };
        if (e == null)
        {
            BlockLog.Warn("Unknown event type.");
            return null;
        }
        e.FromJson(json);
        e.WorkspaceId = workspace.Id;
        return e;
    }
}
