namespace Tessary.VM;

internal sealed partial class Blocks
{
    public bool UsesVariable(string id) => UsesOf(id).Any();

    /// <summary>The blocks that name the variable, list or message.</summary>
    public IEnumerable<BlockSkeleton> UsesOf(string id) =>
        blocks.Values.Where(block => block.fields.Values.Any(field => field.fieldId == id));

    /// <summary>Shows the new name of a variable in every block that uses it.</summary>
    public void UpdateVarName(string id, string newName) =>
        ReplaceFields(_ => true, field => field.fieldId == id ? field with { fieldData = newName } : field);

    /// <summary>The blocks that read a property or variable of the named sprite, or of the stage for "_stage_".</summary>
    public List<BlockSkeleton> ReadersOf(string property, string sprite)
    {
        return [.. blocks.Values.Where(block =>
            block.RealOpcode == "sensing_of" && block.GetFieldValue("PROPERTY") == property && NameIn(block) == sprite)];

        string? NameIn(BlockSkeleton block) => getBlock(block.GetInputTargetBlock("OBJECT")) is { Opcode: "sensing_of_object_menu" } menu
            ? menu.GetFieldValue("OBJECT")
            : null;
    }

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
