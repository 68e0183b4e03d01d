using Toolkit;

namespace Tessary.Blockwork;

/// <summary>What a field shows while it is edited.</summary>
/// <param name="inputbox">Lies over the field.</param>
/// <param name="customEditor">Lies in the pop-up beside the block.</param>
internal sealed record EditorViewBundle(FieldInputBox? inputbox, VisualElement? customEditor = null);

internal partial class FieldView
{
    /// <summary>Prepares the parts of the editor, which the field then places. Null for a view that cannot be edited.</summary>
    public virtual EditorViewBundle? ShowEditor() => null;
}
