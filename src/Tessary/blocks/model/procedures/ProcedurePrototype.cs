/*
 * Saves and restores the mutation of a custom block's design and gives its arguments their blocks.
 * DomToMutation reads the new code and lists, has UpdateDisplay rebuild the inputs, then renames
 * reporters in the surrounding definition. During the rebuild, ProcedurePrototype keeps an
 * argument's reporter through TryReuse where it can and creates another where it can't.
 * ProcedureArgument only passes removals on to its parent.
 */
using System.Xml;

namespace Tessary.Blockwork;

/// <summary>What the prototype in a definition and the declaration in the dialog have in common.</summary>
internal abstract class ProcedureDesign(Block block) : ProcedureUtils(block)
{
    private static readonly string[] ReporterTypes = ["argument_reporter_string_number", "argument_reporter_boolean"];

    public override XmlElement MutationToDom(bool opt_generateShadows)
    {
        var mutation = XmlUtil.CreateDom("mutation");
        // ProcedureCaller tests only whether this attribute is present, and then gives empty
        // number and text arguments a default shadow.
        if (opt_generateShadows) XmlUtil.SetAttribute(mutation, "generateshadows", "true");
        XmlUtil.SetAttribute(mutation, "proccode", ProcCode);
        XmlUtil.SetAttribute(mutation, "argumentids", ListToJsonString(argumentIds));
        XmlUtil.SetAttribute(mutation, "argumentnames", ListToJsonString(displayNames));
        XmlUtil.SetAttribute(mutation, "argumentdefaults", ListToJsonString(argumentDefaults));
        XmlUtil.SetAttribute(mutation, "warp", Warp.ToString());
        return mutation;
    }

    public override void DomToMutation(XmlElement xmlElement, bool hasView)
    {
        this.hasView = hasView;
        // The lists are replaced below, not cleared, so these references still hold the old ids
        // and names for the comparison after the rebuild.
        var (oldIds, oldNames) = (argumentIds, displayNames);
        ReadCode(xmlElement);
        displayNames = ReadList(xmlElement, "argumentnames");
        argumentDefaults = ReadList(xmlElement, "argumentdefaults");
        UpdateDisplay();
        UpdateArgumentReporterNames(oldIds, oldNames);
    }

    /// <summary>Puts the block that an argument had back into its input, under the argument's present name.</summary>
    protected static bool TryReuse(Dictionary<string, SaveInfo> connectionMap, string id, Input input, string field, string name)
    {
        // TryReattach takes the entry out of the map on success, which keeps DeleteShadows from
        // disposing of the block. The block is therefore fetched first.
        if (connectionMap.GetValueOrDefault(id).block is not { } old || !TryReattach(connectionMap, id, input)) return false;
        old.SetFieldValue(name, field);
        return true;
    }

    /// <summary>The reporters that were dragged into the script follow the names of their arguments.</summary>
    private void UpdateArgumentReporterNames(List<string> previousIds, List<string> previousNames)
    {
        if (sourceBlock.GetParent() is not { } definition) return;
        var renamed = new Dictionary<string, string>();
        for (var i = 0; i < argumentIds.Count; i++)
        {
            // Arguments are matched by id, not position. If ids a, b with names x, y become id b
            // with name z, the index found is 1 and y maps to z; reporters of x stay as they are.
            var before = previousIds.IndexOf(argumentIds[i]);
            if (before >= 0 && before < previousNames.Count && previousNames[before] != NameOf(i))
                renamed[previousNames[before]] = NameOf(i);
        }
        if (renamed.Count == 0) return;
        // The finished map is applied in a single pass, so two arguments can swap names. Shadows
        // are skipped because the prototype's own reporters got their names in UpdateDisplay.
        foreach (var block in definition.GetDescendants(false))
            if (!block.IsShadow() && ReporterTypes.Contains(block.realtype)
                && renamed.TryGetValue(block.GetFieldValue("VALUE") ?? "", out var name))
                block.SetFieldValue(name, "VALUE");
    }
}

/// <summary>The mutation of the shape inside a custom block's definition.</summary>
internal sealed class ProcedurePrototype(Block block) : ProcedureDesign(block)
{
    /// <summary>Whether a block is the reporter of an argument of that type.</summary>
    public static bool CheckOldTypeMatches(Block? oldBlock, char type) => oldBlock?.realtype == ReporterOf(type);

    public Block CreateArgumentReporter(char type, string displayName) =>
        NewArgumentBlock(ReporterOf(type), "VALUE", displayName, "procedure create argument");

    protected override void PopulateArgument(char type, int index, Dictionary<string, SaveInfo> connectionMap, string id, Input input)
    {
        // Going from %n to %s keeps the reporter, as both use the same type; going to %b makes a
        // new one.
        bool fits = CheckOldTypeMatches(connectionMap.GetValueOrDefault(id).block, type);
        if (fits && TryReuse(connectionMap, id, input, "VALUE", NameOf(index))) return;
        PlugIn(CreateArgumentReporter(type, NameOf(index)), input);
    }

    private static string ReporterOf(char type) => type == 'b' ? "argument_reporter_boolean" : "argument_reporter_string_number";
}

/// <summary>An argument that is being designed. It has no mutation of its own.</summary>
internal sealed class ProcedureArgument(Block block) : ProcedureUtils(block)
{
    public override XmlElement? MutationToDom(bool opt_generateShadows) => null;

    public override void DomToMutation(XmlElement xmlElement, bool hasView) { }

    protected override void PopulateArgument(char type, int index, Dictionary<string, SaveInfo> connectionMap, string id, Input input) { }

    /// <summary>
    /// Nothing happens without a parent, or when the parent's mixin doesn't override the callback.
    /// </summary>
    public override void RemoveFieldCallback(Field field) =>
        (sourceBlock.GetParent()?.blockMixin as ProcedureUtils)?.RemoveFieldCallback(field);
}
