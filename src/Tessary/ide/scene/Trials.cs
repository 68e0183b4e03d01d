using Engine;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Scenes.Trials;

/// <summary>A scene with nothing in it, to which a developer adds what is to be tried.</summary>
internal sealed class TestScene : Component;

/// <summary>An element with nothing in it, for documents that are being tried.</summary>
internal sealed class TestPanelView : VisualElement;

/// <summary>Shows an animation in the top left corner of the window, as long as its scene lasts.</summary>
internal sealed class TestLottieElement(LottieContent data) : Component
{
    private readonly LottieElement _element = new();

    public float scale { get; init; } = 1;

    public bool playOnStart { get; init; } = true;

    public bool loop { get; init; } = true;

    public int sort { get; init; }

    public float speed { get; init; } = 1;

    public override void Start()
    {
        UIDocumentInstance.Instance?.root.Add(_element);
        _element.LottieInit(data, scale, loop, sort, playOnStart, speed);
    }

    public override void OnDestroy() => _element.RemoveFromHierarchy();
}
