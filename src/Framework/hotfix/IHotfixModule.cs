namespace Tessary.Framework;

/// <summary>Runs the host module, the code of the app around the editor.</summary>
public interface IHotfixModule
{
    /// <param name="className">The class with the static methods Initialize, GetVersion, Startup and LoadTable.</param>
    /// <param name="libraries">A bundle of those that the program doesn't have.</param>
    void Initialize(string className, byte[] dll, byte[] pdb, byte[]? libraries = null);

    void Startup();

    void LoadTable(string tableName, byte[] bytes);

    int GetVersion();

    void Shutdown();
}
