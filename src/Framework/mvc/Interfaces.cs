namespace Tessary.Framework;

// Proxies hold data, mediators drive views, commands run on notifications; all talk to each other by notifications only.

public interface INotification
{
    string Name { get; }

    object? Body { get; set; }

    string? Type { get; set; }
}

public interface INotifier
{
    /// <summary>It is delivered with the next frame's batch.</summary>
    void SendNotification(string notificationName, object? body = null, string? type = null);
}

public interface IObserver
{
    Action<INotification> NotifyMethod { set; }

    object NotifyContext { set; }

    void NotifyObserver(INotification notification);

    bool CompareNotifyContext(object obj);
}

public interface ICommand
{
    void Execute(INotification notification);
}

public interface IProxy
{
    string ProxyName { get; }

    object? Data { get; set; }

    void OnRegister();

    void OnRemove();
}

public interface IMediator
{
    string MediatorName { get; }

    UIComponent ViewComponent { get; set; }

    IReadOnlyList<string> ListNotificationInterests();

    /// <summary>The notification is reused afterwards: copy what you keep.</summary>
    void HandleNotification(INotification notification);

    void OnRegister(object?[]? args);

    void OnRemove();
}

public interface ICommandRegistry
{
    /// <param name="commandFunc">Makes a command for each notification of that name. It replaces the one before.</param>
    void RegisterCommand(string notificationName, Func<ICommand> commandFunc);

    void RemoveCommand(string notificationName);

    bool HasCommand(string notificationName);
}

public interface IController : ICommandRegistry
{
    void ExecuteCommand(INotification notification);
}

public interface IModel
{
    /// <summary>Replaces a proxy of the same name.</summary>
    void RegisterProxy(IProxy proxy);

    IProxy? RetrieveProxy(string proxyName);

    IProxy? RemoveProxy(string proxyName);

    bool HasProxy(string proxyName);
}

public interface IMediatorRegistry
{
    /// <exception cref="ArgumentException">One of that name is registered.</exception>
    void RegisterMediator(IMediator mediator, object?[]? args = null);

    IMediator? RetrieveMediator(string mediatorName);

    IMediator? RemoveMediator(string mediatorName);

    bool HasMediator(string mediatorName);

    void NotifyObservers(INotification notification);
}

public interface IView : IMediatorRegistry
{
    void RegisterObserver(string notificationName, IObserver observer);

    void RemoveObserver(string notificationName, object notifyContext);
}

public interface IFacade : IModel, ICommandRegistry, IMediatorRegistry;
