/*
 * Builds a blue cover over the whole parent with a loading text in its middle. Given an animation,
 * the second constructor centres that instead and moves the text below it. Nothing changes
 * afterwards until HideMask takes the cover out of its parent.
 */
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Covers the window from the start of the program, or of a scene, until the project is there.</summary>
internal sealed class LoadingAnimView : VisualElement
{
    private const float ANIM_SCALE = 0.8f;
    private const float FontSize = 35;

    private static readonly SKColor Blue = new(0x3F, 0x56, 0xEF);

    private readonly LocLabel label = new() { unEllipsis = true };

    public LoadingAnimView()
    {
        style.position = Position.Absolute;
        style.width = style.height = Length.Percent(100);
        style.alignItems = Align.Center;
        style.justifyContent = Justify.Center;
        style.backgroundColor = Blue;
        label.style.position = Position.Absolute;
        label.style.color = SKColors.White;
        label.style.fontSize = FontSize;
        label.SetText(Texts.Loading.In(VEStaticData.LocaleLanguage));
        Add(label);
    }

    /// <summary>With an animation, and the text below it.</summary>
    public LoadingAnimView(LottieContent? animData) : this()
    {
        // Without an animation the label gets no top, so the centring from the first constructor
        // stands.
        if (animData == null) return;
        var lottie = new LottieElement();
        lottie.LottieInit(animData, scale: ANIM_SCALE);
        lottie.style.transformOriginX = lottie.style.transformOriginY = Length.Percent(50);
        label.style.top = Length.Percent(50);
        // Half the drawn height, counted from the middle: an animation 200 high is drawn 160 high,
        // so the text starts 80 below the centre.
        label.style.marginTop = animData.h * ANIM_SCALE / 2;
        Add(lottie);
    }

    public void HideMask() => RemoveFromHierarchy();
}
