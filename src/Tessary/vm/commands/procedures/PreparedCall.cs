using System.Text.RegularExpressions;

namespace Tessary.VM;

/// <summary>A call of a custom block with everything looked up that it takes.</summary>
internal sealed partial class PreparedCall
{
    private PreparedCall(string proccode, BlockSkeleton definition, bool warp, Argument[] arguments)
    {
        Proccode = proccode;
        Definition = definition;
        Warp = warp;
        Arguments = arguments;
    }

    public string Proccode { get; }

    public BlockSkeleton Definition { get; }

    /// <summary>Runs without screen refresh.</summary>
    public bool Warp { get; }

    public Argument[] Arguments { get; }

    /// <param name="Id">The name of the call's input that gives the argument; null for a damaged definition.</param>
    /// <param name="Default">Its value when the input is empty.</param>
    internal readonly record struct Argument(string? Name, string? Id, DataStruct Default);

    /// <summary>Null when there is no such custom block.</summary>
    /// <param name="inputIds">
    /// The names of the call's own inputs, in the order in which it shows them. They differ from the definition's where the call was
    /// copied from another sprite.
    /// </param>
    public static PreparedCall? Find(Blocks? store, string? proccode, List<string?>? inputIds = null)
    {
        if (proccode == null || store?.getProcedureDefinition(proccode) is not { } definition) return null;
        if (store.getProcedurePrototype(proccode)?.mutation is not { } prototype) return null;
        List<string?> ids = prototype.argumentids ?? [], names = prototype.argumentnames ?? [], defaults = prototype.argumentdefaults ?? [];
        if (inputIds?.Count == ids.Count) ids = inputIds;
        MatchCollection places = Placeholder().Matches(proccode);
        var arguments = new Argument[Math.Min(ids.Count, names.Count)];
        for (int i = 0; i < arguments.Length; i++)
        {
            string text = i < defaults.Count ? defaults[i] ?? "" : "";
            bool isBoolean = i < places.Count && places[i].Value == "%b";
            // The text "false" would count as true.
            DataStruct value = isBoolean ? text.Equals("true", StringComparison.OrdinalIgnoreCase) : new DataStruct(text);
            arguments[i] = new(Intern(names[i]), Intern(ids[i]), value);
        }

        return new(proccode, definition, prototype.warp, arguments);
    }

    // Blocks find inputs quickest by the same text object.
    private static string? Intern(string? text) => text == null ? null : string.Intern(text);

    [GeneratedRegex("(?<!\\\\)%[nbs]")]
    private static partial Regex Placeholder();
}
