using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The small sign in a block at which a bubble is anchored.</summary>
internal class IconView : VisualElement
{
    public const int DEFAULT_SIZE = 17;

    public IconView()
    {
        AddToClassList("blockwork-icon-view");
        style.position = Position.Absolute;
        style.left = style.top = 0;
        this.SetLocBoundSize(DefaultSize, DefaultSize);
        RegisterCallback<PointerUpEvent>(OnPointerUp);
        RegisterCallback<GeometryChangedEvent>(e => (Width, Height) = (e.newRect.width, e.newRect.height));
    }

    public event Action<PointerUpEvent>? ClickEvent;

    public virtual int DefaultSize => DEFAULT_SIZE;

    public float Width { get; private set; }

    public float Height { get; private set; }

    public bool isReadOnly
    {
        get;
        set => EnableInClassList("blockwork-icon-view-readonly", field = value);
    }

    public void SetIcon(Picture? texture) => style.backgroundImage = texture;

    private void OnPointerUp(PointerUpEvent e)
    {
        if (e.pointerType != PointerType.Mouse && e.button != 1 && !isReadOnly) ClickEvent?.Invoke(e);
    }

    public sealed class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<float> _width = new("width", DEFAULT_SIZE), _height = new("height", DEFAULT_SIZE);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            element.SetLocBoundSize(_width.Read(attributes), _height.Read(attributes));
        }
    }
}

/// <summary>A comment's sign is a mere point: the line to the comment is enough.</summary>
internal sealed class ZedavuzBlockCommentView : IconView
{
    public new const int DEFAULT_SIZE = 0;

    public ZedavuzBlockCommentView() => AddToClassList("blockwork-zedavuz-comment-view");

    public override int DefaultSize => DEFAULT_SIZE;
}
