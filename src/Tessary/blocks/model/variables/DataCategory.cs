using System.Xml;
using static Tessary.Blockwork.Constants;
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.Blockwork;

/// <summary>Fills the palette's category of variables and lists.</summary>
internal static class DataCategory
{
    private const string Gap = "8", WideGap = "24", SeparatorGap = "36";

    /// <summary>A block of the palette with the values in its inputs; an empty type stands for a separator.</summary>
    private readonly record struct Entry(string Type, params Default[] Defaults);

    /// <param name="Text">Null for the word that a new list item shows.</param>
    private readonly record struct Default(string Input, string Shadow, string Field, string? Text);

    private static readonly Default Item = new("ITEM", "text", "TEXT", null);
    private static readonly Default Index = new("INDEX", "math_integer", "NUM", "1");
    private static readonly Entry Separator = new("");

    private static readonly Entry[] VariableBlocks =
    [
        new("data_setvariableto", new Default("VALUE", "text", "TEXT", "0")),
        new("data_changevariableby", new Default("VALUE", "math_number", "NUM", "1")),
        new("data_showvariable"),
        new("data_hidevariable"),
    ];

    private static readonly Entry[] ListBlocks =
    [
        new("data_addtolist", Item), Separator,
        new("data_deleteoflist", Index), new("data_deletealloflist"), new("data_insertatlist", Index, Item),
        new("data_replaceitemoflist", Index, Item), Separator,
        new("data_itemoflist", Index), new("data_itemnumoflist", Item), new("data_lengthoflist"), new("data_listcontainsitem", Item), Separator,
        new("data_showlist"), new("data_hidelist"), Separator,
    ];

    public static XmlElement[] GetDataCategory(WorkspaceSVG workspace)
    {
        var nodes = new List<XmlElement>();
        AddCreateButton(workspace, nodes, NEW_VARIABLE, "CREATE_VARIABLE", SCALAR_VARIABLE_TYPE);
        AddKind(workspace, nodes, SCALAR_VARIABLE_TYPE, "VARIABLE", "data_variable", VariableBlocks);
        AddCreateButton(workspace, nodes, NEW_LIST, "CREATE_LIST", LIST_VARIABLE_TYPE);
        AddKind(workspace, nodes, LIST_VARIABLE_TYPE, "LIST", "data_listcontents", ListBlocks);
        return [.. nodes];
    }

    private static void AddCreateButton(WorkspaceSVG workspace, List<XmlElement> nodes, Msg.Message text, string key, string type)
    {
        var button = XmlUtil.CreateDom("button");
        XmlUtil.SetAttribute(button, "text", Msg.Get(workspace.Language, text));
        XmlUtil.SetAttribute(button, "callbackKey", key);
        workspace.RegisterButtonCallback(key, _ => Variables.createVariable(workspace, null, type));
        nodes.Add(button);
    }

    /// <summary>A reporter for each variable, then the blocks that work on the first.</summary>
    private static void AddKind(WorkspaceSVG workspace, List<XmlElement> nodes, string type, string field, string reporter, Entry[] blocks)
    {
        var variables = workspace.DataBridge?.GetVariablesOfType(type, true) ?? [];
        variables.Sort(Variables.CompareByName);
        if (variables.Count == 0 || Blocks.Instance[reporter] == null) return;
        foreach (var variable in variables)
        {
            var block = Block(workspace, new Entry(reporter), variable, field);
            XmlUtil.SetAttribute(block, "id", variable.VariableId);
            nodes.Add(block);
        }
        XmlUtil.SetAttribute(nodes[^1], "gap", WideGap);
        foreach (var entry in blocks)
            if (entry.Type == "")
            {
                var separator = XmlUtil.CreateDom("sep");
                XmlUtil.SetAttribute(separator, "gap", SeparatorGap);
                nodes.Add(separator);
            }
            else if (Blocks.Instance[entry.Type] != null)
                nodes.Add(Block(workspace, entry, variables[0], field));
    }

    private static XmlElement Block(WorkspaceSVG workspace, Entry entry, IVariableModel variable, string fieldName)
    {
        var block = XmlUtil.CreateDom("block");
        XmlUtil.SetAttribute(block, "type", entry.Type);
        XmlUtil.SetAttribute(block, "gap", Gap);
        block.AppendChild(Variables.VariableField(variable, fieldName));
        foreach (var (inputName, shadowType, shadowField, text) in entry.Defaults ?? [])
        {
            var field = XmlUtil.CreateDom("field", null, text ?? Msg.Get(workspace.Language, DEFAULT_LIST_ITEM));
            XmlUtil.SetAttribute(field, "name", shadowField);
            var shadow = XmlUtil.CreateDom("shadow", null, field);
            XmlUtil.SetAttribute(shadow, "type", shadowType);
            var value = XmlUtil.CreateDom("value", null, shadow);
            XmlUtil.SetAttribute(value, "name", inputName);
            block.AppendChild(value);
        }
        return block;
    }
}
