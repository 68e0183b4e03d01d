/*
 * Draws one choice as a check mark and a text, and keeps two separate states. Whether the row is
 * checked lives in isChecked and shows as the mark; whether it is pressed lives just in a style
 * class. A press goes through DropdownMenuItemManipulator, which calls SendClickEvent. The row
 * does not check itself: the menu that listens does so.
 */
using System.Globalization;
using Engine;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A row of a dropdown menu.</summary>
internal sealed class DropdownMenuItemView : VisualElement
{
    public const string newUssClassName = "blockwork-dropdown-menu-item";
    public const string selectClass = "selected";
    public const string CHECK_MARK_URL = "Icons/Blocks/block-mark";
    public const float HEIGHT = 24, MARGIN = 4, FONT_SIZE = 13, CHECK_MARK_SIZE = 10;

    private readonly VisualElement checkMark = new() { name = "check-mark" };
    private bool isChecked;

    public DropdownMenuItemView()
    {
        float skin = VEStaticData.SkinScale;
        AddToClassList(newUssClassName);
        AddToClassList("pad");
        cursor = CursorShape.Hand;
        style.height = HEIGHT * skin;
        checkMark.SetLocBoundSize(CheckMarkSize, CheckMarkSize);
        checkMark.style.marginLeft = checkMark.style.marginRight = label.style.marginLeft = MARGIN * skin;
        checkMark.SetFixedSprite(AssetLoad.LoadSprite(CHECK_MARK_URL));
        label.style.fontSize = FONT_SIZE * skin;
        Add(checkMark);
        Add(label);
        SetInk(SKColors.White);
        // isChecked is false already, so the setter of value would return early and leave the mark
        // visible; this call hides it.
        SetValueWithoutNotify(false);
        AddManipulator(new DropdownMenuItemManipulator(this));
    }

    /// <summary>Raised with the id and the text when the row is released.</summary>
    public event Action<string, string>? ItemClickEvent;

    public static float CheckMarkSize => CHECK_MARK_SIZE * VEStaticData.SkinScale;

    public Label label { get; } = new() { name = "label" };

    public string id { get; private set; } = "";

    public bool CanCheck { get; set; } = true;

    /// <summary>Whether this is the checked row.</summary>
    public bool value
    {
        get => isChecked;
        set
        {
            if (value == isChecked) return;
            SetValueWithoutNotify(value);
            // The two values differ here, so the old one is !value. Outside a panel no event is
            // sent.
            if (panel != null) SendEvent(new ChangeEvent<bool>(!value, value));
        }
    }

    public void SetContent(string id, string content) => (this.id, label.text) = (id, content);

    public void SetInk(SKColor ink) => label.style.color = checkMark.style.backgroundTint = ink;

    public void SetValueWithoutNotify(bool isChecked)
    {
        this.isChecked = isChecked;
        // Hidden rather than taken out of the layout, so the mark keeps its width and the texts
        // stay aligned.
        checkMark.style.visibility = isChecked && CanCheck ? Visibility.Visible : Visibility.Hidden;
    }

    /// <summary>
    /// The manipulator clears this on release; DropdownMenuView sets it again on the row that was
    /// chosen.
    /// </summary>
    public void Select() => AddToClassList(selectClass);

    public void UnSelect() => RemoveFromClassList(selectClass);

    public void SendClickEvent() => ItemClickEvent?.Invoke(id, label.text);

    public sealed class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<string> _text = new("text", "");
        private readonly MarkupAttribute<bool> _checked = new("checked", false);
        private readonly MarkupAttribute<int> _id = new("id", 0);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var item = (DropdownMenuItemView)element;
            // Ids are strings, so the number from the markup is turned into one: 7 gives "7", and
            // the default gives "0".
            item.SetContent(_id.Read(attributes).ToString(CultureInfo.InvariantCulture), _text.Read(attributes));
            item.SetValueWithoutNotify(_checked.Read(attributes));
        }
    }
}
