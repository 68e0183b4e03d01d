namespace Tessary.Framework;

/// <summary>Shows a component above the views.</summary>
public class UIWindow : UIComponent
{
    private bool _isInitialized;

    public UIWindow(UIComponent content)
    {
        contentPane = content;
        name = content.name + "Window";
        focusable = true;
        Add(content);
        onRemovedFromStage.Add(OnHide);
    }

    public UIComponent contentPane { get; }

    /// <summary>While it shows, what lies behind it is dimmed and can't be pressed.</summary>
    public bool modal { get; set; }

    public bool isShowing => isOnStage;

    /// <summary>A click on it hides the window.</summary>
    public UIComponent? closeButton
    {
        get;
        set
        {
            field?.onClick.Remove(Hide);
            field = value;
            field?.onClick.Add(Hide);
        }
    }

    public void Show()
    {
        if (!_isInitialized) OnInit();
        _isInitialized = true;
        UIRoot.Instance.AddChild(this);
        if (modal) Focus();
        DoShowAnimation();
    }

    public void Hide()
    {
        if (isShowing) DoHideAnimation();
    }

    public void HideImmediately() => UIRoot.Instance.RemoveChild(this);

    /// <summary>Before it is first shown.</summary>
    protected virtual void OnInit() { }

    /// <summary>After the animation with which it appears.</summary>
    protected virtual void OnShown() { }

    protected virtual void OnHide() { }

    protected virtual void DoShowAnimation() => OnShown();

    /// <summary>Has to end in <see cref="HideImmediately"/>.</summary>
    protected virtual void DoHideAnimation() => HideImmediately();
}
