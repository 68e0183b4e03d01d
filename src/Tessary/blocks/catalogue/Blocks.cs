using Tessary.Core;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>Knows every block type of the language and how its blocks are built.</summary>
internal sealed partial class Blocks : Singleton<Blocks>
{
    /// <summary>Types that need more than their definition.</summary>
    private readonly Dictionary<string, Action<Block>> blockActionsForInit = [];

    /// <summary>The definition last built for each type.</summary>
    private readonly Dictionary<string, BlockInitStruct> blockInitStructDic = [];

    private readonly Dictionary<string, Func<LocaleLanguage, BlockInitStruct>> blockInitStructConstructorDic = [];

    public Blocks()
    {
        VerticalExtensions.registerAll();
        RegisterCatalogue();
    }

    /// <summary>What a new block of the type goes through; null for an unknown type.</summary>
    public Action<Block>? this[string type]
    {
        get => blockActionsForInit.GetValueOrDefault(type) ?? (blockInitStructConstructorDic.ContainsKey(type) ? CommonInitAction : null);
        set => blockActionsForInit[type] = value ?? throw new ArgumentNullException(nameof(value));
    }

    public IEnumerable<string> Types => blockInitStructConstructorDic.Keys.Union(blockActionsForInit.Keys);

    public bool Knows(string type) => blockInitStructConstructorDic.ContainsKey(type) || blockActionsForInit.ContainsKey(type);

    /// <summary>Null for a type without a definition.</summary>
    public BlockInitStruct? GetBlockInitStruct(string type, LocaleLanguage language) =>
        blockInitStructDic.GetValueOrDefault(type) is { } known && (known.language ?? language) == language
            ? known
            : ConstructBlockInitStruct(type, language);

    public BlockInitStruct? ConstructBlockInitStruct(string type, LocaleLanguage language)
    {
        if (!blockInitStructConstructorDic.TryGetValue(type, out var construct)) return null;
        var definition = construct(language);
        definition.Preprocess(type);
        return blockInitStructDic[type] = definition;
    }

    public static void CommonInitAction(Block block) => block.init = CommonInitBlockByStruct;

    public static void CommonInitBlockByStruct(Block block)
    {
        if (block.realtype is { } type && Instance.GetBlockInitStruct(type, block.CurrentLanguage) is { } definition)
            block.StructInit(definition);
    }

    public static string RandomColour() => $"#{Random.Shared.Next(1 << 24):X6}";

    private void Register(params BlockRow[] rows)
    {
        foreach (var row in rows) blockInitStructConstructorDic.Add(row.Type, row.Build);
    }
}
