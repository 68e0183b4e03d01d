namespace Tessary.Blockwork;

/// <summary>What can be selected on a workspace: a block or a free comment.</summary>
internal interface IWorkspaceElement
{
    string Id { get; }

    /// <summary>Null once disposed.</summary>
    Workspace? Workspace { get; }

    bool IsDeletable();

    void SetDeletable(bool deletable);

    bool IsMovable();

    void SetMovable(bool movable);

    void UnSelect();
}
