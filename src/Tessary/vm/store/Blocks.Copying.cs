/*
 * Duplicates a store in two steps: every block first gets a new id, then the copies are created
 * with their links translated through that table. The table must be complete beforehand, as a
 * block may point to one that is copied later. Variable ids go through the caller's table instead.
 */
using Tessary.Core;

namespace Tessary.VM;

internal sealed partial class Blocks
{
    /// <summary>A copy for another sprite, whose blocks have ids of their own.</summary>
    /// <param name="variableIds">The new sprite's variables by the ids of those that they replace.</param>
    public Blocks Copy(IReadOnlyDictionary<string, string> variableIds)
    {
        var newIds = blocks.Keys.ToDictionary(id => id, _ => Uid.GenUid());
        var copy = new Blocks(teacherMode);
        // Top blocks keep their order.
        var topBlocks = scripts.Where(blocks.ContainsKey).Select(id => blocks[id]);
        // Relies on scripts listing just the blocks marked topLevel: one missing there would be
        // left out, one listed without the mark created twice.
        foreach (BlockSkeleton block in topBlocks.Concat(blocks.Values.Where(block => !block.topLevel)))
            copy.CreateBlock(CopyBlock(block));
        return copy;

        string? New(string? id) => id != null && newIds.TryGetValue(id, out string? known) ? known : id;

        BlockSkeleton CopyBlock(BlockSkeleton block)
        {
            // Setting Opcode also derives RealOpcode and isFake. Both blocks share one unknownKeys
            // object.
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
                comment = block.comment?.Copy(newIds[block.id]),
                unknownKeys = block.unknownKeys,
            };
            foreach ((string name, Input input) in block.inputs)
                copied.inputs[name] = input with { block = New(input.block), shadow = New(input.shadow) };
            // If variableIds maps a to b, a field with id a gets b, while an unlisted id c stays
            // c.
            foreach ((string name, Field field) in block.fields)
                copied.fields[name] = field with { fieldId = field.fieldId is { } id ? variableIds.GetValueOrDefault(id, id) : null };
            return copied;
        }
    }
}
