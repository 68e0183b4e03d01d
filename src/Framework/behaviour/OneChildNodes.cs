/*
 * Nodes with a single place for a child: the root passes on its child's status, and the inverter
 * swaps Success and Failure but lets Pending and Invalid through.
 */
namespace Tessary.Framework.BehaviorTrees;

/// <summary>Has one place for a child; adding another replaces it.</summary>
public abstract class OneChildNode : ParentNode
{
    public BTNode? child { get; private set; }

    /// <summary>
    /// Stays 1 while the place is empty; GetChild then returns null, which ParentNode.Children
    /// filters out.
    /// </summary>
    public override int NumChild => 1;

    public override void AddChild(BTNode node) => (child, node.parent) = (node, this);

    public override void RemoveChild(BTNode node)
    {
        if (node == child) (child, node.parent) = (null, null);
    }

    public override BTNode? GetChild(int index) => child;

    /// <summary>
    /// Asks the child as well, so a node whose child can't run is refused before OnEnter and the
    /// listener's push.
    /// </summary>
    public override bool CanExecute() => child?.CanExecute() ?? false;

    protected override BTNodeStatus OnExecute() => child?.Execute() ?? BTNodeStatus.Invalid;
}

/// <summary>The root.</summary>
public class BehaviorTree : OneChildNode;

public abstract class DecoratorNode : OneChildNode;

[NodeDescription("非逻辑节点", "非逻辑节点对子节点返回的结果进行非操作。", "icon")]
public sealed class InverterNode : DecoratorNode
{
    protected override BTNodeStatus OnExecute() => base.OnExecute() switch
    {
        BTNodeStatus.Failure => BTNodeStatus.Success,
        BTNodeStatus.Success => BTNodeStatus.Failure,
        var other => other,
    };
}
