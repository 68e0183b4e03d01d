/*
 * Checks the geometry that MeshHelper generates, by picture and by number. The picture test gives
 * each mesh an element of its own, lets the UI draw them in one frame and compares that frame with
 * a stored image. The other tests call the helper directly, for the signed angle between two
 * directions and for shapes that shrink to nothing, where counts and positions tell more than a
 * picture.
 */
using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Tests;

public class MeshTests
{
    private static readonly SKColorF Blue = new(0.3f, 0.55f, 0.97f);

    /// <summary>Each kind of shape as its users draw it: the pictures tell whether corners, order and texture places are right.</summary>
    [Fact]
    public void Shapes_look_as_named()
    {
        using WidgetUi ui = new(960, 240);
        ui.Root.style.backgroundColor = SKColors.LightGray;
        Vector2 centre = new(55, 55);
        SKColor solid = Blue.ToColor32();
        SKColorF[] rainbow = [.. Enumerable.Range(0, 20).Select(i => (SKColorF)SKColor.FromHsv(i * 18, 70, 95))];
        MeshInfo remapped = MeshHelper.GenerateRectMesh(new(5, 5, 100, 100), solid);
        // The corners should now take only a quarter of the texture, half of its width and half of
        // its height, so the picture shows one part of the circle.
        MeshHelper.RemapUV(remapped.vertices, new Rect(0, 0, 0.5f, 0.5f));
        Vertex[] vertices = [];
        ushort[] indices = [];
        // The indices of the ring must be shifted past the circle's vertices when the two are
        // joined, or its triangles would join the wrong points.
        MeshHelper.JoinMeshInfos(
            [
                MeshHelper.GenerateCircleMesh(new(30, 30), 25, Blue, 24), MeshHelper.GenerateRingMesh(new(75, 75), 15, 30, Blue, 24),
            ], ref vertices, ref indices);
        (MeshInfo Mesh, string? Texture)[] shapes =
        [
            (new(vertices, indices), null),
            (MeshHelper.GenerateSectorMesh(centre, 50, -30, 60, Blue, 36, false), null),
            (MeshHelper.GenerateSectorMesh(centre, 50, -30, 60, Blue, 36, true), null),
            (MeshHelper.GenerateSectorRingMesh(centre, 30, 50, 180, 90, Blue, 36, false), null),
            (MeshHelper.GenerateLineMesh(new(10, 10), new(100, 60), 8, Blue), null),
            (MeshHelper.GenerateCapsuleMesh(centre, new(100, 40), rainbow), null),
            (remapped, VEStaticData.CIRCLE_256),
            (MeshHelper.GenerateSpriteMesh(centre, new(0.5f, 0.5f), new(80, 40), 30), VEStaticData.ANGLE_40),
            (MeshHelper.GenerateTexturedCircleMesh(centre, 50, solid), VEStaticData.CIRCLE_256),
            (MeshHelper.GenerateTexturedSectorMesh(centre, 50, -30, 60, solid, 36, false), VEStaticData.CIRCLE_256),
            (MeshHelper.GenerateTexturedSectorRingMesh(centre, 40, 6, 0, 90, solid, 36, true), VEStaticData.RING_32),
            (MeshHelper.GenerateTexturedCapsuleMesh(centre, new(100, 40), Blue), VEStaticData.CIRCLE_40),
            (MeshHelper.GenerateTexturedCapsuleMesh(centre, new(100, 40), rainbow), VEStaticData.CIRCLE_40),
            (MeshHelper.GenerateRoundedRectangMesh(centre, new(100, 80), Blue, 5, 15, 25, 35), VEStaticData.CIRCLE_256),
            (MeshHelper.GenerateRectangMesh(centre, new(100, 60), Blue, 30, 30, 30, 30), VEStaticData.ANGLE_40),
        ];
        foreach ((int i, (MeshInfo mesh, string? texture)) in shapes.Index())
        {
            // Cells of 120 fill the 960 x 240 picture with eight in a row and two rows: shape 9
            // goes to column 1 of row 1, at (125, 125). A new shape in the middle of the array
            // moves those after it and so changes the picture.
            VisualElement element = new() { translate = new(i % 8 * 120 + 5, i / 8 * 120 + 5) };
            element.style.position = Position.Absolute;
            Texture? image = texture == null ? null : AssetLoad.LoadTexture2D(texture);
            // The callback runs when the element is drawn, after the loop; each turn has its own
            // `mesh` and `image`, so each element keeps its shape.
            element.meshDrawing = context =>
            {
                Mesh drawn = context.Allocate(mesh.vertices.Length, mesh.indices.Length, image);
                drawn.SetAllVertices(mesh.vertices);
                drawn.SetAllIndices(mesh.indices);
            };
            ui.Root.Add(element);
        }
        ui.Step();
        PictureAssert.Equal(
            Path.Combine(AppContext.BaseDirectory, "ui", "pictures", "shapes.png"), ui.Loop.ReadPicture(), mostOthers: 300);
    }

    /// <summary>
    /// The result is signed and lies above -180 and up to 180: from 170 to -170 is -340 + 360 = 20,
    /// and half a turn gives 180 in either direction.
    /// </summary>
    [Theory]
    [InlineData(170, -170, 20)]
    [InlineData(0, 180, 180)]
    [InlineData(0, -180, 180)]
    [InlineData(10, 370, 0)]
    [InlineData(-90, 180, -90)]
    public void Angles_lie_the_short_way_apart(float from, float to, float expected) =>
        Assert.Equal(expected, MeshHelper.GetAcuteAngle(from, to));

    /// <summary>Vertices and triangles of shapes at the edge of being none.</summary>
    [Fact]
    public void Shapes_without_extent_are_harmless()
    {
        // From 90 to 450 is a full turn, so both ends point the same way. With false that counts
        // as no angle and leaves no triangle; with true it gives the whole circle in 36 triangles.
        Assert.Equal((2, 0), Size(MeshHelper.GenerateSectorMesh(default, 10, 90, 450, Blue, 36, false)));
        Assert.Equal((38, 36), Size(MeshHelper.GenerateSectorMesh(default, 10, 90, 450, Blue, 36, true)));
        Assert.Equal((2, 1), Size(MeshHelper.GenerateCircleMesh(default, 10, Blue, 1)));
        // A line without length has no direction, and dividing by its length would give NaN, which
        // this comparison would catch.
        Assert.All(MeshHelper.GenerateLineMesh(new(5, 5), new(5, 5), 8, Blue).vertices,
            v => Assert.Equal(new Vector3(5, 5, 0), v.position));

        static (int, int) Size(MeshInfo mesh) => (mesh.vertices.Length, mesh.indices.Length / 3);
    }
}
