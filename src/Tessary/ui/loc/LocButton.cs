/*
 * Turns the events of a ButtonManipulator into a pressed look and callbacks for the owner. A press
 * adds the pressed class, and leaving, cancelling or releasing removes it before the matching
 * pointer callback runs. A completed press runs Click first and PointerUp after it, so click
 * callbacks still see the button in its pressed look.
 */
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
        manipulator = new ButtonManipulator
        {
            ClickCallBack = Click,
            OnTouchStartCallBack = PointerDown,
            OnTouchOutCallBack = PointerLeave,
            OnTouchUpCallBack = PointerUp,
        };
        AddManipulator(manipulator);
    }

    public LocButton(string text) : this() => SetText(text);

    public ButtonManipulator manipulator { get; }

    public Action<PointerEvent>? PointerDownCallBack { get; set; }

    public Action<PointerEvent>? PointerUpCallBack { get; set; }

    public Action<PointerEvent>? PointerLeaveCallBack { get; set; }

    public Action? ClickCallBack { get; set; }

    public Action<int>? ClickWithIndexCallBack { get; set; }

    /// <summary>For the owner, who gets it with each click.</summary>
    public int index { get; set; }

    /// <summary>
    /// Resolved at first use and then kept, which leaves a document time to add its own "Title"
    /// after construction; the text constructor settles it at once.
    /// </summary>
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
        // The index is read after ClickCallBack has run, so a change made there is what this
        // callback receives.
        ClickWithIndexCallBack?.Invoke(index);
    }

    private void PointerDown(PointerEvent e)
    {
        ShowPressed(true);
        PointerDownCallBack?.Invoke(e);
    }

    private void PointerLeave(PointerEvent e)
    {
        ShowPressed(false);
        PointerLeaveCallBack?.Invoke(e);
    }

    private void PointerUp(PointerEvent e)
    {
        ShowPressed(false);
        PointerUpCallBack?.Invoke(e);
    }

    private void ShowPressed(bool isPressed)
    {
        // Release removes the class named at that moment, so the name must stay the same from
        // press to release.
        if (!string.IsNullOrEmpty(_pressStyleClassName)) EnableInClassList(_pressStyleClassName, isPressed);
    }
}
