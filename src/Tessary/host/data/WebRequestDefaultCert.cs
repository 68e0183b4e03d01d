using System.Net.Security;

namespace Tessary.Host;

/// <summary>The rule for servers' certificates. It is the runtime's default, so downloads need not install it.</summary>
public static class WebRequestDefaultCert
{
    public static bool ValidateCertificate(SslPolicyErrors errors) => errors == SslPolicyErrors.None;
}
