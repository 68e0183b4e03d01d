/*
 * Joins the model, view and controller behind one object and puts a queue in front of the view.
 * SendNotification only stores a pooled notification, and PostNotifications delivers the stored
 * ones later in the order of sending. SendNotificationImmediately and NotifyObservers reach the
 * observers before they return. Notifications made here are released after their delivery, so an
 * observer must copy whatever it wants to keep.
 */
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Where proxies, mediators and commands meet. Main thread only.</summary>
public sealed partial class MornakFacade : IFacade, INotifier
{
    public const string CMD_NAVIGATE = "NAVIGATE";
    public const string NAVBack = "NAVBack";
    public const string SHOW_HINT = "SHOW_HINT";

    private readonly MornakModel _model = new();
    private readonly MornakView _view = new();
    private readonly MornakController _controller;
    /// <summary>
    /// Collects what is sent. It changes places with _batch at a post, so both lists are reused.
    /// </summary>
    private List<MornakNotification> _queue = new(64);
    private List<MornakNotification> _batch = new(64);

    public MornakFacade() => _controller = new MornakController(_view);

    public static MornakFacade Instance => ProgramState.Of<MornakFacade>();

    /// <summary>Logs what is sent and registered.</summary>
    public bool EnableDebug { get; set; }

    public void RegisterProxy(IProxy proxy)
    {
        if (EnableDebug) InternalLog.Debug("RegisterProxy: {0}", proxy.ProxyName);
        _model.RegisterProxy(proxy);
    }

    public IProxy? RetrieveProxy(string proxyName) => _model.RetrieveProxy(proxyName);

    public IProxy? RemoveProxy(string proxyName) => _model.RemoveProxy(proxyName);

    public bool HasProxy(string proxyName) => _model.HasProxy(proxyName);

    public void RegisterCommand(string notificationName, Func<ICommand> commandFunc)
    {
        if (EnableDebug) InternalLog.Debug("RegisterCommand: {0}", notificationName);
        _controller.RegisterCommand(notificationName, commandFunc);
    }

    public void RemoveCommand(string notificationName) => _controller.RemoveCommand(notificationName);

    public bool HasCommand(string notificationName) => _controller.HasCommand(notificationName);

    public void RegisterMediator(IMediator mediator, object?[]? args = null) => _view.RegisterMediator(mediator, args);

    public IMediator? RetrieveMediator(string mediatorName) => _view.RetrieveMediator(mediatorName);

    public IMediator? RemoveMediator(string mediatorName) => _view.RemoveMediator(mediatorName);

    public bool HasMediator(string mediatorName) => _view.HasMediator(mediatorName);

    public void NotifyObservers(INotification notification) => _view.NotifyObservers(notification);

    public void SendNotification(string notificationName, object? body = null, string? type = null)
    {
        if (EnableDebug) InternalLog.Debug("SendNotification({0},{1},{2})", notificationName, body ?? "null", type ?? "null");
        _queue.Add(Acquire(notificationName, body, type));
    }

    public void SendNotificationImmediately(string notificationName, object? body = null, string? type = null)
    {
        if (EnableDebug) InternalLog.Debug("SendNotificationImm({0},{1},{2})", notificationName, body ?? "null", type ?? "null");
        // Overtakes whatever is still queued.
        Deliver(Acquire(notificationName, body, type));
    }

    /// <summary>Delivers what is queued, up to a count; the rest is dropped. What is sent meanwhile waits for the next call.</summary>
    public void PostNotifications(long maxCount)
    {
        if (_queue.Count == 0) return;
        // The batch still lists the notifications of the last post, which are used up. Emptied
        // before the swap, it can serve as the new queue.
        _batch.Clear();
        (_queue, _batch) = (_batch, _queue);
        // With 70 queued and a maxCount of 64, the warning counts 6 and the loop below ends after
        // index 63.
        if (_batch.Count > maxCount) InternalLog.Warn("{0} notifications of this frame are dropped.", _batch.Count - maxCount);
        for (int i = 0; i < _batch.Count && i < maxCount; i++) Deliver(_batch[i]);
    }

    /// <summary>
    /// The view's name travels as the type and the arguments as the body, so whoever handles
    /// CMD_NAVIGATE finds the target in Type.
    /// </summary>
    public void NavigateView(string viewName, object?[]? args = null) => SendNotification(CMD_NAVIGATE, args, viewName);

    /// <summary>
    /// NAVBack stands where a view's name would, so going back also arrives as CMD_NAVIGATE.
    /// </summary>
    public void NavigateBack(object?[]? args = null) => NavigateView(NAVBack, args);

    public void ShowHint(string message) => SendNotification(SHOW_HINT, message);

    /// <summary>
    /// Sets all three values together, so that a reused notification carries nothing over from its
    /// last use.
    /// </summary>
    private static MornakNotification Acquire(string name, object? body, string? type)
    {
        MornakNotification notification = ObjectPool<MornakNotification>.Acquire();
        (notification.Name, notification.Body, notification.Type) = (name, body, type);
        return notification;
    }

    private void Deliver(MornakNotification notification)
    {
        _view.NotifyObservers(notification);
        // Has to come after the observers, since releasing empties the notification.
        notification.Release();
    }
}
