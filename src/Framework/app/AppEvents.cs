namespace Tessary.Framework;

/// <summary>The names of the app's own notifications.</summary>
public static class AppEvents
{
    public const string APP_STARTUP = "APP_STARTUP";
    public const string APP_SHUTDOWN = "APP_SHUTDOWN";
    public const string APP_RESUME = "APP_RESUME";
    public const string APP_PAUSE = "APP_PAUSE";

    /// <summary>The body is a number from 0 to 100; the type, if any, the title.</summary>
    public const string UI_LOADING_PROGRESS = "UI_LOADING_PROGRESS";

    public const string UI_LOADING_TIPS = "UI_LOADING_TIPS";
    public const string UI_LOADING_TEXT = "UI_LOADING_TEXT";
}
