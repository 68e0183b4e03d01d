/*
 * Gives widgets their style class and common sheet, with helpers for building them. Constructors
 * add parts and manipulators through AddPart and Attach, and AttachHover links a pointer's coming
 * and going to the hover class.
 */
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.OpenUI;

/// <summary>An element that brings the sheet of the general widgets.</summary>
internal abstract class GeneralWidget : VisualElement
{
    protected GeneralWidget(string className)
    {
        AddToClassList(className);
        this.AddStyleSheet(SceneState.Of<State>().Sheet);
    }

    public void HoverState(bool flag) => EnableInClassList(StaticFlag.HoverFlag, flag);

    public void PressedState(bool flag) => EnableInClassList(StaticFlag.PressedFlag, flag);

    /// <summary>
    /// Returns the part it was given, so a constructor can make, add and store it in one
    /// expression.
    /// </summary>
    protected static T AddPart<T>(VisualElement holder, T part, string name, string className) where T : VisualElement
    {
        part.name = name;
        part.AddToClassList(className);
        holder.Add(part);
        return part;
    }

    protected T Attach<T>(T manipulator) where T : Manipulator
    {
        AddManipulator(manipulator);
        return manipulator;
    }

    protected HoverManipulator AttachHover() =>
        Attach(new HoverManipulator { OnPointerEnterCallBack = () => HoverState(true), OnPointerLeaveCallBack = () => HoverState(false) });

    private sealed class State
    {
        /// <summary>
        /// Loaded once for each State, when that is created, and not at each reading.
        /// </summary>
        public StyleSheet? Sheet { get; } = AssetLoad.LoadStyleSheet("OpenUI");
    }
}
