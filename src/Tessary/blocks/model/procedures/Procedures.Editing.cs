using System.Xml;
using Tessary.Core;
using Tessary.Proxy;
using static Tessary.Blockwork.Constants;
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

internal static partial class Procedures
{
    /// <summary>Gives a custom block and all its callers a new mutation, as one step of undo.</summary>
    /// <param name="name">The code before the change.</param>
    /// <param name="edited">The definition, where the code alone may mean another one.</param>
    public static void mutateCallersAndPrototype(string name, Workspace ws, XmlElement mutation, Block? edited = null)
    {
        if ((edited ?? getDefineBlock(name, ws)) is not { } definition
            || definition.GetInputTargetBlock(PROTOTYPE_INPUT) is not { } prototype)
        {
            BlockLog.Warn($"No define block with name {name} on workspace");
            return;
        }
        List<string> ids = (prototype.blockMixin as ProcedureUtils)?.ArgumentIds ?? [];
        using var group = Events.Grouped();
        foreach (var block in getCallers(name, ws, definition, true).Append(prototype))
        {
            if (block.isFake || block.blockMixin is not ProcedureUtils mixin) continue;
            var old = EventsBlockChange.MutationText(block);
            mixin.DomToMutation(WithIdsOf(mixin, mutation, ids), block.IsHaveUI);
            Events.Fire(new EventsBlockChange(block, "mutation", null, old, EventsBlockChange.MutationText(block)));
        }
    }

    /// <summary>
    /// A call that was copied from another sprite has ids of its own for the arguments, and keeps what it holds by them.
    /// </summary>
    /// <param name="ids">Those of the definition before the change.</param>
    private static XmlElement WithIdsOf(ProcedureUtils call, XmlElement mutation, List<string> ids)
    {
        List<string> own = call.ArgumentIds;
        if (own.Count != ids.Count || own.SequenceEqual(ids)) return mutation;
        List<string?> changed = ProcedureUtils.JsonStringToList(XmlUtil.GetAttribute(mutation, "argumentids")) ?? [];
        var copy = (XmlElement)mutation.CloneNode(true);
        var ownChanged = changed.Select(id => ids.IndexOf(id ?? "") is >= 0 and var place ? own[place] : id);
        XmlUtil.SetAttribute(copy, "argumentids", ProcedureUtils.ListToJsonString(ownChanged));
        return copy;
    }

    /// <summary>An "xml" element with the mutation of a new custom block.</summary>
    public static XmlElement newProcedureMutation(LocaleLanguage language)
    {
        var mutation = XmlUtil.CreateDom("mutation");
        XmlUtil.SetAttribute(mutation, "proccode", Msg.Text(language, PROCEDURE_DEFAULT_NAME));
        XmlUtil.SetAttribute(mutation, "argumentids", "[]");
        XmlUtil.SetAttribute(mutation, "argumentnames", "[]");
        XmlUtil.SetAttribute(mutation, "argumentdefaults", "[]");
        XmlUtil.SetAttribute(mutation, "warp", "false");
        return XmlUtil.CreateDom("xml", null, mutation);
    }

    public static void createProcedureDefCallback(WorkspaceSVG workspace) =>
        externalProcedureDefCallback(workspace, newProcedureMutation(workspace.Language), createProcedureCallbackFactory(workspace));

    /// <summary>What makes the definition once its mutation is confirmed.</summary>
    public static Action<XmlElement?> createProcedureCallbackFactory(WorkspaceSVG workspace) => mutation =>
    {
        if (mutation == null || MutationIgnore(mutation, true, workspace)) return;
        TakeUnusedCode(mutation, workspace, null);
        var prototype = XmlUtil.CreateDom("shadow", null, XmlUtil.mDocument.ImportNode(mutation, true));
        XmlUtil.SetAttribute(prototype, "type", PROCEDURES_PROTOTYPE_BLOCK_TYPE);
        var statement = XmlUtil.CreateDom("statement", null, prototype);
        XmlUtil.SetAttribute(statement, "name", PROTOTYPE_INPUT);
        var definition = XmlUtil.CreateDom("block", null, statement);
        XmlUtil.SetAttribute(definition, "type", PROCEDURES_DEFINITION_BLOCK_TYPE);

        using (Events.Grouped())
            workspace.MoveIntoView((BlockSvg)Xml.DomToBlock(definition, workspace));
        workspace.DataBridge?.UpdateToolbox();
    };

    /// <summary>Lets the user design a custom block.</summary>
    /// <param name="mutation">In an "xml" element.</param>
    public static void externalProcedureDefCallback(Workspace workspace, XmlElement mutation, Action<XmlElement?> cb)
    {
        if (workspace.DataBridge?.GetUIManager().CreateVariablePanel is not { } panel) return;
        panel.ClickOkCallBack = (text, _) => cb(Xml.FirstElementOf(text));
        panel.ShowPanel(ICreateVariablePanel.PanelType.Block, mutation.OuterXml);
    }

    /// <summary>Lets the user change the custom block of a definition or a call.</summary>
    public static void editProcedureCallback(Block block)
    {
        var workspace = block.LiveWorkspace;
        var prototype = block;
        if (block.realtype == PROCEDURES_DEFINITION_BLOCK_TYPE)
        {
            prototype = PrototypeIn(block);
        }
        else if (block.realtype == PROCEDURES_CALL_BLOCK_TYPE)
        {
            if (workspace is WorkspaceSVG { IsFlyout: true, TargetWorkspace: { } target }) workspace = target;
            prototype = getPrototypeBlock(CodeOf(block) ?? "", workspace);
        }
        if (prototype?.blockMixin?.MutationToDom(false) is not { } mutation) return;
        var confirmed = editProcedureCallbackFactory(CodeOf(prototype) ?? "", workspace, prototype.GetParent());
        externalProcedureDefCallback(workspace, XmlUtil.CreateDom("xml", null, mutation), confirmed);
    }

    /// <summary>Null, with a warning, when the definition is damaged.</summary>
    private static Block? PrototypeIn(Block definition)
    {
        var input = definition.GetInput(PROTOTYPE_INPUT);
        var inner = input?.connection?.TargetBlock();
        if (inner?.realtype == PROCEDURES_PROTOTYPE_BLOCK_TYPE) return inner;
        BlockLog.Warn(input switch
        {
            null => $"Block {definition.Id} has Bad input",
            { connection: null } => $"Block {definition.Id} Bad connection",
            _ => $"Block {definition.Id} has inner {inner?.realtype} Bad inner block",
        });
        return null;
    }

    /// <inheritdoc cref="mutateCallersAndPrototype"/>
    public static Action<XmlElement?> editProcedureCallbackFactory(string name, Workspace workspace, Block? edited = null) => mutation =>
    {
        if (mutation == null || MutationIgnore(mutation, true, workspace)) return;
        TakeUnusedCode(mutation, workspace, edited ?? getDefineBlock(name, workspace));
        mutateCallersAndPrototype(name, workspace, mutation, edited);
        workspace.DataBridge?.UpdateToolbox();
    };

    public static ContextMenu.MenuOption makeEditOption(Block block) =>
        new(Msg.Text(block.CurrentLanguage, EDIT_PROCEDURE), () => editProcedureCallback(block), !IDEProxy.StaticBlock);

    /// <summary>No menu offers it, because it has no effect.</summary>
    public static ContextMenu.MenuOption makeShowDefinitionOption(Block block) =>
        new(Msg.Text(block.CurrentLanguage, SHOW_PROCEDURE_DEFINITION), () => showProcedureDefCallback(block), true);

    /// <summary>Does nothing: the editor does not jump to definitions.</summary>
    public static void showProcedureDefCallback(Block block) { }

    /// <summary>False, and nothing happens, while another script calls the custom block.</summary>
    public static bool deleteProcedureDefCallback(string procCode, Block definitionRoot)
    {
        if (getCallers(procCode, definitionRoot.LiveWorkspace, definitionRoot, false).Count > 0) return false;
        using var group = Events.Grouped();
        definitionRoot.Dispose();
        return true;
    }

    /// <summary>Calls know their custom block by its code alone: one that another block has gets a number after its first words.</summary>
    private static void TakeUnusedCode(XmlElement mutation, Workspace workspace, Block? edited)
    {
        var taken = workspace.GetTopBlocks(false)
            .Where(block => block != edited && block.realtype == PROCEDURES_DEFINITION_BLOCK_TYPE)
            .Select(block => CodeOf(block.GetInputTargetBlock(PROTOTYPE_INPUT)))
            .ToHashSet();
        string code = Code(mutation);
        List<string> words = [.. code.Split(' ')];
        int last = words.FindIndex(IsLabel);
        if (last < 0)
        {
            last = words.Count;
            words.Add(""); // it has only inputs
        }
        while (last + 1 < words.Count && IsLabel(words[last + 1])) last++;

        string end = words[last].EndsWith('*') ? "*" : ""; // students don't see names like "#judge*"
        string stem = StringUtil.withoutTrailingDigits(words[last][..^end.Length]);
        for (int number = 2; taken.Contains(code); number++)
        {
            words[last] = stem + number + end;
            code = string.Join(' ', words);
        }
        XmlUtil.SetAttribute(mutation, "proccode", code);

        static bool IsLabel(string word) => word is not ("%s" or "%b" or "%n");
    }
}
