using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Shows one layer of an animation: a picture in an element that moves, together with the layers that follow it.</summary>
internal sealed class LottieElementLayer : LayerMotion
{
    private readonly VisualElement m_renderer = new() { name = "image" };

    public LottieElementLayer(LottieContent animation, LottieContent.LottieLayer content, int sort) : base(content)
    {
        element = new VisualElement { name = $"{content.ind}  {content.nm}" };
        element.style.position = m_renderer.style.position = Position.Absolute;
        element.Add(m_renderer);
        if (animation.GetAssetById(content.refId) is not { } asset) return;

        this.sort = sort;
        m_renderer.SetLocBoundSize(asset.w, asset.h);
        m_renderer.style.backgroundImage = asset.tex;
        m_renderer.translate = -Anchor;
    }

    public VisualElement element { get; }

    /// <summary>It lies behind the picture of the layer that it follows when that one's is higher. 0 without a picture.</summary>
    public int sort { get; }

    public override void Update(float frame)
    {
        base.Update(frame);
        (element.translate, element.scale, element.rotate) = (CurrentPosition, CurrentScale, CurrentDegrees);

        // Layers that follow this one stay when its own picture is not shown.
        m_renderer.style.visibility = IsShown ? Visibility.Visible : Visibility.Hidden;
        m_renderer.style.opacity = CurrentOpacity;
    }
}
