using Tessary.VM;

namespace Tessary.Scenes;

internal sealed partial class Context
{
    /// <summary>Runs the scripts of the scene.</summary>
    public BlockRunner? blockRunner { get; set; }

    /// <summary>How loud it is around the microphone, from 0 to 100; null without sound.</summary>
    public Func<int>? GetLoudness { get; set; }
}
