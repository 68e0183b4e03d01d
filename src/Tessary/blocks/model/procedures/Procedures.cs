using System.Xml;
using static Tessary.Blockwork.Constants;
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.Blockwork;

/// <summary>Finds, makes, edits and deletes the custom blocks of a workspace. Each is known by its code.</summary>
internal static partial class Procedures
{
    public static Block? getDefineBlock(string name, Workspace workspace) =>
        workspace.GetTopBlocks(false).Find(block =>
            block.realtype == PROCEDURES_DEFINITION_BLOCK_TYPE && CodeOf(block.GetInputTargetBlock(PROTOTYPE_INPUT)) == name);

    public static Block? getPrototypeBlock(string name, Workspace workspace) =>
        getDefineBlock(name, workspace)?.GetInputTargetBlock(PROTOTYPE_INPUT);

    /// <summary>None for a second definition of the same code, which older projects may have: calls run the first.</summary>
    /// <param name="allowRecursive">Counts calls inside the definition itself.</param>
    /// <param name="includeFakes">Counts blocks that are disguised as the custom block.</param>
    public static List<Block> getCallers(string name, Workspace workspace, Block definitionRoot, bool allowRecursive,
        bool includeFakes = true)
    {
        var callers = new List<Block>();
        if (getDefineBlock(name, workspace) is { } called && called != definitionRoot) return callers;
        foreach (var top in workspace.GetTopBlocks(false))
        {
            if (top.IsInsertionMarker() || !allowRecursive && top.Id == definitionRoot.Id) continue;
            foreach (var block in top.GetDescendants(false))
                if (block.realtype == PROCEDURES_CALL_BLOCK_TYPE && CodeOf(block) == name
                    || includeFakes && block is { isFake: true, realtype: { } type } && workspace.DataBridge?.GetFakeOpcode(type) == name)
                    callers.Add(block);
        }
        return callers;
    }

    public static List<XmlElement> allProcedureMutations(Workspace workspace) =>
        workspace.GetAllBlocks()
            .Where(block => block.realtype == PROCEDURES_PROTOTYPE_BLOCK_TYPE)
            .Select(block => block.blockMixin?.MutationToDom(true))
            .OfType<XmlElement>()
            .Where(mutation => !MutationIgnore(mutation, false, null))
            .ToList();

    /// <summary>
    /// The part of a custom block's code by which lessons hide it, those called "#…*": up to the first word that ends with a "*".
    /// Inputs and further words may follow. Only the first word when there is none: a "*" on its own is a times sign, unless it is the
    /// only one and ends the code.
    /// </summary>
    public static string NameIn(string code)
    {
        string[] words = code.Split(' ');
        int last = Array.FindIndex(words, word => word is [_, .., '*']);
        if (last < 0 && Array.IndexOf(words, "*") == words.Length - 1) last = words.Length - 1;
        return last < 0 ? words[0] : string.Join(' ', words[..(last + 1)]);
    }

    /// <summary>Whether the custom block has a name that is hidden from learners.</summary>
    public static bool MutationIgnore(XmlNode mutation, bool showConfirm, Workspace? workspace)
    {
        var name = NameIn(Code(mutation));
        if (!BlockworkStatics.MatchNameIgnoreRegex(name)) return false;
        if (showConfirm && workspace != null)
            workspace.DataBridge?.GetUIManager().ShowConfirm(
                Msg.Text(workspace.Language, STUDENT_COULD_NOT_CREATE_PROCEDURE).Replace("%1", name), false, null);
        return true;
    }

    /// <summary>By code, hidden ones last.</summary>
    public static List<XmlElement> sortProcedureMutations(List<XmlElement> mutations)
    {
        mutations.Sort((a, b) =>
        {
            var hidden = MutationIgnore(a, false, null).CompareTo(MutationIgnore(b, false, null));
            return hidden != 0 ? hidden : string.CompareOrdinal(Code(a).ToLowerInvariant(), Code(b).ToLowerInvariant());
        });
        return mutations;
    }

    /// <summary>The palette's category of custom blocks.</summary>
    public static XmlElement[] flyoutCategory(WorkspaceSVG workspace)
    {
        var nodes = new List<XmlElement>();
        addCreateButton(workspace, nodes);
        foreach (var mutation in sortProcedureMutations(allProcedureMutations(workspace)))
        {
            var block = XmlUtil.CreateDom("block");
            XmlUtil.SetAttribute(block, "type", PROCEDURES_CALL_BLOCK_TYPE);
            XmlUtil.SetAttribute(block, "gap", "16");
            block.AppendChild(mutation);
            nodes.Add(block);
        }
        return [.. nodes];
    }

    public static void addCreateButton(WorkspaceSVG workspace, List<XmlElement> xmlList)
    {
        var button = XmlUtil.CreateDom("button");
        XmlUtil.SetAttribute(button, "text", Msg.Text(workspace.Language, NEW_PROCEDURE));
        XmlUtil.SetAttribute(button, "callbackKey", "CREATE_PROCEDURE");
        workspace.RegisterButtonCallback("CREATE_PROCEDURE", _ => createProcedureDefCallback(workspace));
        xmlList.Add(button);
    }

    private static string? CodeOf(Block? block) => (block?.blockMixin as ProcedureUtils)?.ProcCode;

    private static string Code(XmlNode mutation) => XmlUtil.GetAttribute(mutation, "proccode") ?? "";
}
