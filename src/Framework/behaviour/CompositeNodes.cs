/*
 * Nodes with a list of children and three ways to run them. A sequence or selector remembers the
 * index of the child it has reached, so a pending child resumes at the next tick without rerunning
 * those before it. A parallel node ignores that index and goes through the whole list at each
 * tick. Exit and reset set the index back to 0.
 */
namespace Tessary.Framework.BehaviorTrees;

public abstract class CompositeNode : ParentNode
{
    private readonly List<BTNode> _children = [];
    private int _activeChildIndex;

    public override int NumChild => _children.Count;

    public override void AddChild(BTNode node)
    {
        _children.Add(node);
        node.parent = this;
    }

    public override void RemoveChild(BTNode node)
    {
        if (_children.Remove(node)) node.parent = null;
    }

    public override BTNode GetChild(int index) => _children[index];

    /// <summary>
    /// Without children the node doesn't start: Execute returns Invalid, with no call to OnEnter or
    /// the listener.
    /// </summary>
    public override bool CanExecute() => _children.Count > 0;

    protected override void OnExit() => _activeChildIndex = 0;

    protected override void OnReset() => _activeChildIndex = 0;

    /// <summary>Runs the children in turn while they return this status, beginning with the one that is pending.</summary>
    private protected BTNodeStatus ExecuteWhile(BTNodeStatus goesOn)
    {
        for (; _activeChildIndex < _children.Count; _activeChildIndex++)
        {
            BTNodeStatus status = _children[_activeChildIndex].Execute();
            // The index isn't advanced here. If a sequence's children return Success and then
            // Pending, it stays at 1 and the next tick begins there. Invalid also differs from
            // goesOn, so it ends the run too.
            if (status != goesOn) return status;
        }

        return goesOn;
    }
}

[NodeDescription(
    "序列节点", "选择节点按从上往下的顺序执行其子节点。类似AND逻辑，当其中一个子节点执行失败时，序列将停止执行并返回失败，如果所有子节点都执行成功,则返回成功。", "icon")]
public sealed class SequenceNode : CompositeNode
{
    protected override BTNodeStatus OnExecute() => ExecuteWhile(BTNodeStatus.Success);
}

[NodeDescription(
    "选择节点", "选择节点按从上往下的顺序执行其子节点。类似OR逻辑，当其中一个子节点执行成功时，选择节点将停止执行并返回成功，如果所有子节点运行失败,则返回失败。", "icon")]
public sealed class SelectorNode : CompositeNode
{
    protected override BTNodeStatus OnExecute() => ExecuteWhile(BTNodeStatus.Failure);
}

[NodeDescription("并行节点", "并行节点是同时并行的执行其子节点，然后根据所有子节点的状态决定本身的状态。返回逻辑可以设置为选择模式或序列模式。", "icon")]
public sealed class ParallelNode : CompositeNode
{
    /// <summary>Whether one child has to succeed, or all.</summary>
    public enum BehaviorMode { SelectorMode, SequenceMode }

    public BehaviorMode mode { get; set; }

    public override void LoadProperties(BytesReader reader) => mode = reader.ReadEnum<BehaviorMode>();

    public override void SaveProperties(BytesWriter writer) => writer.WriteEnum(mode);

    protected override BTNodeStatus OnExecute()
    {
        int successes = 0, pending = 0;
        for (int i = 0; i < NumChild; i++)
        {
            BTNode child = GetChild(i);
            // Status still holds the result of the previous tick, as Execute assigns it only after
            // OnExecute returns. While this node resumes, children that aren't pending keep their
            // result and don't run again; on a fresh start each child runs.
            bool hasFinished = Status == BTNodeStatus.Pending && child.Status != BTNodeStatus.Pending;
            BTNodeStatus status = hasFinished ? child.Status : child.Execute();
            if (status == BTNodeStatus.Success) successes++;
            if (status == BTNodeStatus.Pending) pending++;
        }

        // One pending child holds the result back, even if SelectorMode already has its success.
        if (pending > 0) return BTNodeStatus.Pending;
        int needed = mode switch
        {
            BehaviorMode.SelectorMode => 1,
            BehaviorMode.SequenceMode => NumChild,
            _ => throw new ArgumentOutOfRangeException(nameof(mode)),
        };
        // With two successes among three children, SelectorMode needs 1 and succeeds, while
        // SequenceMode needs 3 and fails.
        return successes >= needed ? BTNodeStatus.Success : BTNodeStatus.Failure;
    }
}
