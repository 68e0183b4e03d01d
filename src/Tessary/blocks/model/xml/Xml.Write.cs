/*
 * Writes workspaces, scripts, fields and comments as the XML that the reading methods take back.
 * WorkspaceToDom puts the parts together; for each script BlockToDom goes through the stack and
 * has ElementOf write one block at a time. AppendInputs calls back into BlockToDom or
 * BlockToWhiteListDom for what sits in the inputs, so nesting there is recursive while the length
 * of a stack is not. Settings at their default are mostly omitted, and reading then leaves the new
 * block's own value in place.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using Toolkit;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

internal static partial class Xml
{
    /// <param name="optNoId">For copies, which get ids of their own.</param>
    /// <param name="onlyVisible">Leaves out scripts that are not shown.</param>
    public static XmlElement WorkspaceToDom(Workspace workspace, bool optNoId = false, bool onlyVisible = false)
    {
        var root = XmlUtil.CreateDom("xml");
        // Variables have to come before the scripts, or Sift throws when the XML is loaded.
        root.AppendChild(VariablesToDom(workspace.GetAllVariables()));
        foreach (var comment in workspace.GetTopComments(true))
            if (comment is WorkspaceComment)
                root.AppendChild(comment.ToXmlWithXY(optNoId));
        // The filter applies to scripts alone; variables and comments are written either way.
        foreach (var block in workspace.GetTopBlocks(false))
            if (!onlyVisible || block.IsHaveUI)
                root.AppendChild(BlockToDomWithXY(block, optNoId));
        return root;
    }

    public static XmlElement VariablesToDom(IEnumerable<IVariableModel> variableList)
    {
        var variables = XmlUtil.CreateDom("variables");
        foreach (var variable in variableList)
        {
            var element = XmlUtil.CreateDom("variable", null, variable.VariableName);
            XmlUtil.SetAttribute(element, "type", variable.VariableType);
            XmlUtil.SetAttribute(element, "id", variable.VariableId);
            XmlUtil.SetAttribute(element, "islocal", variable.IsLocal ? "true" : "false");
            variables.AppendChild(element);
        }
        return variables;
    }

    /// <summary>
    /// Positions are rounded because ReadWhole accepts nothing but whole numbers, and Place
    /// wouldn't move a block with x="12.5".
    /// </summary>
    public static XmlElement BlockToDomWithXY(Block block, bool optNoId = false)
    {
        var element = BlockToDom(block, optNoId);
        var (x, y) = block.GetRelativeToSurfaceXY();
        XmlUtil.SetAttribute(element, "x", WholeNumber(x));
        XmlUtil.SetAttribute(element, "y", WholeNumber(y));
        return element;
    }

    /// <summary>The block with everything in and below it.</summary>
    public static XmlElement BlockToDom(Block block, bool optNoId = false)
    {
        // From the lower end upwards: the document checks all elements above a place before it takes a child.
        var stack = new List<Block>();
        for (var at = block; at != null; at = at.GetNextBlock()) stack.Add(at);
        XmlElement? below = null;
        // For a stack A, B, C, the element of C is made first and put into the "next" of B, and
        // that into the "next" of A, which is returned.
        for (var i = stack.Count - 1; i >= 0; i--)
        {
            var element = ElementOf(stack[i], optNoId);
            if (below != null) element.AppendChild(XmlUtil.CreateDom("next", null, below));
            below = element;
        }
        return below!; // the stack holds at least the block itself
    }

    private static XmlElement ElementOf(Block block, bool optNoId)
    {
        var element = XmlUtil.CreateDom(block.IsShadow() ? "shadow" : "block");
        element.SetAttribute("type", block.rawType);
        element.SetAttribute("hasView", block.IsHaveUI.ToString());
        if (!optNoId) XmlUtil.SetAttribute(element, "id", block.Id);
        // An empty mutation isn't written. One with content goes in ahead of the fields and
        // inputs, because the reader applies the parts in document order.
        if (block.blockMixin?.MutationToDom(false) is { } mutation && (mutation.HasChildNodes || mutation.HasAttributes))
            element.AppendChild(mutation);
        AllFieldsToDom(block, element);
        ZedavuzCommentToDom(block, element);
        // Empty data is still written; null is what leaves the element out.
        if (block.data != null) element.AppendChild(XmlUtil.CreateDom("data", null, block.data));
        AppendInputs(block, element, (child, _) => BlockToDom(child, optNoId), keepShadowId: !optNoId);

        // Compared with the block's own default, since that can differ from block to block.
        if (block.inputsInline != block.inputsInlineDefault) element.SetAttribute("inline", block.inputsInline.ToString());
        if (block.IsCollapsed()) element.SetAttribute("collapsed", "True");
        if (block.disabled) element.SetAttribute("disabled", "True");
        // For a shadow, neither this flag nor the next is written, whatever the block reports.
        if (!block.IsShadow() && !block.IsDeletable()) element.SetAttribute("deletable", "False");
        if (!block.IsShadow() && !block.IsMovable()) element.SetAttribute("movable", "False");
        if (!block.IsEditable()) element.SetAttribute("editable", "False");
        return element;
    }

    /// <summary>
    /// The write delegate decides the form of the held blocks, so that full XML and the list of
    /// allowed blocks share this walk. An input that holds no block is skipped.
    /// </summary>
    private static void AppendInputs(Block block, XmlElement element, Func<Block, bool, XmlElement> write, bool keepShadowId)
    {
        foreach (var input in block.inputList)
        {
            if (input.connection?.TargetBlock() is not { } held) continue;
            var container = XmlUtil.CreateDom(input.type == INPUT_VALUE ? "value" : "statement");
            // A shadow that is itself in the socket is written by the delegate below. This adds
            // the one covered by a real block, so that it is still known after loading.
            if (!held.IsShadow() && input.connection.GetShadowDom() is { } shadow)
            {
                // Works on a copy, since removing the id would otherwise change the XML that the
                // connection keeps.
                var copy = cloneShadow(shadow);
                if (!keepShadowId) ((XmlElement)copy).RemoveAttribute("id");
                // An XmlDocument refuses nodes that belong to another document, so the copy is
                // imported before it is added.
                container.AppendChild(XmlUtil.mDocument.ImportNode(copy, true));
            }
            container.AppendChild(write(held, keepShadowId));
            XmlUtil.SetAttribute(container, "name", input.name);
            element.AppendChild(container);
        }
    }

    /// <summary>The form in which a teacher's list of allowed blocks names a block.</summary>
    public static XmlElement BlockToWhiteListDom(Block block)
    {
        // Leaves out ids, mutation, flags and comment. It doesn't follow the next block either, so
        // a statement input contributes the first block of its stack.
        var element = XmlUtil.CreateDom(block.IsShadow() ? "shadow" : "block");
        XmlUtil.SetAttribute(element, "type", block.rawType);
        AllFieldsToDom(block, element);
        AppendInputs(block, element, (child, _) => BlockToWhiteListDom(child), keepShadowId: false);
        return element;
    }

    public static void AllFieldsToDom(Block block, XmlNode element)
    {
        foreach (var input in block.inputList)
            foreach (var field in input.fieldRow)
                if (FieldToDom(field) is { } dom)
                    element.AppendChild(dom);
    }

    /// <summary>Null for plain words and icons.</summary>
    public static XmlElement? FieldToDom(Field field)
    {
        // DomToField finds a field by its name, so one without a name could not be read back.
        if (string.IsNullOrEmpty(field.name) || !field.SERIALIZABLE) return null;
        if (field is IFieldVariable named) return FieldToDomVariable(named);
        var element = XmlUtil.CreateDom("field", null, field.GetValueRaw());
        XmlUtil.SetAttribute(element, "name", field.name);
        return element;
    }

    /// <summary>A variable that is gone is written as the field last knew it, so its block can still be moved and copied.</summary>
    public static XmlElement FieldToDomVariable(IFieldVariable field)
    {
        var variable = field.GetVariable(null);
        // The cast runs when the variable is gone, and requires the IFieldVariable to be a Field
        // as well.
        var element = XmlUtil.CreateDom("field", null, variable?.VariableName ?? ((Field)field).GetText());
        XmlUtil.SetAttribute(element, "name", field.Name());
        XmlUtil.SetAttribute(element, "id", variable?.VariableId ?? field.GetValueRaw());
        // Has to agree with the variable's type on loading, or DomToFieldVariable throws.
        XmlUtil.SetAttribute(element, "variabletype", variable?.VariableType ?? field.VariableType);
        return element;
    }

    public static void ZedavuzCommentToDom(Block block, XmlNode element)
    {
        var (text, comment) = (block.GetCommentText(), (block as BlockSvg)?.comment);
        if (text.Length == 0 && comment is null) return; // a bubble counts even while it is empty, so that undo brings it back
        var dom = XmlUtil.CreateDom("comment", null, text);
        // A block without a bubble, such as one built headless, gets an element with the text
        // alone.
        if (comment is not null)
        {
            var (width, height) = comment.GetHeightWidth();
            XmlUtil.SetAttribute(dom, "id", comment.Id);
            XmlUtil.SetAttribute(dom, "pinned", comment.IsVisible().ToString());
            XmlUtil.SetAttribute(dom, "h", WholeNumber(height));
            XmlUtil.SetAttribute(dom, "w", WholeNumber(width));
            XmlUtil.SetAttribute(dom, "x", WholeNumber(comment.GetXY().x));
            XmlUtil.SetAttribute(dom, "y", WholeNumber(comment.GetXY().y));
            XmlUtil.SetAttribute(dom, "minimized", comment.IsMinimized().ToString());
        }
        element.AppendChild(dom);
    }

    /// <summary>Takes the blocks below a block out of its element.</summary>
    public static void DeleteNext(XmlNode xmlBlock)
    {
        // The search is over before the removal, so taking the element out doesn't disturb the
        // lazy walk of ChildrenOf.
        if (ChildrenOf(xmlBlock).FirstOrDefault(child => IsNamed(child, "next")) is { } next) xmlBlock.RemoveChild(next);
    }

    /// <summary>For people to read: each tag on a line of its own, and elements that hold only text on one.</summary>
    public static string DomToPrettyText(XmlNode dom)
    {
        var lines = new List<string>();
        var depth = 0;
        // The writer escapes this character in texts and attribute values, so there a split can't
        // fall inside them. Skip drops whatever stands before the first tag.
        foreach (var piece in DomToText(dom).Split('<').Skip(1))
        {
            var closes = piece.StartsWith('/');
            // Steps back before the line is made, not after it. The floor of 0 matters because a
            // string can't be made with a negative count.
            if (closes) depth = Math.Max(0, depth - 1);
            lines.Add(new string(' ', 2 * depth) + "<" + piece);
            if (!closes && !piece.EndsWith("/>", StringComparison.Ordinal)) depth++;
        }
        // Joins an opening tag and its text with the closing tag on the following line: "<b>x",
        // then "  </b>", becomes "<b>x</b>". The back reference demands the same tag name.
        return Regex.Replace(string.Join('\n', lines), @"(<(\w+)\b[^>]*>[^\n]*)\n *</\2>", "$1</$2>");
    }

    /// <summary>Halves go to the even neighbour.</summary>
    internal static int ToWhole(float value) => (int)Math.Clamp(Math.Round((double)value), int.MinValue, int.MaxValue);

    /// <summary>
    /// 2.5 gives "2", 3.5 gives "4", and 3e9 is held at 2147483647. The invariant culture keeps the
    /// sign in the form that ReadWhole parses.
    /// </summary>
    internal static string WholeNumber(float value) => ToWhole(value).ToString(CultureInfo.InvariantCulture);
}
