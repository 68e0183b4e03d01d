/*
 * Sends the editor's changes of state, named notifications and window requests to the host through
 * delegates that may be null. A change of state goes out first as a number, and some then also go
 * out under a name. Except for ShowWindow, the sending methods go through HostReport, which logs a
 * failing host callback instead of letting it stop the editor.
 */
using Tessary.Host;

namespace Tessary.Proxy;

public static partial class IDEProxy
{
    /// <summary>Changes of state that are sent to the host by number.</summary>
    public enum IDENotification
    {
        /// <summary>
        /// The host receives these as numbers, from ResultPass as 0 to ReadyWithoutDraft as 8, so
        /// reordering or inserting members changes what it is told.
        /// </summary>
        ResultPass,
        ResultFail,
        EnterFullScreen,
        ExitFullScreen,
        StartRunning,
        StopRunning,
        BlockDraggingStart,
        BlockDraggingStop,
        ReadyWithoutDraft,
    }

    public static Action<int>? HandleNotification { get; set; }

    public static Action<string, object?, string?>? SendNotificationProxy { get; set; }

    /// <summary>Shows a window of the host by name; its number comes back when the user has answered.</summary>
    public static Action<string, IReadOnlyList<object?>?, Action<int>>? ShowWindowAsyncProxy { get; set; }

    public static Action<string>? ShowToast { get; set; }

    public static Action? IDEClickStartListener { get; set; }

    public static void SendIDENotification(IDENotification notification)
    {
        HostReport.Send(() => HandleNotification?.Invoke((int)notification));
        switch (notification)
        {
            case IDENotification.EnterFullScreen:
                SendNotification("IDE_TOP_CONTAINER_STATUS", false);
                break;
            case IDENotification.ExitFullScreen:
                SendNotification("IDE_TOP_CONTAINER_STATUS", true);
                break;
            case IDENotification.StartRunning:
                // Sent separately from the save request, so a listener that throws does not keep
                // "IDE_SAVE" from going out.
                HostReport.Send(() => IDEClickStartListener?.Invoke());
                SendNotification("IDE_SAVE", "AutoSave");
                break;
            case IDENotification.ReadyWithoutDraft:
                SendNotification("IDE_SHOW_TASK");
                break;
        }
    }

    public static void SendNotification(string notificationName, object? body = null, string? type = null) =>
        HostReport.Send(() => SendNotificationProxy?.Invoke(notificationName, body, type));

    /// <summary>
    /// The view's name travels as the notification's type: NavigateBack sends "NAVIGATE" with type
    /// "NAVBack".
    /// </summary>
    public static void NavigateView(string viewName, IReadOnlyList<object?>? args) => SendNotification("NAVIGATE", args, viewName);

    public static void NavigateBack(IReadOnlyList<object?>? args) => NavigateView("NAVBack", args);

    public static void ShowWindow(string windowName, IReadOnlyList<object?>? args, Action<int> callback) =>
        ShowWindowAsyncProxy?.Invoke(windowName, args, callback);
}
