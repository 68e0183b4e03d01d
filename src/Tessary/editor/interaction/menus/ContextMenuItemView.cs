/*
 * Shows one line of the context menu and reports when it is chosen. The manipulator attached in
 * the constructor watches the pointer and calls SendClickEvent, which raises ItemClickEvent with
 * the id given to SetContent.
 */
using Engine;
using Toolkit;

namespace Tessary.Blockwork;

internal sealed class ContextMenuItemView : VisualElement
{
    public const string newUssClassName = "blockwork-context-menu-item";
    public const float PADDING_HORIZONTAL = 28;

    public ContextMenuItemView()
    {
        AddToClassList(newUssClassName);
        AddToClassList("pad");
        cursor = CursorShape.Hand;
        style.height = HEIGHT;
        style.paddingLeft = PADDING_HORIZONTAL;
        label.style.height = Length.Percent(100);
        label.style.fontSize = FONT_SIZE;
        label.style.textAlign = TextAnchor.MiddleLeft;
        Add(label);
        AddManipulator(new ContextMenuItemManipulator(this));
    }

    /// <summary>Raised with the id and the text when the item is chosen.</summary>
    public event Action<int, string>? ItemClickEvent;

    /// <summary>
    /// ContextMenu.Show and GetEstimatedSize multiply this by the number of items, so a row of
    /// another height would make the menu's size wrong.
    /// </summary>
    public static float HEIGHT => VEStaticData.isDravo ? 50 : 26;

    public static float FONT_SIZE => VEStaticData.isDravo ? 30 : 13;

    /// <summary>
    /// Ignored by picking, so that pointer events hit the item, where the manipulator listens, and
    /// not its text.
    /// </summary>
    public Label label { get; } = new() { name = "label", pickingMode = PickingMode.Ignore };

    public int id { get; private set; }

    /// <summary>
    /// The id is the option's index in the list given to ContextMenu.Show.
    /// </summary>
    public void SetContent(int id, string? content) => (this.id, label.text) = (id, content ?? "");

    public void SendClickEvent() => ItemClickEvent?.Invoke(id, label.text);

    public sealed class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<string> _text = new("text", "");

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            ((ContextMenuItemView)element).label.text = _text.Read(attributes);
        }
    }
}
