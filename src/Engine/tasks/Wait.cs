namespace Engine;

/// <summary>
/// What a method on the main thread can await. It goes on there, within a frame; a cancelled wait throws
/// <see cref="OperationCanceledException"/>.
/// </summary>
public static class Wait
{
    public static Task NextFrame(CancellationToken cancel = default) =>
        MainContext.Current.Waits.Add(WaitKind.NextFrame, 0, null, cancel);

    /// <summary>After this frame has been drawn.</summary>
    public static Task EndOfFrame(CancellationToken cancel = default) =>
        MainContext.Current.Waits.Add(WaitKind.EndOfFrame, 0, null, cancel);

    public static Task Delay(double milliseconds, CancellationToken cancel = default)
    {
        var context = MainContext.Current;
        return context.Waits.Add(WaitKind.Delay, context.Clock.Now + milliseconds / 1000, null, cancel);
    }

    /// <summary>Goes on at once when the condition already holds, else asks it once a frame.</summary>
    public static Task Until(Func<bool> condition, CancellationToken cancel = default) =>
        !cancel.IsCancellationRequested && condition()
            ? Task.CompletedTask
            : MainContext.Current.Waits.Add(WaitKind.Condition, 0, condition, cancel);
}
