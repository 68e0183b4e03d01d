/*
 * Leaves of a behaviour tree: a traversal visits just the node itself, and a function node runs
 * its delegate, refusing to execute when that is null.
 */
namespace Tessary.Framework.BehaviorTrees;

/// <summary>The base of leaves.</summary>
public abstract class ActionNode : BTNode
{
    public override void Traverse(TraverseNodeDelegate handler, object? data = null) => handler(this, data);
}

[NodeHidden]
public sealed class FunctionNode(Func<BTNodeStatus>? fn) : ActionNode
{
    public override bool CanExecute() => fn != null;

    protected override BTNodeStatus OnExecute() => fn?.Invoke() ?? BTNodeStatus.Invalid;
}
