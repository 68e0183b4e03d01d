using Engine;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A button of the block editor with a title and an icon. Documents may supply both, named "Title" and "Icon".</summary>
internal class LocButton : VisualElement
{
    private string? _pressStyleClassName;

    public LocButton()
    {
        cursor = CursorShape.Hand;
        AddManipulator(new ButtonManipulator(this));
    }

    public LocButton(string text) : this() => SetText(text);

    public Action<PointerEvent>? PointerDownCallBack { get; set; }

    public Action<PointerEvent>? PointerUpCallBack { get; set; }

    public Action<PointerEvent>? PointerLeaveCallBack { get; set; }

    public Action? ClickCallBack { get; set; }

    public Action<int>? ClickWithIndexCallBack { get; set; }

    /// <summary>For the owner, who gets it with each click.</summary>
    public int index { get; set; }

    public LocLabel Title => field ??= this.FindOrAddPart<LocLabel>("Title");

    public VisualElement Icon => field ??= this.FindOrAddPart<VisualElement>("Icon");

    public void SetText(string text) => Title.SetText(text);

    public void SetIcon(string path) => Icon.SetImage(AssetLoad.LoadSprite(path));

    /// <summary>The class that the button has while it is pressed.</summary>
    public void SetPressStyleClass(string name) => _pressStyleClassName = name;

    public void Show() => this.Display(true);

    public void Hide() => this.Display(false);

    protected virtual void Click()
    {
        ClickCallBack?.Invoke();
        ClickWithIndexCallBack?.Invoke(index);
    }

    private void ShowPressed(bool isPressed)
    {
        if (!string.IsNullOrEmpty(_pressStyleClassName)) EnableInClassList(_pressStyleClassName, isPressed);
    }

    /// <summary>Clicks when a pointer is pressed and released on the button without leaving it in between.</summary>
    private sealed class ButtonManipulator(LocButton button) : Manipulator
    {
        private int _pointer = PointerId.Invalid;

        protected override void OnAttached()
        {
            Listen<PointerDownEvent>(OnTouchStart);
            Listen<PointerLeaveEvent>(OnTouchOut);
            Listen<PointerCancelEvent>(OnTouchOut);
            Listen<PointerUpEvent>(OnTouchUp);
        }

        private void OnTouchStart(PointerDownEvent e)
        {
            e.StopPropagation();
            if (e.pointerType == PointerType.Mouse || e.button != 0) return;
            _pointer = e.pointerId;
            button.ShowPressed(true);
            button.PointerDownCallBack?.Invoke(e);
        }

        private void OnTouchOut(PointerEvent e)
        {
            e.StopPropagation();
            if (_pointer == PointerId.Invalid || e.pointerId != _pointer) return;
            _pointer = PointerId.Invalid;
            button.ShowPressed(false);
            button.PointerLeaveCallBack?.Invoke(e);
        }

        private void OnTouchUp(PointerUpEvent e)
        {
            e.StopPropagation();
            if (_pointer == PointerId.Invalid || e.pointerId != _pointer) return;
            _pointer = PointerId.Invalid;
            button.Click();
            button.ShowPressed(false);
            button.PointerUpCallBack?.Invoke(e);
        }
    }
}
