using System.Diagnostics.CodeAnalysis;
using Tessary.Blockwork;
using Toolkit;

namespace Tessary.Tests;

/// <summary>Takes the place of the IDE's root: it can show pop-up lists.</summary>
internal sealed class TestRoot : VisualElement, IRootView
{
    private BubbleLayer? _layer;

    public TestRoot() => style.flexGrow = 1;

    [AllowNull]
    public BubbleLayer BubbleLayer
    {
        get
        {
            if (_layer == null) Add(_layer = new BubbleLayer());
            return _layer;
        }
        set => _layer = value;
    }
}
