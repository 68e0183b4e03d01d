/*
 * Builds block XML as text, following the ids that link blocks from the top of a script downwards.
 * BlockToXML keeps a stack of finished texts and of ids still to be written; Write turns one block
 * into a list of such parts, so closing tags wait in the stack under the blocks they enclose.
 * ToXML joins the scripts in their order and asks HasView once for each, so the blocks of one
 * script carry the same hasView. Mutations go through MutationToXML, which calls itself for their
 * children.
 */
using System.Text;
using System.Xml;
using Tessary.Blockwork;

namespace Tessary.VM;

/// <summary>Writes the scripts as block XML for the editor.</summary>
internal sealed partial class Blocks
{
    /// <summary>All scripts, one after the other, without an element around them.</summary>
    public string ToXML()
    {
        var xml = new StringBuilder();
        foreach (string id in scripts) xml.Append(BlockToXML(id, HasView(id)));
        return xml.ToString();
    }

    /// <summary>The empty text for an unknown id.</summary>
    public string BlockToXML(string? blockId, bool hasView = true)
    {
        // Scripts nest deeper than the call stack: what is still to be written waits here, texts and blocks in turn.
        var waiting = new Stack<(string? Text, string? Id)>();
        var written = new HashSet<string>();
        var parts = new List<(string? Text, string? Id)>();
        var xml = new StringBuilder();
        waiting.Push((null, blockId));
        while (waiting.TryPop(out (string? Text, string? Id) part))
        {
            if (part.Text != null)
            {
                xml.Append(part.Text);
                continue;
            }

            // A damaged project may hold a block that leads back to itself.
            if (part.Id == null || !blocks.TryGetValue(part.Id, out BlockSkeleton? block) || !written.Add(part.Id)) continue;
            parts.Clear();
            Write(block, hasView, parts);
            // Pushed last to first, so the parts are popped in order. With b below a, the output
            // is a's head and fields, the opening next tag, all of b, then the closing next tag
            // and a's end, because b's parts land above those still waiting.
            for (int i = parts.Count - 1; i >= 0; i--) waiting.Push(parts[i]);
        }

        return xml.ToString();
    }

    public XmlElement MutationToXML(Mutation mutation)
    {
        // Some files leave the name out, and others could hold one that XML does not allow.
        XmlElement dom = XmlUtil.CreateDom(XmlReader.IsName(mutation.tagName) ? mutation.tagName : "mutation", null, "");
        // hasnext is left out when null or empty, and a list only when null; proccode is written
        // even when null, as empty text.
        if (!string.IsNullOrEmpty(mutation.hasnext)) XmlUtil.SetAttribute(dom, "hasnext", mutation.hasnext);
        XmlUtil.SetAttribute(dom, "proccode", mutation.proccode ?? "");
        SetList("argumentnames", mutation.argumentnames);
        SetList("argumentids", mutation.argumentids);
        SetList("argumentdefaults", mutation.argumentdefaults);
        // Gives True or False with a capital, which bool.TryParse in MutationAdapter accepts.
        XmlUtil.SetAttribute(dom, "warp", mutation.warp.ToString());
        foreach (Mutation child in mutation.children) dom.AppendChild(MutationToXML(child));
        return dom;

        void SetList(string name, List<string?>? list)
        {
            if (list != null) XmlUtil.SetAttribute(dom, name, ProcedureUtils.ListToJsonString(list));
        }
    }

    /// <summary>False for scripts that the editor keeps out of sight, such as those that steer a lesson.</summary>
    public bool HasView(string blockId)
    {
        if (teacherMode) return true;
        if (!blocks.TryGetValue(blockId, out BlockSkeleton? block)) return true;
        // Only a procedure definition has a prototype; for other scripts the name tested here is
        // null.
        if (BlockworkStatics.MatchNameIgnoreRegex(PrototypeOf(block)?.mutation?.ProcedureName)) return false;
        // One such block anywhere along the next links hides the whole script; blocks inside
        // inputs are not looked at. The set ends the walk when the links form a loop.
        var seen = new HashSet<string>();
        while (block != null && seen.Add(block.id))
        {
            if (block.Opcode.Contains("magicblocks_", StringComparison.Ordinal) || block.Opcode == "procedures_next_study") return false;
            block = block.next == null ? null : blocks.GetValueOrDefault(block.next);
        }

        return true;
    }

    /// <summary>
    /// Each part has either a text, which goes out as it is, or an id, which BlockToXML resolves
    /// later, so this method never descends into inner blocks.
    /// </summary>
    private void Write(BlockSkeleton block, bool hasView, List<(string? Text, string? Id)> parts)
    {
        string tag = block.shadow ? "shadow" : "block";
        var head = new StringBuilder();
        head.Append($"<{tag} xml:space=\"preserve\" hasView=\"{hasView}\" id=\"{Attribute(block.id)}\" type=\"{Attribute(block.Opcode)}\"");
        if (block.topLevel) head.Append(FormattableString.Invariant($" x=\"{block.x}\" y=\"{block.y}\""));
        head.Append('>');
        if (block.comment != null) head.Append(block.comment.toXML());
        if (block.mutation != null) head.Append(MutationToXML(block.mutation).OuterXml);
        parts.Add((head.ToString(), null));

        foreach ((string name, Input input) in block.inputs)
        {
            // An empty input is left out, as ReadPart would skip it too. Branches are also written
            // as value, since ReadPart treats value and statement alike.
            if (input.block == null && input.shadow == null) continue;
            parts.Add(($"<value name = \"{Attribute(name)}\">", null));
            if (input.block != null) parts.Add((null, input.block));
            if (input.shadow != null && input.shadow != input.block) parts.Add((null, input.shadow));
            parts.Add(("</value>", null));
        }

        var tail = new StringBuilder();
        foreach ((string name, Field field) in block.fields)
        {
            tail.Append($"<field name=\"{Attribute(name)}\"");
            if (field.fieldId != null) tail.Append($" id=\"{Attribute(field.fieldId)}\"");
            string text = XmlEscape.xmlEscape(TextCode.Encode(field.fieldData));
            tail.Append($" variabletype=\"{Attribute(field.variableType)}\">{text}</field>");
        }

        parts.Add((tail.ToString(), null));
        if (block.next != null)
        {
            parts.Add(("<next>", null));
            parts.Add((null, block.next));
            parts.Add(("</next>", null));
        }

        parts.Add(($"</{tag}>", null));
    }

    /// <summary>
    /// Illegal characters are dropped before escaping. Null becomes empty text, so a plain field
    /// gets an empty variabletype, which ReadField turns back into null when there is no id.
    /// </summary>
    private static string Attribute(string? value) => XmlEscape.xmlEscape(TextCode.WithoutIllegalCharacters(value ?? ""));
}
