using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The top element of the screen. It lays out the editor and the stage in the window, whatever its size.</summary>
internal sealed partial class RootConfigView : VisualElement, IRootView
{
    private const float DesignWidth = 1280, DesignHeight = 800; // units that every window has at least
    private const float TabletAspect = 4f / 3 + 0.001f;
    private const float TopContainerShare = 72f / 1080;

    // A host may choose the other skin for the next scene while this one is still shown.
    private readonly bool _isDravo = VEStaticData.isDravo;
    private BubbleLayer? _bubbleLayer;

    public RootConfigView()
    {
        this.AddStyleSheet(UiAssetLink.StyleSheetOfBaseVEUss);
        this.AddStyleSheet(UiAssetLink.StyleSheetOfIDEUss);
        RegisterCallback<GeometryChangedEvent>(_ => LayOut());
    }

    public Context context { get => field ?? throw new InvalidOperationException("The screen has no scene."); set; }

    public float rootWidth => layout.width;

    public float rootHeight => layout.height;

    public float TopContainerHeight => (_isDravo ? rootHeight : DesignHeight) * TopContainerShare;

    public VisualElement? TopContainer => Q("TopContainer");

    public VisualElement? MainContainer => Q("MainContainer");

    public VisualElement? LeftContainer => Q("LeftContainer");

    public VisualElement? RightContainer => Q("RightContainer");

    /// <summary>Holds the editor. It has no size of its own, so that it hides everything when it clips.</summary>
    public VisualElement? BlackContainer => Q("BlackContainer");

    public VisualElement? SingleBorderLine => Q("SingleBorderLine");

    [AllowNull]
    public BubbleLayer BubbleLayer
    {
        get
        {
            if (_bubbleLayer == null) Add(_bubbleLayer = new BubbleLayer());
            return _bubbleLayer;
        }
        set => _bubbleLayer = value;
    }

    /// <summary>Fits an interface to its window: the larger the window, the larger everything in it.</summary>
    public static void Fit(Panel panel, int windowWidth, int windowHeight)
    {
        float scale = ScaleFor(windowWidth, windowHeight);
        if (scale <= 0 || (panel.scale == scale && panel.size == new Vector2(windowWidth, windowHeight) / scale)) return;
        panel.Resize(windowWidth, windowHeight);
        panel.scale = scale;
        // A window that keeps its shape keeps its size in units, and so raises no geometry event; but the stage is placed in pixels.
        if (panel.root.Q<RootConfigView>() is { layout.isEmpty: false } screen) screen.LayOut();
    }

    private static float ScaleFor(float width, float height)
    {
        if (!VEStaticData.isDravo) return MathF.Min(height / DesignHeight, width / DesignWidth);
        return width / height <= TabletAspect ? width / VEStaticData.DESIGN_SPACE_WIDTH : height / VEStaticData.DESIGN_SPACE_HEIGHT;
    }

    private void LayOut()
    {
        if (_isDravo) DravoModeConfig();
        else OrgModeConfig();
    }

    private static void Place(VisualElement? element, in Rect place)
    {
        if (element == null) return;
        element.style.position = Position.Absolute;
        element.SetRelativePosition(place.position);
        element.SetLocBoundSize(place.size);
    }
}
