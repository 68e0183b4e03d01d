/*
 * Turns the editor's block XML into BlockSkeleton objects, kept by id in blocks, or in
 * flyoutblocks for the palette. ReadAll drives the work: Read fills one block, ReadPart sorts its
 * child elements into fields, inputs, next and the like, and the elements of inner blocks are
 * gathered in a shared list instead of being read at once. ReadAll then moves that list to its
 * stack under the finished block's id and goes on until the stack is empty. Blocks link to each
 * other by id, so a block can name an inner one that is not read yet.
 */
using System.Globalization;
using System.Xml;
using Tessary.Blockwork;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>Reads the block XML of the editor.</summary>
internal sealed partial class Blocks
{
    /// <summary>Reads the element and all blocks in it, in place of those with the same ids. An element without id gets one.</summary>
    public BlockSkeleton CreateBlock(XmlElement blockDOM, bool isTopBlock, string? parent) =>
        ReadAll(blockDOM, isTopBlock, parent, fromPalette: false);

    /// <summary>Reads a block that is run from the palette; it belongs to no script.</summary>
    public BlockSkeleton CreateFlyoutBlock(XmlElement blockDOM, bool isTopBlock, string? parent) =>
        ReadAll(blockDOM, isTopBlock, parent, fromPalette: true);

    // Scripts nest deeper than the call stack, so blocks found inside wait in a list.
    private BlockSkeleton ReadAll(XmlElement blockDOM, bool isTopBlock, string? parent, bool fromPalette)
    {
        var waiting = new Stack<(XmlElement Dom, string? Parent)>();
        // Read fills this list and Enqueue empties it, so after each Read it holds the inner
        // elements of that one block.
        var nested = new List<XmlElement>();
        BlockSkeleton top = Read(blockDOM, isTopBlock, parent, fromPalette, nested);
        Enqueue(top.id);
        while (waiting.TryPop(out var next)) Enqueue(Read(next.Dom, false, next.Parent, fromPalette, nested).id);
        resetCache();
        return top;

        void Enqueue(string parentId)
        {
            // Pushed last to first, so the first inner block is popped first and blocks are read
            // in document order, each with what is inside it before its neighbour.
            for (int i = nested.Count - 1; i >= 0; i--) waiting.Push((nested[i], parentId));
            nested.Clear();
        }
    }

    private BlockSkeleton Read(XmlElement dom, bool isTopBlock, string? parent, bool fromPalette, List<XmlElement> nested)
    {
        Dictionary<string, BlockSkeleton> store = fromPalette ? flyoutblocks : blocks;
        string id = IdOf(dom);
        // A known id keeps its BlockSkeleton object, so whoever holds it sees the new inputs and
        // fields.
        BlockSkeleton block = store.GetValueOrDefault(id) ?? new BlockSkeleton();
        block.id = id;
        block.Opcode = XmlUtil.GetAttribute(dom, "type") ?? "";
        block.inputs = new();
        block.fields = new();
        block.next = null;
        block.parent = parent;
        block.topLevel = isTopBlock;
        block.shadow = IsNamed(dom, "shadow");
        block.x = fromPalette ? 0 : ReadPosition(dom, "x");
        block.y = fromPalette ? 0 : ReadPosition(dom, "y");
        // Must come before PlaceInScripts, because AddScript and RemoveFromScript look the block
        // up in blocks to set its topLevel.
        store[id] = block;
        if (!fromPalette) PlaceInScripts(block, dom);
        foreach (XmlNode child in dom.ChildNodes)
        {
            if (child is XmlElement element) ReadPart(block, element, nested);
        }

        return block;
    }

    /// <summary>
    /// AddScript leaves an id that is already listed at its turn, so reading a script again keeps
    /// the start order. A block that is top and has a parent, or is neither, is logged and stays in
    /// the store, but is no script.
    /// </summary>
    private void PlaceInScripts(BlockSkeleton block, XmlElement dom)
    {
        bool isTopBlock = block.topLevel;
        if (isTopBlock && block.parent == null)
        {
            AddScript(block.id);
            return;
        }

        if (isTopBlock || block.parent == null) ScriptLog.Warn($"some error when create {isTopBlock} {dom.OuterXml}");
        RemoveFromScript(block.id);
    }

    private static void ReadPart(BlockSkeleton block, XmlElement part, List<XmlElement> nested)
    {
        string name = string.Intern(XmlUtil.GetAttribute(part, "name") ?? "");
        switch (part.Name.ToLowerInvariant())
        {
            case "field":
                block.fields[name] = ReadField(part, name);
                break;
            case "comment":
                block.comment = ReadComment(part, block.id);
                break;
            case "value" or "statement":
                (XmlElement? inner, XmlElement? shadow) = BlocksIn(part);
                // A lone shadow s gives block s and shadow s; block b over shadow s gives b and s,
                // and both are read. With neither, the input is left out.
                if ((inner ?? shadow) is not { } first) break;
                nested.Add(first);
                if (shadow != null && shadow != first) nested.Add(shadow);
                block.inputs[name] = new Input(name, IdOf(first), shadow == null ? null : IdOf(shadow));
                break;
            case "next":
                (XmlElement? below, XmlElement? belowShadow) = BlocksIn(part);
                // An element without attributes is passed over before IdOf could give it an id, so
                // next stays null.
                if ((below ?? belowShadow) is not { HasAttributes: true } next) break;
                nested.Add(next);
                block.next = IdOf(next);
                break;
            case "mutation":
                block.mutation = MutationAdapter.MutatorTagToObject(part);
                break;
        }
    }

    private static Field ReadField(XmlElement dom, string name)
    {
        string text = dom.FirstChild is { } content ? XmlUtil.TextContent(content) : "";
        string? id = XmlUtil.GetAttribute(dom, "id");
        string? type = XmlUtil.GetAttribute(dom, "variabletype");
        // Plain fields are written with an empty type, which would make them scalar variables.
        return new Field(name, id, text, id == null && type == Variable.SCALAR_TYPE ? null : type);
    }

    /// <param name="blockId">Null for a free comment.</param>
    public static Comment ReadComment(XmlElement dom, string? blockId)
    {
        return new Comment(
            XmlUtil.GetAttribute(dom, "id"), XmlUtil.TextContent(dom), Whole("x"), Whole("y"), Whole("w"), Whole("h"),
            string.Equals(XmlUtil.GetAttribute(dom, "minimized"), "true", StringComparison.OrdinalIgnoreCase))
        {
            blockId = blockId,
        };

        int Whole(string name) =>
            int.TryParse(XmlUtil.GetAttribute(dom, name), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : 0;
    }

    /// <summary>The last block and the last shadow directly inside.</summary>
    private static (XmlElement? Block, XmlElement? Shadow) BlocksIn(XmlElement part)
    {
        XmlElement? block = null, shadow = null;
        foreach (XmlNode child in part.ChildNodes)
        {
            if (child is not XmlElement element) continue;
            if (IsNamed(element, "block")) block = element;
            else if (IsNamed(element, "shadow")) shadow = element;
        }

        return (block, shadow);
    }

    /// <summary>
    /// A generated id is written into the element, because ReadPart asks for it to link the block
    /// and Read asks again to store it; both must get the same one.
    /// </summary>
    private static string IdOf(XmlElement dom)
    {
        if (XmlUtil.GetAttribute(dom, "id") is { } id) return id;
        id = Uid.GenUid();
        dom.SetAttribute("id", id);
        return id;
    }

    /// <summary>
    /// The cast to long cuts the fraction toward zero, so 12.9 becomes 12 and -3.7 becomes -3. A
    /// missing or unreadable number gives 0.
    /// </summary>
    private static int ReadPosition(XmlElement dom, string name) =>
        double.TryParse(XmlUtil.GetAttribute(dom, name), NumberStyles.Float, CultureInfo.InvariantCulture, out double value)
            ? DataStruct.ConvertToInt((long)value)
            : 0;

    private static bool IsNamed(XmlElement dom, string name) => string.Equals(dom.Name, name, StringComparison.OrdinalIgnoreCase);
}
