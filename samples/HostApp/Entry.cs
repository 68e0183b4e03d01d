using Tessary.Framework;
using Tessary.Framework.Tables;

namespace Scripts.Hotfix;

/// <summary>The app finds this class by its name and calls its methods, in this order.</summary>
public static class Entry
{
    /// <summary>The place to register commands and proxies. Mediators are found by their attribute.</summary>
    public static void Initialize() => Classroom.Instance.Connect();

    public static int GetVersion() => 1;

    public static void Startup() => MornakFacade.Instance.NavigateView(ViewNavigator.MainView);

    /// <summary>Called for each table that a <see cref="TableLoader"/> loads.</summary>
    public static void LoadTable(string tableName, byte[] bytes) => TableDataFactory.Load(tableName, bytes);
}
