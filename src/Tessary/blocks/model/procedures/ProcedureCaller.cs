using System.Xml;

namespace Tessary.Blockwork;

/// <summary>The mutation of a block that calls a custom block.</summary>
internal sealed class ProcedureCaller(Block block) : ProcedureUtils(block)
{
    /// <summary>The shadows under blocks that undo is about to plug in again, by argument.</summary>
    private readonly Dictionary<string, XmlNode> coveredShadows = [];

    public override XmlElement MutationToDom(bool opt_generateShadows)
    {
        var mutation = XmlUtil.CreateDom("mutation");
        XmlUtil.SetAttribute(mutation, "proccode", ProcCode);
        XmlUtil.SetAttribute(mutation, "argumentids", ListToJsonString(argumentIds));
        XmlUtil.SetAttribute(mutation, "warp", Warp.ToString());
        return mutation;
    }

    public override void DomToMutation(XmlElement xmlElement, bool hasView)
    {
        this.hasView = hasView;
        ReadCode(xmlElement);
        generateShadows = XmlUtil.GetAttribute(xmlElement, "generateshadows");
        foreach (XmlNode covered in xmlElement.ChildNodes)
            if (covered.FirstChild is { } shadow)
                coveredShadows[XmlUtil.GetAttribute(covered, "name") ?? ""] = shadow;
        UpdateDisplay();
        coveredShadows.Clear();
    }

    /// <summary>For undo: an argument that comes back also gets back the value under what was plugged into it.</summary>
    public void AddCoveredShadows(XmlElement mutation)
    {
        foreach (var input in sourceBlock.inputList)
        {
            if (input.connection?.TargetBlock()?.IsShadow() != false || input.connection.GetShadowDom() is not { } shadow) continue;
            var value = XmlUtil.CreateDom("value", null, XmlUtil.mDocument.ImportNode(shadow, true));
            XmlUtil.SetAttribute(value, "name", input.name);
            mutation.AppendChild(value);
        }
    }

    protected override void PopulateArgument(char type, int index, Dictionary<string, SaveInfo> connectionMap, string id, Input input)
    {
        var shadow = connectionMap.GetValueOrDefault(id).shadow;
        var takesShadow = generateShadows != null && type != 'b';
        if (TryReattach(connectionMap, id, input))
        {
            if (takesShadow)
            {
                shadow ??= BuildShadowDom(type);
                BlockLog.Debug("setting shadow dom: " + shadow.OuterXml);
            }
            input.Socket.SetShadowDom(shadow);
        }
        else if (takesShadow) AttachShadow(input, type);
        else input.Socket.SetShadowDom(coveredShadows.GetValueOrDefault(id));
    }

    /// <summary>Puts the first value into the input of a number or a text.</summary>
    public void AttachShadow(Input input, char type)
    {
        if (type is not ('n' or 's')) return;
        var (shadow, field, value) = type == 'n' ? ("math_number", "NUM", "1") : ("text", "TEXT", "");
        PlugIn(NewArgumentBlock(shadow, field, value, "procedure attach shadow"), input);
    }

    /// <summary>The value that lies in an argument's input when nothing is plugged in.</summary>
    public static XmlElement BuildShadowDom(char type)
    {
        var field = XmlUtil.CreateDom("field", null, type == 'n' ? "1" : null);
        XmlUtil.SetAttribute(field, "name", type == 'n' ? "NUM" : "TEXT");
        var shadow = XmlUtil.CreateDom("shadow");
        XmlUtil.SetAttribute(shadow, "type", type == 'n' ? "math_number" : "text");
        shadow.AppendChild(field);
        return shadow;
    }
}
