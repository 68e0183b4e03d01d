using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A sign in a block that opens a bubble, which then follows the block.</summary>
internal abstract class Icon(BlockSvg block)
{
    private const float TopMargin = 5;
    private const float Gap = 8;

    // Places often fall exactly between two whole numbers; the errors of another zoom must not round them the other way.
    private const float RoundingBias = 0.02f;

    protected readonly bool collapseHidden = true;

    /// <summary>Null once the icon is disposed.</summary>
    protected BlockSvg? block = block;

    protected IconView? iconView;

    /// <summary>The middle of the icon on the canvas.</summary>
    protected Vector2 iconXY;

    /// <summary>Null while it is closed.</summary>
    public abstract Bubble? Bubble { get; }

    /// <summary>The block has been laid out, so that the icon's place is known.</summary>
    public bool HasPlace { get; private set; }

    public bool IsVisible() => Bubble != null;

    public abstract void SetVisible(bool visible);

    /// <summary>Does nothing until the block has a view.</summary>
    public virtual void CreateIcon()
    {
        if (iconView != null || block?.blockView is not { } view) return;
        iconView = CreateIconView();
        iconView.isReadOnly = block.isInFlyout;
        iconView.ClickEvent += IconClick;
        view.Add(iconView);
    }

    /// <summary>An icon looks the same on a block that cannot be edited.</summary>
    public virtual void UpdateEditable() { }

    public virtual void IconClick(PointerUpEvent evt)
    {
        if (block is { isInFlyout: false, Workspace: WorkspaceSVG workspace } && !workspace.IsDragging()) SetVisible(!IsVisible());
    }

    public virtual void UpdateColour()
    {
        if (block != null) Bubble?.SetColour(block.GetColourTertiary());
    }

    public virtual float RenderIcon(float cursorX) => RenderIcon(cursorX, TopMargin);

    /// <summary>Places the icon, in units of the canvas from the block's corner.</summary>
    /// <returns>Where the next one would go.</returns>
    public virtual float RenderIcon(float cursorX, float topMargin)
    {
        if (block == null || iconView == null) return cursorX;
        bool isHidden = collapseHidden && block.IsCollapsed();
        iconView.Display(!isHidden);
        iconView.translate = new Vector2(cursorX, topMargin) / Constants.BLOCK_SCALE_DEFAULT;
        ComputeIconLocation();
        return isHidden ? cursorX : cursorX + iconView.DefaultSize + Gap;
    }

    public void ComputeIconLocation()
    {
        if (iconView == null || block?.ViewPlace is not { } corner) return;
        Vector2 place = corner + iconView.translate * Constants.BLOCK_SCALE_DEFAULT + new Vector2(iconView.DefaultSize / 2);
        place = Vector2.Round(place + new Vector2(RoundingBias));
        if (!HasPlace || place != iconXY) SetIconLocation(place);
    }

    public virtual void SetIconLocation(Vector2 xy)
    {
        (iconXY, HasPlace) = (xy, true);
        Bubble?.SetAnchorLocation(xy);
    }

    public Vector2 GetIconLocation() => iconXY;

    /// <summary>The icon's next place counts as its first: the bubble stays where it is, and only its line follows.</summary>
    public void ReleaseAnchor() => HasPlace = false;

    public virtual void Dispose()
    {
        iconView?.RemoveFromHierarchy();
        iconView = null;
        SetVisible(false);
        block = null;
    }

    protected virtual IconView CreateIconView() => new();
}
