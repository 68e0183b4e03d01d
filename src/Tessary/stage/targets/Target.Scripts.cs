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
}
