using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A scroll view on which its owner notes two things.</summary>
internal sealed class MidScrollView : ScrollView
{
    public bool isFixedHorizontal { get; set; } = true;

    public bool itemPressed { get; set; }
}
