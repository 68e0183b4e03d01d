using System.Numerics;
using Toolkit;

namespace Tessary.OpenUI;

/// <summary>A track with a handle, for a value from 0 to 1.</summary>
[MarkupName("OpenUI.BaseSlider")]
internal class BaseSlider : GeneralWidget
{
    public const string sliderBackground = "slider-background";
    public const string sliderHandle = "slider-handle";

    // What is taken from the pointer's place to get the handle's.
    private float _grip;

    public BaseSlider() : base(sliderBackground)
    {
        Handle = AddPart(this, new VisualElement(), "Handle", sliderHandle);
        Handle.RegisterCallback<GeometryChangedEvent>(_ => SetValueWithoutNotify(curValue));
        RegisterCallback<GeometryChangedEvent>(_ => SetValueWithoutNotify(curValue));
        DragManipulator = Attach(new DragManipulator
        {
            OnPointerDownCallBack = DragStart, OnPointerMoveCallBack = Dragging, OnPointerReleaseCallBack = DragEnd,
        });
        HoverManipulator = AttachHover();
    }

    public VisualElement Handle { get; }

    public DragManipulator DragManipulator { get; }

    public HoverManipulator HoverManipulator { get; }

    public bool isVertical { get; set; }

    public float curValue { get; private set; }

    /// <summary>Presses and drags do nothing.</summary>
    public bool preventSlider { get; set; }

    public Action<float>? OnValueChangeCallBack { get; set; }

    /// <summary>How far the handle can move. It keeps the same distance from the track's end as from its start.</summary>
    private float Travel => Math.Max(Along(layout.size - Handle.layout.size - 2 * Handle.layout.position), 0);

    public void SetValueWithoutNotify(float v)
    {
        curValue = v;
        Handle.translate = (isVertical ? Vector2.UnitY : Vector2.UnitX) * Travel * v;
    }

    public void ChangeSliderHandle(float length)
    {
        if (isVertical) Handle.style.height = length;
        else Handle.style.width = length;
    }

    /// <summary>Makes it a scroll bar of that length, for content of another.</summary>
    public void Fit(float length, float contentLength)
    {
        if (isVertical) style.height = length;
        else style.width = length;
        ChangeSliderHandle(length * length / contentLength);
    }

    public void DragStart(Vector2 position)
    {
        if (preventSlider) return;
        bool isOnHandle = Handle.worldBound.Contains(position);
        _grip = isOnHandle ? Along(WorldToLocal(position)) - curValue * Travel : 0;
        if (!isOnHandle) Dragging(position);
        PressedState(true);
    }

    public void Dragging(Vector2 position)
    {
        if (!preventSlider) Slider(Along(WorldToLocal(position)) - _grip);
    }

    public void DragEnd() => PressedState(false);

    private void Slider(float v)
    {
        SetValueWithoutNotify(Travel > 0 ? Math.Clamp(v / Travel, 0, 1) : 0);
        OnValueChangeCallBack?.Invoke(curValue);
    }

    private float Along(Vector2 vector) => isVertical ? vector.Y : vector.X;
}
