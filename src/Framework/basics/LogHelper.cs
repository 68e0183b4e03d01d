using System.Globalization;
using System.Text;
using Engine;

namespace Tessary.Framework;

/// <summary>Collects lines for whoever wants to show or send them. It begins with <see cref="InitLogHelper"/>.</summary>
public static class LogHelper
{
    private static readonly StringBuilder logBuilder = new();

    /// <summary>Whether an error came since the lines were last read.</summary>
    public static bool HasError { get; set; }

    /// <summary>All lines so far; they are kept.</summary>
    public static string Log
    {
        get
        {
            lock (logBuilder)
            {
                HasError = false;
                return logBuilder.ToString();
            }
        }
    }

    public static void InitLogHelper()
    {
        EngineLog.Written -= OnLogCallbackHandler;
        EngineLog.Written += OnLogCallbackHandler;
    }

    public static void OnLogCallbackHandler(LogKind type, string condition, string? stackTrace)
    {
        // The lines are read in China, wherever they come from.
        string time = DateTime.UtcNow.AddHours(8).ToString("[yyyy-MM-dd_HH:mm:ss] ", CultureInfo.InvariantCulture);
        lock (logBuilder)
        {
            logBuilder.Append(time).AppendLine(condition);
            if (type != LogKind.Error) return;
            logBuilder.AppendLine(stackTrace);
            HasError = true;
        }
    }
}
