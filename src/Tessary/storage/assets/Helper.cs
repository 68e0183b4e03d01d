namespace Tessary.VM;

/// <summary>One place where assets may be found.</summary>
internal abstract class Helper : IDisposable
{
    /// <summary>Null when the asset is not there. What is returned has its bytes.</summary>
    public abstract Task<Asset?> load(TypeItem assetType, string assetId, DataFormat dataFormat);

    public virtual void Dispose() { }
}
