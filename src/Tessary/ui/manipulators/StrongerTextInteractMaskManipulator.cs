using Tessary.Core;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Lets text fields lay a cover over the element it is on, which keeps presses from everything else.</summary>
internal sealed class StrongerTextInteractMaskManipulator(StrongerTextInteractMaskManipulator.ConditionalFilter? filter = null)
    : Manipulator
{
    private const string styleClassName = "stronger-textfield-interact-mask";

    public delegate bool ConditionalFilter(PointerUpEvent e);

    /// <summary>Kept for its owner; the cover takes every press.</summary>
    public ConditionalFilter? Filter => filter;

    /// <summary>Does nothing while no element has the manipulator.</summary>
    public static void AddMaskLayer()
    {
        if (Now.root is not { } root) return;
        if (Now.mask == null)
        {
            Now.mask = new VisualElement();
            Now.mask.AddToClassList(styleClassName);
            Now.mask.style.position = Position.Absolute;
            Now.mask.style.width = root.layout.width;
            Now.mask.style.height = root.layout.height;
        }
        root.Add(Now.mask);
    }

    protected override void OnAttached() => Now.root = target;

    protected override void OnDetaching()
    {
        Now.mask?.RemoveFromHierarchy();
        Now.mask = Now.root = null;
    }

    private static State Now => SceneState.Of<State>();

    private sealed class State
    {
        public VisualElement? root;
        public VisualElement? mask;
    }
}
