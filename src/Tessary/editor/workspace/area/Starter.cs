using Newtonsoft.Json.Linq;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The root of the block editor in a screen.</summary>
internal static partial class Starter
{
    /// <summary>Its scheduler runs the editor's timers. Null while no editor is on the screen.</summary>
    public static VisualElement? TopContainer
    {
        get => Current.TopContainer;
        set => Current.TopContainer = value;
    }

    public static VisualElement? container
    {
        get => Current.Container;
        set => Current.Container = value;
    }

    /// <summary>Always null: each sprite has a workspace of its own.</summary>
    public static WorkspaceSVG? mainWorkSpace => null;

    private static State Current => SceneState.Of<State>();

    /// <summary>Builds the editor's root elements in a container that has none.</summary>
    public static WorkspaceSVG? Inject(VisualElement? container, JObject? options, VisualElement? topContainer)
    {
        if (container == null)
        {
            BlockLog.Warn("Container can not be null!");
            return null;
        }
        Starter.container = container;
        TopContainer = topContainer ?? container;
        Options settings = options == null ? Options.Default() : new Options(options);

        var injection = new VisualElement { style = { position = Position.Absolute, backgroundColor = SKColors.White } };
        injection.AddToClassList("injection-view");
        container.Add(injection);
        BlockworkStatics.BindEvent<GeometryChangedEvent>(container, "resize", null, e => injection.SetLocBoundSize(e.newRect.size));
        return CreateMainWorkspace(CreateView(injection, settings), settings, new BlockDragSurfaceSvg(injection));
    }

    public static VisualElement CreateView(VisualElement container, Options options)
    {
        var root = new VisualElement();
        root.AddToClassList("blockwork-root");
        container.Add(root);
        return root;
    }

    public static WorkspaceSVG? CreateMainWorkspace(VisualElement root, Options options, BlockDragSurfaceSvg dragSurface) => mainWorkSpace;

    /// <summary>A workspace is ready when it is made; nothing is left to do.</summary>
    public static void Init(WorkspaceSVG workspace) { }

    /// <summary>The editor's sounds are loaded when they are first played; nothing is left to do.</summary>
    public static void LoadSounds(string pathToMedia, WorkspaceSVG workspace) { }

    private sealed class State
    {
        public VisualElement? TopContainer { get; set; }

        public VisualElement? Container { get; set; }

        /// <summary>Where the editor listens to keys; null until they are bound.</summary>
        public VisualElement? KeyRoot { get; set; }
    }
}

internal static class EditorStyleSheets
{
    /// <summary>Has no effect: the editor's elements load their sheets themselves.</summary>
    public static void Inject(bool hasStyleSheets, string pathToMedia) { }
}
