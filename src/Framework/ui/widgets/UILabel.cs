/*
 * Builds an element from an icon and a caption made in the constructor. The title lives in the
 * caption alone, so there is no second copy to keep in step.
 */
using Toolkit;

namespace Tessary.Framework;

/// <summary>A caption of the class "caption" behind a picture of the class "icon"; further elements may follow.</summary>
public class UILabel : UIComponent
{
    private readonly Label _caption = new() { pickingMode = PickingMode.Ignore };

    public UILabel()
    {
        // Neither child takes the pointer, so a press on them lands on the label itself.
        var icon = new VisualElement { pickingMode = PickingMode.Ignore };
        icon.AddToClassList("icon");
        _caption.AddToClassList("caption");
        Add(icon);
        Add(_caption);
    }

    public string title { get => _caption.text; set => _caption.text = value; }

    public class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<string> _title = new("title", "");

        /// <summary>
        /// Markup without a title sets it to the empty string.
        /// </summary>
        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            ((UILabel)element).title = _title.Read(attributes);
        }
    }
}
