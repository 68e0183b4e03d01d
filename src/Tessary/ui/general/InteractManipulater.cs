/*
 * Turns interaction states into style classes on the target. StateChange runs the handler for a
 * state and then records it. The classes are independent, so hover and selected can be present
 * together while curStateType tells only the latest state.
 */
using Toolkit;

namespace Tessary.OpenUI;

/// <summary>Shows the states that it is given as style classes of its target.</summary>
internal class InteractManipulater : Manipulator
{
    public InteractType curStateType { get; private set; }

    public void StateChange(InteractType stateType)
    {
        switch (stateType)
        {
            // Lifts only the disable class; hover, pressed and selected stay until their own exit
            // states come.
            case InteractType.None: EnterToNormal(); break;
            case InteractType.Enter: EnterToHover(); break;
            case InteractType.Exit: ExitFromHover(); break;
            case InteractType.Press: EnterToPressed(); break;
            case InteractType.PointerUp: ExitFromPressed(); break;
            case InteractType.Focus: EnterToSelected(); break;
            case InteractType.Disable: EnterToDisable(); break;
            case InteractType.QuitFocus: ExitFromSelected(); break;
        }

        // States without a case, such as Click, are recorded too. Set last, so an overridden
        // handler can still read the state before.
        curStateType = stateType;
    }

    protected virtual void EnterToHover() => target?.AddToClassList(StaticFlag.HoverFlag);

    protected virtual void EnterToNormal() => target?.RemoveFromClassList(StaticFlag.DisableFlag);

    protected virtual void EnterToSelected() => target?.AddToClassList(StaticFlag.SelectedFlag);

    protected virtual void EnterToDisable() => target?.AddToClassList(StaticFlag.DisableFlag);

    protected virtual void EnterToPressed() => target?.AddToClassList(StaticFlag.PressedFlag);

    protected override void OnAttached() { }

    private void ExitFromHover() => target?.RemoveFromClassList(StaticFlag.HoverFlag);

    private void ExitFromPressed() => target?.RemoveFromClassList(StaticFlag.PressedFlag);

    private void ExitFromSelected() => target?.RemoveFromClassList(StaticFlag.SelectedFlag);
}
