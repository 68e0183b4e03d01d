/*
 * Connects the edited sprite with the attribute row, the bubble and the selection frame. Values
 * come in through SetData and the setters such as SetX, which show them without notifying, so they
 * are not written back to the sprite. Edits by the user come as change events to the OnSet
 * methods, which write to EditedSprite and show the result. curData holds the data to compare
 * with, so that Follow can skip needless updates. Context has to be set before a sprite is shown
 * or edited.
 */
using Engine;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;
using static Tessary.IDEGUI.AngleAttributeField;
using static Tessary.IDEGUI.AttributeField;

namespace Tessary.IDEGUI;

/// <summary>Lies over the stage while the drawer of sprites is open: the edited sprite's frame, its attributes and their editors.</summary>
internal sealed partial class RoleEditToolkitLayer : VisualElement, IAttributeView
{
    /// <summary>
    /// Indexed by RotationMode: 0 turns all around, 1 faces left or right, 2 does not turn.
    /// </summary>
    private static readonly string[] RotationStyles =
        [RenderedTarget.ROTATION_STYLE_ALL_AROUND, RenderedTarget.ROTATION_STYLE_LEFT_RIGHT, RenderedTarget.ROTATION_STYLE_NONE];

    private readonly RoleAttributeView attributeView = new();
    private readonly RoleAttributePopLayer popLayer = new();
    private readonly HidePopManipulator manipulator;
    /// <summary>
    /// Starts as the stage, so Follow ignores incoming numbers until SetData brings a sprite.
    /// </summary>
    private SpriteObjectBaseData curData = new("", isShowing: true, 0, 0, 0, 0, isStage: true, 0);
    /// <summary>
    /// ShowTargetSelectedFrameUI makes no frame while this is false.
    /// </summary>
    private bool _isShown;

    public RoleEditToolkitLayer()
    {
        AddToClassList("ideui-role-edit-layer");
        this.AddStyleSheet(AssetLoad.LoadStyleSheet("DravoRoleEditLayerUss"));
        Add(attributeView);
        Add(popLayer);
        attributeView.VisibleBtn.RegisterCallback<ChangeEvent<bool>>(OnSetVisible);
        Bind(attributeView.XField, OnSetX);
        Bind(attributeView.YField, OnSetY);
        Bind(attributeView.SizeField, OnSetSize);
        Bind(attributeView.RotationField, OnSetDir);
        attributeView.RotationField.RotationModeChangedEvent += OnAngleToggleChange;
        manipulator = new HidePopManipulator(attributeView);
        // Listens at the panel's root, because a press outside this layer has to end an edit too.
        // Detaching removes it, or the root would go on calling a layer that has left the panel.
        RegisterCallback<AttachToPanelEvent>(e => e.panel.root.AddManipulator(manipulator));
        RegisterCallback<DetachFromPanelEvent>(e => e.panel.root.RemoveManipulator(manipulator));
        // The frame is placed from localRect, so a new layout of the layer has to place it again.
        RegisterCallback<GeometryChangedEvent>(_ => UpdateSelectedFrameUI());
    }

    /// <summary>
    /// Reading this before it is set throws. EditedSprite reads it, and so do the handlers that go
    /// through EditedSprite.
    /// </summary>
    public Context Context { get => field ?? throw new InvalidOperationException("The editing layer has no scene."); set; }

    /// <summary>Null for the stage.</summary>
    private RenderedTarget? EditedSprite => Context.targetManager.CurrentTarget is { isStage: false, Sprite: not null } one ? one : null;

    /// <summary>
    /// Numbers other than 1 and 2 become Normal: 2 keeps its mode, while 5 or -1 does not throw.
    /// </summary>
    public static RotationMode ParseRotationMode(int index) => index is 1 or 2 ? (RotationMode)index : RotationMode.Normal;

    public void ShowEditLayer(bool show)
    {
        _isShown = show;
        style.visibility = show ? Visibility.Visible : Visibility.Hidden;
        // Drops an open editor at once, both on showing and on hiding, so that no bubble is left
        // from the last time.
        popLayer.HideEditorWithoutAnim();
        if (show) attributeView.Show();
        else attributeView.Hide();
    }

    /// <summary>Another target has been chosen.</summary>
    public void SetData(SpriteObjectBaseData data, bool showFrameAnim)
    {
        // The texts come from data, but the frame comes from CurrentTarget, so the target manager
        // must have switched before this call.
        curData = data;
        attributeView.VisibleBtn.SetValueWithoutNotify(data.isShowing || data.isStage);
        // The stage has no place, size or direction: its boxes show a letter or nothing, and
        // ChangeToLockState disables them below.
        attributeView.XField.SetValueWithoutNotify(data.isStage ? "x" : TextOf(data.xValue));
        attributeView.YField.SetValueWithoutNotify(data.isStage ? "y" : TextOf(data.yValue));
        attributeView.SizeField.SetValueWithoutNotify(data.isStage ? "" : TextOf(data.sizeValue));
        attributeView.RotationField.SetValueWithoutNotify(data.isStage ? "" : TextOf(data.dirValue));
        attributeView.RotationField.SetRotationMode(ParseRotationMode(data.rotationMode));
        ChangeToLockState(data.isStage);
        ShowTargetSelectedFrameUI(showFrameAnim);
    }

    public void SetName(string name) => curData = curData with { name = name };

    public void SetVisible(bool isShowing)
    {
        curData = curData with { isShowing = isShowing };
        attributeView.VisibleBtn.SetValueWithoutNotify(isShowing);
        UpdateSelectedFrameUI();
    }

    public void SetX(double x) => curData = curData with { xValue = Follow(attributeView.XField, curData.xValue, x) };

    public void SetY(double y) => curData = curData with { yValue = Follow(attributeView.YField, curData.yValue, y) };

    public void SetSize(double size) => curData = curData with { sizeValue = Follow(attributeView.SizeField, curData.sizeValue, size) };

    public void SetDir(double direction) =>
        curData = curData with { dirValue = Follow(attributeView.RotationField, curData.dirValue, direction) };

    public void SetDirStyle(int index)
    {
        attributeView.RotationField.SetRotationMode(ParseRotationMode(index));
        // The style decides whether the frame turns with the direction, so it is laid out again.
        UpdateSelectedFrameUI();
    }

    public void ChangeToLockState(bool isLocked)
    {
        attributeView.VisibleBtn.SetEnabled(!isLocked);
        // Disabling also keeps the editors shut, because UnEditAttributeField opens one only for a
        // field with enabledInHierarchy.
        foreach (AttributeField box in attributeView.Fields) box.SetEnabled(!isLocked);
    }

    public void OnSetVisible(ChangeEvent<bool> change)
    {
        curData = curData with { isShowing = change.newValue };
        // Without an edited sprite nothing is set, but the change is still tracked.
        EditedSprite?.setVisible(change.newValue, isFromUI: true);
        Context.tracker.Track_StageSpriteVisibility(change.newValue);
    }

    public void OnSetX(ChangeEvent<string> change)
    {
        if (EditedSprite is not { } sprite) return;
        // If Parse gives null, the last whole number is used: with 12 in curData the sprite goes
        // to x = 12. Its y is passed on as it is.
        sprite.Place(Parse(change.newValue) ?? curData.xValue, sprite.Y);
        // X is read back after Place, so the box and curData hold the sprite's own place and not
        // the number typed.
        curData = curData with { xValue = Take(attributeView.XField, sprite.X) };
    }

    public void OnSetY(ChangeEvent<string> change)
    {
        if (EditedSprite is not { } sprite) return;
        // As in OnSetX, with the sprite's own x passed on.
        sprite.Place(sprite.X, Parse(change.newValue) ?? curData.yValue);
        curData = curData with { yValue = Take(attributeView.YField, sprite.Y) };
    }

    public void OnSetSize(ChangeEvent<string> change)
    {
        if (EditedSprite is not { } sprite) return;
        // The result of setSize, not the number typed, is shown and kept in rounded form.
        curData = curData with { sizeValue = Take(attributeView.SizeField, sprite.setSize(Parse(change.newValue) ?? curData.sizeValue)) };
    }

    public void OnSetDir(ChangeEvent<string> change)
    {
        if (EditedSprite is { } sprite) Take(attributeView.RotationField, sprite.setDirection(Parse(change.newValue) ?? 0, turning: true));
    }

    /// <summary>
    /// The mode must be 0 to 2 or the array access throws. Without an edited sprite the index is
    /// not evaluated.
    /// </summary>
    public void OnAngleToggleChange(RotationMode mode) => EditedSprite?.setRotationStyle(RotationStyles[(int)mode]);

    /// <summary>The text box inside a field raises the same kind of event.</summary>
    private static void Bind(AttributeField box, Action<ChangeEvent<string>> apply) => box.RegisterCallback<ChangeEvent<string>>(e =>
    {
        // Without this test the changes of the inner text box would be applied to the sprite as
        // well.
        if (e.target == box) apply(e);
    });

    /// <summary>Shows what the sprite really took.</summary>
    private int Take(AttributeField box, double value)
    {
        // Notifying here would raise the change event again and lead back into the handler that
        // called this.
        box.SetValueWithoutNotify(TextOf(Round(value)));
        UpdateSelectedFrameUI();
        return Round(value);
    }

    /// <summary>
    /// A value that rounds to the number shown leaves text and frame alone. For the stage nothing
    /// changes, so its letters stay.
    /// </summary>
    private int Follow(AttributeField box, int shown, double value) => curData.isStage || Round(value) == shown ? shown : Take(box, value);

    /// <summary>Sees every press first, so that an edit is stored before the press chooses another sprite. Enter stores it too.</summary>
    private sealed class HidePopManipulator(RoleAttributeView row) : Manipulator
    {
        protected override void OnAttached()
        {
            Listen<PointerDownEvent>(OnPointerDown, TrickleDown.TrickleDown);
            Listen<KeyDownEvent>(OnKeyDown);
        }

        private void OnPointerDown(PointerDownEvent e)
        {
            // Presses inside the bubble belong to the open editor and must not close it.
            if (e.target?.FirstAncestorOrSelf<EditorPopup>() == null) row.UnEditAttributeField(e.target);
        }

        private void OnKeyDown(KeyDownEvent e)
        {
            // Null stands for no field, so all edits end and the bubble sinks.
            if (e.keyCode is Key.Return or Key.KeypadEnter) row.UnEditAttributeField(null);
        }
    }
}
