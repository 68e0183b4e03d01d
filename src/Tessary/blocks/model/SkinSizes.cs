using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>The sizes of the block editor that differ between the skins. The loading scene sets them.</summary>
internal sealed class SkinSizes
{
    public static SkinSizes Current => ProgramState.Of<SkinSizes>();

    public SkinSizes() => UseNormal();

    public float BlockScale { get; private set; }

    public int PaletteMargin { get; private set; }

    public int CategoryGap { get; private set; }

    public int BlockGap { get; private set; }

    public void UseNormal() => (BlockScale, PaletteMargin, CategoryGap, BlockGap) = (0.25f, 12, 36, 30);

    public void UseFullScreen() => (BlockScale, PaletteMargin, CategoryGap, BlockGap) = (0.34f, 15, 48, 38);
}
