namespace Tessary.Framework;

/// <summary>Shows one view at a time and remembers the way back. Views that leave the screen stay loaded.</summary>
public sealed class ViewNavigator
{
    /// <summary>It is never gone back to.</summary>
    public const string LoadingView = "Loading.Common";

    /// <summary>There is no going back from it.</summary>
    public const string MainView = "Main.Main";

    private readonly Stack<ViewComponent> _stack = [];
    private ViewComponent? _current;

    public string CurrentViewName => _current?.Name ?? "";

    public bool CanBack => _stack.Count > 1 && _current is { Name: not (MainView or LoadingView) };

    /// <summary>
    /// Failures are logged. When the view can't be loaded, the one before stays; when a mediator fails, the view shows what it has.
    /// </summary>
    public async KxTask GotoAsync(MornakFacade facade, string viewName, object?[]? mediatorArgs = null)
    {
        try
        {
            ViewComponent view = await facade.RetrieveViewAsync(viewName);
            ViewComponent? last = _current;
            last?.RemoveMediators();
            _current = view;
            if (viewName != LoadingView && viewName != last?.Name) _stack.Push(view);
            try
            {
                view.RegisterMediators(mediatorArgs);
            }
            finally
            {
                // A mediator may have gone on to another view at once.
                if (_current == view) Show(view);
                if (last != _current) last?.Object?.RemoveFromStage();
            }
            if (viewName != LoadingView) AppModule.StartFailed = null;
        }
        catch (Exception failure)
        {
            Log.Fatal("UINavigator.GotoAsync({0}): {1}\n {2}", viewName, failure.Message, failure.StackTrace);
            AppModule.StartFailed?.Invoke();
        }
    }

    public void Back(object?[]? mediatorArgs = null)
    {
        if (!CanBack) return;
        ViewComponent last = _stack.Pop();
        last.RemoveMediators();
        _current = _stack.Peek();
        Show(_current);
        if (last != _current) last.Object?.RemoveFromStage();
        _current.RegisterMediators(mediatorArgs);
    }

    private static void Show(ViewComponent view)
    {
        view.Object?.Component?.style.opacity = 1;
        view.Object?.AddToStage(fullscreen: true);
    }
}
