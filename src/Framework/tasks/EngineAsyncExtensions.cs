using System.Collections;
using Engine;

namespace Tessary.Framework;

/// <summary>Makes tasks of the waits of routines and of web requests.</summary>
public static class EngineAsyncExtensions
{
    /// <summary>For seconds, conditions and every other wait that is polled.</summary>
    public static KxTask AsTask(this IWait instruction) => Start(tcs => CoInstructionVoid(tcs, instruction));

    public static KxTask AsTask(this WaitForEndOfFrame instruction) => Start(tcs => CoInstructionVoid(tcs, instruction));

    public static KxTask AsTask(this WaitForUpdate instruction) => Start(tcs => CoInstructionVoid(tcs, instruction));

    public static KxTask AsTask(this WaitForFixedUpdate instruction) => Start(tcs => CoInstructionVoid(tcs, instruction));

    /// <summary>Fails with a <see cref="WebRequestException"/> unless the whole answer arrives with a good status.</summary>
    /// <param name="progress">Called in every frame, and once more after a success.</param>
    public static KxTask AsTask(this HttpTransfer request, Action<HttpTransfer>? progress = null) =>
        Start(tcs => CoWaitWebRequestOperation(tcs, request, progress));

    private static KxTask Start(Func<KxTaskCompletionSource, IEnumerator> routine)
    {
        var tcs = new KxTaskCompletionSource();
        AsyncCoroutineRunner.Run(routine(tcs));
        return tcs.Task;
    }

    private static IEnumerator CoInstructionVoid(KxTaskCompletionSource tcs, object instruction)
    {
        yield return instruction;
        tcs.SetResult();
    }

    private static IEnumerator CoWaitWebRequestOperation(KxTaskCompletionSource tcs, HttpTransfer request, Action<HttpTransfer>? progress)
    {
        while (!request.IsDone)
        {
            progress?.Invoke(request);
            yield return null;
        }

        if (request.Outcome == HttpOutcome.Success)
        {
            progress?.Invoke(request);
            tcs.SetResult();
        }
        else
        {
            tcs.SetException(new WebRequestException(request.Error));
        }
    }
}
