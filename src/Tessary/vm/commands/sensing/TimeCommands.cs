/*
 * Reports the timer, parts of the date and the days since 2000. Read and DaysUntil take the moment
 * as a parameter and the commands pass in the clock's: local time for the parts of the date, UTC
 * for the count of days.
 */
namespace Tessary.VM;

[CodeInterpreter("sensing_timer")]
internal sealed class Sensing_Get_Timer : NumberCmdtor
{
    // Scripts may show the time, so it comes without the noise of single precision.
    protected override double Calculate(BlockSkeleton block, BlockUtility util) => Math.Round(util.Runtime.GetTimer(), 4);
}

[CodeInterpreter("sensing_resettimer")]
internal sealed class Sensing_Reset_Timer : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) => util.Runtime.ResetTimer();
}

[CodeInterpreter("sensing_current")]
internal sealed class Sensing_Current : ValueCmdtor
{
    /// <summary>
    /// The menu's choice is put in lower case once and kept on the block; a missing field becomes
    /// "" and so gives 0.
    /// </summary>
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) =>
        Read((string)(block.CommandData ??= block.GetFieldValue("CURRENTMENU")?.ToLowerInvariant() ?? ""), DateTime.Now);

    /// <summary>
    /// DayOfWeek counts Sunday as 0, whereas here Monday is 1 and Sunday 7. Unknown parts give 0.
    /// </summary>
    public static long Read(string part, DateTime now) => part.ToLowerInvariant() switch
    {
        "year" => now.Year,
        "month" => now.Month,
        "date" => now.Day,
        "dayofweek" => now.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)now.DayOfWeek,
        "hour" => now.Hour,
        "minute" => now.Minute,
        "second" => now.Second,
        _ => 0,
    };
}

[CodeInterpreter("sensing_dayssince2000")]
internal sealed class Sensing_Days_Since2000 : NumberCmdtor
{
    private static readonly DateTime DayOf2000 = new(2000, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    protected override double Calculate(BlockSkeleton block, BlockUtility util) => DaysUntil(DateTime.UtcNow);

    /// <summary>
    /// Fractions count: noon on 2 January 2000 gives 1.5. Subtracting dates ignores their kind, so
    /// a local time would shift the result by its offset.
    /// </summary>
    public static double DaysUntil(DateTime utcNow) => (utcNow - DayOf2000).TotalDays;
}
