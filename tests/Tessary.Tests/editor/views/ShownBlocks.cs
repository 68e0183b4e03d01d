/*
 * Gives tests real block views without the whole editor. Static helpers compose block XML from the
 * inside out, and Add turns that XML into a block on the shared workspace, moves it and settles
 * the layout, so its bounds can be read at once. The workspace draws on Canvas, which lies in
 * Ui.Root and carries the zoom, and takes its variables from a test target that must outlive it.
 */
using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Tests.Blocks;
using Toolkit;

namespace Tessary.Tests.Editor;

/// <summary>Blocks with their views on a bare canvas that can be zoomed.</summary>
internal sealed class ShownBlocks : IDisposable
{
    private readonly TestTarget _target;

    /// <summary>
    /// The target gets a variable "score" and a list "things", to which the blocks' fields can
    /// refer.
    /// </summary>
    public ShownBlocks(Locale.LocaleLanguage language = Locale.LocaleLanguage.en, float zoom = 1, int width = 800, int height = 600)
    {
        _target = new(language);
        _target.Add("score");
        _target.Add("things", "list");
        Ui = new(width, height);
        Ui.Root.style.backgroundColor = SKColors.White;
        BlockViewFactory.Init(Ui.Root);
        Ui.Root.Add(Canvas);
        Canvas.scale = new Vector2(zoom);
        Workspace = new(Canvas, null, Ui.Root, _target.Workspace.DataBridge) { Language = language };
    }

    public WidgetUi Ui { get; }
    public VisualElement Canvas { get; } = new();
    public WorkspaceSVG Workspace { get; }

    public BlockSvg this[string id] => (BlockSvg)Workspace.GetBlockById(id)!;

    /// <summary>
    /// The inside goes in as it stands, so special characters in texts must already be escaped as
    /// XML.
    /// </summary>
    public static string Block(string type, string inside = "", string? id = null) =>
        $"<block type='{type}' id='{id ?? Uid.GenUid()}'>{inside}</block>";

    /// <summary>
    /// Works from the last block up: for A, B, C it puts C into B's next, then that into A's. The
    /// closing tag is cut off by its length, so all but the last must end with it. An empty list
    /// throws.
    /// </summary>
    public static string Stack(params string[] blocks) =>
        blocks.Reverse().Aggregate((below, block) => $"{block[..^"</block>".Length]}<next>{below}</next></block>");

    public static string Value(string name, string block) => $"<value name='{name}'>{block}</value>";

    public static string Mouth(string stack, string name = "SUBSTACK") => $"<statement name='{name}'>{stack}</statement>";

    public static string Shadow(string name, string type, string field, string text) =>
        Value(name, $"<shadow type='{type}'><field name='{field}'>{text}</field></shadow>");

    public static string Number(string name, string number) => Shadow(name, "math_number", "NUM", number);

    /// <summary>
    /// Takes just the first block of the XML; join several with Stack or add them one by one.
    /// </summary>
    public BlockSvg Add(string xml, float x = 20, float y = 20)
    {
        var block = (BlockSvg)Xml.DomToBlock(Xml.TextToDom($"<xml>{xml}</xml>").FirstChild!, Workspace);
        block.MoveBy(x, y);
        Ui.Panel.SettleLayout();
        return block;
    }

    /// <summary>
    /// Draws a frame first, so that changes since the last one are seen. The caller disposes of the
    /// bitmap.
    /// </summary>
    public SKBitmap Picture()
    {
        Ui.Step(1);
        return SKBitmap.Decode(ImageCodec.EncodePng(Ui.Loop.ReadPicture()));
    }

    public void Dispose()
    {
        Workspace.Dispose();
        Ui.Dispose();
        _target.Dispose();
    }
}
