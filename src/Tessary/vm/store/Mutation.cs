/*
 * Holds a block's mutation as a tree of nodes linked by children. MutationAdapter fills it from
 * the editor's XML, Blocks.MutationToXML writes it back as XML, and ToJson gives the JSON form,
 * each going down the tree by recursion.
 */
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Projects;

namespace Tessary.VM;

/// <summary>What makes a block differ from others of its type, such as the arguments of a custom block.</summary>
internal sealed class Mutation
{
    public string tagName = "mutation";
    public string? hasnext;
    public string? proccode;
    public List<string?>? argumentnames;
    public List<string?>? argumentids;
    public List<string?>? argumentdefaults;

    /// <summary>Runs without refreshing the screen.</summary>
    public bool warp;

    public List<Mutation> children = [];

    /// <summary>What other programs store with the block; null when nothing.</summary>
    public JObject? unknownKeys;

    /// <inheritdoc cref="Procedures.NameIn"/>
    public string? ProcedureName => proccode is null ? null : Procedures.NameIn(proccode);

    public Mutation Copy()
    {
        // The shallow clone shares its lists with the source, so each is replaced by a new one and
        // the children are copied down the tree. unknownKeys stays the same object in both.
        var copy = (Mutation)MemberwiseClone();
        copy.argumentnames = argumentnames?.ToList();
        copy.argumentids = argumentids?.ToList();
        copy.argumentdefaults = argumentdefaults?.ToList();
        copy.children = [.. children.Select(child => child.Copy())];
        return copy;
    }

    public JObject ToJson()
    {
        var json = new JObject { ["tagName"] = tagName };
        // warp is stored only beside a proccode.
        if (proccode != null)
        {
            json["proccode"] = proccode;
            json["warp"] = warp;
        }

        if (hasnext != null) json["hasnext"] = hasnext.ToLowerInvariant();
        // Each list is stored as one string of JSON text, not as an array; null leaves the key
        // out.
        if (argumentnames != null) json["argumentnames"] = ProcedureUtils.ListToJsonString(argumentnames);
        if (argumentids != null) json["argumentids"] = ProcedureUtils.ListToJsonString(argumentids);
        if (argumentdefaults != null) json["argumentdefaults"] = ProcedureUtils.ListToJsonString(argumentdefaults);
        json["children"] = new JArray(children.Select(child => child.ToJson()));
        UnknownKeys.Add(json, unknownKeys);
        return json;
    }
}
