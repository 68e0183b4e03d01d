/*
 * Gives a list its reusable cell: an icon and a label made on demand, touch callbacks that report
 * the cell's index, and two manipulators for interaction and hover. The constructor creates the
 * manipulators but leaves them detached until ActiveInteract or ActiveHover is called. Entering
 * and leaving with the pointer run through Hover and OutHover to ChangeByAction, which sets the
 * state of InteractManipulater. Subclasses override the empty hooks to react to selection and
 * dragging.
 */
using Engine;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.OpenUI;

/// <summary>An item of a <see cref="BaseListView"/>. Its icon and its label appear when they are first used.</summary>
[MarkupName("OpenUI.BaseListItem")]
internal class BaseListItem : GeneralWidget, IHoverState
{
    public BaseListItem() : base("base-list-view-item")
    {
        HoverManipulator = new HoverManipulator { OnPointerEnterCallBack = Hover, OnPointerLeaveCallBack = OutHover };
        // A virtual call from the constructor: an override runs before the constructor body of its
        // own class and can't rely on what is set there.
        BindEvent();
    }

    /// <summary>
    /// The callbacks read this at the moment of the event, so a cell reused for another row reports
    /// the new index after SetIndex, with no need to register again.
    /// </summary>
    public int index { get; private set; }

    /// <summary>
    /// The first read creates the part and adds it. The setter just stores its value: it neither
    /// attaches the new element nor removes the old one.
    /// </summary>
    public virtual VisualElement Icon { get => field ??= AddPart(this, new VisualElement(), "ItemIcon", "item-icon"); set; }

    public Label Label { get => field ??= AddPart(this, new Label(), "ItemLabel", "item-label"); set; }

    public InteractManipulater InteractManipulater { get; } = new();

    public HoverManipulator HoverManipulator { get; }

    /// <summary>Gets the index, the button and the count of clicks.</summary>
    public Action<int, int, int>? OnPointerDownCallBack { get; set; }

    public Action<int>? OnPointerUpCallBack { get; set; }

    public void SetIndex(int i) => index = i;

    public void SetText(string text) => Label.text = text;

    public void SetImage(Texture? texture) => Icon.SetFixedTexture(texture);

    public void ActiveInteract(bool flag) => Use(InteractManipulater, flag);

    public void ActiveHover(bool flag) => Use(HoverManipulator, flag);

    public virtual void ChangeByAction(InteractType state) => InteractManipulater.StateChange(state);

    public virtual void Hover() => ChangeByAction(InteractType.Enter);

    public virtual void OutHover() => ChangeByAction(InteractType.Exit);

    public virtual void Dispose() { }

    public virtual void Select() { }

    public virtual void Unselect() { }

    /// <summary>It has been picked up, or dropped.</summary>
    public virtual void Dragging(bool flag) { }

    protected virtual void BindEvent()
    {
        RegisterCallback<PointerDownEvent>(e =>
        {
            // Presses of the pointer type Mouse are passed over, here and on release.
            if (e.pointerType != PointerType.Mouse) OnPointerDownCallBack?.Invoke(index, e.button, e.clickCount);
        });
        RegisterCallback<PointerUpEvent>(e =>
        {
            if (e.pointerType != PointerType.Mouse) OnPointerUpCallBack?.Invoke(index);
        });
    }

    private void Use(Manipulator manipulator, bool isOn)
    {
        // The target tells whether the manipulator is attached, so repeated calls with the same
        // flag change nothing and never add it twice.
        if (isOn && manipulator.target is null) AddManipulator(manipulator);
        else if (!isOn && manipulator.target != null) RemoveManipulator(manipulator);
    }
}
