namespace Tessary.Framework;

/// <summary>What commands, proxies and mediators share: their way to the facade.</summary>
public abstract class MornakNotifier : INotifier
{
    protected MornakFacade Facade { get; } = MornakFacade.Instance;

    public virtual void SendNotification(string notificationName, object? body = null, string? type = null) =>
        Facade.SendNotification(notificationName, body, type);
}

/// <summary>Serves one notification.</summary>
public abstract class MornakCommand : MornakNotifier, ICommand
{
    public virtual void Execute(INotification notification) => InternalLog.Trace("MornakCommand.Execute({0})", notification.Name);
}

/// <summary>Holds data under a name.</summary>
public abstract class MornakProxy : MornakNotifier, IProxy
{
    public virtual object? Data { get; set; }

    public abstract string ProxyName { get; }

    public virtual void OnRemove() { }

    public virtual void OnRegister() { }
}
