using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

internal static partial class BlockworkStatics
{
    /// <summary>The initialisation of a block type that a JSON definition describes.</summary>
    public static Action JsonInitFactory(JObject jsonDef, Block block) => () => block.JsonInit(jsonDef);

    /// <summary>Adds block types that JSON definitions describe; faulty ones are skipped.</summary>
    public static void DefineBlocksWithJsonArray(JArray array)
    {
        for (var i = 0; i < array.Count; i++)
        {
            var name = $"Block definition #{i} in JSON array is ";
            if (array[i] is not JObject definition) BlockLog.Warn($"{name}{array[i].Type}. Skipping.");
            else if (definition.GetString("type") is not { Length: > 0 } type) BlockLog.Warn($"{name}missing a type attribute. Skipping.");
            else
            {
                if (Blocks.Instance[type] != null)
                    BlockLog.Warn($"Block definition #{i} in JSON array overwrites prior definition of \"{type}\".");
                Blocks.Instance[type] = block => block.init = each => each.JsonInit(definition);
            }
        }
    }
}
