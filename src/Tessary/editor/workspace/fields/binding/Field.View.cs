using System.Numerics;
using SkiaSharp;
using Toolkit;

namespace Tessary.Blockwork;

// How a field gets its view, keeps it up to date and gives it back.
internal abstract partial class Field
{
    /// <summary>Who began the change that is passing between the field and its view.</summary>
    private Origin _origin;

    private enum Origin { None, Field, View }

    /// <summary>Null until the field's block is shown.</summary>
    public VisualElement? View { get; private set; }

    /// <summary>The colour of the block, as it was last set.</summary>
    public SKColorF Color { get; private set; }

    /// <summary>A finger or pen has pressed the field.</summary>
    public bool useTouchInteraction { get; private set; }

    private protected bool IsInShadow => SourceBlock?.IsShadow() == true;

    /// <summary>Takes a view, unless the field has one or is not to be shown.</summary>
    public void Init(Block? block)
    {
        if (!HasView || View != null || (View = TakeView()) == null) return;
        ShowValue();
        Changed += OnChanged;
        if (View is not FieldView view) return;
        BindMouseDownEvent();
        view.ValueChangeEvent += OnValueChanged;
        view.UpdateEditableStyle(SourceBlock?.IsEditable() != false);
    }

    /// <summary>Brackets the building of many blocks. Labels keep their own measures, so there is nothing to prepare.</summary>
    public static void StartCache() { }

    public static void stopCache() { }

    /// <summary>The layout gives fields their widths.</summary>
    public virtual void UpdateWidth() { }

    /// <summary>Always 0: labels keep their own measures.</summary>
    public float getCahcedWidht() => 0;

    /// <summary>Does nothing: the view follows <see cref="Changed"/>.</summary>
    public void forceRerender() { }

    /// <inheritdoc cref="forceRerender"/>
    public void updateTextNode() { }

    /// <summary>Null except for a label, whose view is all there is to it.</summary>
    public virtual VisualElement? GetSVGRoot() => null;

    /// <summary>Always null: the view reports its own presses.</summary>
    public virtual VisualElement? getClickTarget() => null;

    /// <summary>Always the origin: a field that has an editor knows its place from its view.</summary>
    public virtual Vector2 getAbsoluteXY() => Vector2.Zero;

    public virtual Rect GetScaledBBox()
    {
        Vector2 corner = getAbsoluteXY(), scaled = size * ((SourceBlock?.Workspace as WorkspaceSVG)?.Scale ?? 1);
        return new(corner.X, corner.Y, scaled.X, scaled.Y);
    }

    public virtual void SetColor(SKColorF color) => Color = color;

    public virtual void SetTooltip(string newTip) => (View as FieldView)?.SetTooltip(newTip);

    public virtual void FieldChangeToBleak(bool toBleak)
    {
        if (View is FieldView view) view.FieldChangeToBleak(toBleak);
        else if (View != null) BlockInk.SetGreyed(View, toBleak);
    }

    /// <summary>Opens the editor of the field's value, if it has one.</summary>
    public virtual void ShowEditor() { }

    /// <summary>Null for a field that shows nothing.</summary>
    protected virtual VisualElement? TakeView() => null;

    /// <summary>Writes the field's value into its view.</summary>
    protected virtual void ShowValue() => (View as FieldView)?.SetValue(GetValueRaw());

    /// <summary>The view reports what was typed or picked.</summary>
    protected virtual void OnViewEdited(string newValue) { }

    protected void BindMouseDownEvent()
    {
        if (View is FieldView view) view.FieldPointerDownEvent += OnMouseDown;
        else BlockLog.Warn("Field View is null, can not bind mouse event.");
    }

    protected virtual void OnMouseDown(PointerDownEvent evt)
    {
        if (SourceBlock?.Workspace == null || evt.pointerType == PointerType.Mouse) return;
        StartGesture(evt);
        useTouchInteraction = true;
    }

    /// <summary>Makes this the field on which the gesture of the press began.</summary>
    partial void StartGesture(PointerDownEvent e);

    private void OnChanged()
    {
        Origin before = _origin;
        if (before == Origin.None) _origin = Origin.Field;
        try
        {
            ShowValue();
        }
        finally
        {
            _origin = before;
        }
    }

    private void OnValueChanged(string? oldValue, string newValue)
    {
        // A view may correct what it is given. Only what was typed is corrected in the field too, never what undo or a file put there.
        if (_origin == Origin.Field) return;
        Origin before = _origin;
        _origin = Origin.View;
        try
        {
            OnViewEdited(newValue);
        }
        finally
        {
            _origin = before;
        }
    }

    private void ReleaseView()
    {
        if (viewBundle != null) BlockworkStatics.HideChaff();
        View?.RemoveFromHierarchy();
        if (View is FieldView view)
        {
            view.FieldPointerDownEvent -= OnMouseDown;
            view.ValueChangeEvent -= OnValueChanged;
            BlockViewFactory.ReleaseFieldView(view);
        }

        View = null;
    }
}
