using System.Collections;
using Engine;

namespace Tessary.Core;

/// <summary>Hosts the routines that outlive a scene, such as the one that runs scripts. Main thread only.</summary>
public static class CoroutineAgent
{
    public static RoutineHost Instance => MainContext.Current.Routines;

    /// <summary>Null, and nothing starts, where no frames pass.</summary>
    public static Routine? StartCoroutineWithOutCreateInstance(IEnumerator routine) => Existing?.Start(routine);

    public static void StopCoroutineWithOutCreateInstance(Routine? handle) => Existing?.Stop(handle);

    /// <summary>Ends all routines.</summary>
    public static void Dispose() => Existing?.StopAll();

    private static RoutineHost? Existing => MainContext.TryGetCurrent(out MainContext? context) ? context.Routines : null;
}
