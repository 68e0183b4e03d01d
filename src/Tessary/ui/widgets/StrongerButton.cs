using Toolkit;

namespace Tessary.OVGUI;

/// <summary>A rounded button with a title and perhaps an icon. Documents may supply both, named "Title" and "Icon".</summary>
internal class StrongerButton : RoundedElementView
{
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

    public StraightLabel Label => field ??= Part<StraightLabel>("Title", "button-label");

    public VisualElement Icon => field ??= Part<VisualElement>("Icon", "button-icon");

    /// <summary>Shown by the class "disable".</summary>
    public bool IsDisable { get => ButtonManipulator.IsDisable; set => ButtonManipulator.IsDisable = value; }

    public void SetText(string text) => Label.text = text;

    protected virtual void OnClickEvent(EventBase e)
    {
        ClickCallBack?.Invoke();
        ClickWidthEventCallBack?.Invoke(e);
        ClickWidthIndexCallBack?.Invoke(index);
    }

    private T Part<T>(string name, string className) where T : VisualElement, new()
    {
        T part = this.FindOrAddPart<T>(name);
        part.AddToClassList(className);
        return part;
    }
}
