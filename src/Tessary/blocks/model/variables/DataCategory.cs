/*
 * Builds the XML nodes of the palette's data category, variables first and lists after them.
 * GetDataCategory makes a Builder, whose Add methods append to the shared Nodes, so the order of
 * the calls is the order in the palette. Each half starts with its create button; AddReporters
 * then adds a block per variable and returns the first by name, which the remaining blocks are
 * preset to. Without reporters the half ends after the button. Blocks go through AddBlock, which
 * leaves out types missing from the catalogue.
 */
using System.Xml;
using static Tessary.Blockwork.Constants;
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.Blockwork;

/// <summary>Fills the palette's category of variables and lists: a reporter for each, then the blocks that work on the first.</summary>
internal static class DataCategory
{
    public static XmlElement[] GetDataCategory(WorkspaceSVG workspace)
    {
        var category = new Builder(workspace);
        category.AddVariables();
        category.AddLists();
        return [.. category.Nodes];
    }

    /// <summary>
    /// Serves one build only: Nodes is added to and never cleared, so each call needs a new
    /// Builder.
    /// </summary>
    private sealed class Builder(WorkspaceSVG workspace)
    {
        /// <summary>
        /// Gap is set on ordinary blocks, WideGap on the last reporter of a half and SeparatorGap
        /// on the separators.
        /// </summary>
        private const string Gap = "8", WideGap = "24", SeparatorGap = "36";

        public List<XmlElement> Nodes { get; } = [];

        public void AddVariables()
        {
            AddCreateButton(NEW_VARIABLE, "CREATE_VARIABLE", SCALAR_VARIABLE_TYPE);
            // The create button is in Nodes by now, so it is there even when no variable exists
            // yet.
            if (AddReporters(SCALAR_VARIABLE_TYPE, AddDataVariable) is not { } first) return;
            AddSetVariableTo(first);
            AddChangeVariableBy(first);
            AddShowVariable(first);
            AddHideVariable(first);
        }

        public void AddLists()
        {
            AddCreateButton(NEW_LIST, "CREATE_LIST", LIST_VARIABLE_TYPE);
            if (AddReporters(LIST_VARIABLE_TYPE, AddDataList) is not { } first) return;
            AddAddToList(first);
            AddSep();
            AddDeleteOfList(first);
            AddDeleteAllOfList(first);
            AddInsertAtList(first);
            AddReplaceItemOfList(first);
            AddSep();
            AddItemOfList(first);
            AddItemNumberOfList(first);
            AddLengthOfList(first);
            AddListContainsItem(first);
            AddSep();
            AddShowList(first);
            AddHideList(first);
            AddSep();
        }

        /// <summary>
        /// The reporter takes the variable's id as its block id, so it has the same id each time
        /// the category is built. There is no block to mark when AddBlock gives null.
        /// </summary>
        private void AddDataVariable(IVariableModel variable) =>
            AddBlock("data_variable", variable)?.SetAttribute("id", variable.VariableId);

        private void AddSetVariableTo(IVariableModel variable) =>
            AddBlock("data_setvariableto", variable, CreateValue("VALUE", "text", "0"));

        private void AddChangeVariableBy(IVariableModel variable) =>
            AddBlock("data_changevariableby", variable, CreateValue("VALUE", "math_number", "1"));

        private void AddShowVariable(IVariableModel variable) => AddBlock("data_showvariable", variable);

        private void AddHideVariable(IVariableModel variable) => AddBlock("data_hidevariable", variable);

        private void AddDataList(IVariableModel list) => AddBlock("data_listcontents", list)?.SetAttribute("id", list.VariableId);

        private void AddAddToList(IVariableModel list) => AddBlock("data_addtolist", list, Item());

        private void AddDeleteOfList(IVariableModel list) => AddBlock("data_deleteoflist", list, Index());

        private void AddDeleteAllOfList(IVariableModel list) => AddBlock("data_deletealloflist", list);

        private void AddInsertAtList(IVariableModel list) => AddBlock("data_insertatlist", list, Index(), Item());

        private void AddReplaceItemOfList(IVariableModel list) => AddBlock("data_replaceitemoflist", list, Index(), Item());

        private void AddItemOfList(IVariableModel list) => AddBlock("data_itemoflist", list, Index());

        private void AddItemNumberOfList(IVariableModel list) => AddBlock("data_itemnumoflist", list, Item());

        private void AddLengthOfList(IVariableModel list) => AddBlock("data_lengthoflist", list);

        private void AddListContainsItem(IVariableModel list) => AddBlock("data_listcontainsitem", list, Item());

        private void AddShowList(IVariableModel list) => AddBlock("data_showlist", list);

        private void AddHideList(IVariableModel list) => AddBlock("data_hidelist", list);

        private void AddSep() => Nodes.Add(Element("sep", "gap", SeparatorGap));

        private void AddCreateButton(Msg.Message text, string key, string type)
        {
            XmlElement button = Element("button", "text", Msg.Text(workspace.Language, text));
            XmlUtil.SetAttribute(button, "callbackKey", key);
            // Registered anew at each build, for this workspace. The null means that nobody is
            // told the id of the new variable.
            workspace.RegisterButtonCallback(key, _ => Variables.createVariable(workspace, null, type));
            Nodes.Add(button);
        }

        /// <returns>The first variable by name; null when there is none of the type.</returns>
        private IVariableModel? AddReporters(string type, Action<IVariableModel> addReporter)
        {
            // Without a data bridge the list is empty, and the method ends with null below.
            List<IVariableModel> variables = workspace.DataBridge?.GetVariablesOfType(type, true) ?? [];
            variables.Sort(Variables.CompareByName);
            int before = Nodes.Count;
            variables.ForEach(addReporter);
            // Compares counts instead of testing the list, because reporters are also missing when
            // the catalogue lacks their type. A count that has grown proves that there is at least
            // one variable, so the first one can be returned.
            if (Nodes.Count == before) return null;
            // Replaces the gap of 8 from AddBlock with 24, which sets the reporters apart from the
            // blocks that follow.
            XmlUtil.SetAttribute(Nodes[^1], "gap", WideGap);
            return variables[0];
        }

        /// <summary>Null for a type that the catalogue lacks.</summary>
        private XmlElement? AddBlock(string type, IVariableModel variable, params ReadOnlySpan<XmlElement> values)
        {
            if (Blocks.Instance[type] == null) return null;
            XmlElement block = Element("block", "type", type);
            XmlUtil.SetAttribute(block, "gap", Gap);
            // These are the field names by which the context menus in DataExtensions find the
            // variable, so both places have to agree.
            block.AppendChild(Variables.VariableField(variable, variable.VariableType == LIST_VARIABLE_TYPE ? "LIST" : "VARIABLE"));
            foreach (XmlElement value in values) block.AppendChild(value);
            Nodes.Add(block);
            return block;
        }

        private XmlElement Item() => CreateValue("ITEM", "text", Msg.Text(workspace.Language, DEFAULT_LIST_ITEM));

        /// <summary>
        /// Makes new elements at each call: an XML node has only one parent, so a shared one would
        /// move to the block that took it last.
        /// </summary>
        private static XmlElement Index() => CreateValue("INDEX", "math_integer", "1");

        /// <summary>
        /// Nests a field in a shadow in a value. Index, for example, gives a value named INDEX with
        /// a math_integer shadow whose NUM field reads 1. The "text" shadow is the one whose field
        /// is called TEXT.
        /// </summary>
        private static XmlElement CreateValue(string input, string shadowType, string? text)
        {
            XmlElement field = XmlUtil.CreateDom("field", null, text);
            XmlUtil.SetAttribute(field, "name", shadowType == "text" ? "TEXT" : "NUM");
            XmlElement shadow = Element("shadow", "type", shadowType), value = Element("value", "name", input);
            shadow.AppendChild(field);
            value.AppendChild(shadow);
            return value;
        }

        private static XmlElement Element(string name, string attribute, string? value)
        {
            XmlElement element = XmlUtil.CreateDom(name);
            XmlUtil.SetAttribute(element, attribute, value);
            return element;
        }
    }
}
