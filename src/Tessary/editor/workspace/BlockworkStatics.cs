using System.Text.RegularExpressions;
using System.Xml;
using SkiaSharp;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>The state and the operations that all workspaces of the block editor share.</summary>
internal static partial class BlockworkStatics
{
    /// <summary>Names that match are hidden from palettes, menus and monitors; null hides nothing.</summary>
    public static string? variableNameIgnoreRegex
    {
        get => Now.hiddenNames?.ToString();
        set => Now.hiddenNames = string.IsNullOrEmpty(value) ? null : new Regex(value, RegexOptions.None, TimeSpan.FromSeconds(1));
    }

    public static void SetVariableNameIgnoreRegex(string? pattern) => variableNameIgnoreRegex = pattern;

    public static bool MatchNameIgnoreRegex(string? name) => name != null && Now.hiddenNames?.IsMatch(name) == true;

    /// <summary>Whether the text is a plain decimal number such as " -12.5 ".</summary>
    public static bool IsNumber(string text) => Regex.IsMatch(text, @"^\s*-?\d+(\.\d+)?\s*$");

    /// <summary>The colour of a hue in degrees, as six hexadecimal digits.</summary>
    public static string HueToRgb(int hue)
    {
        var colour = HueToRgbColor(hue).ToColor32();
        return $"{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}";
    }

    public static SKColorF HueToRgbColor(int hue) => ColorUtil.FromHue(hue);

    private static State Now => SceneState.Of<State>();

    private sealed class State
    {
        public Regex? hiddenNames;
        public Workspace? mainWorkspace;
        public WorkspaceSVG? currentWorkspace;
        public IWorkspaceElement? selected;
        public List<Connection> draggingConnections = [];
        public XmlElement? clipboardXml;
        public WorkspaceSVG? clipboardSource;
    }
}
