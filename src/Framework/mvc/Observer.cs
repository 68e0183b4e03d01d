/*
 * Pairs a callback with the context object that identifies it, so that a view can call the one and
 * search by the other.
 */
namespace Tessary.Framework;

/// <param name="notifyContext">By which it is found again for removal.</param>
public sealed class Observer(Action<INotification> notifyMethod, object notifyContext) : IObserver
{
    public Action<INotification> NotifyMethod { get; set; } = notifyMethod;

    public object NotifyContext { get; set; } = notifyContext;

    public void NotifyObserver(INotification notification) => NotifyMethod(notification);

    public bool CompareNotifyContext(object obj) => NotifyContext.Equals(obj);
}
