using Engine;

namespace Tessary.Framework;

public sealed partial class MornakFacade
{
    private const int ReopenDelayMs = 100;

    private readonly Dictionary<string, ViewComponent> _components = [];

    /// <summary>The one view of that name. Nothing is loaded yet.</summary>
    /// <param name="viewName">Component and package, joined by a dot: "Hints.Common".</param>
    public ViewComponent RetrieveView(string viewName) =>
        _components.TryGetValue(viewName, out ViewComponent? known) ? known : _components[viewName] = new ViewComponent(this, viewName);

    /// <summary>The view, loaded and with its mediators made.</summary>
    public async KxTask<ViewComponent> RetrieveViewAsync(string viewName)
    {
        try
        {
            ViewComponent component = RetrieveView(viewName);
            await component.WaitForInitialization();
            return component;
        }
        catch (Exception failure)
        {
            EngineLog.Error(failure);
            throw;
        }
    }

    /// <summary>Shows a view whose name begins with "Popup" and gives the code that it closes with.</summary>
    public async KxTask<int> ShowWindowAsync(string viewName, object?[]? args = null, bool modal = true)
    {
        if (!viewName.StartsWith("Popup", StringComparison.Ordinal))
        {
            InternalLog.Error("Invalid window name:{0}", viewName);
            return 0;
        }

        try
        {
            ViewComponent component = await RetrieveViewAsync(viewName);
            if (component.Object is not UIPopup { Window: { } window } popup) throw new InvalidCastException($"{viewName} is no popup.");
            if (window.isShowing)
            {
                // Whoever opened it gets an answer and removes the mediators meanwhile.
                window.HideImmediately();
                await KxTask.Delay(ReopenDelayMs);
            }

            component.RegisterMediators(args);
            window.modal = modal;
            int result = await popup.ShowModal();
            component.RemoveMediators();
            return result;
        }
        catch (Exception failure)
        {
            InternalLog.Fatal("ShowWindowAsync(): {0}", failure);
            throw;
        }
    }

    /// <summary>Disposes the view; its mediators stay registered.</summary>
    public void RemoveView(ViewComponent component)
    {
        _components.Remove(component.Name);
        component.Dispose();
    }

    public void RemoveView(string viewName)
    {
        if (_components.TryGetValue(viewName, out ViewComponent? component)) RemoveView(component);
    }

    public void DisposeAll()
    {
        foreach (ViewComponent component in _components.Values.ToArray()) RemoveView(component);
    }
}
