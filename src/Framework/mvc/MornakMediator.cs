using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Names a view that the mediator drives.</summary>
public sealed class ViewAttribute(string name, int order = 0) : NamedAttribute(name, order);

/// <summary>Drives a view. It is made with the view, and registered each time the view is shown.</summary>
public abstract class MornakMediator : MornakNotifier, IMediator
{
    public static readonly IReadOnlyList<string> NoneNotificationInterests = [];

    public virtual UIComponent ViewComponent { get; set; } = null!; // set by the factory before OnCreate

    public abstract string MediatorName { get; }

    private static Dictionary<string, List<Func<UIObject, MornakMediator>>> Factories => ProgramState.Of<State>().Factories;

    /// <param name="mutex">It becomes the view's only factory.</param>
    public static void RegisterFactory(string viewName, Func<UIObject, MornakMediator> creator, bool mutex = false)
    {
        if (mutex || !Factories.ContainsKey(viewName)) Factories[viewName] = [];
        Factories[viewName].Add(creator);
    }

    public static void CreateMediators(List<MornakMediator> list, UIObject uiObject)
    {
        foreach (var create in Factories.GetValueOrDefault(uiObject.ViewName, [])) list.Add(create(uiObject));
    }

    /// <summary>The place to find the view's elements.</summary>
    public abstract void OnCreate();

    public virtual IReadOnlyList<string> ListNotificationInterests() => NoneNotificationInterests;

    public virtual void HandleNotification(INotification notification) { }

    public virtual void OnRegister(object?[]? args) { }

    public virtual void OnRemove() { }

    private sealed class State
    {
        public Dictionary<string, List<Func<UIObject, MornakMediator>>> Factories { get; } = [];
    }
}
