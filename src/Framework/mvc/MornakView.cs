/*
 * Delivers notifications by name and keeps the mediators. A mediator is made an observer of each
 * name in its interest list, with itself as the context, and removal walks the list again to find
 * the observers by that context. ListNotificationInterests therefore has to give the same names
 * both times.
 */
namespace Tessary.Framework;

public sealed class MornakView : IView
{
    private readonly Dictionary<string, IMediator> _mediators = [];

    // An array is replaced, never changed: a delivery goes on with the observers that it began with.
    private readonly Dictionary<string, IObserver[]> _observers = [];

    public void RegisterObserver(string notificationName, IObserver observer) =>
        _observers[notificationName] = [.. ObserversOf(notificationName), observer];

    public void RemoveObserver(string notificationName, object notifyContext)
    {
        IObserver[] observers = ObserversOf(notificationName);
        int index = Array.FindIndex(observers, observer => observer.CompareNotifyContext(notifyContext));
        // Only the first match goes: [a, b, c] with index 1 becomes [a, c].
        if (index >= 0) _observers[notificationName] = [.. observers[..index], .. observers[(index + 1)..]];
    }

    public void NotifyObservers(INotification notification)
    {
        foreach (IObserver observer in ObserversOf(notification.Name)) observer.NotifyObserver(notification);
    }

    public void RegisterMediator(IMediator mediator, object?[]? args = null)
    {
        // Add throws if the name is taken, before any observer is registered, so a refused
        // mediator leaves nothing behind.
        _mediators.Add(mediator.MediatorName, mediator);
        var observer = new Observer(mediator.HandleNotification, mediator);
        foreach (string interest in mediator.ListNotificationInterests()) RegisterObserver(interest, observer);
        // Comes last, so that the mediator already hears what its own OnRegister sends
        // immediately.
        mediator.OnRegister(args);
    }

    public IMediator? RetrieveMediator(string mediatorName) => _mediators.GetValueOrDefault(mediatorName);

    public IMediator? RemoveMediator(string mediatorName)
    {
        if (!_mediators.Remove(mediatorName, out IMediator? mediator)) return null;
        foreach (string interest in mediator.ListNotificationInterests()) RemoveObserver(interest, mediator);
        mediator.OnRemove();
        return mediator;
    }

    public bool HasMediator(string mediatorName) => _mediators.ContainsKey(mediatorName);

    private IObserver[] ObserversOf(string name) => _observers.GetValueOrDefault(name, []);
}
