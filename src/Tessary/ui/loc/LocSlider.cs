using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A horizontal slider from 0 to 1. Its owner passes the pointer's moves and release on to it.</summary>
internal sealed class LocSlider : VisualElement, IKeepsPointer
{
    private readonly VisualElement _dragger = new() { name = "Dragger" };
    private float _sliderLength; // how far the dragger can go
    private float _sliderValue;
    private bool _isStartDrag;

    public LocSlider()
    {
        VisualElement backgroundFront = new() { name = "BackgroundFront" };
        _dragger.Add(new VisualElement { name = "DraggerFront" });
        backgroundFront.Add(_dragger);
        Add(backgroundFront);
        RegisterCallback<PointerDownEvent>(Move);
        _dragger.RegisterCallback<PointerDownEvent>(_ => _isStartDrag = true);
        RegisterCallback<GeometryChangedEvent>(OnGeometryChange);
    }

    /// <summary>Called with <see cref="index"/> and the value.</summary>
    public Action<int, float>? SliderValueChangeCallBack { get; set; }

    /// <summary>For the owner, who gets it with each change.</summary>
    public int index { get; set; }

    public void OnDragging(PointerMoveEvent e)
    {
        if (_isStartDrag) Move(e);
    }

    public void EndDrag(PointerUpEvent e) => _isStartDrag = false;

    /// <summary>Sets the value without invoking the callback.</summary>
    public void SetDraggerByValue(float value)
    {
        _sliderValue = value;
        UpdateDraggerPos();
    }

    private void OnGeometryChange(GeometryChangedEvent e)
    {
        _sliderLength = worldBound.width - _dragger.worldBound.width;
        UpdateDraggerPos();
    }

    private void Move(PointerEvent e)
    {
        float way = e.position.X - worldBound.xMin - _dragger.worldBound.width / 2;
        _sliderValue = _sliderLength > 0 ? Math.Clamp(way / _sliderLength, 0, 1) : 0;
        SliderValueChangeCallBack?.Invoke(index, _sliderValue);
        UpdateDraggerPos();
    }

    private void UpdateDraggerPos()
    {
        // Its padding is its shadow, which may reach beyond both ends.
        float padding = _dragger.resolvedStyle.paddingLeft;
        _dragger.translate = new(_sliderLength * _sliderValue + (_sliderValue > 0.5f ? padding : -padding), 0);
    }
}
