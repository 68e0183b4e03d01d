using System.Numerics;

namespace Toolkit;

public enum ScrollDirection : byte { Vertical, Horizontal }

/// <summary>A scroll bar: a track with a thumb that shows and changes a value.</summary>
public class Scroller : VisualElement
{
    private const float ShortestThumb = 24;

    private readonly bool _isVertical;
    private float _value;
    private float _lowValue;
    private float _highValue;
    private float _shareInView = 1;

    public Scroller(ScrollDirection direction)
    {
        _isVertical = direction == ScrollDirection.Vertical;
        AddToClassList(_isVertical ? "vertical" : "horizontal");
        thumb = new ScrollThumb(this) { name = "thumb" };
        hierarchy.Add(thumb);
        RegisterCallback<GeometryChangedEvent>(_ => PlaceThumb());
        RegisterCallback<PointerDownEvent>(OnPressed);
    }

    /// <summary>Raised after each change of <see cref="value"/>, whoever made it.</summary>
    public event Action<float>? valueChanged;

    public VisualElement thumb { get; }

    public float lowValue
    {
        get => _lowValue;
        set => SetRange(value, _highValue);
    }

    public float highValue
    {
        get => _highValue;
        set => SetRange(_lowValue, value);
    }

    /// <summary>Always between <see cref="lowValue"/> and <see cref="highValue"/>.</summary>
    public float value
    {
        get => _value;
        set
        {
            float kept = MathF.Max(_lowValue, MathF.Min(value, _highValue));
            if (_value == kept || float.IsNaN(kept)) return;
            _value = kept;
            PlaceThumb();
            valueChanged?.Invoke(kept);
        }
    }

    /// <summary>How much of the whole is in view, from 0 to 1: the length of the thumb.</summary>
    public float shareInView
    {
        get => _shareInView;
        set
        {
            if (_shareInView == value) return;
            _shareInView = value;
            PlaceThumb();
        }
    }

    /// <summary>Values for each layout unit that the thumb moves.</summary>
    internal float ValuePerUnit
    {
        get
        {
            float way = TrackLength - ThumbLength;
            return way > 0 ? (_highValue - _lowValue) / way : 0;
        }
    }

    internal float Along(Vector2 vector) => _isVertical ? vector.Y : vector.X;

    private float TrackLength => Along(contentRect.size);

    private float ThumbLength => MathF.Min(TrackLength, MathF.Max(ShortestThumb, TrackLength * _shareInView));

    private void SetRange(float low, float high)
    {
        if (_lowValue == low && _highValue == high) return;
        (_lowValue, _highValue) = (low, MathF.Max(low, high));
        value = _value;
        PlaceThumb();
    }

    private void PlaceThumb()
    {
        float length = ThumbLength;
        float place = ValuePerUnit > 0 ? (_value - _lowValue) / ValuePerUnit : 0;
        if (_isVertical) thumb.style.height = length;
        else thumb.style.width = length;
        thumb.translate = _isVertical ? new(0, place) : new(place, 0);
    }

    /// <summary>A press beside the thumb turns one page towards it.</summary>
    private void OnPressed(PointerDownEvent e)
    {
        if (e.button != 0 || e.target == thumb) return;
        float page = (_highValue - _lowValue) * _shareInView / MathF.Max(0.01f, 1 - _shareInView);
        value += Along(e.localPosition) < Along(thumb.localBound.position) ? -page : page;
    }
}
