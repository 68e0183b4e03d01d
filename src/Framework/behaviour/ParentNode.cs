/*
 * Common base of nodes with children, whose storage is left to subclasses. Traverse goes depth
 * first: the handler gets a node before its children, which follow in index order, with the same
 * data passed to each.
 */
namespace Tessary.Framework.BehaviorTrees;

public abstract class ParentNode : BTNode
{
    public override bool IsLeaf => false;

    public abstract int NumChild { get; }

    /// <summary>The children that are really there.</summary>
    internal IEnumerable<BTNode> Children => Enumerable.Range(0, NumChild).Select(GetChild).OfType<BTNode>();

    public abstract void AddChild(BTNode node);

    public abstract void RemoveChild(BTNode node);

    public abstract BTNode? GetChild(int index);

    public override void Traverse(TraverseNodeDelegate handler, object? data = null)
    {
        handler(this, data);
        foreach (BTNode child in Children) child.Traverse(handler, data);
    }
}
