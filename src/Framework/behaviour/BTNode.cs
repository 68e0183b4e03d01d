namespace Tessary.Framework.BehaviorTrees;

public enum BTNodeStatus { Invalid, Failure, Success, Pending }

public delegate void TraverseNodeDelegate(BTNode node, object? data);

/// <summary>A node of a behaviour tree. One that returns <see cref="BTNodeStatus.Pending"/> is resumed at the next tick.</summary>
public abstract class BTNode
{
    private IBTListener? _listener;

    public int id { get; set; }

    public string name { get; set; } = "BTNode";

    /// <summary>Free for users.</summary>
    public object? tag { get; set; }

    public BTNodeStatus Status { get; private set; }

    public BTNode? parent { get; internal set; }

    public virtual bool IsLeaf => true;

    public void SetListener(IBTListener? listener) => _listener = listener;

    public BTNodeStatus Execute()
    {
        if (!CanExecute()) return BTNodeStatus.Invalid;
        if (Status != BTNodeStatus.Pending)
        {
            _listener?.OnPushNode(this);
            OnEnter();
        }

        Status = OnExecute();
        _listener?.OnNodeExecuted(this);
        if (Status != BTNodeStatus.Pending)
        {
            OnExit();
            _listener?.OnPopNode(this);
        }

        return Status;
    }

    public void Reset()
    {
        Status = BTNodeStatus.Invalid;
        OnReset();
    }

    /// <summary>Calls the handler for this node and then for all below it.</summary>
    public abstract void Traverse(TraverseNodeDelegate handler, object? data = null);

    public virtual bool CanExecute() => true;

    /// <summary>For nodes with settings, in a stored tree.</summary>
    public virtual void LoadProperties(BytesReader reader) { }

    public virtual void SaveProperties(BytesWriter writer) { }

    protected virtual void OnReset() { }

    protected abstract BTNodeStatus OnExecute();

    /// <summary>It starts, rather than resumes.</summary>
    protected virtual void OnEnter() { }

    /// <summary>It has finished.</summary>
    protected virtual void OnExit() { }
}
