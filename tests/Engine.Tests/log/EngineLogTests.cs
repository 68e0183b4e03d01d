/*
 * Checks that a log report survives a console that can't be written to, and that addresses lose
 * their secrets before they are logged. The first test swaps the error console of the whole
 * process for a writer that fails, and puts the real one back whatever happens.
 */
using System.Text;

namespace Engine.Tests;

public class EngineLogTests
{
    [Fact]
    public void Reports_reach_listeners_though_the_console_leads_to_a_full_disk()
    {
        using var log = new LogRecorder();
        var console = Console.Error;
        Console.SetError(new FullDisk());
        try
        {
            // Nothing here catches the IOException, so the test also fails if the log lets it out
            // to the caller.
            EngineLog.Error("on a full disk");
        }
        finally
        {
            Console.SetError(console);
        }

        Assert.Contains("on a full disk", log.Messages);
    }

    /// <summary>
    /// A query is cut down to "?…" and a name with password before the host is dropped, also where
    /// JSON has escaped the slashes once or twice. An "@" within the path stays, and so does a
    /// question mark that merely ends a sentence.
    /// </summary>
    [Theory]
    [InlineData("download https://a.test/x.sb3?sign=abc&t=1 failed", "download https://a.test/x.sb3?… failed")]
    [InlineData("""{"url":"HTTP://ann:pw@a.test/x@2?k=1","ok":1}""", """{"url":"HTTP://a.test/x@2?…","ok":1}""")]
    [InlineData("is https://a.test/x there?", "is https://a.test/x there?")]
    [InlineData("from //ann:pw@a.test/x?sign=abc", "from //a.test/x?…")]
    [InlineData("no file /home/http:/a.test/x?sign=abc", "no file /home/http:/a.test/x?…")]
    [InlineData("""{"url":"https:\/\/ann:pw@a.test\/x?k=1"}""", """{"url":"https:\/\/a.test\/x?…"}""")]
    [InlineData("""{"url":"\/\/ann:pw@a.test\/x?k=1"}""", """{"url":"\/\/a.test\/x?…"}""")]
    [InlineData("""{"text":"{\"url\":\"HTTPS:\\\/\\\/a.test\\\/x?k=1\"}"}""", """{"text":"{\"url\":\"HTTPS:\\\/\\\/a.test\\\/x?…"}"}""")]
    [InlineData("""no file C:\http:\/a.test\/x?sign=abc""", """no file C:\http:\/a.test\/x?…""")]
    public void Addresses_are_logged_without_their_secrets(string text, string logged) => Assert.Equal(logged, LogSecrets.Hide(text));

    private sealed class FullDisk : TextWriter
    {
        public override Encoding Encoding => Encoding.UTF8;

        /// <summary>
        /// The other Write methods of TextWriter end up in this one unless overridden, so failing
        /// here makes text of any form fail.
        /// </summary>
        public override void Write(char value) => throw new IOException("No space left on device");
    }
}
