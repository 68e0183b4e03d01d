using System.Text.Json;

namespace Tessary.Framework.IdeLogger;

/// <summary>The account from which logs are mailed. A class, not a record, so that printing it never shows the code.</summary>
public sealed class MailAccount
{
    public required string Host { get; init; }

    public int Port { get; init; } = 25;

    /// <summary>Also the name for logging in.</summary>
    public required string Address { get; init; }

    public required string AuthorizationCode { get; init; }

    /// <summary>The SHA-256 digest, in hexadecimal, of a certificate to trust although no authority vouches for it.</summary>
    public string? TrustedCertificate { get; init; }

    /// <summary>Reads "mail.json" in the user's folder.</summary>
    public static MailAccount OfUser()
    {
        string text = File.ReadAllText(Path.Combine(AppEnvironment.Current.UserFolder, "mail.json"));
        return JsonSerializer.Deserialize<MailAccount>(text, JsonSerializerOptions.Web) ?? throw new JsonException("mail.json is empty.");
    }
}
