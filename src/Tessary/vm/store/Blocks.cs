using Tessary.Blockwork;

namespace Tessary.VM;

/// <summary>
/// The scripts of one target, as they run and as they are saved. Clones share their sprite's. Written
/// <c>VM.Blocks</c> beside the editor's catalogue of the same name. Main thread only.
/// </summary>
internal sealed partial class Blocks(bool teacherMode = false)
{
    public const int MAX_BLOCK_NEST_COUNT = 300;
    public const string BRANCH_INPUT_PREFIX = "SUBSTACK";
    private const string DefinitionOpcode = Constants.PROCEDURES_DEFINITION_BLOCK_TYPE;

    private readonly Dictionary<string, BlockSkeleton> flyoutblocks = [];
    private readonly Dictionary<string, BlockSkeleton> procedureDefinitions = [];

    public Dictionary<string, BlockSkeleton> blocks { get; } = [];

    /// <summary>The ids of the top blocks, in the order in which they start.</summary>
    public List<string> scripts { get; } = [];

    public bool teacherMode { get; } = teacherMode;

    public BlockSkeleton? getBlock(string? id)
    {
        if (string.IsNullOrWhiteSpace(id)) return null;
        return blocks.GetValueOrDefault(id) ?? flyoutblocks.GetValueOrDefault(id);
    }

    /// <summary>The id of the first block in a C-shaped block's branch, counted from 1.</summary>
    public string? getBranch(string? id, int branchNum)
    {
        string input = branchNum <= 1 ? BRANCH_INPUT_PREFIX : BRANCH_INPUT_PREFIX + branchNum;
        return getBlock(id) is { } block && block.inputs.TryGetValue(input, out Input branch) ? branch.block : null;
    }

    public BlockSkeleton? getProcedureDefinition(string? proccode)
    {
        if (proccode == null) return null;
        if (procedureDefinitions.TryGetValue(proccode, out BlockSkeleton? known)) return known;
        foreach (string id in scripts)
        {
            if (!blocks.TryGetValue(id, out BlockSkeleton? script) || PrototypeOf(script)?.mutation?.proccode != proccode) continue;
            procedureDefinitions[proccode] = script;
            return script;
        }

        return null;
    }

    public BlockSkeleton? getProcedurePrototype(string? proccode) =>
        getProcedureDefinition(proccode) is { } definition ? PrototypeOf(definition) : null;

    /// <summary>Adds a block made elsewhere; nothing when its id is taken.</summary>
    public void CreateBlock(BlockSkeleton record)
    {
        if (!blocks.TryAdd(record.id, record)) return;
        if (record.topLevel) AddScript(record.id);
        else RemoveFromScript(record.id);
        resetCache();
    }

    public void AddScript(string id)
    {
        if (scripts.Contains(id)) return;
        scripts.Add(id);
        if (blocks.TryGetValue(id, out BlockSkeleton? block)) block.topLevel = true;
        resetCache();
    }

    /// <summary>Gives a script another turn; one past the end is the last.</summary>
    public void MoveScript(string id, int turn)
    {
        if (!scripts.Remove(id)) return;
        scripts.Insert(Math.Min(turn, scripts.Count), id);
        resetCache();
    }

    public void RemoveFromScript(string id)
    {
        if (!scripts.Remove(id)) return;
        if (blocks.TryGetValue(id, out BlockSkeleton? block)) block.topLevel = false;
        resetCache();
    }

    /// <summary>Takes the block out and closes the gap with what follows it.</summary>
    public void RemoveBlock(string id)
    {
        if (blocks.Remove(id, out BlockSkeleton? block))
        {
            if (block.parent != null && blocks.TryGetValue(block.parent, out BlockSkeleton? parent)) Replace(parent, id, block.next);
            block.disabled = true;
        }

        scripts.Remove(id);
        resetCache();
    }

    /// <summary>Detaches a block from its parent; with <paramref name="healStack"/> the blocks below it stay there.</summary>
    public void Unplug(string parentId, string childId, bool healStack)
    {
        if (!blocks.TryGetValue(parentId, out BlockSkeleton? parent) || !blocks.TryGetValue(childId, out BlockSkeleton? child)) return;
        Replace(parent, childId, healStack ? child.next : null);
        child.parent = null;
        resetCache();
    }

    /// <summary>Follows a field that was changed in the editor; nothing when there is no such block or field.</summary>
    public void SetFieldData(string blockId, string fieldName, string text)
    {
        if (getBlock(blockId) is not { } block || !block.fields.TryGetValue(fieldName, out Field field)) return;
        block.fields[fieldName] = field with { fieldData = text };
        resetCache();
    }

    /// <summary>Drops everything worked out from the scripts. To be called after changing a block in the store directly.</summary>
    public void resetCache()
    {
        procedureDefinitions.Clear();
        DropPrepared();
    }

    private BlockSkeleton? PrototypeOf(BlockSkeleton definition) =>
        definition.Opcode == DefinitionOpcode && definition.inputs.TryGetValue(Constants.PROTOTYPE_INPUT, out Input input)
            ? getBlock(input.block)
            : null;

    private static void Replace(BlockSkeleton parent, string id, string? successor)
    {
        if (parent.next == id)
        {
            parent.next = successor;
            return;
        }

        foreach ((string name, Input input) in parent.inputs)
        {
            if (input.block != id) continue;
            parent.inputs[name] = input with { block = successor };
            return;
        }
    }
}
