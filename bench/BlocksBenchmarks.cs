/*
 * Measures loading, relinking and editing of blocks on workspaces that each belong to a new sprite
 * of one scene. Setup writes the scripts as XML and parses them once. The load benchmark builds a
 * workspace of its own from that parsed tree, while the other two work on one filled workspace and
 * leave it ready for the next round.
 */
using System.Text;
using System.Xml;
using BenchmarkDotNet.Attributes;
using Tessary.Blockwork;
using Tessary.VM;
using Field = Tessary.Blockwork.Field;

namespace Bench;

/// <summary>
/// 5,000 blocks have to load in under 300 ms, and an edit with its events, up to the scripts as they run and are saved,
/// to take under 0.1 ms.
/// </summary>
[MemoryDiagnoser]
public class BlocksBenchmarks
{
    private const int Scripts = 125, BlocksEach = 20; // with their values 5,000 blocks

    private readonly ScriptScene _scene = new();
    private XmlNode _xml = null!;
    private WorkspaceSVG _workspace = null!;
    private Block _lower = null!, _upper = null!;
    private Field _number = null!;
    private int _count;

    [GlobalSetup]
    public void Setup()
    {
        var xml = new StringBuilder("<xml>");
        for (var script = 0; script < Scripts; script++)
        {
            for (var i = 0; i < BlocksEach; i++)
                xml.Append($"<block type='motion_movesteps' id='{script}-{i}'>")
                    .Append($"<value name='STEPS'><shadow type='math_number'><field name='NUM'>{i}</field></shadow></value><next>");
            // Inserting at the end is appending: the closing tags come 20 times, once for each
            // block still open.
            xml.Append("<block type='control_delete_this_clone'/>").Insert(xml.Length, "</next></block>", BlocksEach);
        }
        _xml = Xml.TextToDom(xml.Append("</xml>").ToString());
        _workspace = WorkspaceOfSprite();
        Xml.DomToWorkspace(_xml, _workspace);
        _upper = _workspace.GetBlockById("7-3")!;
        _lower = _workspace.GetBlockById("7-4")!;
        _number = _upper.GetInputTargetBlock("STEPS")!.GetField("NUM")!;
    }

    [Benchmark]
    public int Load5000Blocks()
    {
        using var workspace = WorkspaceOfSprite();
        using var quiet = Events.Off("load");
        return Xml.DomToWorkspace(_xml, workspace).Count;
    }

    private WorkspaceSVG WorkspaceOfSprite() => new(Options.Default(), new StageDataProvider(_scene.AddSprite(), _scene.Stage));

    [Benchmark]
    public void PartAndJoinTwoBlocks()
    {
        // Parting and joining in one round puts the link back, so the next round finds the two
        // blocks connected again.
        _lower.Unplug();
        _upper.nextConnection!.Connect(_lower.previousConnection!, false);
    }

    /// <summary>
    /// The value alternates between 1 and 2, so no call sets the number it set before.
    /// </summary>
    [Benchmark]
    public void ChangeANumber() => _number.SetValue((_count++ & 1) == 0 ? "1" : "2");
}
