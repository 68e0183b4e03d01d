using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Lets text fields lay a cover over the element it is on, which keeps presses from everything else.</summary>
internal sealed class StrongerTextInteractMaskManipulator : Manipulator
{
    private const string styleClassName = "stronger-textfield-interact-mask";

    private static VisualElement? _root;
    private static VisualElement? _mask;

    /// <summary>Does nothing while no element has the manipulator.</summary>
    public static void AddMaskLayer()
    {
        if (_root == null) return;
        if (_mask == null)
        {
            _mask = new VisualElement();
            _mask.AddToClassList(styleClassName);
            _mask.style.position = Position.Absolute;
            _mask.style.width = _root.layout.width;
            _mask.style.height = _root.layout.height;
        }
        _root.Add(_mask);
    }

    protected override void RegisterCallbacksOnTarget() => _root = target;

    protected override void UnregisterCallbacksFromTarget()
    {
        _mask?.RemoveFromHierarchy();
        _mask = _root = null;
    }
}
