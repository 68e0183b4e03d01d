using System.Xml.Linq;
using SkiaSharp;

namespace Tessary.Framework.TiledMap;

public sealed class Map : Document
{
    public Map(string assetPath, string data) : base(assetPath)
    {
        XElement map = RootOf(data, "map", "invalid TiledMap format");
        Verison = map.GetAttributeAs<string>("version");
        TiledVersion = map.GetAttributeAs<string>("tiledversion");
        Orientation = map.GetAttributeAs<MapOrientation>("orientation");
        RenderOrder = map.GetAttributeAs<MapRenderOrder>("renderorder");
        (Width, Height) = (map.GetAttributeAs<int>("width"), map.GetAttributeAs<int>("height"));
        (TileWidth, TileHeight) = (map.GetAttributeAs<int>("tilewidth"), map.GetAttributeAs<int>("tileheight"));
        HexSideLength = map.GetAttributeAs<int>("hexsidelength");
        StaggerAxis = map.GetAttributeAs<MapStaggerAxis>("staggeraxis");
        StaggerIndex = map.GetAttributeAs<MapStaggerIndex>("staggerindex");
        BackgroundColor = map.GetAttributeAsColor("backgroundcolor", NamedColors.Gray);
        Infinite = map.GetAttributeAs<bool>("infinite");
        NextObjectId = map.GetAttributeAs<int>("nextobjectid");
    }

    public string? Verison { get; }

    public string? TiledVersion { get; }

    public MapOrientation Orientation { get; }

    public MapRenderOrder RenderOrder { get; }

    /// <summary>In tiles.</summary>
    public int Width { get; }

    public int Height { get; }

    /// <summary>In pixels.</summary>
    public int TileWidth { get; }

    public int TileHeight { get; }

    public int HexSideLength { get; }

    public MapStaggerAxis StaggerAxis { get; }

    public MapStaggerIndex StaggerIndex { get; }

    public SKColorF BackgroundColor { get; }

    public bool Infinite { get; }

    public int NextObjectId { get; }

    public override string ToString() =>
        $"[TiledMap]{FileName}, {Orientation}, Size=({Width}, {Height}), TileSize=({TileWidth}, {TileHeight})";
}
