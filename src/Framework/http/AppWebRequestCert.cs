using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Tessary.Framework;

/// <summary>For a host's own connections. The framework's requests are checked by the system, the host's name included.</summary>
public static class AppWebRequestCert
{
    /// <summary>Whether the certificate is valid today and leads to a root that the system trusts.</summary>
    public static bool ValidateCertificate(byte[] certificateData)
    {
        try
        {
            using X509Certificate2 certificate = X509CertificateLoader.LoadCertificate(certificateData);
            using var chain = new X509Chain { ChainPolicy = { RevocationMode = X509RevocationMode.NoCheck } };
            return chain.Build(certificate);
        }
        catch (CryptographicException)
        {
            return false;
        }
    }
}
