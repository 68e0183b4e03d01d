using System.Text.RegularExpressions;
using System.Xml;

namespace Tessary.Blockwork;

/// <summary>
/// The mutation of a custom block: its code, such as "say %s to %b", and the ids, names and defaults of its arguments.
/// A change rebuilds the block's inputs; what is plugged into an argument stays with the argument's id.
/// </summary>
internal abstract partial class ProcedureUtils : IBlockMixin
{
    protected readonly Block sourceBlock;
    protected bool hasView;
    protected string? generateShadows;
    protected List<string> argumentIds = [];
    protected List<string> displayNames = [];
    protected List<string> argumentDefaults = [];

    protected ProcedureUtils(Block block)
    {
        sourceBlock = block;
        hasView = block.IsHaveUI;
    }

    public string ProcCode { get; set; } = "";

    /// <summary>The block runs without refreshing the screen.</summary>
    public bool Warp { get; set; }

    public List<string> ArgumentIds => argumentIds;

    public List<string> ArgumentNames => displayNames;

    public List<string> ArgumentDefaults => argumentDefaults;

    public abstract XmlElement? MutationToDom(bool opt_generateShadows);

    public abstract void DomToMutation(XmlElement xmlElement, bool hasView);

    /// <summary>Fills the input of an argument.</summary>
    /// <param name="type">"n" number, "s" text or number, "b" condition.</param>
    protected abstract void PopulateArgument(char type, int index, Dictionary<string, SaveInfo> connectionMap, string id, Input input);

    protected virtual void AddProcedureLabel(string text) => sourceBlock.AppendDummyInput().appendField(text);

    /// <summary>A label or argument is taken out of a custom block that is being designed.</summary>
    public virtual void RemoveFieldCallback(Field field) { }

    /// <summary>What was in an input before the inputs were rebuilt.</summary>
    /// <param name="Moved">The event for the move of the block, if it went elsewhere.</param>
    protected readonly record struct SaveInfo(XmlNode? shadow, Block? block, EventsBlockMove? Moved);

    /// <summary>Keeps a percent sign that was typed into a label from being read as an argument.</summary>
    public static string EscapeLabel(string text) => text.Replace("%", "\\%");

    public void UpdateDisplay()
    {
        var wasRendered = sourceBlock.rendered;
        sourceBlock.rendered = false;
        try
        {
            var connectionMap = DisconnectOldBlocks();
            RemoveAllInputs();
            var before = connectionMap.Values.ToArray();
            CreateAllInputs(connectionMap);
            foreach (var info in before)
            {
                info.Moved?.RecordNew();
                if (info.Moved != null) Events.Fire(info.Moved);
            }
            DeleteShadows(connectionMap);
        }
        finally
        {
            sourceBlock.rendered = wasRendered;
        }
        if (!wasRendered || sourceBlock.IsInsertionMarker()) return;
        sourceBlock.InitView();
        sourceBlock.Render(true);
    }

    protected Dictionary<string, SaveInfo> DisconnectOldBlocks()
    {
        var connectionMap = new Dictionary<string, SaveInfo>();
        foreach (var input in sourceBlock.inputList)
        {
            if (input.connection is not { } connection) continue;
            var held = connection.TargetBlock();
            var moved = held != null && Events.IsEnabled() ? new EventsBlockMove(held) : null;
            connectionMap[input.name] = new(connection.GetShadowDom(), held, moved);
            connection.SetShadowDom(null);
            using var noEvents = Events.Off("procedure rebuild");
            if (held != null) connection.Disconnect(false);
        }
        return connectionMap;
    }

    protected void RemoveAllInputs()
    {
        foreach (var input in sourceBlock.inputList) input.dispose();
        sourceBlock.inputList.Clear();
    }

    /// <summary>A marker counts as an argument at the start of the code and after white space.</summary>
    protected void CreateAllInputs(Dictionary<string, SaveInfo> connectionMap)
    {
        var index = 0;
        foreach (var piece in Regex.Split(ProcCode, @"(?=\s%[nbs])"))
        {
            var text = piece.Trim();
            if (text == "") continue;
            if (text[0] == '%' && text.Length > 1 && "nsb".Contains(text[1]))
            {
                AddArgument(text[1], index++, connectionMap);
                text = text[2..].Trim();
            }
            else if (text[0] == '%') BlockLog.Warn("Found an custom procedure with an invalid type: " + text);
            AddProcedureLabel(text.Replace("\\%", "%"));
        }
    }

    private void AddArgument(char type, int index, Dictionary<string, SaveInfo> connectionMap)
    {
        var id = argumentIds.ElementAtOrDefault(index);
        if (string.IsNullOrEmpty(id))
        {
            BlockLog.Warn($"{ProcCode} argument cound {index} is over ids count {argumentIds.Count}");
            id = "argument" + index;
        }
        var input = sourceBlock.AppendValueInput(id);
        if (type == 'b') input.setCheck(["Boolean"]);
        PopulateArgument(type, index, connectionMap, id, input);
    }

    /// <summary>Shadows that found no place; other blocks stay on the workspace, a little aside.</summary>
    protected static void DeleteShadows(Dictionary<string, SaveInfo> connectionMap)
    {
        foreach (var info in connectionMap.Values)
            if (info.block?.IsShadow() == true)
                info.block.Dispose();
            else if (info.block is { } left && Events.recordUndo) // undo and redo know their places
                left.MoveBy(Constants.SNAP_RADIUS, Constants.SNAP_RADIUS); // else it would still look plugged in
        connectionMap.Clear();
    }

    /// <summary>Puts back what was in the argument's input, if it still fits.</summary>
    protected static bool TryReattach(Dictionary<string, SaveInfo> connectionMap, string id, Input input)
    {
        if (!connectionMap.TryGetValue(id, out var info) || info.block?.outputConnection is not { } plug) return false;
        if (input.Socket.CanConnectWithReason(plug) != Connection.CAN_CONNECT) return false;
        connectionMap.Remove(id);
        using var noEvents = Events.Off("procedure rebuild");
        input.Socket.Connect(plug, true);
        return true;
    }

    /// <summary>Makes a block for an argument's input and fires its create event.</summary>
    protected Block NewArgumentBlock(string type, string field, string value, string reason)
    {
        Block block;
        using (Events.Off(reason))
        {
            block = sourceBlock.LiveWorkspace.NewBlock(type, null, false, hasView);
            block.SetFieldValue(value, field);
            block.SetShadow(true);
            if (!sourceBlock.IsInsertionMarker())
            {
                block.InitView();
                block.Render(false);
            }
        }
        if (Events.IsEnabled()) Events.Fire(new EventsBlockCreate(block));
        return block;
    }

    protected static void PlugIn(Block argument, Input input) =>
        input.Socket.Connect(argument.outputConnection!, true); // all types of argument blocks are reporters

    protected string NameOf(int index) => displayNames.ElementAtOrDefault(index) ?? "";

    protected void ReadCode(XmlElement xml)
    {
        ProcCode = XmlUtil.GetAttribute(xml, "proccode") ?? "";
        argumentIds = ReadList(xml, "argumentids");
        Warp = bool.TryParse(XmlUtil.GetAttribute(xml, "warp"), out var warp) && warp;
    }

    protected static List<string> ReadList(XmlElement xml, string name) =>
        JsonStringToList(XmlUtil.GetAttribute(xml, name))?.ConvertAll(text => text ?? "") ?? [];
}
