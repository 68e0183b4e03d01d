namespace Tessary.Framework;

/// <summary>Runs the host module, the code of the app around the editor.</summary>
public interface IHotfixModule
{
    /// <param name="className">The class with the static methods Initialize, GetVersion, Startup and LoadTable.</param>
    void Initialize(string className, byte[] dll, byte[] pdb);

    void Startup();

    void LoadTable(string tableName, byte[] bytes);

    int GetVersion();

    void Shutdown();
}
