namespace Tessary.VM;

/// <summary>The keys as scripts know them, by names such as "space" and "left arrow".</summary>
internal interface IKeyBoard : IDisposable
{
    /// <summary>"any" asks for all keys.</summary>
    bool KeyIsDown(string key);

    /// <summary>Lets held keys repeat. Called once a tick.</summary>
    void FireUpdateDownKeys();

    /// <summary>Forgets the held keys, as when the window loses the keyboard.</summary>
    void Init();
}
