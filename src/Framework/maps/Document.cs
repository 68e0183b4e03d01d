using System.Xml.Linq;

namespace Tessary.Framework.TiledMap;

/// <summary>The head of a map or a tileset in the TMX format.</summary>
public abstract class Document(string assetPath)
{
    public string AssetPath { get; } = assetPath;

    public string FileName { get; } = Path.GetFileNameWithoutExtension(assetPath);

    private protected static XElement RootOf(string data, string name, string problem) =>
        XmlExtensions.Parse(data) is { } root && root.Name == name ? root : throw new FormatException(problem);
}

public enum MapOrientation { Orthogonal, Isometric, Staggered, Hexagonal }

public enum MapRenderOrder { Right_Down, Right_Up, Left_Down, Left_Up }

public enum MapStaggerAxis { X, Y }

public enum MapStaggerIndex { Even, Odd }

public enum GridOrientation { Orthogonal, Isometric }

/// <summary>The documents don't read tiles; a host that does derives from this.</summary>
public class Tile;
