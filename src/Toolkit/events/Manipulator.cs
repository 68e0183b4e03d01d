namespace Toolkit;

/// <summary>A behaviour that can be put on any element: it registers its handlers there and takes them away again.</summary>
public abstract class Manipulator
{
    /// <summary>Null while the manipulator is on no element.</summary>
    public VisualElement? target { get; private set; }

    /// <summary>The target, for registering and for handlers: they run only while there is one.</summary>
    protected VisualElement attachedTarget => target ?? throw new InvalidOperationException("The manipulator is on no element.");

    protected abstract void RegisterCallbacksOnTarget();

    protected abstract void UnregisterCallbacksFromTarget();

    internal void AttachTo(VisualElement element)
    {
        target = element;
        RegisterCallbacksOnTarget();
    }

    internal void Detach()
    {
        UnregisterCallbacksFromTarget();
        target = null;
    }
}
