using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Goes to the view that the notification's type names, or back; its body is handed to the view's mediators.</summary>
public sealed class NavigateUICommand : MornakCommand
{
    public static string CurrentViewName => Navigator.CurrentViewName;

    private static ViewNavigator Navigator => ProgramState.Of<ViewNavigator>();

    public override void Execute(INotification notification)
    {
        object?[]? args = notification.Body is IReadOnlyList<object?> { Count: > 0 } list ? [.. list] : null;
        if (notification.Type == MornakFacade.NAVBack) Navigator.Back(args);
        else Navigator.GotoAsync(Facade, notification.Type ?? "", args).Coroutine();
    }
}

/// <summary>The app itself has nothing to do at its end; a host module may register a command in its place.</summary>
public sealed class ShutdownCommand : MornakCommand
{
    public override void Execute(INotification notification) { }
}
