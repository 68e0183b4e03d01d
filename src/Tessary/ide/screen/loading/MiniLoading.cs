using SkiaSharp;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Covers the screen with a small animation while something takes a moment. Make a new one for each wait.</summary>
internal sealed class MiniLoading : VisualElement, IDisposable
{
    private const string res = "Lotties/miniloading";

    private static readonly SKColor Shade = new(0, 0, 0, 128);

    public MiniLoading()
    {
        style.position = Position.Absolute;
        style.left = style.top = style.right = style.bottom = 0f;
        style.alignItems = Align.Center;
        style.justifyContent = Justify.Center;
        style.backgroundColor = Shade;
        var lottie = new LottieElement();
        lottie.LottieInit(LottieContent.Load(res));
        Add(lottie);
    }

    /// <summary>Does nothing while there is no screen.</summary>
    public void Display(Context context) => context.uiManager.Root?.Add(this);

    public void Dispose() => RemoveFromHierarchy();
}
