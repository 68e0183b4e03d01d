using Tessary.Core;

namespace Tessary.VM;

internal sealed partial class Blocks
{
    /// <summary>A copy for another sprite, whose blocks have ids of their own.</summary>
    /// <param name="variableIds">The new sprite's variables by the ids of those that they replace.</param>
    /// <param name="comments">The comments on the blocks; they are copied as well.</param>
    /// <returns>The copied scripts and comments.</returns>
    public (Blocks blocks, Dictionary<string, Comment> comments) Copy(
        IReadOnlyDictionary<string, string> variableIds, IReadOnlyDictionary<string, Comment> comments)
    {
        var newIds = blocks.Keys.ToDictionary(id => id, _ => Uid.GenUid());
        var newComments = comments.Values.ToDictionary(comment => comment.id, comment =>
            new Comment(null, comment.text, comment.x, comment.y, comment.width, comment.height, comment.minimized)
            {
                blockId = New(comment.blockId),
            });
        var copy = new Blocks(teacherMode);
        // Top blocks keep their order.
        foreach (BlockSkeleton block in scripts.Where(blocks.ContainsKey).Select(id => blocks[id]).Concat(blocks.Values.Where(block => !block.topLevel)))
            copy.CreateBlock(CopyBlock(block));
        return (copy, newComments.Values.ToDictionary(comment => comment.id));

        string? New(string? id) => id != null && newIds.TryGetValue(id, out string? known) ? known : id;

        BlockSkeleton CopyBlock(BlockSkeleton block)
        {
            var copied = new BlockSkeleton
            {
                id = newIds[block.id],
                Opcode = block.Opcode,
                next = New(block.next),
                parent = New(block.parent),
                topLevel = block.topLevel,
                shadow = block.shadow,
                x = block.x,
                y = block.y,
                mutation = block.mutation?.Copy(),
                unknownKeys = block.unknownKeys,
            };
            foreach ((string name, Input input) in block.inputs)
                copied.inputs[name] = input with { block = New(input.block), shadow = New(input.shadow) };
            foreach ((string name, Field field) in block.fields)
                copied.fields[name] = field with { fieldId = field.fieldId is { } id ? variableIds.GetValueOrDefault(id, id) : null };
            if ((block.comment?.id ?? block.commentId) is { } commentId && newComments.TryGetValue(commentId, out Comment? comment))
            {
                copied.comment = comment;
                copied.commentId = comment.id;
            }
            return copied;
        }
    }
}
