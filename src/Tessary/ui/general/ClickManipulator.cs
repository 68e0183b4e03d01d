using Toolkit;

namespace Tessary.OpenUI;

/// <summary>Reports press, release and click, in this order. A press that ends outside the target clicks too.</summary>
internal sealed class ClickManipulator : PressManipulator
{
    public Action? OnPointerDownCallBack { get; set; }

    public Action? OnClickCallBack { get; set; }

    protected override void OnPressed(PointerDownEvent e) => OnPointerDownCallBack?.Invoke();

    protected override void OnLifted() => OnClickCallBack?.Invoke();
}
