using System.Numerics;
using System.Text;

namespace Tessary.Blockwork;

internal partial class Block
{
    protected const string CollapsedInput = "_TEMP_COLLAPSED_INPUT";

    /// <summary>Where a top block stands on the canvas.</summary>
    public Vector2<float> xy;

    /// <summary>The text of the block's comment, where the comment is no more than that.</summary>
    private string? commentText;

    public virtual string GetCommentText() => commentText ?? "";

    public virtual void SetCommentText(string? text)
    {
        if (text == commentText) return;
        var old = commentText;
        commentText = text;
        if (Events.IsEnabled()) Events.Fire(new EventsBlockChange(this, "comment", null, old, text ?? ""));
    }

    public virtual Vector2 GetRelativeToSurfaceXY() => xy;

    public virtual void MoveBy(float dx, float dy)
    {
        var moved = Events.IsEnabled() ? new EventsBlockMove(this) : null;
        xy.translate(dx, dy);
        if (moved == null) return;
        moved.RecordNew();
        Events.Fire(moved);
    }

    public override string ToString() => ToString(0, null);

    /// <summary>The block and what is in it as one line, such as "move 10 steps".</summary>
    /// <param name="opt_maxLength">0 for the whole text.</param>
    /// <param name="opt_emptyToken">Stands for what is missing; "?" by default.</param>
    public string ToString(int opt_maxLength, string? opt_emptyToken)
    {
        var line = new StringBuilder();
        var empty = opt_emptyToken ?? "?";
        if (collapsed && GetInput(CollapsedInput)?.fieldRow.FirstOrDefault() is { } label) line.Append(label.GetText());
        else
            foreach (var input in inputList)
            {
                foreach (var field in input.fieldRow)
                    line.Append(field is FieldDropdown && field.GetValueRaw() == null ? empty : field.GetText()).Append(' ');
                if (input.connection != null)
                    line.Append(input.connection.TargetBlock()?.ToString(opt_maxLength, opt_emptyToken) ?? empty).Append(' ');
            }
        var text = line.ToString().Trim();
        if (text == "") text = "???";
        return opt_maxLength > 0 && text.Length > opt_maxLength ? text[..opt_maxLength] : text;
    }

    /// <summary>Names the block in messages for developers.</summary>
    public string ToDevString() =>
        (string.IsNullOrEmpty(realtype) ? "Block" : $"\"{realtype}\" block") + (string.IsNullOrEmpty(Id) ? "" : $" (id=\"{Id}\")");
}
