namespace Tessary.Framework;

/// <summary>A view that is shown as a window.</summary>
public class UIPopup(string viewName) : UIObject(viewName)
{
    /// <summary>Null until it is initialised.</summary>
    public PopupWindow? Window => Component as PopupWindow;

    /// <summary>It has been shown, and its answer not yet been taken.</summary>
    public bool wasShowPopup { get; internal set; }

    public void LinkButtonResult(string buttonName, int result)
    {
        if (Window is null) InternalLog.Error("UIPopup.LinkButtonResult(): not initialized." + ViewName);
        else Window.LinkButtonResult(buttonName, result);
    }

    protected override UIComponent? CreateComponent() => base.CreateComponent() is { } content ? new PopupWindow(content) : null;
}
