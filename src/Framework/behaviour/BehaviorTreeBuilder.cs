/*
 * Assembles a behaviour tree through chained calls, over a stack of open parents whose bottom
 * entry is the root. Sequence, Selector, Inverter and Parallel add a node to the parent on top and
 * then push it, so each needs its own End before Build. Leaves and spliced trees are added without
 * being pushed.
 */
namespace Tessary.Framework.BehaviorTrees;

/// <summary>Builds a tree in code. What is added goes into the parent that was opened last and not yet ended.</summary>
public sealed class BehaviorTreeBuilder
{
    private readonly Stack<ParentNode> _open = [];
    private readonly BehaviorTree _root;
    private int _lastId;

    public BehaviorTreeBuilder(string rootName) => _open.Push(_root = Named(new BehaviorTree(), rootName));

    /// <summary>
    /// Counts from 1; the constructor names the root first, so the root has id 1 and the next named
    /// node gets 2.
    /// </summary>
    public int GenerateId() => ++_lastId;

    public BehaviorTreeBuilder Do(string name, Func<BTNodeStatus>? fn) => Do(Named(new FunctionNode(fn), name));

    /// <summary>The node keeps its id.</summary>
    public BehaviorTreeBuilder Do(BTNode node)
    {
        _open.Peek().AddChild(node);
        return this;
    }

    public BehaviorTreeBuilder Condition(string name, Func<bool> fn) => Do(name, () => fn() ? BTNodeStatus.Success : BTNodeStatus.Failure);

    public BehaviorTreeBuilder Sequence(string name) => Open(new SequenceNode(), name);

    public BehaviorTreeBuilder Selector(string name) => Open(new SelectorNode(), name);

    public BehaviorTreeBuilder Inverter(string name) => Open(new InverterNode(), name);

    public BehaviorTreeBuilder Parallel(string name, ParallelNode.BehaviorMode mode_) => Open(new ParallelNode { mode = mode_ }, name);

    public BehaviorTreeBuilder Splice(BehaviorTree subTree) => Do(subTree);

    public BehaviorTreeBuilder End()
    {
        _open.Pop();
        return this;
    }

    /// <summary>
    /// A count of 1 means that only the root is open. A missing End leaves 2 or more, and one End
    /// too many leaves 0, which throws as well.
    /// </summary>
    public BehaviorTree Build() => _open.Count == 1
        ? _root
        : throw new InvalidOperationException("BehaviorTreeBuilder.Build() error, stack is still not empty,may don't call End().");

    private BehaviorTreeBuilder Open(ParentNode node, string name)
    {
        Do(Named(node, name));
        _open.Push(node);
        return this;
    }

    private T Named<T>(T node, string name) where T : BTNode
    {
        (node.id, node.name) = (GenerateId(), name);
        return node;
    }
}
