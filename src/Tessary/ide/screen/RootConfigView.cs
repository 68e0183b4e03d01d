using System.Diagnostics.CodeAnalysis;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The top element of the screen. It lays out the editor and the stage in the window, whatever its size.</summary>
internal sealed partial class RootConfigView : VisualElement, IRootView
{
    private const float DesignHeight = 800; // units that every window is high
    private const float TopContainerShare = 72f / 1080;

    private BubbleLayer? _bubbleLayer;

    public RootConfigView()
    {
        this.AddStyleSheet(UiAssetLink.StyleSheetOfBaseVEUss);
        this.AddStyleSheet(UiAssetLink.StyleSheetOfIDEUss);
        RegisterCallback<GeometryChangedEvent>(_ => LayOut());
    }

    public Context? context { get; set; }

    public float rootWidth => layout.width;

    public float rootHeight => layout.height;

    public float TopContainerHeight => rootHeight * TopContainerShare;

    public VisualElement? TopContainer => Q("TopContainer");

    public VisualElement? MainContainer => Q("MainContainer");

    public VisualElement? LeftContainer => Q("LeftContainer");

    public VisualElement? RightContainer => Q("RightContainer");

    /// <summary>Holds the editor. It has no size of its own, so that it hides everything when it clips.</summary>
    public VisualElement? BlackContainer => Q("BlackContainer");

    public VisualElement? SingleBorderLine => Q("SingleBorderLine");

    /// <summary>Without one, the stage has the window for itself.</summary>
    public bool HasEditor => Q("BlockContainer") is { childCount: > 0 };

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
        float scale = windowHeight / DesignHeight;
        if (scale <= 0 || (panel.scale == scale && panel.size.X * scale == windowWidth)) return;
        panel.Resize(windowWidth, windowHeight);
        panel.scale = scale;
    }

    private void LayOut()
    {
        Place(TopContainer, new(0, 0, rootWidth, TopContainerHeight));
        Place(MainContainer, new(0, TopContainerHeight, rootWidth, rootHeight - TopContainerHeight));
        ChangeScale(curScaleType);
        StageView?.ShowScreenState();
    }

    private static void Place(VisualElement? element, in Rect place)
    {
        if (element == null) return;
        element.style.position = Position.Absolute;
        element.SetRelativePosition(place.position);
        element.SetLocBoundSize(place.size);
    }
}
