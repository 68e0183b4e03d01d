/*
 * Pins the binary formats of the resource manifest, the scrambled bundles and the data tables.
 * Expected bytes are written out as hex or built by Record, then read by the framework and, for
 * rows and settings, written again and compared. Other tests feed in cut, circular or mismatched
 * data and check which exception or message comes back.
 */
using Tessary.Framework.Tables;
using Tessary.Packer;

namespace Tessary.Framework.Tests;

public sealed class FormatTests : IDisposable
{
    /// <summary>
    /// Numbers are little-endian, and strings and lists carry a 16-bit count in front. Eight bytes
    /// hold version 5, then comes one entry: "a.ab", 1, 2, the hash "FF" as two letters, size 3,
    /// one dependency "b.ab" and one file "a/X".
    /// </summary>
    private const string Manifest = "0500000000000000" + "0100" + "0400612E6162" + "01000000" + "02000000" + "020046" + "46" + "03000000"
        + "0100" + "0400622E6162" + "0100" + "0300612F58";

    private const string MapConfig = "09004D6170436F6E666967";
    /// <summary>
    /// Key 7, the text "A", an empty text and true, matching the pattern "i s s b" used for
    /// MapConfig below.
    /// </summary>
    private const string Row = "07000000" + "010041" + "0000" + "01";

    private readonly TestLoop _loop = new(8, 8);

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void Manifest_is_exact_to_the_byte()
    {
        var entry = new ResourceManifestFile
        {
            name = "a.ab", d = 1, d2 = 2, hash = "FF", size = 3, dependencies = ["b.ab"], files = ["a/X"],
        };
        Assert.Equal(Manifest, Convert.ToHexString(Package.ManifestOf(5, [entry])));

        // Bytes after the last entry are ignored.
        var read = new ResourceManifest(Convert.FromHexString(Manifest + "FFFF"));
        Assert.Equivalent(entry, read.GetManifestFile("a.ab"));
        // The lookup disregards case and extension, so "A/x.ab" finds the listed file "a/X" and
        // yields its bundle; a path that is not listed comes back unchanged.
        Assert.Equal((5, "a.ab", "Other.ab"), (read.version, read.GetABPath("A/x.ab"), read.GetABPath("Other.ab")));
    }

    [Fact]
    public void Cut_or_circular_manifest_is_refused()
    {
        byte[] whole = Convert.FromHexString(Manifest);
        // Tries each shorter prefix, from no bytes at all to one byte missing.
        for (int length = 0; length < whole.Length; length++)
            Assert.Throws<BytesReadException>(() => new ResourceManifest(whole[..length]));
        // The circle closes only if "B.ab" and "b.ab" count as the same name, so the check has to
        // ignore case.
        byte[] circle = Package.ManifestOf(
            1, [new() { name = "a.ab", dependencies = ["B.ab"] }, new() { name = "b.ab", dependencies = ["a.ab"] }]);
        Assert.Throws<InvalidDataException>(() => new ResourceManifest(circle));
    }

    [Fact]
    public void Scrambled_bundle_passes_the_hook_only_when_whole()
    {
        // One byte more than a block of 1024, so the second block and its own seed are covered
        // too.
        byte[] plain = [.. Enumerable.Range(0, 1025).Select(i => (byte)i)], scrambled = [.. plain];
        uint check = Utils.CRC32_Bytes(plain);
        // The first seed derives from the checksum of the plain bytes, which the hook receives as
        // its third argument; each further seed derives from the one before.
        int first = ResourceManifest.NextBlockSeed((int)(check % 1_000_003) + 7);
        Network.Channel.EncryptBytes(first, scrambled, 0, 1024);
        Network.Channel.EncryptBytes(ResourceManifest.NextBlockSeed(first), scrambled, 1024, 1);
        // The range makes a copy of the array, so this call cannot alter the bytes that the next
        // one needs.
        Assert.Null(ResourceModule.DescrambleAndCheck(scrambled[..^1], "a", check));
        Assert.Equal(plain, ResourceModule.DescrambleAndCheck(scrambled, "a", check));
    }

    /// <summary>
    /// Rows count from zero. In the first case the second row repeats key 7; in the second the
    /// count promises more rows than there are, so reading row 1 runs out of bytes. Only the start
    /// of the message is compared, since the rest may vary.
    /// </summary>
    [Theory]
    [InlineData("MapConfig", MapConfig + "02000000" + Row + Row, "TableData.Load Error. MapConfig : row=1,  ")]
    [InlineData("MapConfig", MapConfig + "FFFFFFFF" + Row, "TableData.Load Error. MapConfig : row=1,  ")]
    [InlineData("Achievement", MapConfig, "TableData.Load Error. MapConfig invalid table name: Achievement")]
    [InlineData("", "0000", "TableData.Load Error.type is null.")]
    [InlineData("A", "010041", "TableData.Load Error. invalid typename: A")]
    [InlineData("TrackSettings", "0D00547261636B53657474696E6773" + "01", "Load Static Table Error. TrackSettings, ")]
    public void Damaged_table_names_the_place(string name, string hex, string message) => Assert.StartsWith(
        message, Assert.Throws<InvalidDataException>(() => TableDataFactory.Load(name, Convert.FromHexString(hex))).Message);

    [Theory]
    [InlineData("I18N_zh_CN", "s s s")]
    [InlineData("MapConfig", "i s s b")]
    [InlineData("LevelPageConfig", "i s s s s")]
    [InlineData("LevelItemConfig", "i s s i i i i")]
    [InlineData("Achievement", "i i s s i s s s s s i")]
    public void Row_is_written_as_it_was_read(string table, string fields)
    {
        byte[] record = Record(fields);
        TableData row = TableDataFactory.CreateByName(table)!;
        row.Deserialize(new BytesReader(record));
        var writer = new BytesWriter(record.Length);
        row.Serialize(writer);
        Assert.Equal(record, writer.ToArray());
        // The key is the first field, whose value is its position 0, as text or as number
        // depending on the table.
        Assert.Equal(fields[0] == 's' ? "0" : 0, row.primaryKey);
    }

    [Fact]
    public void Settings_are_read_in_their_order()
    {
        byte[] record = Record("s s s s s s s s s s s b s s s s s s s s s s a a a");
        // The table name comes first, with its length 14 as two bytes. Loading fills static
        // members, so the values are read from the type itself.
        TableDataFactory.Load("GlobalSettings", [14, 0, .. "GlobalSettings"u8, .. record]);
        Assert.Equal(
            ("0", "10", true, "21", "24"),
            (GlobalSettings.AppName, GlobalSettings.T4LearningReportUrl, GlobalSettings.EnableGuestLogin, GlobalSettings.IMAppID,
                GlobalSettings.BusinessTypes.Single()));
        var writer = new BytesWriter(record.Length);
        GlobalSettings.Serialize(writer);
        Assert.Equal(record, writer.ToArray());
    }

    /// <summary>Each field holds its own position.</summary>
    private static byte[] Record(string fields)
    {
        var writer = new BytesWriter(256);
        foreach (var (index, kind) in fields.Split(' ').Index())
        {
            // There is no else here on purpose: an "a" writes the count 1 and then falls through
            // to the text below, giving a list with one string. At position 22 that is 0100 0200
            // 3232.
            if (kind == "a") writer.WriteUint16(1);
            if (kind == "i") writer.WriteInt32(index);
            else if (kind == "b") writer.WriteBool(true);
            else writer.WriteString($"{index}");
        }

        return writer.ToArray();
    }
}
