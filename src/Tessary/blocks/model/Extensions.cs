/*
 * Keeps one static table of named functions that act on a block. Callers fill it with register or
 * registerMixin, and apply later looks up a name and runs its function on the given block at once,
 * so a name has to be registered before it is applied.
 */
namespace Tessary.Blockwork;

/// <summary>Named functions that give blocks what many types share: colours, shapes, outputs, menus.</summary>
internal static class Extensions
{
    private static readonly Dictionary<string, Action<Block>> extensions = [];

    public static void register(string name, Action<Block> initFn)
    {
        if (string.IsNullOrWhiteSpace(name)) throw new ArgumentException($"Error: Invalid extension name \"{name}\"");
        if (!extensions.TryAdd(name, initFn)) throw new ArgumentException($"Error: Extension \"{name}\" is already registered.");
    }

    /// <summary>
    /// Shares the table with register, so a mixin and an extension cannot have the same name.
    /// </summary>
    public static void registerMixin(string name, Action<Block> mixinFunc) => register(name, mixinFunc);

    /// <exception cref="NotImplementedException">Always: a block that changes its shape has an <see cref="IBlockMixin"/>.</exception>
    public static void registerMutator(
        string name, Dictionary<string, Variant<Action>> mixinObj, Action? opt_helperFn = null, List<string>? opt_blockList = null) =>
        throw new NotImplementedException("Mutators are not supported.");

    public static void apply(string name, Block block, bool isMutator)
    {
        // An unknown name is reported first, even when isMutator is true.
        if (!extensions.TryGetValue(name, out var extension)) throw new ArgumentException($"Error: Extension \"{name}\" not found.");
        if (isMutator) throw new NotSupportedException($"Extension \"{name}\" cannot serve as a mutator.");
        extension(block);
    }
}
