namespace Tessary.Framework.BehaviorTrees;

public interface IBTListener
{
    /// <summary>A node starts; not called again when it resumes.</summary>
    void OnPushNode(BTNode node);

    void OnPopNode(BTNode node);

    void OnNodeExecuted(BTNode node);

    void OnEnterTree(BehaviorTree tree);

    void OnLeaveTree(BehaviorTree tree);
}

/// <summary>Makes the nodes of a stored tree.</summary>
public interface INodeFactory
{
    /// <param name="typeName">The class's name without its namespace.</param>
    BTNode CreateNode(string typeName, int id, string name);
}

/// <summary>Marks the data that a host's nodes share.</summary>
public interface IBlackboard;
