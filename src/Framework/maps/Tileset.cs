using System.Numerics;
using System.Xml.Linq;

namespace Tessary.Framework.TiledMap;

public sealed class Tileset : Document
{
    public Tileset(string assetPath, string data) : base(assetPath)
    {
        XElement set = RootOf(data, "tileset", "invalid Tileset format");
        if (set.Attribute("tilecount") is null || set.Attribute("columns") is null)
            throw new FormatException("Old file format detected. You must save this file with a newer verion of Tiled.");
        Name = set.GetAttributeAs<string>("name");
        (TileWidth, TileHeight) = (set.GetAttributeAs<int>("tilewidth"), set.GetAttributeAs<int>("tileheight"));
        (Spacing, Margin) = (set.GetAttributeAs<int>("spacing"), set.GetAttributeAs<int>("margin"));
        (TileCount, TileColumns) = (set.GetAttributeAs<int>("tilecount"), set.GetAttributeAs<int>("columns"));

        XElement? offset = set.Element("tileoffset"), grid = set.Element("grid");
        TileOffset = new(offset.GetAttributeAs<float>("x"), offset.GetAttributeAs<float>("y"));
        Orientation = grid.GetAttributeAs<GridOrientation>("orientation");
        GridSize = new(grid.GetAttributeAs<float>("width"), grid.GetAttributeAs<float>("height"));
    }

    public string? Name { get; }

    public int TileWidth { get; }

    public int TileHeight { get; }

    public int Spacing { get; }

    public int Margin { get; }

    public int TileCount { get; }

    public int TileColumns { get; }

    public Vector2 TileOffset { get; }

    public GridOrientation Orientation { get; }

    public Vector2 GridSize { get; }

    /// <summary>It has no file of its own.</summary>
    public bool IsInternal => FileName.Length == 0;
}
