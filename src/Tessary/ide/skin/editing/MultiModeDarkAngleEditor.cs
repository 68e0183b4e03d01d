/*
 * Puts the angle dial and a row of three rotation toggles into one panel of fixed size. The
 * constructor builds it all; after that the angle is reached through AngleEditor and the mode
 * through RotationModeToggleGroup. The group numbers its toggles by their place among its
 * children, so the order of the AddToggle calls decides which index stands for which mode.
 */
using SkiaSharp;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The dial for a sprite's direction, and below it the choice of how the sprite turns.</summary>
internal sealed class MultiModeDarkAngleEditor : VisualElement
{
    public const float WIDTH = 144, HEIGHT = 184, TOGGLE_BTN_SIZE = 40, TOGGLE_BTN_TOP = 140;
    public const string NORMAL_ROTATION_BTN_URL = "Icons/GUI/angle-foldout_0";
    public const string FLIP_ROTATION_BTN_URL = "Icons/GUI/angle-foldout_1";
    public const string NO_ROTATION_BTN_URL = "Icons/GUI/angle-foldout_2";

    private static readonly SKColorF ToggleNormalColor = new(0.3f, 0.3f, 0.3f, 0.4f), ToggleTintColor = new(0.2f, 0.2f, 0.2f, 0.8f);

    public MultiModeDarkAngleEditor()
    {
        AddToClassList("ideui-role-atrribute-multi-mode-dark-angle-editor");
        this.SetLocBoundSize(WIDTH, HEIGHT);
        Add(AngleEditor);
        Add(RotationModeToggleGroup);
        RotationModeToggleGroup.style.position = Position.Absolute;
        // Centres three buttons of 40: (144 - 120) / 2 leaves 12 on either side.
        RotationModeToggleGroup.style.left = (WIDTH - 3 * TOGGLE_BTN_SIZE) / 2;
        RotationModeToggleGroup.style.top = TOGGLE_BTN_TOP;
        // The order has to match RotationStyles in RoleEditToolkitLayer, where 0 is all around, 1
        // left and right, and 2 none. New toggles are off; setting the group's value lights one.
        AddToggle("normal-toggle", NORMAL_ROTATION_BTN_URL);
        AddToggle("flip-toggle", FLIP_ROTATION_BTN_URL);
        AddToggle("no-rotation-toggle", NO_ROTATION_BTN_URL);
    }

    public DarkAngleEditor AngleEditor { get; } = new() { name = "angle-editor" };

    /// <summary>Its value is an <see cref="AngleAttributeField.RotationMode"/>.</summary>
    public TintImageToggleGroup RotationModeToggleGroup { get; } = new() { name = "toggle-group" };

    private void AddToggle(string name, string icon)
    {
        var toggle = new TintImageToggleButton
        {
            name = name, IconUrl = icon, IconNormalColor = ToggleNormalColor, IconTintColor = ToggleTintColor,
        };
        toggle.SetLocBoundSize(TOGGLE_BTN_SIZE, TOGGLE_BTN_SIZE);
        RotationModeToggleGroup.Add(toggle);
    }
}
