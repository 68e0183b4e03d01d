using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>
/// The bus on which every change of blocks, variables and comments is sent to its workspace, which records it for undo.
/// Group events with <see cref="Grouped"/> and disable them with <see cref="Off"/>: both scopes end also when an exception is thrown.
/// </summary>
internal static partial class Events
{
    public const string CREATE = "create", BLOCK_CREATE = "create";
    public const string DELETE = "delete", BLOCK_DELETE = "delete";
    public const string CHANGE = "change", BLOCK_CHANGE = "change";
    public const string MOVE = "move", BLOCK_MOVE = "move";
    public const string DRAG_OUTSIDE = "dragOutside";
    public const string END_DRAG = "endDrag";
    public const string VAR_CREATE = "var_create";
    public const string VAR_DELETE = "var_delete";
    public const string VAR_RENAME = "var_rename";
    public const string COMMENT_CREATE = "comment_create";
    public const string COMMENT_MOVE = "comment_move";
    public const string COMMENT_CHANGE = "comment_change";
    public const string COMMENT_DELETE = "comment_delete";
    public const string UI = "ui";

    /// <summary>Events of one group are undone together. Null or empty: no group is open.</summary>
    public static string? group { get => Now.group; set => Now.group = value; }

    /// <summary>False while an undo or redo is replayed.</summary>
    public static bool recordUndo { get => Now.recordUndo; set => Now.recordUndo = value; }

    private static List<EventsAbstract> FIRE_QUEUE => Now.queue;

    /// <summary>How often each caller disabled events without enabling them again.</summary>
    private static Dictionary<string, int> DisableEnableDic => Now.balances;

    /// <summary>Events are fired only while this is exactly 0.</summary>
    public static int disabled
    {
        get => Now.disabled;
        set
        {
            if (value < 0)
            {
                BlockLog.Warn($"disable set from {Now.disabled} to {value}");
                foreach (var (tag, balance) in DisableEnableDic)
                    if (balance < 0)
                        BlockLog.Warn($"{tag} has {balance}");
            }
            Now.disabled = value;
        }
    }

    public static bool IsEnabled() => Now.disabled == 0;

    public static void Disable(string tag)
    {
        DisableEnableDic[tag] = DisableEnableDic.GetValueOrDefault(tag) + 1;
        disabled++;
    }

    public static void Enable(string tag)
    {
        var balance = DisableEnableDic.GetValueOrDefault(tag);
        if (balance <= 0) BlockLog.Warn($"enable at {tag} but not disableed");
        DisableEnableDic[tag] = balance - 1;
        disabled--;
    }

    /// <summary>No events until the result is disposed.</summary>
    public static EventScope Off(string tag)
    {
        Disable(tag);
        return new EventScope(tag, closesGroup: false, null);
    }

    public static string? GetGroup() => group;

    /// <summary>True opens a new group, false closes it, a text continues the group of that id.</summary>
    public static void SetGroup(Variant<bool, string?> state) => group = state.Get() switch
    {
        true => Uid.GenUid(),
        string id => id,
        _ => null,
    };

    /// <summary>Joins the open group, or opens one that lasts until the result is disposed.</summary>
    public static EventScope Grouped()
    {
        if (!string.IsNullOrEmpty(group)) return default;
        SetGroup(true);
        return new EventScope(null, closesGroup: true, null);
    }

    /// <summary>Continues the group of that id until the result is disposed.</summary>
    public static EventScope InGroup(string? id)
    {
        var before = group;
        group = id;
        return new EventScope(null, closesGroup: true, before);
    }

    /// <summary>Delivers the event to its workspace at once.</summary>
    public static void Fire(EventsAbstract e)
    {
        if (!IsEnabled()) return;
        FIRE_QUEUE.Add(e);
        FireNow();
    }

    public static void FireNow()
    {
        // Nearly always one event waits, and one alone needs no merging.
        if (FIRE_QUEUE.Count == 1)
        {
            var only = FIRE_QUEUE[0];
            FIRE_QUEUE.Clear();
            if (!only.IsNull()) Deliver(only);
            return;
        }
        var queue = Filter(FIRE_QUEUE, true);
        FIRE_QUEUE.Clear();
        foreach (var e in queue) Deliver(e);

        static void Deliver(EventsAbstract e) => Workspace.GetById(e.WorkspaceId)?.FireChangeListener(e);
    }

    public static void ClearPendingUndo()
    {
        foreach (var e in FIRE_QUEUE) e.RecordUndo = false;
    }

    /// <summary>The block and all blocks below it, shadows included.</summary>
    public static List<string> GetDescendantIds(Block block) => block.GetDescendants(false).ConvertAll(each => each.Id);

    /// <summary>Greys out blocks that hang on nothing. A workspace that wants this adds it as a listener.</summary>
    public static void DisableOrphans(EventsAbstract e)
    {
        if (e.Type is not (MOVE or CREATE)) return;
        using var noEvents = Off("event DisableOrphans");
        if (Workspace.GetById(e.WorkspaceId) is not { } workspace || workspace.GetBlockById(e.BlockId) is not { } block) return;

        if (block.GetParent() is { disabled: false })
            foreach (var each in block.GetDescendants(false)) each.SetDisabled(false);
        else if ((block.outputConnection ?? block.previousConnection) != null && (workspace as WorkspaceSVG)?.IsDragging() != true)
            for (var each = block; each != null; each = each.GetNextBlock()) each.SetDisabled(true);
    }

    /// <summary>Another object in each scene.</summary>
    internal static object Scene => Now;

    private static State Now => SceneState.Of<State>();

    private sealed class State
    {
        public readonly List<EventsAbstract> queue = [];
        public readonly Dictionary<string, int> balances = [];
        public string? group;
        public bool recordUndo = true;
        public int disabled;
    }
}

/// <summary>Enables events again, or closes a group, when disposed.</summary>
internal readonly struct EventScope(string? disableTag, bool closesGroup, string? groupBefore) : IDisposable
{
    private readonly object _scene = Events.Scene;

    public void Dispose()
    {
        if (_scene != Events.Scene) return; // it outlived its scene, as the loading of a project may
        if (disableTag != null) Events.Enable(disableTag);
        if (closesGroup) Events.group = groupBefore;
    }
}
