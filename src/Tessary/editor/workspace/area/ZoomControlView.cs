/*
 * Lays out the zoom-in, zoom-out and zoom-reset buttons at a fixed size. The constructor builds
 * them through AddButton, which sets the size, margins, padding, icon and hint of each and appends
 * it. No click is handled here: whoever holds the view reaches the buttons through their
 * properties. ContentLayer is only stored for that holder.
 */
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The column of zoom buttons in the script area.</summary>
internal sealed class ZoomControlView : VisualElement
{
    public const string styleClassName = "blockwork-zoom-control-view";
    /// <summary>
    /// One button with its side margins: 36 + 2 * 3 = 42.
    /// </summary>
    public const float WIDTH = 42;
    /// <summary>
    /// Three buttons with their margins: 3 * (36 + 2 * 4) = 132. Another button or another size
    /// needs a new height.
    /// </summary>
    public const float HEIGHT = 132;
    public const float BTN_SIZE = 36;
    public const float MARGIN_HORIZONTAL = 3;
    public const float MARGIN_VERTICAL = 4;
    public const float BTN_PADDING = 1;
    public const string ZOOM_IN_PATH = "Icons/Blocks/zoom-in";
    public const string ZOOM_OUT_PATH = "Icons/Blocks/zoom-out";
    public const string ZOOM_RESET_PATH = "Icons/Blocks/zoom-reset";

    public ZoomControlView()
    {
        AddToClassList(styleClassName);
        this.SetLocBoundSize(WIDTH, HEIGHT);
        // AddButton appends, so the order of these calls is the order in the column.
        ZoomInBtn = AddButton("zoom-in", ZOOM_IN_PATH, Texts.Hints.ZoomIn);
        ZoomOutBtn = AddButton("zoom-out", ZOOM_OUT_PATH, Texts.Hints.ZoomOut);
        ZoomResetBtn = AddButton("zoom-reset", ZOOM_RESET_PATH, Texts.Hints.ZoomReset);
    }

    public StrongerButton ZoomInBtn { get; }

    public StrongerButton ZoomOutBtn { get; }

    public StrongerButton ZoomResetBtn { get; }

    public VisualElement? ContentLayer { get; set; }

    private StrongerButton AddButton(string buttonName, string picture, Phrase hint)
    {
        var button = new StrongerButton { name = buttonName };
        button.SetLocBoundSize(BTN_SIZE, BTN_SIZE);
        InlineStyle box = button.style;
        box.marginLeft = box.marginRight = MARGIN_HORIZONTAL;
        box.marginTop = box.marginBottom = MARGIN_VERTICAL;
        box.paddingLeft = box.paddingRight = box.paddingTop = box.paddingBottom = BTN_PADDING;
        button.Icon.SetFixedSprite(AssetLoad.LoadSprite(picture));
        button.SetHint(hint);
        hierarchy.Add(button);
        return button;
    }
}
