namespace Tessary.VM;

/// <param name="runtimeFormat">Assumed when a caller names no format.</param>
/// <param name="immutable">The id follows from the content, so the content under an id never changes.</param>
internal readonly record struct TypeItem(string contentType, string name, DataFormat runtimeFormat, bool immutable);

internal static class AssetType
{
    public static readonly TypeItem ImageBitmap = new("image/png", "ImageBitmap", DataFormat.PNG, true);
    public static readonly TypeItem ImageVector = new("image/svg+xml", "ImageVector", DataFormat.SVG, true);
    public static readonly TypeItem Project = new("application/json", "Project", DataFormat.JSON, false);
    public static readonly TypeItem Sound = new("audio/x-wav", "Sound", DataFormat.WAV, true);
    public static readonly TypeItem Sprite = new("application/json", "Sprite", DataFormat.JSON, true);
}
