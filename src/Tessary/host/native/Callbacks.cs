using Engine;

namespace Tessary.Platforms;

/// <summary>Takes a host's answer on any thread and hands it over on the main thread. Only the first answer counts.</summary>
public abstract class CallbackAndroid<T>
{
    private readonly MainContext _main = MainContext.Current; // the host's threads don't know it
    private readonly TaskCompletionSource<T> source = new();

    public Task<T> AsAwaitable() => source.Task;

    protected void Complete(T answer) => _main.Post(() => source.TrySetResult(answer));
}

public sealed class CallbackBool : CallbackAndroid<bool>
{
    public void CallFuncBool(bool result) => Complete(result);
}

public sealed class CallbackDouble : CallbackAndroid<(bool ok, double number)>
{
    public void CallFuncDouble(bool result, double number) => Complete((result, number));
}

public sealed class CallbackInteger : CallbackAndroid<(bool ok, long number)>
{
    public void CallFuncInteger(bool result, long number) => Complete((result, number));
}

public sealed class CallbackString : CallbackAndroid<(bool ok, string? text)>
{
    public void CallFuncString(bool result, string? str) => Complete((result, str));
}

public sealed class CallbackObject : CallbackAndroid<(bool ok, object? value)>
{
    public void CallFuncObject(bool result, object? obj) => Complete((result, obj));
}

/// <summary>Passes every successful answer on to the main thread, in single precision.</summary>
public sealed class ListenerDouble(Action<double> action)
{
    private readonly MainContext _main = MainContext.Current;

    public void CallFuncDouble(bool result, double number)
    {
        if (result) _main.Post(() => action((float)number));
    }
}
