using Engine;

namespace Tessary.ZedavuzPaint;

/// <summary>The first costume of a sprite that is painted from nothing.</summary>
internal static class PaintUtils
{
    public const string XmlDeclaration = "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n";
    public const string SvgNamespaces = "xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\"";

    /// <summary>One clear pixel.</summary>
    public static Texture EmptyTex { get; } = new(1, 1);

    public static string EmptySvg => $"{XmlDeclaration}<svg version=\"1.1\" {SvgNamespaces} width=\"1\" height=\"1\"></svg>";
}
