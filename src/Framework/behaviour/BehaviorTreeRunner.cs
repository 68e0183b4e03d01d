namespace Tessary.Framework.BehaviorTrees;

/// <summary>Runs trees one at a time, each to its end; of those that wait, the last one pushed comes first.</summary>
public sealed class BehaviorTreeRunner
{
    private readonly Stack<BehaviorTree> _stack = [];
    private IBTListener? _listener;
    private BehaviorTree? _current;

    public int StackCount => _stack.Count;

    public void SetListener(IBTListener? listener) => _listener = listener;

    public void PushTree(BehaviorTree tree) => _stack.Push(tree);

    /// <summary>One tick.</summary>
    public void Update()
    {
        if (_current is null && _stack.TryPop(out _current))
        {
            Reset(_current);
            _listener?.OnEnterTree(_current);
        }

        if (_current?.Execute() != BTNodeStatus.Pending) Leave();
    }

    /// <summary>Abandons the running tree and those that wait.</summary>
    public void ClearStack()
    {
        if (_current != null) Reset(_current);
        Leave();
        _stack.Clear();
    }

    private void Reset(BehaviorTree tree) => tree.Traverse((node, _) =>
    {
        node.Reset();
        node.SetListener(_listener);
    });

    private void Leave()
    {
        if (_current is not { } tree) return;
        _current = null;
        _listener?.OnLeaveTree(tree);
    }
}
