namespace Tessary.Framework;

/// <summary>A load that its users share. Each start is followed by one <see cref="Release"/>. Times are seconds.</summary>
public interface IResourceLoader
{
    object? resultObject { get; }

    bool isCompleted { get; }

    bool isError { get; }

    string error { get; }

    /// <summary>It has a result, and somebody holds it.</summary>
    bool isSuccess { get; }

    float progress { get; }

    string desc { get; }

    int refCount { get; }

    string url { get; }

    float creationTime { get; }

    float finishTime { get; }

    float startTime { get; }

    bool isAsyncMode { get; }

    float usedTime { get; }

    void Release();
}

public sealed class ResourceLoaderException(IResourceLoader loader) : Exception(loader.error)
{
    public IResourceLoader loader { get; } = loader;
}
