using System.Globalization;
using System.Xml;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>One change in the editor, which can be replayed forwards (redo) and backwards (undo).</summary>
internal abstract class EventsAbstract
{
    public string? BlockId { get; set; }

    /// <summary>The workspace that receives it.</summary>
    public string WorkspaceId { get; set; } = "";

    public string? Group { get; set; } = Events.group;

    public bool RecordUndo { get; set; } = Events.recordUndo;

    public string Type { get; set; } = "";

    public virtual JObject ToJson()
    {
        var json = new JObject { ["type"] = Type };
        if (!string.IsNullOrEmpty(Group)) json["group"] = Group;
        return json;
    }

    public virtual void FromJson(JObject json) => Group = json.GetString("group", null);

    /// <summary>Whether the event changes nothing.</summary>
    public virtual bool IsNull() => false;

    public virtual void Run(bool forward) { }

    public virtual string GetPrintStringForDebug() =>
        $"FireEvent type = {Type}, blockId = {BlockId}, workspaceId = {WorkspaceId}, group = {Group}";

    protected WorkspaceSVG? GetEventWorkspace()
    {
        var workspace = Workspace.GetById(WorkspaceId);
        if (workspace == null) BlockLog.Warn("Workspace is null. Event must have been generated from real Blockwork events.");
        return workspace as WorkspaceSVG;
    }

    protected static void Load(XmlElement xml, Workspace workspace)
    {
        var wrapper = xml.OwnerDocument.CreateElement("xml");
        wrapper.AppendChild(xml);
        Xml.DomToWorkspace(wrapper, workspace);
    }

    protected static XmlElement? ReadElement(JObject json, string key) =>
        json.GetString(key) is { Length: > 0 } text ? Xml.FirstElementOf(text) : null;

    protected static bool IsSamePlace(Vector2<float> a, Vector2<float> b)
    {
        const float roundingSquared = 9.9999994e-11f;
        var (dx, dy) = (a.x - b.x, a.y - b.y);
        return dx * dx + dy * dy < roundingSquared;
    }

    protected static string PointText(Vector2<float> point) =>
        string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(point.x)},{MathF.Round(point.y)}");

    protected static Vector2<float> ReadPoint(JObject json, string key)
    {
        var parts = json.GetString(key).Split(',');
        return parts.Length == 2 ? new(Number(parts[0]), Number(parts[1])) : default;

        static float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : 0;
    }
}
