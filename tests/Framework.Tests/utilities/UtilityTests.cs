/*
 * Checks the small helpers of the framework: sizes, digests, stored colours, map files, vectors,
 * scene objects and single components. Most tests call a helper and compare its result with a
 * fixed value; those that need stored settings or scenes start a TestApp first. Many of the rows
 * are edge cases, such as a missing file, a malformed colour or a division by zero.
 */
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Tessary.Core;
using Tessary.Framework.TiledMap;

namespace Tessary.Framework.Tests;

public class UtilityTests
{
    /// <summary>
    /// The unit changes at 1024, so 1023 stays in bytes and 1536 / 1024 gives 1.50KB. The smallest
    /// long is -8192 times 2 to the 50th; it has no positive counterpart in a long, and PB is the
    /// largest unit, so the number before it grows to four digits.
    /// </summary>
    [Theory]
    [InlineData(1023, "1,023.00B")]
    [InlineData(1536, "1.50KB")]
    [InlineData(-2048, "-2.00KB")]
    [InlineData(long.MinValue, "-8,192.00PB")]
    public void Size_reads_as(long bytes, string text) => Assert.Equal(text, Utils.HumanReadableSize(bytes));

    [Fact]
    public void Digests_are_the_standard_ones()
    {
        // The first value is the usual check value of CRC-32 for these nine digits; a missing file
        // gives 0 instead of an exception.
        Assert.Equal((0xCBF43926, 0u), (Utils.CRC32_Stream(new MemoryStream("123456789"u8.ToArray())), Utils.CRC32_File("none")));
        Assert.Equal("4144E195F46DE78A3623DA7364D04F11", Utils.Hash_String("a"));
        // For a missing file the result must not look like a digest, or a caller could compare it
        // as one.
        Assert.DoesNotMatch("^[0-9A-F]{32}$", Utils.Hash_File("none"));
    }

    /// <summary>
    /// Six digits gain full alpha, and eight are read with alpha first, with or without the number
    /// sign. The three-digit form is not understood and gives magenta, while a missing value gives
    /// red.
    /// </summary>
    [Theory]
    [InlineData("#FF8000", "#FFFF8000")]
    [InlineData("80ff0000", "#80FF0000")]
    [InlineData("#FFF", "#FFFF00FF")]
    [InlineData(null, "#FFFF0000")]
    public void Colour_preference_is_stored_again_as(string? stored, string again)
    {
        using var app = new TestApp();
        if (stored != null) UtilityHelper.SetString("colour", stored);
        var item = new ColorPreferenceItem { key = "colour" };
        item.LoadFromStore();
        item.SaveToStore();
        Assert.Equal(again, UtilityHelper.GetString("colour"));
        Assert.Throws<InvalidCastException>(() => item.SetValue(5));
    }

    [Fact]
    public void Object_keeps_its_own_values_over_its_templates()
    {
        var own = XElement.Parse("<o x='1'><properties><property name='c'/><property name='a' v='own'/></properties></o>");
        // The object's x stays 1 and y comes from the template. Properties are matched by name: a
        // keeps its own value, b is added, and c, unknown to the template, goes last.
        own.CombineWithTemplate("<o x='2' y='3'><ellipse/><properties><property name='a'/><property name='b'/></properties></o>");
        var expected = XElement.Parse(
            "<o x='1' y='3'><ellipse/><properties><property name='a' v='own'/><property name='b'/><property name='c'/></properties></o>");
        Assert.Equal(expected.ToString(), own.ToString());
    }

    [Fact]
    public void Map_and_tileset_read_their_heads()
    {
        // The document type names an outside file that does not exist here, and the map must load
        // without it.
        var map = new Map(
            "tmx/level1.tmx", "<!DOCTYPE map SYSTEM 'map.dtd'><map renderorder='left-up' width='3' height='2' infinite='1'/>");
        Assert.Equal("[TiledMap]level1, Orthogonal, Size=(3, 2), TileSize=(0, 0)", map.ToString());
        Assert.Equal((MapRenderOrder.Left_Up, true), (map.RenderOrder, map.Infinite));
        // The map names no background colour, so this grey is the default, just as the missing
        // orientation and tile size gave Orthogonal and (0, 0) above.
        Assert.Equal(new SKColor(128, 128, 128), (SKColor)map.BackgroundColor);

        var set = new Tileset("", "<tileset tilecount='4' columns='2'><tileoffset y='1.5'/></tileset>");
        Assert.Equal((true, 2, new Vector2(0, 1.5f)), (set.IsInternal, set.TileColumns, set.TileOffset));
        // A tileset has to state its columns; leaving them out is an error and not a zero.
        Assert.Throws<FormatException>(() => new Tileset("", "<tileset tilecount='4'/>"));
        // An entity that points to a file must stop the reading, so that its content cannot end up
        // in the map.
        Assert.Throws<XmlException>(() => new Map("", "<!DOCTYPE map [<!ENTITY e SYSTEM 'file:///etc/passwd'>]><map>&e;</map>"));
    }

    [Fact]
    public void Vectors_divide_compare_and_turn()
    {
        // Parts are divided one by one: 7 / 2 is cut to 3, and dividing by 0 gives 0 instead of an
        // exception.
        Assert.Equal("3, 0", (new Vector2I(7, -7) / new Vector2I(2, 0)).ToString());
        // The smaller x is not enough when y is equal.
        Assert.False(new Vector2I(1, 2) < new Vector2I(2, 2));
        Assert.Equal(-90, Vector3.UnitZ.SignedAngle(Vector3.UnitX, Vector3.UnitY), 3);
    }

    [Fact]
    public void Scene_objects_keep_their_place_in_the_world_and_are_found_by_name()
    {
        // The turn and the scale matter: with a plain root, mixing up local and world positions
        // would go unnoticed.
        var root = new SceneObject("Root") { localRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 1), localScale = new(2) };
        SceneObject a = new("BoneA") { localPosition = new(1, 2, 3) }, mesh = new("Mesh"), b = new("BoneB");
        a.SetParent(root);
        mesh.AsChild(a);
        b.AsChild(mesh);
        // SetParent kept the world position of BoneA, and the two AsChild calls put Mesh and BoneB
        // at the place of their parent, so BoneB is at (1, 2, 3) too.
        Assert.Equal(0, Vector3.Distance(new(1, 2, 3), b.position), 4);
        // BoneB has the prefix as well but lies below Mesh, which lacks it, and is left out.
        Assert.Equal([a], root.GetChildrenRecursive("Bone"));
        root.RemoveChild("BoneA/Mesh");
        // Removing Mesh by its path also destroys what hangs below it.
        Assert.Equal((null, true), (root.FindRecursive("BoneB"), b.isDestroyed));
    }

    [Fact]
    public void Second_single_component_gives_way_and_settings_are_never_made()
    {
        using var app = new TestApp();
        // Asking for the settings does not create them, unlike the runner further down.
        Assert.Null(MornakEngineConfigs.Instance);
        MornakEngineConfigs first = app.Scenes.Add(new MornakEngineConfigs { resourceQuality = ResourceQuality.LowQ });
        Assert.EndsWith("LOWQ", ResourceModule.GetBuildPlatformName());
        Assert.True(app.Scenes.Add(new MornakEngineConfigs()).IsDestroyed);
        Assert.Same(first, MornakEngineConfigs.Instance);

        AsyncCoroutineRunner.DestroyInstance();
        // After DestroyInstance the runner is not made again on request until ClearDestroy allows
        // it.
        Assert.Null(AsyncCoroutineRunner.Instance);
        AsyncCoroutineRunner.ClearDestroy();
        // The first argument is evaluated first and creates the runner, so the search in the
        // scenes can find it.
        Assert.Same(AsyncCoroutineRunner.Instance, app.Scenes.Find<AsyncCoroutineRunner>());
    }
}
