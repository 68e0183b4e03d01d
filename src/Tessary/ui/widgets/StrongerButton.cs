using Toolkit;

namespace Tessary.OVGUI;

/// <summary>A rounded button with a title and perhaps an icon. Documents may supply both, named "Title" and "Icon".</summary>
internal class StrongerButton : RoundedElementView
{
    private StraightLabel? _label;
    private VisualElement? _icon;
    private bool _isDisable;

    public StrongerButton()
    {
        AddToClassList("stronger-button");
        ButtonManipulator = new(OnClickEvent);
        AddManipulator(ButtonManipulator);
    }

    public StrongerButton(Action clicked) : this() => ClickCallBack = clicked;

    /// <summary>The three are called in this order.</summary>
    public Action? ClickCallBack { get; set; }

    public Action<EventBase>? ClickWidthEventCallBack { get; set; }

    public Action<int>? ClickWidthIndexCallBack { get; set; }

    /// <summary>For the owner, who gets it with each click.</summary>
    public int index { get; set; }

    public ButtonManipulator ButtonManipulator { get; }

    public StraightLabel Label
    {
        get
        {
            if (_label != null) return _label;
            _label = Q<StraightLabel>("Title");
            if (_label == null) Add(_label = new StraightLabel { name = "Title", pickingMode = PickingMode.Ignore });
            _label.AddToClassList("button-label");
            return _label;
        }
    }

    public VisualElement Icon
    {
        get
        {
            if (_icon != null) return _icon;
            _icon = Q("Icon");
            if (_icon == null) Add(_icon = new VisualElement { name = "Icon", pickingMode = PickingMode.Ignore });
            _icon.AddToClassList("button-icon");
            return _icon;
        }
    }

    /// <summary>Shown by the class "disable".</summary>
    public bool IsDisable
    {
        get => _isDisable;
        set
        {
            _isDisable = value;
            ButtonManipulator.IsDisable = value;
        }
    }

    public void SetText(string text) => Label.text = text;

    protected virtual void OnClickEvent(EventBase e)
    {
        ClickCallBack?.Invoke();
        ClickWidthEventCallBack?.Invoke(e);
        ClickWidthIndexCallBack?.Invoke(index);
    }
}
