using Newtonsoft.Json.Linq;
using static Tessary.Blockwork.Constants;

namespace Tessary.VM;

/// <summary>
/// One block of a script. Whoever changes a block that is already in a store says so with
/// <see cref="Blocks.resetCache"/>, or uses the store's own operations, so that running scripts follow.
/// </summary>
internal sealed partial class BlockSkeleton
{
    private string _opcode = "";

    public string id = "";
    public PartTable<Input> inputs = new();
    public PartTable<Field> fields = new();
    public string? next;
    public bool topLevel;
    public string? parent;
    public bool shadow;
    public int x;
    public int y;
    public Mutation? mutation;

    /// <summary>The comment on the block.</summary>
    public Comment? comment;

    /// <summary>What other programs store with the block; null when nothing.</summary>
    public JObject? unknownKeys;

    /// <summary>Filled only while projects of the older format are read.</summary>
    public List<BlockSkeleton> children { get => field ??= []; set; }

    public bool isMonitored;

    /// <summary>Removed from its store: a script that meets the block stops.</summary>
    public bool disabled;

    /// <summary>As stored, with the suffix of a disguised block.</summary>
    public string Opcode
    {
        get => _opcode;
        set
        {
            _opcode = value;
            isFake = value.EndsWith(DISGUISE_SUFFIX, StringComparison.Ordinal);
            RealOpcode = isFake ? value[..^DISGUISE_SUFFIX.Length] : value;
        }
    }

    public string RealOpcode { get; private set; } = "";

    public bool isFake { get; private set; }

    /// <summary>The block is a reporter.</summary>
    public bool outputValue => OpcodeTable.Find(RealOpcode) is ValueCmdtor;

    /// <summary>The id for a field that names a variable, unless the text is asked for; null without such a field.</summary>
    public string? GetFieldValue(string fieldName, bool isNotId = false)
    {
        if (!fields.TryGetValue(fieldName, out Field field)) return null;
        bool named = field.variableType != null && !string.IsNullOrWhiteSpace(field.fieldId);
        return named && !isNotId ? field.fieldId : field.fieldData;
    }

    /// <summary>The id of the block in an input, or of its shadow.</summary>
    public string? GetInputTargetBlock(string inputName)
    {
        if (!inputs.TryGetValue(inputName, out Input input)) return null;
        return string.IsNullOrWhiteSpace(input.block) ? input.shadow : input.block;
    }
}
