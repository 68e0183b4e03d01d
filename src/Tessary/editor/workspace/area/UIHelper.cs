using System.Numerics;
using Tessary.Core;
using Tessary.IDEGUI;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>How the block editor reaches the panels around it. Each is null while the screen has no such panel.</summary>
internal static partial class UIHelper
{
    public static VisualElement? RootPanel
    {
        get => Current.Root;
        set => Current.Root = value;
    }

    /// <summary>Whatever is dropped on it is deleted.</summary>
    public static VisualElement? DeletePanel
    {
        get => Find<VisualElement>("ToolBox");
        set => Keep(value, "ToolBox");
    }

    public static VisualElement? BlocksPanel
    {
        get => Find<VisualElement>("Workspace");
        set => Keep(value, "Workspace");
    }

    public static StageView? StageView
    {
        get => Find<StageView>();
        set => Keep(value);
    }

    private static State Current => SceneState.Of<State>();

    /// <summary>Forgets what was found under another root.</summary>
    public static void Init(VisualElement root)
    {
        Dispose();
        RootPanel = root;
    }

    /// <summary>Grows or shrinks an element about its middle.</summary>
    /// <param name="duration">Seconds.</param>
    public static void PlayZoomAnim(VisualElement? view, float scaleTo, float duration)
    {
        if (view == null) return;
        Vector2 place = view.translate + view.layout.size * (view.scale - new Vector2(scaleTo)) / 2;
        var tweens = TweenManager.Init(view);
        tweens.TweenUI(view).ScaleTo(duration, new(scaleTo), Easing.QuadOut).Start();
        tweens.TweenUI(view).MoveTo(duration, place, Easing.QuadOut).Start();
    }

    public static void Dispose()
    {
        RootPanel = null;
        Current.Found.Clear();
    }

    /// <summary>What is found is kept; what is missing is looked for again.</summary>
    private static T? Find<T>(string? name = null) where T : VisualElement
    {
        if (Current.Found.GetValueOrDefault((typeof(T), name)) is T known) return known;
        T? found = RootPanel?.Q<T>(name);
        Keep(found, name);
        return found;
    }

    private static void Keep<T>(T? panel, string? name = null) where T : VisualElement => Current.Found[(typeof(T), name)] = panel;

    private sealed class State
    {
        public VisualElement? Root { get; set; }

        public Dictionary<(Type, string?), VisualElement?> Found { get; } = [];
    }
}
