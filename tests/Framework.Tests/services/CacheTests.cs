/*
 * Checks the per-user, per-module caches that live as files in the user folder: the queue of
 * learning events and the typed settings. A second object with the same names stands for the next
 * start of the program, as it can know the data only from disk. The test class is created anew for
 * each test, so each gets its own TestApp.
 */
namespace Tessary.Framework.Tests;

public sealed class CacheTests : IDisposable
{
    private readonly TestApp _app = new();

    [Fact]
    public void Events_wait_in_their_order_until_the_next_start()
    {
        var queue = new LearningEventCacheUtil("7", "maths");
        // The third text looks like a date, and must come back letter for letter rather than
        // reformatted.
        foreach (string text in new[] { "A", "B", "2026-01-01T00:00:00Z" }) queue.PushNewData(text);
        queue.PopData();

        List<string> waiting = [];
        // Reading does not remove, so each round needs PopData to reach the next event; null ends
        // the loop.
        for (var again = new LearningEventCacheUtil("7", "maths"); again.GetNextData() is { } next; again.PopData()) waiting.Add(next);
        Assert.Equal(["B", "2026-01-01T00:00:00Z"], waiting);
    }

    [Fact]
    public void A_full_queue_drops_its_oldest_event()
    {
        // The write lands in the last slot, 10000, after which the write index wraps to 0. There
        // it meets the read index, which moves on to 1 and so gives up the oldest slot.
        var queue = new LearningEventCacheUtil("7", "maths") { NextWriteIndex = LearningEventCacheUtil.MaxCount };
        queue.PushNewData("last");
        Assert.Equal((1, 0, "last"), (queue.NextReadIndex, queue.NextWriteIndex, queue.GetString("i_10000")));
    }

    [Fact]
    public void Values_keep_their_types_and_a_damaged_file_does_not_stop_the_next()
    {
        var cache = new UserCacheUtil("7", "maths");
        // Unreadable content counts as empty, so later values can still be set. Asking for the
        // number as a string yields the default.
        cache.Save(UserCacheUtil.PrefsFile, "{ broken");
        cache.SetInt("level", 3);
        cache.SetBool("seen", true);
        Assert.Equal((3, "none", true), (cache.GetInt("level"), cache.GetString("level", "none"), cache.GetBool("seen")));
    }

    [Theory]
    [InlineData("..", "..", "x")]
    [InlineData("7", "../../up", "x")]
    [InlineData("7", "maths", "../../../x")]
    public void Names_do_not_lead_out_of_the_folder(string user, string module, string file)
    {
        new UserCacheUtil(user, module).Save(file, "{}");
        // Exactly one match means that the single save ended up below userdata, whatever dots the
        // names contained.
        Assert.Single(Directory.GetFiles(Path.Combine(_app.Files.UserFolder, "userdata"), "*x", SearchOption.AllDirectories));
    }

    public void Dispose() => _app.Dispose();
}
