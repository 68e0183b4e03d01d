using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Proxy;
using Toolkit;

namespace Tessary.Blockwork;

// A text box lies over the field; numbers, angles and notes have a picker beside it.
internal partial class FieldTextInput : IWidgetKitOwner
{
    public const long ANIMATION_TIME = 250; // ms

    public FieldTextInputView? fieldTextInputView => View as FieldTextInputView;

    /// <summary>False where a picker stands in for the keyboard of a phone, which would cover it.</summary>
    private protected virtual bool TakesFocus => true;

    private protected virtual bool TabMovesOn => false;

    /// <summary>The text box covers the whole of a shadow, and only the field of any other block.</summary>
    private VisualElement? Covered => IsInShadow ? SourceBlock?.GetSvgRoot() : View;

    /// <summary>The list of a teacher's choice covers the script area.</summary>
    private VisualElement? EditingArea =>
        SourceBlock?.Workspace is WorkspaceSVG { IsWhiteListEditor: true } list ? list.View : UIHelper.BlocksPanel;

    private float Zoom => (SourceBlock?.Workspace as WorkspaceSVG)?.Scale ?? 1;

    public override Rect GetScaledBBox() => Covered?.worldBound ?? Rect.Zero;

    Vector2 IWidgetKitOwner.GetSize() => GetScaledBBox().size / Zoom;

    public override void ShowEditor()
    {
        if (BeginEditing() is not { inputbox: { } box } bundle || ColourGiver(true) is not { } giver) return;
        Scene?.tracker.Track_BlockValueInput();
        IDEProxy.TrackBlockInput();

        WidgetKit.Show(this, OnEditorHide, null, ANIMATION_TIME);
        WidgetKit.GetContentView()?.Add(box);
        SKColorF border = giver.GetColourTertiary().Solid();
        box.Show(GetScaledBBox().size / Zoom, LabelMargin(), Zoom, border, FieldInputBox.OUTLINE_COLOR, TakesFocus);
        box.SelectAll();
        FollowField();
        box.FeildKeyDownEvent += OnFeildKeyDown;
        Covered?.RegisterCallback<GeometryChangedEvent>(OnFieldGeometryChanged);

        if (bundle.customEditor is not { } picker) return;
        (picker as NumberPadView)?.SetColorStyle(giver.GetColour(), border);
        picker.RegisterCallback<PointerDownEvent>(KeepFocus, TrickleDown.TrickleDown);
        ShowPopUp(picker, giver.GetColour(), border, IsInShadow, () => WidgetKit.HideIfOwner(this));
    }

    /// <summary>Stores the text and closes the picker too.</summary>
    private protected virtual void OnEditorHide()
    {
        if (viewBundle is not { inputbox: { } box } bundle) return;
        box.FeildKeyDownEvent -= OnFeildKeyDown;
        bundle.customEditor?.UnregisterCallback<PointerDownEvent>(KeepFocus, TrickleDown.TrickleDown);
        Covered?.UnregisterCallback<GeometryChangedEvent>(OnFieldGeometryChanged);
        fieldTextInputView?.EditorDispose();
        EndEditing();
        if (DropDownKit.mOwner == this) DropDownKit.HideWithoutAnimation();
    }

    private protected virtual bool Closes(Key key) => key is Key.Return or Key.KeypadEnter or Key.Tab;

    // The picker and the keyboard work on the same text, at the same caret.
    private static void KeepFocus(PointerDownEvent e) => e.PreventDefault();

    private void OnFeildKeyDown(KeyDownEvent evt)
    {
        if (!Closes(evt.keyCode)) return;
        evt.PreventDefault();
        evt.StopPropagation();
        WidgetKit.Hide(false);
        if (evt.keyCode == Key.Tab && TabMovesOn) SourceBlock?.Tab(this, !evt.shiftKey);
    }

    private void OnFieldGeometryChanged(GeometryChangedEvent evt) => FollowField();

    private void FollowField()
    {
        if (viewBundle?.inputbox is not { panel: { } panel } box) return;
        // A text that is longer than there is room scrolls in its box, so that the caret stays in view.
        Rect field = GetScaledBBox(), room = (EditingArea ?? panel.root).worldBound;
        float left = MathF.Max(field.xMin, room.xMin);
        Vector2 place = new(left, field.y), size = new(field.xMax - left, field.height);
        box.SetMaxWidth(MathF.Max(room.xMax - left, FieldInputBox.MIN_WIDTH * Zoom));
        box.UpdateGeometry(LabelMargin(), size / Zoom, WidgetKit.view?.parent?.WorldToLocal(place) ?? place);
    }

    /// <summary>From the side of the box to the text, on the screen.</summary>
    private float LabelMargin()
    {
        if (fieldTextInputView is not { layout.width: > 0 } view) return 0;
        return (GetScaledBBox().width - view.textWidth * view.worldBound.width / view.layout.width) / 2;
    }
}

internal sealed partial class FieldNumber
{
    public FieldNumberView? fieldNumberView => View as FieldNumberView;

    private protected override bool TakesFocus => Scene?.isMobile != true;

    private protected override bool TabMovesOn => true;
}

internal sealed partial class FieldAngle
{
    public FieldAngleView? fieldAngleView => View as FieldAngleView;

    private protected override bool TakesFocus => Scene?.isMobile != true;

    private protected override bool TabMovesOn => true;
}
