namespace Tessary.VM;

internal sealed partial class Blocks
{
    /// <summary>Whether a block names the variable, list or message.</summary>
    public bool UsesVariable(string id)
    {
        foreach (BlockSkeleton block in blocks.Values)
            foreach (Field field in block.fields.Values)
                if (field.fieldId == id) return true;
        return false;
    }

    /// <summary>Shows the new name of a variable in every block that uses it.</summary>
    public void UpdateVarName(string id, string newName) =>
        ReplaceFields(_ => true, field => field.fieldId == id ? field with { fieldData = newName } : field);

    /// <summary>Follows the rename of a costume, sound or sprite in the menus of the given kind of block.</summary>
    public void UpdateAssetName(string oldName, string newName, Func<string, bool> isMenu) => ReplaceFields(
        block => isMenu(block.Opcode),
        field => field.fieldId == null && field.fieldData == oldName ? field with { fieldData = newName } : field);

    private void ReplaceFields(Func<BlockSkeleton, bool> isMeant, Func<Field, Field> replace)
    {
        bool changes = false;
        foreach (BlockSkeleton block in blocks.Values)
        {
            if (!isMeant(block)) continue;
            foreach (string name in block.fields.Keys.ToArray())
            {
                Field replaced = replace(block.fields[name]);
                if (replaced == block.fields[name]) continue;
                block.fields[name] = replaced;
                changes = true;
            }
        }
        if (changes) resetCache();
    }
}
