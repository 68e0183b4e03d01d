/*
 * Checks the microphone's ring buffer: samples go in through Write, newer ones overwrite the
 * oldest, and both reading methods must put them back in order.
 */
namespace Engine.Tests;

public class MicrophoneTests
{
    [Fact]
    public void Ring_keeps_what_was_heard_last()
    {
        using var microphone = new Microphone("test", 10, 0.8);
        var last = new float[3];
        microphone.Write([1, 2]);
        Assert.False(microphone.TryReadLast(last));
        microphone.Write([3, 4, 5, 6, 7, 8, 9, 10]);
        // 10 samples a second for 0.8 seconds give 8 places, and after 10 samples the next place
        // is 10 - 8 = 2.
        Assert.Equal((8, 2, 10L), (microphone.Length, microphone.Position, microphone.Written));
        Assert.True(microphone.TryReadLast(last));
        Assert.Equal([8, 9, 10], last);
        microphone.Read(7, last); // Over the end, into what is older.
        Assert.Equal([8, 9, 10], last);
        microphone.Read(2, last);
        Assert.Equal([3, 4, 5], last);
    }
}
