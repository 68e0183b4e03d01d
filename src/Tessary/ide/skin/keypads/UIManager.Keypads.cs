/*
 * Switches the direction pad and the word pad of a mobile device on and off and supplies the
 * toggle for it. Turning on builds both pads anew and hangs their manipulators on the root.
 * Turning off detaches the manipulators, then notes the order and places of the pads and drops
 * them. Only _padPlaces and keyboardShowOrder carry over to the pads of the next turn-on.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;
using static Tessary.IDEGUI.VirtualKeyboard;

namespace Tessary.IDEGUI;

/// <summary>The two key pads of mobile devices. They keep their places and their order while they are switched off.</summary>
internal sealed partial class UIManager
{
    public const float KEYBOARD_SIZE = 260, KEYBOARD_TO_BORDER_OFFSET = 100;

    private const float PlayerWordPadLeft = 620, PlayerPadsBottom = 10;

    private readonly List<Manipulator> _padManipulators = [];
    private readonly Dictionary<KeyboardType, Vector2> _padPlaces = [];
    private bool isVirtualKeyboardOn;
    private bool keyboardShowOrder; // the direction pad lies above the word pad

    /// <summary>
    /// The first read builds the toggle and adds it to the root, so a mere read can change the
    /// screen.
    /// </summary>
    public StrongerToggle VirtualKeyboardToggle { get => field ??= AddKeyboardToggle(); set; }

    /// <summary>From the lower to the upper one.</summary>
    private List<VirtualKeyboard> KeyPads => [.. Root?.Children().OfType<VirtualKeyboard>() ?? []];

    public void VirtualKeyboardToggleValueChange(bool isOn)
    {
        // The last test keeps a repeated call with the same value from adding a second set of
        // pads.
        if (!context.isMobile || Root is not { } root || isOn == isVirtualKeyboardOn) return;
        isVirtualKeyboardOn = isOn;
        if (!isOn)
        {
            RemoveKeyPads(root);
            return;
        }
        // The pad added last lies on top, so the word pad is the upper one unless the stored order
        // lifts the other.
        VirtualKeyboard directions = AddKeyPad(root, KeyboardType.Direction);
        AddKeyPad(root, KeyboardType.Word);
        if (keyboardShowOrder) directions.BringToFront();
    }

    /// <summary>Lessons have their toggle in their document, hidden unless a host shows it.</summary>
    private void OfferKeyPads()
    {
        if (VEStaticData.isDravo) Root?.Q<StrongerToggle>("keypadToggle")?.ToggleChangeCallBack = VirtualKeyboardToggleValueChange;
        else if (context.isMobile) VirtualKeyboardToggle.SetToggleState(isVirtualKeyboardOn);
    }

    private StrongerToggle AddKeyboardToggle()
    {
        var toggle = new StrongerToggle { name = nameof(VirtualKeyboardToggle), ToggleChangeCallBack = VirtualKeyboardToggleValueChange };
        var plate = new RoundedElementView { name = "Front0", pickingMode = PickingMode.Ignore };
        var icon = new VisualElement { name = "Front1", pickingMode = PickingMode.Ignore };
        foreach (VisualElement part in (VisualElement[])[toggle, plate, icon]) part.AddToClassList(part.name);
        plate.Add(icon);
        toggle.Add(plate);
        Root?.Add(toggle);
        return toggle;
    }

    private VirtualKeyboard AddKeyPad(RootConfigView root, KeyboardType type)
    {
        var pad = new VirtualKeyboard(type, context) { translate = PlaceOfPad(type, root.layout.size - new Vector2(KEYBOARD_SIZE)) };
        root.Add(pad);
        // Keys come before dragging: a press on a key is consumed with StopImmediatePropagation,
        // so the drag manipulator, which listens on the same root, does not take it as well.
        Follow(new VirtualKeyboardHandleManipulator(pad, context));
        if (!IsPlayer) Follow(new VirtualKeyboardDragManipulator(pad, context));
        return pad;

        void Follow(Manipulator manipulator)
        {
            _padManipulators.Add(manipulator);
            root.AddManipulator(manipulator);
        }
    }

    /// <param name="corner">The place of a pad that lies in the lower right corner.</param>
    private Vector2 PlaceOfPad(KeyboardType type, Vector2 corner)
    {
        // On a root of 1920 by 1080 the corner is (1660, 820). With nothing remembered, the
        // direction pad goes to (100, 720) and the word pad to (1560, 720). In the player they go
        // to (100, 810) and (620, 810), whatever was remembered.
        bool isLeft = type == KeyboardType.Direction;
        if (IsPlayer) return new(isLeft ? KEYBOARD_TO_BORDER_OFFSET : PlayerWordPadLeft, corner.Y - PlayerPadsBottom);
        if (_padPlaces.TryGetValue(type, out Vector2 place)) return place;
        return new(isLeft ? KEYBOARD_TO_BORDER_OFFSET : corner.X - KEYBOARD_TO_BORDER_OFFSET, corner.Y - KEYBOARD_TO_BORDER_OFFSET);
    }

    private void RemoveKeyPads(RootConfigView root)
    {
        // Detaching lets go of held keys, which needs the pads' buttons and gives the scripts
        // their key-up.
        foreach (Manipulator manipulator in _padManipulators) root.RemoveManipulator(manipulator);
        _padManipulators.Clear();
        // Must be read before the loop takes the pads away. The loop walks a list of its own, so
        // removing pads does not disturb it.
        keyboardShowOrder = KeyPads is [.., { keyboardType: KeyboardType.Direction }];
        foreach (VirtualKeyboard pad in KeyPads)
        {
            _padPlaces[pad.keyboardType] = pad.translate;
            pad.RemoveFromHierarchy();
        }
    }
}
