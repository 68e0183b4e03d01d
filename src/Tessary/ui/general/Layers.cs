/*
 * Defines views that stack named parts and take children into one of them. The View constructor
 * calls Init, where each layer passes its parts to Window.Stack, and contentContainer names the
 * part that holds the children.
 */
using Toolkit;

namespace Tessary.OpenUI;

[MarkupName("OpenUI.View")]
internal class View : VisualElement
{
    /// <summary>
    /// Init runs before the body of a derived constructor but after its property initializers.
    /// Parts must therefore be made in initializers, as the layers do, or an override finds them
    /// null.
    /// </summary>
    public View() => Init();

    /// <summary>Null unless it is shown inside one.</summary>
    public Window? Window => Window.Above(this);

    protected virtual void Init() { }
}

[MarkupName("OpenUI.NavLayer")]
internal sealed class NavLayer : View
{
    public VisualElement content { get; } = new();

    public override VisualElement contentContainer => content;

    protected override void Init() => Window.Stack(this, ("content", content));
}

[MarkupName("OpenUI.PopLayer")]
internal sealed class PopLayer : View
{
    public VisualElement maskLayer { get; } = new();

    public VisualElement content { get; } = new();

    public override VisualElement contentContainer => content;

    protected override void Init() => Window.Stack(this, ("mask-layer", maskLayer), ("content", content));
}

[MarkupName("OpenUI.DialogLayer")]
internal sealed class DialogLayer : View
{
    public VisualElement maskLayer { get; } = new();

    public VisualElement content { get; } = new();

    public PopLayer popupLayer { get; } = new();

    public override VisualElement contentContainer => content;

    protected override void Init() => Window.Stack(this, ("mask-layer", maskLayer), ("content", content), ("popup-layer", popupLayer));
}
