/*
 * Ties an error to a node by its message prefix, as in "[7,Attack]: no target".
 */
namespace Tessary.Framework.BehaviorTrees;

public sealed class NodeException(BTNode node, string message) : Exception($"[{node.id},{node.name}]: {message}")
{
    public BTNode Node => node;
}
