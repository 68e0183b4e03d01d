/*
 * Keeps a behaviour tree with two tables keyed by node id, one of nodes and one of editor
 * positions, and converts the tree to and from bytes. Load reads the root's name, position and
 * properties and then the children recursively; SaveNode writes in the same order, so the two must
 * change together. Saving follows the links between parents and children and takes only the
 * positions from the tables.
 */
namespace Tessary.Framework.BehaviorTrees;

/// <summary>Where a node lies in an editor.</summary>
public readonly record struct NodeOffset(float x, float y)
{
    public static readonly NodeOffset zero = default;
}

/// <summary>A tree with the places of its nodes, and its stored form.</summary>
public sealed class BehaviorTreeSource
{
    /// <summary>
    /// The root's id isn't stored: a new BehaviorTree has id 0 by default, which files it under
    /// this key.
    /// </summary>
    private const int RootId = 0;
    /// <summary>
    /// Bounds the recursion of LoadChildren, so that deeply nested data ends in an exception that
    /// can be caught rather than in a stack overflow.
    /// </summary>
    private const int MaxDepth = 500;

    private readonly Dictionary<int, BTNode> _nodes = [];
    private readonly Dictionary<int, NodeOffset> _offsets = [];

    private BehaviorTreeSource(string name, NodeOffset offset) => AddNode(tree = new BehaviorTree { name = name }, offset);

    public BehaviorTree tree { get; }

    public string Name => tree.name;

    public NodeOffset Offset => _offsets[RootId];

    public int MaxNodeId => _nodes.Keys.Max();

    public static BehaviorTreeSource CreateEmpty(string name) => new(name, NodeOffset.zero);

    public static BehaviorTreeSource Load(INodeFactory factory, BytesReader reader)
    {
        // Arguments are evaluated from left to right, so the name is read before the position, as
        // SaveNode wrote them.
        var source = new BehaviorTreeSource(reader.ReadString(), ReadOffset(reader));
        source.tree.LoadProperties(reader);
        source.LoadChildren(source.tree, factory, reader, depth: 0);
        return source;
    }

    public void Save(BytesWriter writer) => SaveNode(tree, writer);

    /// <summary>Only registers it: adding it to a parent is the caller's part.</summary>
    public void AddNode(BTNode node, NodeOffset pos)
    {
        // Add throws on an id that is already present, before the position is touched, so a stored
        // tree with a duplicate id fails to load.
        _nodes.Add(node.id, node);
        _offsets[node.id] = pos;
    }

    public BTNode GetNode(int id) => _nodes[id];

    public BTNode GetNode(int id, out NodeOffset offset)
    {
        offset = GetNodeOffset(id);
        return GetNode(id);
    }

    public NodeOffset GetNodeOffset(int id) => _offsets[id];

    public void SetNodePosition(int id, float x, float y) => _offsets[id] = new(x, y);

    /// <summary>Only forgets it: it stays in its parent. The root is never removed.</summary>
    public void RemoveNode(int id)
    {
        if (id == RootId) return;
        _nodes.Remove(id);
        _offsets.Remove(id);
    }

    private static NodeOffset ReadOffset(BytesReader reader) => new(reader.ReadFloat(), reader.ReadFloat());

    private void LoadChildren(ParentNode parent, INodeFactory factory, BytesReader reader, int depth)
    {
        if (depth > MaxDepth) throw new InvalidDataException("The tree is nested too deeply.");
        for (int count = reader.ReadInt16(); count > 0; count--)
        {
            var (id, typeName, name, offset) = (reader.ReadInt32(), reader.ReadString(), reader.ReadString(), ReadOffset(reader));
            BTNode node = factory.CreateNode(typeName, id, name);
            // No length precedes the properties: a node must read exactly the bytes that its
            // SaveProperties wrote, or all that follows is misread.
            node.LoadProperties(reader);
            parent.AddChild(node);
            AddNode(node, offset);
            if (node is ParentNode inner) LoadChildren(inner, factory, reader, depth + 1);
        }
    }

    private void SaveNode(BTNode node, BytesWriter writer)
    {
        // A node that is in the tree but has no entry in the table is saved at (0, 0).
        NodeOffset offset = _offsets.GetValueOrDefault(node.id);
        writer.WriteString(node.name);
        writer.WriteFloat(offset.x);
        writer.WriteFloat(offset.y);
        node.SaveProperties(writer);
        if (node is not ParentNode parent) return;
        // Counts the children that exist, not NumChild, which is 1 even for an empty OneChildNode.
        // Above 32767 the cast throws instead of wrapping to a negative count.
        writer.WriteInt16(checked((short)parent.Children.Count()));
        foreach (BTNode child in parent.Children)
        {
            writer.WriteInt32(child.id);
            writer.WriteString(child.GetType().Name);
            SaveNode(child, writer);
        }
    }
}
