/*
 * Turns the loading of a view and the answer of a popup into tasks that can be awaited. Both entry
 * points start the load, then ask their manager whether the view is complete: if so the task is
 * settled at once, otherwise view and task source are handed to the manager. The managers are
 * shared through ProgramState.
 */
using Tessary.Core;

namespace Tessary.Framework;

public static class UIPopupAsyncExtensions
{
    private static UIReferenceManager Views => ProgramState.Of<UIReferenceManager>();

    private static PopupTaskCompletionManager Popups => ProgramState.Of<PopupTaskCompletionManager>();

    public static ITaskCompletionManager[] GetManagers() => [Views, Popups];

    /// <summary>Loads the view; fails when its package or its component is missing.</summary>
    public static KxTask WaitForInitialization(this UIObject view)
    {
        var tcs = new KxTaskCompletionSource();
        view.StartLoad();
        if (Views.IsComplete(view)) Views.OnComplete(view, tcs);
        else Views.Add(view, tcs);
        return tcs.Task;
    }

    /// <summary>Shows the popup as soon as it is loaded, and gives its result when it has been hidden.</summary>
    public static KxTask<int> ShowModal(this UIPopup popup)
    {
        var tcs = new KxTaskCompletionSource<int>();
        popup.StartLoad();
        // For a popup that is already loaded, this check itself shows the window, then answers
        // false, so the task goes to the manager.
        if (Popups.IsComplete(popup)) Popups.OnComplete(popup, tcs);
        else Popups.Add(popup, tcs);
        return tcs.Task;
    }
}

public sealed class UIReferenceManager : TaskCompletionManager<UIObject>
{
    public override bool IsComplete(UIObject view) => !view.IsLoading;

    public override void OnComplete(UIObject view, KxTaskCompletionSource tcs)
    {
        if (view.Initialized) tcs.SetResult();
        else tcs.SetException(view.InitializeError());
    }
}

public sealed class PopupTaskCompletionManager : TaskCompletionManager<UIPopup, int>
{
    /// <summary>Also shows a popup that has become ready.</summary>
    public override bool IsComplete(UIPopup popup)
    {
        // No window and no load under way means that the load failed; OnComplete then turns that
        // into an exception.
        if (popup.Window is not { } window) return !popup.IsLoading;
        if (popup.wasShowPopup) return !window.isShowing;
        window.ShowModal();
        // A window not yet shown and one already hidden both have isShowing false; this flag tells
        // them apart.
        popup.wasShowPopup = true;
        return false;
    }

    public override void OnComplete(UIPopup popup, KxTaskCompletionSource<int> tcs)
    {
        // Cleared so that a later ShowModal shows the popup again instead of returning the old
        // result.
        popup.wasShowPopup = false;
        if (popup.Window is { } window) tcs.SetResult(window.result);
        else tcs.SetException(popup.InitializeError());
    }
}
