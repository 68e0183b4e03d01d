/*
 * Opens the editor on construction and fills it with stacks, which BuildStack puts into the
 * current workspace and AddStack follows with a frame.
 */
using System.Numerics;
using Tessary.Blockwork;

namespace Bench;

/// <summary>The open editor, to be filled with blocks.</summary>
internal sealed class EditorScene : OffscreenProgram
{
    private const string Move = "<block type='motion_movesteps'><value name='STEPS'><shadow type='math_number'/></value>";

    public EditorScene() => OpenEditor();

    public static BlockSvg BuildStack(int length, Vector2 place)
    {
        // Each block nests in the next of the one before it, so the end tags all come last: three
        // blocks give two next elements, one inside the other.
        string xml = string.Join("<next>", Enumerable.Repeat(Move, length)) + string.Join("</next>", Enumerable.Repeat("</block>", length));
        var stack = (BlockSvg)Xml.DomToBlock(Xml.TextToDom(xml)!, BlockworkStatics.currentWorkspace!);
        stack.MoveBy(place.X, place.Y);
        return stack;
    }

    public BlockSvg AddStack(int length, Vector2 place)
    {
        BlockSvg stack = BuildStack(length, place);
        RunFrame();
        return stack;
    }
}
