using Engine;
using Tessary.Core;

namespace Tessary.Host;

/// <summary>What the host is only told. Whatever goes wrong there, the child goes on working.</summary>
internal static class HostReport
{
    public static void Send(Action report)
    {
        try
        {
            report();
        }
        catch (Exception e) when (!e.MustBeRethrownImmediately())
        {
            EngineLog.Error(e, "The host failed to take a report");
        }
    }
}
