/*
 * Builds a round pad with either four arrow keys or W, A, S, D and space, and answers the
 * questions its manipulators ask about position and stacking. The constructor creates the buttons
 * by reading their properties once in display order. On a press, IsUnder decides whether this pad
 * is meant, GetKeyAreaInfos supplies the circles of the keys as they lie now, and ShowHeld marks
 * the chosen one.
 */
using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>
/// A round pad of keys for devices without a keyboard. It takes no part in picking: its manipulators on the screen's root test circles.
/// </summary>
internal sealed partial class VirtualKeyboard : RoundedElementView
{
    /// <summary>
    /// The inner names must equal the names of the button properties, since GetKeyCode looks a
    /// button up by its name and throws for one that is absent.
    /// </summary>
    private static readonly Dictionary<KeyboardType, Dictionary<string, Key>> keyMap = new()
    {
        [KeyboardType.Direction] = new()
        {
            ["UpButton"] = Key.Up, ["LeftButton"] = Key.Left, ["RightButton"] = Key.Right, ["DownButton"] = Key.Down,
        },
        [KeyboardType.Word] = new()
        {
            ["UpButton"] = Key.W, ["LeftButton"] = Key.A, ["RightButton"] = Key.D, ["DownButton"] = Key.S, ["CenterButton"] = Key.Space,
        },
    };

    /// <summary>
    /// Leaves keyboardType at its default, Direction, and so makes an arrow pad.
    /// </summary>
    public VirtualKeyboard() => CreateElement();

    public VirtualKeyboard(KeyboardType type, Context context)
    {
        this.AddStyleSheet(UiAssetLink.StyleSheetOfVirtualKeboardUss);
        // Must precede CreateElement, which picks the style class, the keys and their labels by
        // the type.
        keyboardType = type;
        CreateElement();
        LanguageChange(context);
    }

    public enum KeyboardType { Direction, Word }

    public KeyboardType keyboardType { get; }

    /// <summary>
    /// Each button is created and added to its row when first read, so the order of first reads is
    /// the order on the pad.
    /// </summary>
    public LocButton UpButton { get => field ??= AddKey(this, nameof(UpButton), "Icons/GUI/virtual-button-arrow-up"); set; }

    public LocButton LeftButton
    {
        get => field ??= AddKey(MidButtonContainer, nameof(LeftButton), "Icons/GUI/virtual-button-arrow-left");
        set;
    }

    public LocButton CenterButton { get => field ??= AddKey(MidButtonContainer, nameof(CenterButton), null); set; }

    public LocButton RightButton
    {
        get => field ??= AddKey(MidButtonContainer, nameof(RightButton), "Icons/GUI/virtual-button-arrow-right");
        set;
    }

    public LocButton DownButton { get => field ??= AddKey(this, nameof(DownButton), "Icons/GUI/virtual-button-arrow-down"); set; }

    public VisualElement MidButtonContainer
    {
        get
        {
            // The row joins the pad when its first key is read, which puts it between the up and
            // the down key.
            if (field == null) Add(field = new VisualElement { name = nameof(MidButtonContainer) });
            return field;
        }
        set;
    }

    private bool HasWords => keyboardType == KeyboardType.Word;

    /// <summary>
    /// The direction pad leaves out CenterButton: reading it would create the key, and keyMap has
    /// no code for it there.
    /// </summary>
    private LocButton[] Keys => HasWords
        ? [UpButton, LeftButton, RightButton, DownButton, CenterButton]
        : [UpButton, LeftButton, RightButton, DownButton];

    public static void SetElementCannotPick(VisualElement element)
    {
        element.pickingMode = PickingMode.Ignore;
        foreach (VisualElement child in element.Children()) SetElementCannotPick(child);
    }

    /// <summary>
    /// A circle about the centre, without its edge. For a width of 260 the radius is 130, so a
    /// corner of the bounding square, about 184 away, is outside. An element of zero width contains
    /// no point.
    /// </summary>
    public static bool IsPosInMyArea(VisualElement element, Vector2 pos) =>
        Vector2.Distance(pos, element.worldBound.center) < element.worldBound.width / 2;

    /// <summary>Whether another pad lies over this one there.</summary>
    public static bool IsElementOverlayMe(VisualElement me, Vector2 pos, VisualElement root) =>
        root.Children().SkipWhile(child => child != me).Skip(1).Any(above => above is VirtualKeyboard && IsPosInMyArea(above, pos));

    /// <summary>Not under a guide's cover, and not in a dialog or a pop-up.</summary>
    public static bool ShouldHandleEvent(VisualElement? target, VisualElement root) =>
        root.Children().LastOrDefault(child => child is LocMask or VirtualKeyboard) is not LocMask && !WayUp(target, root).Any(IsDialog);

    /// <summary>
    /// A press in a pop-up lifts that pop-up; other dialogs only keep the press from the pads.
    /// </summary>
    public static bool ShouldAdjustOrder(VisualElement? target, VisualElement root) => WayUp(target, root).Any(IsPopup);

    /// <summary>
    /// Takes the pop-up nearest to the target, and does nothing when there is none.
    /// </summary>
    public static void BringElementToFront(VisualElement? target, VisualElement root) =>
        WayUp(target, root).FirstOrDefault(IsPopup)?.BringToFront();

    public static Vector2 GetKeyCenter(LocButton button) => button.worldBound.center;

    public static float GetKeyRadius(LocButton button) => button.worldBound.width / 2;

    public Key GetKeyCode(LocButton button) => keyMap[keyboardType][button.name];

    public KeyAreaInfo GetKeyInfo(LocButton button) => new(GetKeyCenter(button), GetKeyRadius(button), GetKeyCode(button));

    /// <summary>
    /// Measured afresh at each call, so a pad that was dragged gives the new places of its keys.
    /// </summary>
    public KeyAreaInfo[] GetKeyAreaInfos() => [.. Keys.Select(GetKeyInfo)];

    public void LanguageChange(Context context)
    {
        // Only the space key has a translated label; the letters stay the same in every language.
        if (HasWords) CenterButton.SetText(context.Text(Texts.SpaceKey));
    }

    private static IEnumerable<VisualElement> WayUp(VisualElement? from, VisualElement root)
    {
        // Starts with the element itself and stops short of the root. A null start gives an empty
        // sequence.
        for (VisualElement? element = from; element != null && element != root; element = element.hierarchy.parent) yield return element;
    }

    private static bool IsPopup(VisualElement element) => element is DropdownView or WidgetView;

    private static bool IsDialog(VisualElement element) => IsPopup(element)
        || element is ConfirmPanel or CreateVariablePanelView or RoleEditorPanelView or RoleImagePanelView or UploadPanelView or MiniLoading
        || element.ClassListContains("dialog-shade");

    private static void Consume(EventBase e)
    {
        // The immediate form also stops later listeners on the same element, on which the order of
        // the two manipulators relies.
        e.StopImmediatePropagation();
        e.PreventDefault();
    }

    private void CreateElement()
    {
        AddToClassList(HasWords ? "RightBoard" : "LeftBoard");
        // Read only for the side effect: this creates the up key, the middle row from left to
        // right, then the down key.
        _ = (UpButton, LeftButton, HasWords ? CenterButton : null, RightButton, DownButton);
        // Comes last so that it reaches all the keys just made.
        SetElementCannotPick(this);
    }

    private LocButton AddKey(VisualElement row, string name, string? arrow)
    {
        var key = new LocButton { name = name };
        key.AddToClassList(arrow == null ? "CenterButton" : "NormalButton");
        row.Add(key);
        // The name must be set by now, as the code is found through it. On the word pad UpButton
        // gives Key.W and shows "W", and the arrow is ignored.
        if (HasWords) key.SetText(GetKeyCode(key).ToString());
        else if (arrow != null) key.SetIcon(arrow);
        return key;
    }

    /// <summary>
    /// The key must be one of this pad's; First throws for another.
    /// </summary>
    private void ShowHeld(Key key, bool isHeld) => Keys.First(button => GetKeyCode(button) == key).EnableInClassList("held", isHeld);

    /// <summary>Whether the pad is what the pointer means.</summary>
    private bool IsUnder(PointerEvent e) => parent is { } root
        && IsPosInMyArea(this, e.position) && !IsElementOverlayMe(this, e.position, root) && ShouldHandleEvent(e.target, root);

    /// <param name="keyCenter">On the screen.</param>
    public readonly record struct KeyAreaInfo(Vector2 keyCenter, float radius, Key key);
}
