using System.Numerics;
using Tessary.Core;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>The blocks and comments of one block-editing surface, with the history of its edits.</summary>
internal partial class Workspace : IDisposable
{
    /// <summary>Degrees by which reading order leans towards the left side.</summary>
    public const int SCAN_ANGLE = 3;

    private static readonly double LeanOfX = Math.Sin(SCAN_ANGLE * Math.PI / 180);

    /// <summary>Every living workspace; events find theirs here.</summary>
    public static Dictionary<string, Workspace> WorkspaceDB => SceneState.Of<Registry>();

    /// <summary>In the order in which they became top blocks.</summary>
    public readonly List<Block> topBlocks = [];

    public readonly List<IComment> topComments = [];
    public readonly Dictionary<string, IComment> commentDB = [];
    public readonly Dictionary<string, Block> blockDB = [];

    public Workspace(Options? options, DataBridge? bridge)
    {
        WorkspaceDB[Id] = this;
        Options = options ?? Options.Default();
        DataBridge = bridge;
        Scripts = new StoreFollower(this);
    }

    public string Id { get; } = Uid.GenUid();

    public Options Options { get; }

    /// <summary>The target whose scripts lie here; null for a workspace of its own.</summary>
    public DataBridge? DataBridge { get; private set; }

    /// <summary>Keeps the target's script store in step with the blocks.</summary>
    public StoreFollower Scripts { get; }

    /// <summary>By connection type; null where nothing is searched by place.</summary>
    public Dictionary<int, ConnectionDB>? ConnectionDBList { get; set; }

    public virtual bool Rendered { get; set; }

    public bool IsClearing { get; private set; }

    /// <summary>For the workspace of a palette: where its blocks go.</summary>
    public Workspace? TargetWorkspace { get; set; }

    /// <summary>The blocks here are only offered: they are in no script.</summary>
    public virtual bool IsPalette => Options.isToolbox;

    public Dictionary<string, Block> BlockDB => blockDB;

    public bool HorizontalLayout => Options.horizontalLayout;

    public int ToolboxPosition => Options.toolboxPosition;

    public LocaleLanguage Language
    {
        get => Options.currentLocale;
        set
        {
            if (Options.currentLocale == value) return;
            Options.currentLocale = value;
            foreach (var block in GetAllBlocks()) block.UpdateLanguage();
        }
    }

    public static Workspace? GetById(string? id) => id == null ? null : WorkspaceDB.GetValueOrDefault(id);

    public void SetDataBridge(DataBridge? bridge) => DataBridge = bridge;

    public virtual Block NewBlock(string? prototypeName, string? optId = null, bool isInsertionMarker = false, bool hasView = false) =>
        new(this, prototypeName, optId, false);

    public virtual IFlyout? GetFlyout() => null;

    public virtual float GetWidth() => 0;

    public void AddTopBlock(Block block)
    {
        topBlocks.Add(block);
        TargetDataChange();
    }

    public void RemoveTopBlock(Block block)
    {
        // Whatever leaves has mostly just come.
        var index = topBlocks.LastIndexOf(block);
        if (index < 0)
        {
            BlockLog.Warn("Block not present in workspace's list of top-most blocks.");
            return;
        }
        topBlocks.RemoveAt(index);
        TargetDataChange();
    }

    /// <summary>The list itself, or a new one in reading order.</summary>
    public List<Block> GetTopBlocks(bool ordered) =>
        ordered ? topBlocks.OrderBy(block => ScanKey(block.GetRelativeToSurfaceXY())).ToList() : topBlocks;

    /// <summary>Unordered: level by level. Ordered: stack after stack in reading order.</summary>
    public List<Block> GetAllBlocks(bool ordered = false)
    {
        if (ordered) return GetTopBlocks(true).SelectMany(block => block.GetDescendants(true)).ToList();
        var all = new List<Block>(topBlocks);
        for (var i = 0; i < all.Count; i++) all.AddRange(all[i].GetChildren(false));
        return all;
    }

    /// <summary>Finds blocks of the palette too.</summary>
    public Block? GetBlockById(string? id)
    {
        if (string.IsNullOrEmpty(id)) return null;
        return blockDB.GetValueOrDefault(id) ?? GetFlyout()?.workspace.blockDB.GetValueOrDefault(id);
    }

    /// <summary>The blocks of all scripts that can start; shadows and loose stacks don't count.</summary>
    public int GetBlockCount(bool countInvisible)
    {
        var count = 0;
        var open = new Stack<Block>(topBlocks.Where(block =>
            (block.IsHat || block.realtype == Constants.PROCEDURES_DEFINITION_BLOCK_TYPE) && (countInvisible || block.IsHaveUI)));
        while (open.TryPop(out var block))
        {
            count++;
            foreach (var child in block.GetChildren(false))
                if (!child.IsShadow())
                    open.Push(child);
        }
        return count;
    }

    public bool AllInputsFilled(bool optShadowBlocksAreFilled) =>
        topBlocks.TrueForAll(block => block.AllInputsFilled(optShadowBlocksAreFilled));

    public void AddTopComment(IComment comment)
    {
        topComments.Add(comment);
        if (commentDB.ContainsKey(comment.Id))
            BlockLog.Warn("Overriding an existing comment on this workspace, with id " + comment.Id);
        commentDB[comment.Id] = comment;
        TargetDataChange();
    }

    public void RemoveTopComment(IComment comment)
    {
        if (!topComments.Remove(comment)) BlockLog.Warn("Comment not present in workspace's list of top-most comments.");
        commentDB.Remove(comment.Id);
        TargetDataChange();
    }

    public List<IComment> GetTopComments(bool ordered) =>
        ordered ? topComments.OrderBy(comment => ScanKey(comment.GetXY())).ToList() : [.. topComments];

    public IComment? GetCommentById(string? id) => id == null ? null : commentDB.GetValueOrDefault(id);

    /// <summary>The project has unsaved changes now. What happens in a palette changes nothing of it.</summary>
    public void TargetDataChange()
    {
        if (!IsPalette && DataBridge is { } bridge) bridge.GetUIManager().Sb3Changed = true;
    }

    /// <summary>Deletes all blocks and comments, as one step of undo.</summary>
    public virtual void Clear()
    {
        IsClearing = true;
        using var group = Events.Grouped();
        try
        {
            while (topBlocks.Count > 0) topBlocks[0].Dispose();
            while (topComments.Count > 0) topComments[^1].Dispose();
        }
        finally
        {
            IsClearing = false;
        }
    }

    public virtual void Dispose()
    {
        listeners.Clear();
        Clear();
        WorkspaceDB.Remove(Id);
        UndoStack.Clear();
        RedoStack.Clear();
        blockDB.Clear();
        DataBridge?.Dispose();
        DataBridge = null;
    }

    private static double ScanKey(Vector2 position) => position.Y + LeanOfX * position.X;

    private sealed class Registry : Dictionary<string, Workspace>;
}
