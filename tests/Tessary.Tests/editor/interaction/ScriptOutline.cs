/*
 * Writes scripts as text, one line each, so that two copies can be compared as strings. A
 * workspace is first turned into XML and read into a fresh store, so both overloads end in the
 * same walk through blocks, inputs and shadows.
 */
using System.Text;
using Tessary.Blockwork;
using Tessary.VM;
using Store = Tessary.VM.Blocks;

namespace Tessary.Tests.Editor;

/// <summary>All that a child can tell of scripts, as a text to compare: places, blocks, values and comments, but no ids.</summary>
internal static class ScriptOutline
{
    public static string Of(Workspace workspace)
    {
        var store = new Store();
        foreach (Block top in workspace.topBlocks) store.CreateBlock(Xml.BlockToDomWithXY(top), true, null);
        return Of(store);
    }

    public static string Of(Store store)
    {
        // Sorted by plain character codes, so neither the order in the store nor the culture of
        // the machine counts.
        return string.Join('\n', store.scripts.Select(Script).Order(StringComparer.Ordinal));

        string Script(string id) => Stack(new StringBuilder($"{store.getBlock(id)!.x},{store.getBlock(id)!.y}:"), id).ToString();

        StringBuilder Stack(StringBuilder text, string? id)
        {
            for (BlockSkeleton block; id != null; id = block.next)
            {
                block = store.getBlock(id)!;
                text.Append($" {block.Opcode}{block.mutation?.proccode}");
                if (block.comment is { } comment) text.Append($" {comment.text} at {comment.x},{comment.y}");
                foreach (var field in block.fields.Values) text.Append($" {field.fieldName}={field.fieldData}");
                if (block.Opcode == Constants.PROCEDURES_PROTOTYPE_BLOCK_TYPE) continue; // its arguments follow from its code
                foreach (var input in block.inputs.Values.Where(input => input.block != null).OrderBy(input => input.name,
                    StringComparer.Ordinal))
                {
                    // A reporter dropped over a number reads " (STEPS motion_xposition over
                    // math_number NUM=10)"; the covered shadow is written too, since it shows
                    // again once the reporter is taken away.
                    Stack(text.Append($" ({input.name}"), input.block);
                    if (input.shadow != input.block && input.shadow != null) Stack(text.Append(" over"), input.shadow);
                    text.Append(')');
                }
            }

            return text;
        }
    }
}
