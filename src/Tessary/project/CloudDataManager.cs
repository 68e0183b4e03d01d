/*
 * Keeps a bare count that adding and removing change unchecked, so callers must ask
 * CanAddCloudVariable first, which holds up to a count of 9.
 */
namespace Tessary.Projects;

/// <summary>Counts the cloud variables of the open project.</summary>
internal sealed class CloudDataManager : IDisposable
{
    public const int Limit = 10;

    public int count { get; private set; }

    public bool CanAddCloudVariable => count < Limit;
    public bool HasCloudVariables => count > 0;

    public void AddCloudVariable() => count++;

    public void removeCloudVariable() => count--;

    public void Dispose() { }
}
