using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A bar whose buttons come from the document. It has only those that its tool needs, and skips the others.</summary>
internal abstract class PaintToolbar : VisualElement
{
    public const string fillOutlineDisabledClass = "paint-tool-fill-outline__disabled";

    protected void OnClick(string button, Action clicked) => Q(button)?.AddManipulator(new ButtonManipulator(clicked));

    /// <summary>For a button that opens a pop-up beside itself.</summary>
    protected void OnClick(string button, Action<Rect>? clicked)
    {
        if (Q(button) is { } found) OnClick(button, () => clicked?.Invoke(found.GetWorldBoundingBox()));
    }

    protected void EnableButton(string button, bool enable)
    {
        if (Q(button) is not { } found) return;
        found.pickingMode = enable ? PickingMode.Position : PickingMode.Ignore;
        found.EnableInClassList(fillOutlineDisabledClass, !enable);
    }

    protected void SetCaption(string button, string text) => Q<Label>(button + "Label")?.text = text;
}
