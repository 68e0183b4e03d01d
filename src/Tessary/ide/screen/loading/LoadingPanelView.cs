/*
 * Loops a block animation from a repeating schedule that is made in the constructor and stays
 * paused until ShowMask. Each tick advances one shared counter, from which Animate works out the
 * place and opacity of the blocks. HideMask pauses the ticks and also detaches the panel, so its
 * owner has to add it again before the next ShowMask.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A cover on which three blocks rise, one after another. Its owner adds it to the screen before showing it.</summary>
internal sealed class LoadingPanelView : VisualElement
{
    private const float animSpeed = 1; // blocks a second
    private const float BlockAlpha = 0.3f;
    private const double StepMs = 16;
    private const EasingEquation curAnimType = EasingEquation.CubicEaseOut;

    private static readonly Vector2 orgPos = new(0, 280);
    private static readonly float[] blockMoveDistances = [140, 100, 60];

    private readonly ScheduledItem _animation;
    private float _blocksRisen;

    public LoadingPanelView()
    {
        this.AddStyleSheet(UiAssetLink.StyleSheetOfLoadingPanelUss);
        _animation = schedule.Every(StepMs, Animate);
        _animation.Pause();
    }

    public LocLabel? MainLabel => field ??= Q<LocLabel>("MainLabel");

    public LocLabel? SecondLabel => field ??= Q<LocLabel>("SecondLabel");

    public VisualElement[] BarModeBlocks => field ??= [.. Enumerable.Range(0, blockMoveDistances.Length).Select(FindBlock)];

    public bool isPlaying => _animation.isActive;

    public void ShowMask()
    {
        this.Display(true);
        LanguageChange();
        // Showing it twice only renews the texts; the blocks don't jump back to the start.
        if (isPlaying) return;
        _blocksRisen = 0;
        _animation.Restart();
    }

    public void LanguageChange()
    {
        MainLabel?.SetText(Texts.LoadingProject.In(VEStaticData.LocaleLanguage));
        SecondLabel?.SetText(Texts.CreatingBlocks.In(VEStaticData.LocaleLanguage));
    }

    public void HideMask()
    {
        _animation.Pause();
        RemoveFromHierarchy();
    }

    private VisualElement FindBlock(int index)
    {
        VisualElement block = this.Required($"BarModeBlock{index}");
        block.scale = new(Constants.BLOCK_SCALE_DEFAULT);
        return block;
    }

    private void Animate(TimerState time)
    {
        // The time is in milliseconds, so a tick of 16 adds 0.016 block. The remainder takes the
        // counter from 3 back to 0, which makes a round of three seconds.
        _blocksRisen = (_blocksRisen + animSpeed * time.deltaTime / 1000) % BarModeBlocks.Length;
        for (int i = 0; i < BarModeBlocks.Length; i++)
        {
            // Each block has its own second: at 1.5 the first is fully up, the second is halfway
            // through its time, and the third is clamped to 0.
            float progress = EasingManager.GetEaseProgress(curAnimType, Math.Clamp(_blocksRisen - i, 0, 1));
            BarModeBlocks[i].translate = orgPos - new Vector2(0, blockMoveDistances[i] * progress);
            BarModeBlocks[i].SetImageColor(new SKColorF(1, 1, 1, BlockAlpha * progress));
        }
    }
}
