using System.Xml;
using Tessary.Blockwork;

namespace Tessary.VM;

internal partial class Target
{
    /// <summary>The scripts, shared by a sprite and its clones. Null for pen layer and bubbles, and once disposed.</summary>
    public Blocks? blocks { get; set; }

    /// <summary>The sprite's, also for a clone; null until the sprite is first shown in the editor.</summary>
    public Workspace? workspace => Sprite?.workspace;

    /// <summary>Whether a script of this target uses the variable.</summary>
    public bool CheckVariableUsed(string id) => blocks?.UsesVariable(id) ?? false;

    /// <summary>Brings back variables of this target that were deleted while these scripts use them.</summary>
    public void UpdateVariableDeleted(Blocks scripts)
    {
        foreach (var variable in variables.Values)
            if (variable.deletedWithUsing && scripts.UsesVariable(variable.id)) variable.deletedWithUsing = false;
    }

    /// <summary>A new store with what the workspace holds now; empty without a workspace.</summary>
    /// <param name="onlyVisible">Leaves out scripts that are not shown.</param>
    public Blocks BlockSnapshotFromWorkspace(bool onlyVisible) =>
        ReadWorkspace(workspace, context.isTeacherMode, onlyVisible).blocks;

    /// <summary>A new store with the scripts of a workspace, and all its comments by id, those on blocks included.</summary>
    public static (Blocks blocks, Dictionary<string, Comment> comments) FillDataFromWorkspace(Workspace? workspace, bool teacherMode) =>
        ReadWorkspace(workspace, teacherMode, onlyVisible: false);

    /// <summary>Attaches the comment when a block is given.</summary>
    public static Comment CreateComment(
        string? id, BlockSkeleton? block, string text, int x, int y, int width, int height, bool minimized)
    {
        var comment = new Comment(id, text, x, y, width, height, minimized);
        if (block is null) return comment;
        comment.blockId = block.id;
        block.comment = comment;
        return comment;
    }

    private static (Blocks blocks, Dictionary<string, Comment> comments) ReadWorkspace(
        Workspace? workspace, bool teacherMode, bool onlyVisible)
    {
        var store = new Blocks(teacherMode);
        var comments = new Dictionary<string, Comment>();
        if (workspace is null) return (store, comments);
        foreach (XmlElement element in Xml.WorkspaceToDom(workspace, onlyVisible: onlyVisible).ChildNodes.OfType<XmlElement>())
        {
            if (element.Name is "block" or "shadow") store.CreateBlock(element, true, null);
            else if (element.Name == "comment") Keep(Blocks.ReadComment(element, blockId: null));
        }
        foreach (var comment in store.blocks.Values.Select(block => block.comment).OfType<Comment>()) Keep(comment);
        return (store, comments);

        void Keep(Comment comment) => comments.TryAdd(comment.id, comment);
    }
}
