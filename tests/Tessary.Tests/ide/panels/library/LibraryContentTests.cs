/*
 * Goes through the library that ships with the program and checks each entry by measuring it:
 * sprites, costumes and backdrops for size and centring, drawings for needless groups, sounds for
 * loudness. Pictures and sounds are really loaded, from local resources. All lists the entries of
 * a kind and AssertIsCentred measures what a sprite wears at the moment, so a costume must be put
 * on before the call. Failure messages name the entry, as one test covers many.
 */
using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Host;
using Tessary.IDEGUI;
using Tessary.Scenes;
using Tessary.SvgEngine;
using Tessary.SvgEngine.SimpleSvg;
using Tessary.Tests.Blocks;
using Tessary.VM;

namespace Tessary.Tests.Ide;

/// <summary>Every entry of the shipped library, added without a network.</summary>
[Collection(EditorCollection.Name)]
public sealed class LibraryContentTests
{
    [Fact]
    public void Every_sprite_arrives_whole_in_a_size_that_suits_the_stage_and_turns_about_its_middle()
    {
        using var program = new TestProgram();
        foreach (RoleInfo entry in All(RoleType.Sprites))
        {
            var record = JObject.Parse(entry.Json);
            var adding = ProjectLoader.LoadProjectSb2(record, program.Context);
            program.Until(() => adding.IsCompleted, frames: 0);
            var sprite = program[entry.Name];
            Assert.Equal(
                (record.GetJsonArray("costumes").Count, record.GetJsonArray("sounds").Count),
                (sprite.CostumeCount, sprite.SoundCount));
            AssertIsCentred(sprite, entry.Name, 30, 240);
            // Removed once measured, so that the sprites do not pile up in the program.
            program.Targets.Remove(sprite);
        }
    }

    /// <summary>
    /// The larger side counts, with 2 of tolerance: costumes may measure 28 to 242, while a
    /// backdrop has to be 480 wide, give or take 2.
    /// </summary>
    [Theory]
    [InlineData(false, 30, 240)]
    [InlineData(true, 480, 480)]
    public void Every_costume_and_backdrop_lies_in_the_middle(bool isBackdrop, int smallest, int largest)
    {
        using var program = new TestProgram();
        using var files = new WebRequestHelper("", program.Context.storage.localHelper);
        RenderedTarget tess = program["Tess"];
        // AssertIsCentred measures from the middle of the stage, so the sprite has to stand
        // exactly there.
        tess.setXY(0, 0, force: true);
        var loads = All(isBackdrop ? RoleType.Backdrops : RoleType.Costumes).ToDictionary(
            entry => entry.Name, entry => (Entry: entry, Picture: files.RequestImage(entry.Md5(0), default)));
        // The loads are all started above and awaited together, so none waits for the one before
        // it.
        program.Until(() => loads.Values.All(load => load.Picture.IsCompleted));
        foreach (var (entry, loading) in loads.Values)
        {
            program.Targets.AddCostumeToCurrentTarget(FlatBuffersTranslater.TranslateToCostumeData(
                entry, loading.GetAwaiter().GetResult(), files.GetFromCache(entry.Md5(0)), isBackdrop));
            AssertIsCentred(tess, entry.Name, smallest, largest);
        }
    }

    [Fact]
    public void One_press_on_ungroup_frees_the_parts_of_any_drawing()
    {
        foreach (string path in Resources.Default.PathsIn("Library").Where(path => path.EndsWith(".svg")))
        {
            SvgNode drawing = SVGBase.getFromString(Resources.Default.LoadText(path, ResourceKind.Any)!)!.ToSvgNode();
            // The pattern matches a drawing whose only child has a group as its only child.
            // Ungrouping that once would yield just another group.
            Assert.False(drawing.children is [{ children: [{ IsGroup: true }] }], path);
        }
    }

    [Fact]
    public void No_sound_is_silent_clipped_or_much_louder_than_the_rest()
    {
        foreach (RoleInfo entry in All(RoleType.Sounds))
        {
            float[] samples = AudioClip.Decode(Resources.Default.LoadBytes("Library/" + entry.Md5(0))!, entry.Name)!.Data;
            const int window = 22050 / 5; // the ear adds up over a fifth of a second
            // The mean square of the loudest window in decibels: a steady 0.1 gives 0.01, or -20
            // dB, and passes, while a steady 0.5 gives about -6 dB and fails. A shorter last part
            // is still divided by the full window and so counts as quieter.
            double loudest = 10 * Math.Log10(samples.Chunk(window).Max(part => part.Sum(sample => sample * sample)) / window);
            Assert.True(loudest is > -27 and < -14 && samples.Max(Math.Abs) < 0.95, $"{entry.Name}: {loudest} dB");
        }
    }

    private static IEnumerable<RoleInfo> All(RoleType type)
    {
        RoleInfos all = DataMaterials.ParseMaterials(Resources.Default.LoadText($"Data/{DataMaterials.KindOf(type)}s")!, type);
        // Without this an empty list would let the tests pass with nothing checked.
        Assert.True(all.InfosLength >= 30);
        return Enumerable.Range(0, all.InfosLength).Select(all.Infos);
    }

    /// <summary>The costumes of one sprite share a frame, so a single one may be a little off.</summary>
    private static void AssertIsCentred(RenderedTarget sprite, string name, int smallest, int largest)
    {
        var box = sprite.getBounds();
        // The offset is the distance of the box's middle from 0 on the worse axis: edges at -40
        // and 60 give 10.
        double size = Math.Max(box.width, box.height), off = Math.Max(Math.Abs(box.left + box.right), Math.Abs(box.top + box.bottom)) / 2;
        Assert.True(size > smallest - 2 && size < largest + 2 && off < 25, $"{name}: {size} large, {off} off");
    }
}
