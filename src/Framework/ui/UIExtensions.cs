/*
 * Shorthands for putting a view on or off the stage through the one UIRoot, and for giving an
 * event a handler with arguments. The BindEvent forms with arguments wrap callback and values in
 * one closure and pass it to the listener's Set, just as the plain form passes its callback.
 */
namespace Tessary.Framework;

public static class UIExtensions
{
    /// <summary>
    /// A component already on stage is only raised, and its onAddedToStage is not called again.
    /// </summary>
    public static void AddToStage(this UIComponent component, bool fullscreen = false) => UIRoot.Instance.AddChild(component, fullscreen);

    public static void RemoveFromStage(this UIComponent component) => UIRoot.Instance.RemoveChild(component);

    /// <summary>Makes the callback the only handler. The other forms hand it the same values at every event.</summary>
    public static void BindEvent(this UIEventListener listener, Action callback) => listener.Set(callback);

    /// <summary>
    /// The value is taken when binding, not when the event comes: a button bound with (Answer, -1)
    /// calls Answer(-1) at each click, whatever the caller's variable holds by then.
    /// </summary>
    public static void BindEvent<T0>(this UIEventListener listener, Action<T0> callback, T0 p0) => listener.Set(() => callback(p0));

    public static void BindEvent<T0, T1>(this UIEventListener listener, Action<T0, T1> callback, T0 p0, T1 p1) =>
        listener.Set(() => callback(p0, p1));

    public static void BindEvent<T0, T1, T2>(this UIEventListener listener, Action<T0, T1, T2> callback, T0 p0, T1 p1, T2 p2) =>
        listener.Set(() => callback(p0, p1, p2));

    public static void BindEvent<T0, T1, T2, T3>(
        this UIEventListener listener, Action<T0, T1, T2, T3> callback, T0 p0, T1 p1, T2 p2, T3 p3) =>
        listener.Set(() => callback(p0, p1, p2, p3));

    public static void BindEvent<T0, T1, T2, T3, T4>(
        this UIEventListener listener, Action<T0, T1, T2, T3, T4> callback, T0 p0, T1 p1, T2 p2, T3 p3, T4 p4) =>
        listener.Set(() => callback(p0, p1, p2, p3, p4));

    public static void BindEvent<T0, T1, T2, T3, T4, T5>(
        this UIEventListener listener, Action<T0, T1, T2, T3, T4, T5> callback, T0 p0, T1 p1, T2 p2, T3 p3, T4 p4, T5 p5) =>
        listener.Set(() => callback(p0, p1, p2, p3, p4, p5));
}
