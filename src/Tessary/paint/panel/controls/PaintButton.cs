using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A small button with an icon: undo, redo and the zoom.</summary>
internal sealed class PaintButton : VisualElement
{
    public PaintButton()
    {
        AddToClassList("paint-tool-item");
        AddManipulator(new ButtonManipulator(() => ClickCallBack?.Invoke()));
    }

    public Action? ClickCallBack { get; set; }

    public void SetEnable(bool enable)
    {
        pickingMode = enable ? PickingMode.Position : PickingMode.Ignore;
        EnableInClassList("paint-button__disabled", !enable);
    }
}
