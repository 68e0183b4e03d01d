namespace Tessary.Framework;

/// <summary>The place of a host's window for debugging; the app never opens it.</summary>
[View("WindowDebug.Common")]
public sealed class DebugMediator : MornakMediator
{
    public override string MediatorName => nameof(DebugMediator);

    public override void OnCreate() { }
}
