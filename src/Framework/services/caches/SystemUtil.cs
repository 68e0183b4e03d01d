using System.Globalization;

namespace Tessary.Framework;

public static class SystemUtil
{
    public static DateTime GetLocalTime(DateTime utcTime) => DateTime.SpecifyKind(utcTime, DateTimeKind.Utc).ToLocalTime();

    /// <summary>Lets a changed time zone or language of the system take effect.</summary>
    public static void ClearCachedData()
    {
        CultureInfo.CurrentCulture.ClearCachedData();
        TimeZoneInfo.ClearCachedData();
    }
}
