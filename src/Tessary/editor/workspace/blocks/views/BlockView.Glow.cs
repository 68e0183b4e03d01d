using System.Numerics;
using Toolkit;
using static Tessary.Blockwork.BlockShadow;

namespace Tessary.Blockwork;

// The glow of a running script.
internal partial class BlockView
{
    private static readonly (string OfView, string OfGlow)[] FlatClasses =
    [
        ("barmode__flat", "barmode-runtime__flat"),
        ("c-e-bottom-down__flat", "c-e-runtime-bottom-down__flat"),
        ("c-e-bottom-all__flat", "c-e-runtime-bottom-all__flat"),
        ("c-e-bottom-up__flat", "c-e-runtime-bottom-up__flat"),
        ("e-mid-bar-up__flat", "e-runtime-mid-bar-up__flat"),
    ];

    private VisualElement? _shadowLayer;

    /// <summary>A glow that was removed but is still seen. A script that starts anew in every frame gets it back.</summary>
    private BlockShadow? _fadingShadow;

    public BlockShadow? curYellowShadow { get; private set; }

    /// <summary>The layer in which this view's glow lies.</summary>
    public VisualElement? topBlock { get; private set; }

    /// <summary>Lies behind a stack and holds the glows of all its blocks; made when it is first asked for.</summary>
    public VisualElement ShadowLayer
    {
        get
        {
            if (_shadowLayer == null) Insert(0, _shadowLayer = new BlockShadowLayer());
            return _shadowLayer;
        }
        set => _shadowLayer = value;
    }

    /// <summary>Shows the halo, in shapes that have one.</summary>
    public virtual void ShowShadow() { }

    public virtual void HideShadow() { }

    public virtual void AddShadow(ShadowType shadowType, VisualElement? topBlock)
    {
        if (topBlock == null) return;
        this.topBlock = topBlock;
        if (shadowType != ShadowType.Yellow || curYellowShadow?.parent == topBlock) return;

        curYellowShadow ??= _fadingShadow?.parent == topBlock ? _fadingShadow : new BlockShadow();
        _fadingShadow = null;
        ShadowChangeFlat();
        if (curYellowShadow.parent != topBlock) topBlock.Add(curYellowShadow);
        curYellowShadow.Show(shadowType, this);
        UpdateShadowSize();
    }

    public virtual void RemoveShadow(ShadowType shadowType)
    {
        if (shadowType != ShadowType.Yellow || curYellowShadow == null) return;
        curYellowShadow.Dispose();
        _fadingShadow = curYellowShadow;
        curYellowShadow = null;
    }

    /// <summary>Fits the glow to the view's size and place.</summary>
    public virtual void UpdateShadowSize()
    {
        if (curYellowShadow == null || topBlock == null) return;
        curYellowShadow.UpdateSetSize();
        curYellowShadow.translate = Vector2.Round(ChangeCoordinatesTo(topBlock, Vector2.Zero));
    }

    /// <summary>Gives the glow the flat edges of the view.</summary>
    public void ShadowChangeFlat()
    {
        if (curYellowShadow == null) return;
        foreach ((string ofView, string ofGlow) in FlatClasses) curYellowShadow.EnableInClassList(ofGlow, ClassListContains(ofView));
    }
}
