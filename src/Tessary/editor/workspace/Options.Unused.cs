/*
 * Fills the part of a workspace's settings that covers grid, zoom, media path and similar
 * switches. The constructor calls ReadUnused last, since it builds on readOnly and languageTree,
 * and that in turn parses grid and zoom. Default then calls SetUnusedDefaults, which overwrites
 * some of the results.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

internal readonly record struct GridOptions(float spacing, string colour, float length, bool snap);

// These settings are taken over, but nothing in the program reads them: changing one has no effect.
// How far the script area zooms is up to WorkspaceView.
internal sealed partial class Options
{
    public bool hasCategories;
    public bool hasDisable;
    public bool hasSounds;
    public bool editInput;
    public bool hasStyleSheets;
    public bool oneBasedIndex;
    public string pathToMedia = "";
    public bool hasScrollbars;
    public GridOptions gridOptions;
    public ZoomOptions zoomOptions;

    /// <summary>-1 for no limit.</summary>
    public int MaxBlocks;

    public string? disabledPatternId;
    public string? stackGlowFilterId;

    /// <summary>
    /// Snap needs its key, whatever the value, and a spacing above 0: spacing 20 with "snap": false
    /// gives true, spacing 0 gives false.
    /// </summary>
    public static GridOptions ParseGridOptions(JObject options)
    {
        var grid = options.GetJsonObject("grid");
        var spacing = grid.GetFloat("spacing");
        return new(spacing, grid.GetString("colour", "#888"), grid.GetFloat("length", 1), grid.ContainsKey("snap") && spacing > 0);
    }

    public static ZoomOptions ParseZoomOptions(JObject options)
    {
        var zoom = options.GetJsonObject("zoom");
        return new(
            zoom.ContainsKey("controls"), zoom.ContainsKey("wheel"), zoom.GetFloat("startScale", 1),
            zoom.GetFloat("maxScale", 3), zoom.GetFloat("minScale", 0.3f), zoom.GetFloat("scaleSpeed", 1.2f));
    }

    /// <summary>
    /// Runs after ReadUnused, so these values win; hasScrollbars keeps what was worked out from the
    /// earlier hasCategories.
    /// </summary>
    private void SetUnusedDefaults()
    {
        MaxBlocks = -1;
        hasCategories = true;
        zoomOptions = new(true, false, 1, 4.5f, 0.38f, 1.2f);
    }

    private void ReadUnused(JObject options)
    {
        // A read-only workspace has no languageTree, hence no categories.
        hasCategories = languageTree != null && XmlUtil.GetElementsByTagName(languageTree, "category").Count > 0;
        hasDisable = !readOnly && options.ContainsKey("disable");
        hasSounds = !readOnly && options.ContainsKey("sounds");
        editInput = !readOnly && options.ContainsKey("editInput");
        hasScrollbars = options.ContainsKey("scrollbars") || hasCategories;
        hasStyleSheets = options.ContainsKey("css");
        // "media" wins over "path", which is joined without a separator: "lib/" becomes
        // "lib/media/".
        if (options.ContainsKey("media")) pathToMedia = options.GetString("media");
        else if (options.ContainsKey("path")) pathToMedia = options.GetString("path") + "media/";
        // Here the value counts, not the presence of the key.
        oneBasedIndex = options.GetBool("oneBasedIndex", true);
        gridOptions = ParseGridOptions(options);
        zoomOptions = ParseZoomOptions(options);
    }
}
