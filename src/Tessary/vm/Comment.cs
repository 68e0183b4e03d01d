using System.Globalization;
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>A comment in a workspace, free or attached to a block.</summary>
internal sealed class Comment
{
    public const int MIN_WIDTH = 20;
    public const int MIN_HEIGHT = 20;

    public string id;
    public string text;
    public int x;
    public int y;
    public int width;
    public int height;
    public bool minimized;

    /// <summary>Null or empty for a free comment.</summary>
    public string? blockId;

    /// <summary>What other programs store with the comment; null when nothing.</summary>
    public JObject? unknownKeys;

    public Comment(string? id, string text, int x, int y, int width, int height, bool minimized)
    {
        this.id = string.IsNullOrEmpty(id) ? Uid.GenUid() : id;
        this.text = text;
        this.x = x;
        this.y = y;
        this.width = Math.Max(width, MIN_WIDTH);
        this.height = Math.Max(height, MIN_HEIGHT);
        this.minimized = minimized;
    }

    /// <summary>A comment of its own, on another block or free.</summary>
    public Comment Copy(string? blockId) =>
        new(null, text, x, y, width, height, minimized) { blockId = blockId, unknownKeys = unknownKeys };

    public string toXML()
    {
        bool pinned = !string.IsNullOrEmpty(blockId);
        return string.Create(CultureInfo.InvariantCulture,
            $"<comment id = \"{XmlEscape.xmlEscape(id)}\" x = \"{x}\" y = \"{y}\" w=\"{width}\" h=\"{height}\" "
            + $"pinned=\"{pinned}\" minimized=\"{minimized}\">{XmlEscape.xmlEscape(TextCode.Encode(text))}</comment>");
    }
}
