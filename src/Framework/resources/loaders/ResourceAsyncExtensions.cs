/*
 * Lets code await loaders. WaitForCompletion settles the task of a finished loader at once and
 * registers a running one with the program's ResourceTaskManager, whose tasks are settled through
 * UpdateCompletedTasks. Loaded builds on it and also handles the release after a failure.
 */
using Tessary.Core;

namespace Tessary.Framework;

public static class ResourceAsyncExtensions
{
    private static ResourceTaskManager Manager => ProgramState.Of<ResourceTaskManager>();

    /// <summary>The loader's result, or a <see cref="ResourceLoaderException"/>. The caller still has to release it.</summary>
    public static KxTask<object> WaitForCompletion(this IResourceLoader loader)
    {
        var tcs = new KxTaskCompletionSource<object>();
        if (loader.isCompleted) Manager.OnComplete(loader, tcs);
        else Manager.Add(loader, tcs);
        return tcs.Task;
    }

    public static ITaskCompletionManager GetMananger() => Manager;

    public static void UpdateCompletedTasks() => Manager.UpdateCompletedTasks();

    /// <summary>Awaits a loader that is to be kept. When it fails, it is released.</summary>
    internal static async KxTask<T> Loaded<T>(this T loader) where T : IResourceLoader
    {
        try
        {
            await loader.WaitForCompletion();
            return loader;
        }
        catch (ResourceLoaderException)
        {
            // The caller gets no loader back from a failed await, so its hold is given up here; on
            // success the caller keeps that duty.
            loader.Release();
            throw;
        }
    }

    private sealed class ResourceTaskManager : TaskCompletionManager<IResourceLoader, object>
    {
        public override bool IsComplete(IResourceLoader loader) => loader.isCompleted;

        public override void OnComplete(IResourceLoader loader, KxTaskCompletionSource<object> tcs)
        {
            // isSuccess is also false once the last holder has released the loader, so even a load
            // with a result can end in the exception.
            if (loader is { isSuccess: true, resultObject: { } result }) tcs.SetResult(result);
            else tcs.SetException(new ResourceLoaderException(loader));
        }
    }
}
