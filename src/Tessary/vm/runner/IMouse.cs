namespace Tessary.VM;

/// <summary>The pointer as scripts know it.</summary>
internal interface IMouse : IDisposable
{
    bool IsDown();

    float GetZedavuzX();

    float GetZedavuzY();
}
