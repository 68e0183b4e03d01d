namespace Tessary.Core;

/// <summary>Written <c>Core.IObserver</c> by its users, since the runtime has one of the same name.</summary>
public interface IObserver<in T>
{
    void OnUpdated(object subject, T args);
}

/// <summary>Notifies its observers synchronously, the latest one first.</summary>
public abstract class Observable<T>
{
    private readonly ListenerList<IObserver<T>> mObservers = new();

    public void AddObserver(IObserver<T> observer) => mObservers.Add(observer);

    public void RemoveObserver(IObserver<T> observer) => mObservers.Remove(observer);

    /// <summary>Observers may come and go meanwhile; new ones are notified from the next time on.</summary>
    public void FireUpdate(T args)
    {
        var failures = new Failures();
        mObservers.Enter();
        for (int i = mObservers.Count - 1; i >= 0; i--)
        {
            try
            {
                mObservers[i]?.OnUpdated(this, args);
            }
            catch (Exception e)
            {
                failures.Add(e);
            }
        }

        mObservers.Leave();
        failures.ThrowFirst();
    }
}
