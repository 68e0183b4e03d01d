using System.Diagnostics.CodeAnalysis;

namespace Tessary.Blockwork;

/// <summary>The root element of the IDE's screen, as far as widgets need it.</summary>
internal interface IRootView
{
    /// <summary>The layer over everything else that shows one pop-up list. Reading makes it when there is none.</summary>
    [AllowNull]
    BubbleLayer BubbleLayer { get; set; }
}
