/*
 * Decides whether two connections may be joined, first as a general rule and then for a block
 * being dragged. CanConnectWithReason returns a code without changing anything, and
 * CheckConnection turns a refusal into an exception, which Connect relies on before it moves
 * blocks. IsConnectionAllowed starts from the same code and adds limits for snapping, handing
 * candidates of type PREVIOUS_STATEMENT to CanConnectToPrevious. The dragging rules also read the
 * shared list BlockworkStatics.draggingConnections.
 */
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

internal partial class Connection
{
    /// <summary>
    /// Zero means the pair fits. A new code needs its own arm in CheckConnection, or it is reported
    /// as an unknown failure.
    /// </summary>
    public const int CAN_CONNECT = 0;
    public const int REASON_SELF_CONNECTION = 1;
    public const int REASON_WRONG_TYPE = 2;
    public const int REASON_TARGET_NULL = 3;
    public const int REASON_CHECKS_FAILED = 4;
    public const int REASON_DIFFERENT_WORKSPACES = 5;
    public const int REASON_SHADOW_PARENT = 6;
    public const int REASON_CUSTOM_PROCEDURE = 7;

    /// <summary>CAN_CONNECT, or why not.</summary>
    public int CanConnectWithReason(Connection? target)
    {
        if (target == null) return REASON_TARGET_NULL;
        // Either side may ask: a PREVIOUS_STATEMENT asking about a NEXT_STATEMENT makes the
        // target's block the parent.
        var (superior, inferior) = IsSuperior() ? (this, target) : (target, this);
        var (parent, child) = (superior.sourceBlock, inferior.sourceBlock);
        // Tested before the types, so two connections of one block give 1 even if their types
        // don't match either.
        if (parent != null && parent == child) return REASON_SELF_CONNECTION;
        if (target.Type != OPPOSITE_TYPE[Type]) return REASON_WRONG_TYPE;
        // Without both blocks only the checks can decide, as the tests below read from parent and
        // child.
        if (parent == null || child == null) return CheckType(target) ? CAN_CONNECT : REASON_CHECKS_FAILED;
        if (parent.Workspace != child.Workspace) return REASON_DIFFERENT_WORKSPACES;
        // One shared entry is enough: "Number" fits a partner listing "Number" and "String", and a
        // null list fits everything.
        if (!CheckType(target)) return REASON_CHECKS_FAILED;
        // A shadow may hold another shadow, but not an ordinary block.
        if (parent.IsShadow() && !child.IsShadow()) return REASON_SHADOW_PARENT;

        var isDefinition = parent.realtype == PROCEDURES_DEFINITION_BLOCK_TYPE;
        var isPrototype = child.realtype == PROCEDURES_PROTOTYPE_BLOCK_TYPE;
        // The prototype input of a definition takes only a prototype, and a prototype goes only
        // under a definition. An ordinary reporter offered to that input therefore gives 7.
        return isDefinition && !isPrototype && parent.GetInput(PROTOTYPE_INPUT)?.connection == superior || isPrototype && !isDefinition
            ? REASON_CUSTOM_PROCEDURE
            : CAN_CONNECT;
    }

    private void CheckConnection(Connection? target)
    {
        var text = CanConnectWithReason(target) switch
        {
            CAN_CONNECT => null,
            REASON_SELF_CONNECTION => "Attempted to connect a block to itself.",
            REASON_WRONG_TYPE => "Attempt to connect incompatible types.",
            REASON_TARGET_NULL => "Target connection is null.",
            REASON_CHECKS_FAILED => $"Connection checks failed. {this} expected {Names(check)}, found {Names(target?.check)}",
            REASON_DIFFERENT_WORKSPACES => "Blocks not on same workspace.",
            REASON_SHADOW_PARENT => "Connecting non-shadow to shadow block.",
            REASON_CUSTOM_PROCEDURE => "Trying to replace a shadow on a custom procedure definition.",
            _ => "Unknown connection failure: this should never happen!",
        };
        // Connect calls this before it detaches anything, so a refused pair keeps its present
        // connections.
        if (text != null) throw new InvalidOperationException(text);

        static string Names(List<string>? check) => string.Join(", ", check ?? []);
    }

    /// <summary>Whether one offers what the other asks for.</summary>
    public bool CheckType(Connection otherConnection) =>
        check == null || otherConnection.check == null || check.Exists(otherConnection.check.Contains);

    /// <summary>Whether a dragged block may snap to the candidate with this connection.</summary>
    public bool IsConnectionAllowed(Connection candidate)
    {
        if (candidate.sourceBlock?.IsInsertionMarker() == true || CanConnectWithReason(candidate) != CAN_CONNECT) return false;
        var held = candidate.TargetBlock();
        switch (candidate.Type)
        {
            case PREVIOUS_STATEMENT:
                // Returns past the test at the end, so CanConnectToPrevious looks at
                // draggingConnections itself.
                return CanConnectToPrevious(candidate);
            case OUTPUT_VALUE: // a free reporter is never pulled in
                return false;
            case INPUT_VALUE:
                // Joining would push the held block out, so one that cannot be moved keeps its
                // place; a shadow gives way.
                if (held != null && !held.IsMovable() && !held.IsShadow()) return false;
                break;
            case NEXT_STATEMENT:
                var block = Owner;
                // An empty C-shaped block inside a stack would leave it open what the mouth should take.
                if (this == block.previousConnection && block.GetFirstStatementConnection() is { } mouth
                    && candidate.IsConnectedToNonInsertionMarker() && !mouth.IsConnectedToNonInsertionMarker())
                    return false;
                // Nothing can follow a cap block, nor a stack that ends in one.
                if (held is { nextConnection: not null } && !held.IsInsertionMarker() && !held.IsShadow()
                    && block.LastConnectionInStack() == null)
                    return false;
                break;
            default:
                throw new InvalidOperationException("Unknown connection type in isConnectionAllowed");
        }
        return !BlockworkStatics.draggingConnections.Contains(candidate);
    }

    /// <summary>Whether a dragged block may take the candidate's stack below it or into its mouth.</summary>
    public bool CanConnectToPrevious(Connection candidate)
    {
        // A connection that already holds a block takes no second stack while dragging.
        if (IsConnected() || BlockworkStatics.draggingConnections.Contains(candidate)) return false;
        var block = Owner;
        var mouth = block.GetFirstStatementConnection();
        // Only the lower edge and the first mouth qualify; a second mouth is refused here.
        if (this != block.nextConnection && this != mouth) return false;
        // The candidate may have a block above it: Connect_ then joins that block to this one's
        // previousConnection, which closes the gap.
        if (this == mouth && block.previousConnection != null) return true;
        // A stack inside another is taken only from the marker that stands for the dragged block.
        return candidate.TargetBlock() is not { } above || above.IsInsertionMarker() && above.GetPreviousBlock() == null;
    }
}
