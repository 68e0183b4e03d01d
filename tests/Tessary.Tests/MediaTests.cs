/*
 * Checks pictures, sounds, fonts, style sheets and documents by loading them through the program's
 * own loaders. The names come from the program itself: TextsInProgram reads the string literals
 * out of the compiled assembly, and the block, drum and instrument tables give the rest. Find then
 * decides whether a literal names a file and whether that file loads. A new literal in the program
 * is thus covered without a change here.
 */
using System.Globalization;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text;
using Engine;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Tests.Blocks;
using Tessary.VM;
using Toolkit;

namespace Tessary.Tests;

/// <summary>What the program looks up by name is there and can be used.</summary>
[Collection(EditorCollection.Name)]
public class MediaTests
{
    [Fact]
    public void Every_name_in_the_program_has_its_file()
    {
        // Names that end so are beginnings, to which the program adds a rest.
        var names = TextsInProgram().Where(text => text.Length > 0 && !"/-_".Contains(text[^1])).Distinct().ToList();
        // A name known to be in the program shows that the literals were really read; an empty
        // list would pass the next check.
        Assert.Contains("Icons/Blocks/rotate-left", names);

        // Find gives null for a text without a slash, with a space or with an unknown first
        // folder, and only false counts as a failure. For "builtins" and "json" the name is
        // compared with a dot added, so that "json/a" is not satisfied by "json/ab.json".
        Assert.DoesNotContain(names, name => Find(name) == false);
    }

    [Fact]
    public void Every_drum_and_note_has_its_sample()
    {
        var drums = MusicDrumInfo.GetDrumOptionsInitStruct(Locale.LocaleLanguage.en)
            .Select(drum => "drums/" + MusicDrumInfo.GetDrumFileName(drum.value!));
        var notes = MusicInstrumentInfo.instruments.SelectMany(item => item.samples.Select(note => $"instruments/{item.dirName}/{note}"));

        // A sample that fails to load gives null, which does not match the pattern either, so
        // missing and nearly empty sounds are both reported by name.
        Assert.DoesNotContain(drums.Concat(notes), name => AssetLoad.LoadMusic(name) is not { Seconds: > 0.05f });
    }

    [Fact]
    public void Icons_fit_their_blocks_and_are_sharp()
    {
        using var target = new TestTarget();
        // Icons are collected from a fresh block of every type, and one used by several blocks is
        // checked once.
        var icons = Tessary.Blockwork.Blocks.Instance.Types.SelectMany(type => target.New(type).inputList)
            .SelectMany(input => input.fieldRow)
            .OfType<FieldImage>().DistinctBy(icon => icon.src).ToList();
        Assert.Equal(6, icons.Count);

        foreach (var icon in icons)
        {
            var picture = AssetLoad.LoadTexture2D(icon.src)!;
            var (width, height) = icon.GetSize();
            // The proportions may differ by 0.02, and the picture needs two pixels for each unit
            // of width: an icon 24 wide needs a picture at least 48 wide.
            Assert.Equal(width / height, picture.Width / (double)picture.Height, 0.02);
            Assert.True(picture.Width >= 2 * width, icon.src);
        }
    }

    [Theory]
    [InlineData(VEStaticData.CIRCLE_256, 256)]
    [InlineData(VEStaticData.CIRCLE_40, 40)]
    [InlineData(VEStaticData.ANGLE_40, 40)]
    public void Shapes_that_are_cut_in_quarters_reach_all_edges(string name, int size)
    {
        var shape = AssetLoad.LoadTexture2D(name)!;
        Assert.Equal((size, size), (shape.Width, shape.Height));
        Assert.Equal(0, shape[0, 0].A);
        // The middle row and the middle column must be opaque from the second pixel to the last
        // but one. For size 40 these are pixels 1 to 38 along the lines at 20, so a shape with a
        // wide clear margin fails.
        for (int i = 1; i < size - 1; i++) Assert.Equal((255, 255), (shape[i, size / 2].A, shape[size / 2, i].A));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Fonts_have_every_character_that_is_met(bool bold)
    {
        // The gb2312 encoding is not among those .NET offers by itself, so GetEncoding below would
        // throw without this provider.
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        // Builds the byte pairs of the hanzi in GB 2312: high bytes 0xB0 to 0xF7 and low bytes
        // 0xA1 to 0xFE, which makes 72 * 94 = 6768 pairs.
        var hanzi = Enumerable.Range(0xB0, 0xF8 - 0xB0)
            .SelectMany(high => Enumerable.Range(0xA1, 94).Select(low => new[] { (byte)high, (byte)low }));
        var texts = TextsInProgram().Where(IsReadable)
            .Concat(Resources.Default.PathsIn("DefaultProject").Select(path => Resources.Default.LoadText(path) ?? ""))
            .Append(Encoding.GetEncoding("gb2312").GetString(hanzi.SelectMany(pair => pair).ToArray()))
            .Append("王玥 李喆 ♩♪♫♬♭♮♯ ←↑→↓↔↕↖↗↘↙ ×÷±≤≥≠√π° “”‘’……——《》 ½²³ éüñß 😀👍❤⭐🐱🚀🇨🇳");
        using var letters = new SKFont(FontLibrary.Shared.GetTypeface(null, bold));
        using var emoji = new SKFont(FontLibrary.Shared.GetTypeface("NotoColorEmoji"));

        // Runes are used because an emoji takes two chars, and half of it has no glyph. A
        // character passes if either the text font or the emoji font has it.
        var lacking = texts.SelectMany(text => text.EnumerateRunes()).Distinct()
            .Where(rune => !Rune.IsControl(rune) && !Rune.IsWhiteSpace(rune) && Rune.GetUnicodeCategory(rune) != UnicodeCategory.PrivateUse)
            .Where(rune => !letters.ContainsGlyph(rune.Value) && !emoji.ContainsGlyph(rune.Value));
        // Comparing with an empty string makes the failure show the lacking characters themselves.
        Assert.Equal("", string.Concat(lacking));
    }

    [Fact]
    public void Sheets_and_documents_are_free_of_faults()
    {
        List<string> faults = [];
        Action<LogKind, string, string?> listen = (kind, text, _) =>
        {
            // Other tests run at the same time.
            if (kind != LogKind.Info && (text.StartsWith("Styles/") || text.StartsWith("Documents/"))) faults.Add(text);
        };
        // The loaders report faults to the log and may still return a result, so the log is
        // listened to while everything is loaded, besides the checks for null.
        EngineLog.Written += listen;
        foreach (string path in Resources.Default.PathsIn("Styles"))
            Assert.NotNull(AssetLoad.LoadStyleSheet(Path.GetFileNameWithoutExtension(path)));
        foreach (string path in Resources.Default.PathsIn("Documents"))
            Assert.NotNull(AssetLoad.LoadDocument(Path.GetFileNameWithoutExtension(path)));
        EngineLog.Written -= listen;

        Assert.Empty(faults);
    }

    /// <summary>Null for a text that names no file.</summary>
    private static bool? Find(string name) => name.Split('/')[0] switch
    {
        _ when !name.Contains('/') || name.Contains(' ') => null,
        "Icons" => AssetLoad.LoadTexture2D(name) != null || AssetLoad.LoadSprites(name).Count > 0,
        "Music" => Resources.Default.LoadSound(name) != null,
        "Lotties" => LottieContent.Load(name) is { assets.Length: > 0 } animation && animation.assets.All(asset => asset.tex != null),
        "builtins" or "json" => Resources.Default.PathsIn(name.Split('/')[0]).Any(path => path.StartsWith(name + ".")),
        _ => null,
    };

    /// <summary>Tables of the compiler are kept as texts too.</summary>
    private static bool IsReadable(string text) => !text.Any(c => c < ' ' && c != '\n' && c != '\r' && c != '\t');

    private static IEnumerable<string> TextsInProgram()
    {
        using var file = new PEReader(File.OpenRead(typeof(Texts).Assembly.Location));
        var reader = file.GetMetadataReader();
        // Offset 0 of the heap holds the empty entry, so the walk starts at 1 and ends when the
        // next handle is nil. The file stays open until the caller has finished the enumeration.
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = reader.GetNextHandle(text))
            yield return reader.GetUserString(text);
    }
}
