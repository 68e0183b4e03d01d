using System.Net.Security;

namespace Tessary.Host;

/// <summary>The rule for servers' certificates. It is the runtime's own, so the program's downloads follow it without being told.</summary>
public static class WebRequestDefaultCert
{
    public static bool ValidateCertificate(SslPolicyErrors errors) => errors == SslPolicyErrors.None;
}
