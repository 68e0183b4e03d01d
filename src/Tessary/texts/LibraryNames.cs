using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Host;

namespace Tessary;

/// <summary>The names and tags of one kind of material in both languages. The table is made together with the library.</summary>
internal sealed class LibraryNames(RoleType type)
{
    private readonly Dictionary<string, string> _chinese =
        JArray.Parse(Resources.Default.LoadText($"Data/{DataMaterials.KindOf(type)}-names") ?? "[]")
        .ToDictionary(row => row.GetString("en"), row => row.GetString("zh"));

    /// <summary>A name that the table lacks, as those of an update, reads the same in both.</summary>
    public Phrase this[string name] => new(name, _chinese.GetValueOrDefault(name, name));
}
