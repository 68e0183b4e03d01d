/*
 * Maps notification names to command factories. The view holds one observer per registered name,
 * with this controller as its context, and that observer leads back to ExecuteCommand, which looks
 * up the factory and runs the command it makes.
 */
namespace Tessary.Framework;

public sealed class MornakController(IView view) : IController
{
    private readonly Dictionary<string, Func<ICommand>> _commands = [];

    public void RegisterCommand(string notificationName, Func<ICommand> commandFunc)
    {
        // Replacing a factory must not add a second observer, or the command would run twice.
        if (!HasCommand(notificationName)) view.RegisterObserver(notificationName, new Observer(ExecuteCommand, this));
        _commands[notificationName] = commandFunc;
    }

    public void ExecuteCommand(INotification notification)
    {
        if (!_commands.TryGetValue(notification.Name, out Func<ICommand>? make)) return;
        ICommand command = make();
        InternalLog.Debug("{0}({1})", command.GetType().Name, notification);
        command.Execute(notification);
    }

    public void RemoveCommand(string notificationName)
    {
        if (_commands.Remove(notificationName)) view.RemoveObserver(notificationName, this);
    }

    public bool HasCommand(string notificationName) => _commands.ContainsKey(notificationName);
}
