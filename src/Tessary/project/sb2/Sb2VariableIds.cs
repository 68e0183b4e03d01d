using Tessary.Core;

namespace Tessary.Projects;

/// <summary>The id of the variable or list that one target means by a name.</summary>
internal delegate string VariableIdGetter(string name, string type);

/// <summary>Gives ids to the variables and lists of one older project, which knows them by name only.</summary>
internal sealed class Sb2VariableIds
{
    private readonly Dictionary<(string Name, string Type), string> globalVariableNameMap = [];

    /// <summary>A target's own variables come before those of the stage. One that nobody declares is the stage's.</summary>
    /// <param name="own">What a sprite declares; nothing for the stage.</param>
    public VariableIdGetter GenerateVariableIdGetter(IEnumerable<(string Name, string Type)> own)
    {
        var ownIds = own.Distinct().ToDictionary(key => key, _ => Uid.GenUid());
        return (name, type) => ownIds.GetValueOrDefault((name, type)) ?? GlobalId(name, type);
    }

    private string GlobalId(string name, string type) =>
        globalVariableNameMap.TryGetValue((name, type), out string? id) ? id : globalVariableNameMap[(name, type)] = Uid.GenUid();
}
