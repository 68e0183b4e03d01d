using System.Reflection;

namespace Tessary.Framework;

/// <summary>A view together with its mediators.</summary>
public class ViewComponent : IDisposable
{
    private readonly List<MornakMediator> _mediators = [];
    private readonly IFacade _facade;
    private Exception? _failure;

    public ViewComponent(IFacade facade, string viewName)
    {
        (_facade, Name) = (facade, viewName);
        Object = UIModule.GetObject(viewName);
        Object.onCreate += CreateMediators;
        if (Object.Component != null) CreateMediators(Object);
    }

    public string Name { get; }

    /// <summary>Null once disposed.</summary>
    public UIObject? Object { get; private set; }

    /// <summary>Registers a factory for every <see cref="ViewAttribute"/> on the mediators among the types.</summary>
    public static void InitializeMediatorFactories(IEnumerable<Type> typesToScan)
    {
        foreach (Type type in typesToScan.Where(type => type.IsAssignableTo(typeof(MornakMediator))))
        {
            foreach (ViewAttribute view in type.GetCustomAttributes<ViewAttribute>(inherit: false).OrderBy(view => view.Order))
            {
                InternalLog.Trace("Register {0}=>{1}", type.Name, view.Name);
                MornakMediator.RegisterFactory(view.Name, uiObject => CreateMediator(type, uiObject));
            }
        }
    }

    public KxTask WaitForInitialization() =>
        (Object ?? throw new ArgumentException($"ViewComponent '{Name}' is invalid")).WaitForInitialization();

    /// <exception cref="InvalidOperationException">One could not be made, so the view doesn't react.</exception>
    public void RegisterMediators(object?[]? args = null)
    {
        foreach (MornakMediator mediator in _mediators) _facade.RegisterMediator(mediator, args);
        if (_failure is not null) throw new InvalidOperationException($"{Name} has no mediator: {_failure.Message}", _failure);
    }

    public void RemoveMediators()
    {
        foreach (MornakMediator mediator in _mediators) _facade.RemoveMediator(mediator.MediatorName);
    }

    public virtual void Dispose()
    {
        if (Object is null) return;
        InternalLog.Trace("ViewComponent({0}) is disposed", Object.ViewName);
        Object.onCreate -= CreateMediators;
        UIModule.DisposeObject(Object);
        Object = null;
    }

    private static MornakMediator CreateMediator(Type type, UIObject uiObject)
    {
        var mediator = (MornakMediator)Activator.CreateInstance(type)!; // null only for nullable value types
        mediator.ViewComponent = uiObject.Component ?? throw new InvalidOperationException($"{uiObject.ViewName} is not loaded.");
        mediator.OnCreate();
        return mediator;
    }

    // Those of a component that was disposed have nothing left to drive, and would hold the new ones' names.
    private void CreateMediators(UIObject uiObject)
    {
        RemoveMediators();
        _mediators.Clear();
        _failure = null;
        try
        {
            MornakMediator.CreateMediators(_mediators, uiObject);
        }
        catch (Exception failure)
        {
            _failure = failure;
            throw;
        }
    }
}
