/*
 * Compares the drawn picture with a second way to find what is visible: rays sent through pixels
 * and tested against the boxes. A box's name is the number of its colour, so a pixel can be turned
 * back into the name of the box it shows. Draw frames the whole world with a camera and returns
 * the view along with the picture, so that rays and pixels agree. A second test counts drawn faces
 * to check that those hidden between blocks are left out.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

public class World3DTests
{
    private const int Side = 160;

    [Theory]
    [InlineData(1, 40, -14)]
    [InlineData(2, 8, 30)]
    [InlineData(3, 75, 200)]
    public void Each_pixel_shows_the_body_that_a_ray_through_it_meets_first(int seed, float pitch, float yaw)
    {
        var random = new Random(seed);
        using var world = new World3D();
        world.Root.Add(Box(1, new(0, -0.5f, 0), new(6, 1, 6))); // its middle is nearer than much of what stands on it
        // Two layers of 6 by 6 cells. For example, i = 43 gives x = -1.5, y = 1.5 and z = -1.5.
        for (int i = 0; i < 72; i++)
        {
            bool isBlock = random.Next(4) == 0;
            // Colours 2 to 7 leave 0 to the background and 1 to the floor. A small box has a half
            // diagonal of about 0.48, so it stays within its cell however it is turned.
            var box = Box(random.Next(2, 8), new(i % 6 - 2.5f, i / 36 + 0.5f, i / 6 % 6 - 2.5f), new(isBlock ? 1 : 0.55f));
            box.IsScenery = isBlock;
            if (!isBlock) box.Rotation = Node3D.Euler(new(random.Next(90), random.Next(90), 0));
            world.Root.Add(box);
        }

        var (picture, view) = Draw(world, new(pitch, yaw, 0));
        for (int y = 0; y < Side; y += 3)
        {
            for (int x = 0; x < Side; x += 3)
            {
                // At edges, colours mix.
                var nearby = Enumerable.Range(0, 9).Select(i => new Vector2(x - 1 + i % 3 * 1.5f, y - 1 + i / 3 * 1.5f));
                // Nine points, up to 1.5 pixels from the pixel's centre, tell which bodies lie
                // around it.
                string?[] around = [.. nearby.Select(NameAt).Distinct()];
                SKColor seen = picture.GetPixel(x, y);
                // A channel counts from 100 on, so a face may be drawn darker than its full
                // colour.
                int channels = (seen.Red > 99 ? 1 : 0) + (seen.Green > 99 ? 2 : 0) + (seen.Blue > 99 ? 4 : 0);
                // Compared only where all nine points meet the same name. No hit gives null, which
                // stands for the cleared background, "0".
                if (around is [var name]) Assert.Equal((x, y, name ?? "0"), (x, y, $"{channels}"));
            }
        }

        string? NameAt(Vector2 pixel) => world.Root.Children
            .Select(box => (box.Name, Distance: box.Hit(view.RayThrough(pixel))))
            .Where(hit => hit.Distance != null).OrderBy(hit => hit.Distance).FirstOrDefault().Name;
    }

    [Fact]
    public void Faces_between_blocks_are_drawn_only_when_a_neighbour_is_gone()
    {
        using var world = new World3D();
        for (int i = 0; i < 27; i++)
            world.Root.Add(Box(1, new Vector3(i % 3, i / 9, i / 3 % 3) + new Vector3(0.5f), Vector3.One)).IsScenery = true;
        Draw(world, new(35, -45, 0));
        // The camera sees three sides of the cube, with 9 faces each.
        Assert.Equal(27, world.FacesDrawn);

        // Index 22 is x = 1, y = 2, z = 1.
        world.Root.Children[22].Destroy(); // the middle of the top
        Draw(world, new(35, -45, 0));
        // The top loses one face, while the hole shows its floor and the two walls turned to the
        // camera: 27 - 1 + 1 + 2 = 29.
        Assert.Equal(29, world.FacesDrawn);
    }

    private static (SKBitmap Picture, View3D View) Draw(World3D world, Vector3 degrees)
    {
        var camera = new Camera3D("camera") { Rotation = Node3D.Euler(degrees) };
        camera.Frame(world.Root.Bounds, SKRect.Create(Side, Side));
        var picture = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        world.Draw(canvas, camera);
        return (picture, camera.View);
    }

    /// <param name="channels">Its bits say which of red, green and blue it has.</param>
    private static Node3D Box(int channels, Vector3 middle, Vector3 size)
    {
        // For example, 6 has the bits for green and blue but not the one for red.
        var colour = new SKColor((byte)((channels & 1) * 255), (byte)((channels >> 1 & 1) * 255), (byte)((channels >> 2) * 255));
        Vector3[] corners = [.. Enumerable.Range(0, 8).Select(new Box3D(new(-0.5f), new(0.5f)).Corner)];
        int[][] sides = [[0, 1, 3, 2], [4, 5, 7, 6], [0, 1, 5, 4], [2, 3, 7, 6], [0, 2, 6, 4], [1, 3, 7, 5]];
        // The first and third corners of a side lie opposite each other. Around the origin their
        // sum cancels along the side and leaves a vector of length 1 that points outwards.
        var mesh = new Mesh3D(corners, [.. sides.Select(side => new Face3D(side, corners[side[0]] + corners[side[2]], colour))]);
        return new Node3D($"{channels}") { Mesh = mesh, Position = middle, Scale = size };
    }
}
