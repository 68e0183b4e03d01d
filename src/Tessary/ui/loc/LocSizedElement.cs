/*
 * Keeps a width and height that can be read at any time. They begin as the constructor's or the
 * markup's numbers and are replaced at each geometry change.
 */
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>An element that remembers the size it was last laid out with.</summary>
internal sealed class LocSizedElement : VisualElement
{
    public LocSizedElement() : this(0, 0) { }

    public LocSizedElement(float width, float height)
    {
        (Width, Height) = (width, height);
        RegisterCallback<GeometryChangedEvent>(e => (Width, Height) = (e.newRect.width, e.newRect.height));
    }

    public float Width { get; private set; }

    public float Height { get; private set; }

    public class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<float> _width = new("width", 0);
        private readonly MarkupAttribute<float> _height = new("height", 0);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            // These numbers are just remembered, not written to the style, so they do not size the
            // element and last until its first layout.
            var sized = (LocSizedElement)element;
            (sized.Width, sized.Height) = (_width.Read(attributes), _height.Read(attributes));
        }
    }
}
