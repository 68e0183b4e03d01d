/*
 * Turns a JSON description of a tree of objects into scene objects, as often as asked. Read parses
 * the bytes into nodes, the constructor then loads each distinct picture once, and Instantiate
 * walks the nodes to build a fresh tree. The trees of one template share its loaded textures.
 */
using System.Numerics;
using Engine;
using Newtonsoft.Json;

namespace Tessary.Core;

/// <summary>
/// Describes scene objects in JSON:
/// <c>{ "name": "Cat", "position": [0, 1, 0], "frames": ["a.png", "b.png"], "framesPerSecond": 4, "children": [] }</c>.
/// </summary>
public sealed class ObjectTemplate
{
    private readonly Node _root;
    private readonly Dictionary<string, Texture> _pictures = [];

    private ObjectTemplate(Node root, Func<string, Texture?> loadPicture)
    {
        _root = root;
        foreach (string name in FramesOf(root).Distinct())
        {
            // A name without a picture is left out, and Instantiate then skips that frame.
            if (loadPicture(name) is { } picture) _pictures[name] = picture;
        }
    }

    /// <summary>Null, with a warning, when the bytes are no template.</summary>
    public static ObjectTemplate? Read(byte[] bytes, Func<string, Texture?> loadPicture)
    {
        try
        {
            // With nulls ignored, "children": null keeps the empty array, which FramesOf and
            // Instantiate can walk.
            var options = new JsonSerializerSettings { NullValueHandling = NullValueHandling.Ignore };
            return JsonConvert.DeserializeObject<Node>(new TextAsset("", bytes).text, options) is { } root ? new(root, loadPicture) : null;
        }
        catch (JsonException failure)
        {
            EngineLog.Warning($"A template can't be read: {failure.Message}");
            return null;
        }
    }

    /// <summary>New objects, without a parent.</summary>
    public SceneObject Instantiate() => Instantiate(_root);

    private static IEnumerable<string> FramesOf(Node node) => node.Frames.Concat(node.Children.SelectMany(FramesOf));

    private SceneObject Instantiate(Node node)
    {
        // Only exactly three numbers count as a position: [1, 2] gives zero.
        var made = new SceneObject(node.Name) { localPosition = node.Position is [var x, var y, var z] ? new(x, y, z) : Vector3.Zero };
        Texture[] frames = [.. node.Frames.Select(_pictures.GetValueOrDefault).OfType<Texture>()];
        // An animation needs at least one frame, since its size reads the first.
        if (frames.Length > 0) made.animation = new SkeletonAnimation(frames, node.FramesPerSecond);
        // The child's position is already relative to its parent; keeping the world place would
        // recompute it.
        foreach (Node child in node.Children) Instantiate(child).SetParent(made, keepsWorldPlace: false);
        return made;
    }

    private sealed class Node
    {
        public string Name { get; init; } = "";

        public float[] Position { get; init; } = [];

        public string[] Frames { get; init; } = [];

        public float FramesPerSecond { get; init; } = 12;

        public Node[] Children { get; init; } = [];
    }
}
