using System.Collections;
using Engine;

namespace Tessary.Framework;

/// <summary>Hosts the framework's routines, apart from the editor's, which end with its scenes.</summary>
public class AsyncCoroutineRunner : ComponentSingleton<AsyncCoroutineRunner>
{
    private readonly RoutineHost _routines = new(MainContext.Current);

    /// <summary>Runs the first step before it returns.</summary>
    public Routine StartCoroutine(IEnumerator routine) => _routines.Start(routine);

    public void StopCoroutine(Routine? routine) => _routines.Stop(routine);

    public void StopAllCoroutines() => _routines.StopAll();

    public override void OnDestroy()
    {
        _routines.Dispose();
        base.OnDestroy();
    }

    internal static Routine Run(IEnumerator routine) =>
        (Instance ?? throw new ObjectDisposedException(nameof(AsyncCoroutineRunner))).StartCoroutine(routine);
}

/// <summary>The runner under the name by which a scene may bring one of its own.</summary>
public sealed class ResourceCoroutineRunner : AsyncCoroutineRunner;
