/*
 * Checks small helpers of the framework that need no test app: object pools, the singleton base,
 * translated text, cutting of strings, collected log lines and pictures loaded by address. The
 * nested Packet and Module record the hooks that the pool and the singleton call, so the tests can
 * compare how often and in what order they came.
 */
using Engine;
using Tessary.Core;
using Tessary.Framework;
using FrameworkLog = Tessary.Framework.LogHelper;

namespace Tessary.Tests.Framework;

public class FrameworkTests
{
    [Fact]
    public void Pooled_objects_come_back_in_turn_and_keep_their_number()
    {
        var pool = new ObjectPoolThreadSafe<Packet>();
        Packet first = pool.DoAcquire(), second = pool.DoAcquire();
        first.Release();
        first.Release(); // already back
        second.Release();
        // The object that has waited longest comes out first. Had the repeated Release queued the
        // first packet again, the next acquire would return it in place of the second.
        Assert.Same(first, pool.DoAcquire());
        Assert.Same(second, pool.DoAcquire());
        // The pool is empty by now, so the third acquire makes a new object with the next number,
        // while the reused ones keep theirs.
        Assert.Equal((1L, 2L, 3L), (first.instanceID, second.instanceID, pool.DoAcquire().instanceID));
        Assert.Equal((2, 1), (first.Uses, first.Returns));
    }

    [Fact]
    public void Pooled_objects_are_made_by_name()
    {
        var factory = new PooledObjectFactory<PooledObject, PacketAttribute>();
        // The string type carries no PacketAttribute and is passed over without an error.
        factory.RegisterTypes([typeof(Packet), typeof(string)]);
        PooledObject packet = factory.CreateInstance("packet");
        packet.Release();
        Assert.Same(packet, factory.CreateInstance("packet"));
        Assert.Throws<ArgumentException>(() => factory.CreateInstance("letter"));
    }

    [Fact]
    public void Single_object_is_told_once_of_its_beginning_and_end()
    {
        // Reading Instance already creates the object, so CreateInstance finds it and does not
        // call OnCreate again. The second DestroyInstance finds nothing to end.
        Module old = Module.Instance;
        Module.CreateInstance();
        Module.DestroyInstance();
        Module.DestroyInstance();
        Assert.Equal("created destroyed ", old.Story);
        Assert.NotSame(old, Module.Instance);
    }

    [Fact]
    public void Text_in_use_changes_with_the_language()
    {
        // A key without a text stands for itself. The object is fetched before the language is set
        // and must show the new text afterwards, so callers can keep it.
        I18N text = I18N.Str("framework.hello")!;
        Assert.Equal("framework.hello", text);
        I18N.InitLanguage("zh", [new("framework.hello", "你好，{0}")]);
        Assert.Equal("你好，Tess", text.Format("Tess"));
        Assert.Null(I18N.Str(""));
    }

    /// <summary>
    /// Start and length count UTF-16 units, of which the emoji fills two: a is at 0, the emoji at 1
    /// and 2, b at 3.
    /// </summary>
    [Theory]
    [InlineData("a😀b", 1, 2, "😀")]
    [InlineData("a😀b", 2, 2, "b")]   // begins inside the emoji
    [InlineData("a😀b", 0, 2, "ab")]  // the emoji has no room, the letter after it has
    [InlineData("a😀b", 0, 0, "")]
    public void Cut_text_holds_no_half_characters(string text, int start, int length, string expected) =>
        Assert.Equal(expected, StringUtil.UnicodeSafeSubstring(text, start, length));

    [Fact]
    public void Picture_in_a_text_counts_as_one_character()
    {
        const string Text = "a<sprite index=12>😀b";
        // The four are a, the sprite tag, the emoji and b. EmojisSubString counts the same way, so
        // two characters from position 1 are the whole tag and the whole emoji.
        Assert.Equal(4, StringUtil.EmojisStringLength(Text));
        Assert.Equal("<sprite index=12>😀", StringUtil.EmojisSubString(Text, 1, 2));
    }

    [Fact]
    public void Collected_lines_tell_of_errors()
    {
        FrameworkLog.OnLogCallbackHandler(LogKind.Info, "all is well", null);
        Assert.False(FrameworkLog.HasError);
        FrameworkLog.OnLogCallbackHandler(LogKind.Error, "broken", "in Main");
        Assert.True(FrameworkLog.HasError);
        Assert.Matches(@"all is well\r?\n\[.{19}\] broken\r?\nin Main", FrameworkLog.Log);
        // Reading Log has reset the flag, so a caller who needs both must ask HasError first.
        Assert.False(FrameworkLog.HasError);
    }

    [Fact]
    public async Task Picture_comes_from_an_address_or_not_at_all()
    {
        string icon = new Uri(Path.Combine(AssetFolder.Path, "Icons", "GUI", "circle-40.png")).AbsoluteUri;
        Assert.Equal(40, (await AssetLoad.LoadTextureByUrl(icon))?.Width);
        // A missing file and a file that is no picture both give null instead of an exception.
        Assert.Null(await AssetLoad.LoadTextureByUrl(icon + ".gone"));
        Assert.Null(await AssetLoad.LoadTextureByUrl(new Uri(Path.Combine(AssetFolder.Path, "CREDITS.md")).AbsoluteUri));
    }

    private sealed class PacketAttribute(string name) : NamedAttribute(name, 0);

    [Packet("packet")]
    private sealed class Packet : PooledObject
    {
        public int Uses { get; private set; }

        public int Returns { get; private set; }

        public override void OnCreate() => Uses++;

        public override void OnRelease() => Returns++;
    }

    private sealed class Module : Tessary.Framework.Singleton<Module>
    {
        public string Story { get; private set; } = "";

        protected override void OnCreate() => Story += "created ";

        protected override void OnDestory() => Story += "destroyed ";
    }
}
