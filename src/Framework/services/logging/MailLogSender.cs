/*
 * Collects a recipient's address in a form window and mails a file there as an attachment over
 * SMTP. Wake builds the form, whose button sets inputDone; GetMailAddress waits for that flag, and
 * SendMail then runs Send, which loads the sender's account and talks to the server. The address
 * is read from the field when the message is built, not when the button is pressed. The waits end
 * with the component's Lifetime.
 */
using System.Net.Security;
using System.Security.Cryptography;
using Engine;
using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;
using SkiaSharp;
using Toolkit;

namespace Tessary.Framework.IdeLogger;

/// <summary>Asks a tester for an address, in a small form over the screen, and mails a file there.</summary>
public sealed class MailLogSender : Component
{
    /// <summary>
    /// Half of FormWidth, 200, becomes the negative left margin that centres the form on the 50%
    /// line.
    /// </summary>
    private const int FormWidth = 400, RowHeight = 60, Gap = 20;

    private readonly UIWindow _form = new(new UIComponent { name = "MailForm" }); // as a window it stays above the app's views
    private readonly TextField _address = new() { name = "MailAddress", maxLength = 40 };
    private bool inputDone;

    public string mailAddress => _address.value;

    public override void Wake()
    {
        var done = new Label(FrameworkTexts.Done.In(AppEnvironment.Current.Language)) { name = "MailDone" };
        done.AddManipulator(new ClickManipulator(() => inputDone = true));
        done.style.textAlign = TextAnchor.MiddleCenter;
        foreach (VisualElement row in new VisualElement[] { _address, done })
        {
            (row.style.height, row.style.marginBottom, row.style.fontSize) = (RowHeight, Gap, 24);
            (row.style.backgroundColor, row.style.color) = (SKColors.Gainsboro, SKColors.Black);
            row.style.paddingLeft = row.style.paddingRight = Gap;
            _form.contentPane.Add(row);
        }

        (_form.style.left, _form.style.top) = (Length.Percent(50), Length.Percent(25));
        (_form.style.width, _form.style.marginLeft, _form.style.marginTop) = (FormWidth, -FormWidth / 2, -Gap);
        _form.Show();
    }

    public override void OnDestroy() => _form.Dispose();

    /// <summary>Waits until the form's button has been pressed once.</summary>
    public async Task<string> GetMailAddress()
    {
        // The flag is not set back, so calls after the first press return at once.
        await Wait.Until(() => inputDone, Lifetime);
        return mailAddress;
    }

    /// <summary>A failure is only logged.</summary>
    public async Task SendMail(string path)
    {
        await GetMailAddress();
        try
        {
            await Send(path);
        }
        // Files, settings, the network and the server all fail in their own ways.
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Cancellation is filtered out above and still reaches the caller.
            EngineLog.Info(e.Message);
        }
    }

    public async Task Send(string path)
    {
        // Read anew for each mail; a missing or broken file throws here, before any connection is
        // made.
        MailAccount account = MailAccount.OfUser();
        var body = new BodyBuilder { TextBody = Path.GetFileName(path) };
        await body.Attachments.AddAsync(path, Lifetime);
        using var message = new MimeMessage(
            [MailboxAddress.Parse(account.Address)], [MailboxAddress.Parse(mailAddress)], Path.GetFileName(path), body.ToMessageBody());

        using var client = new SmtpClient();
        // A certificate without policy errors passes. Otherwise its digest must equal
        // TrustedCertificate in either letter case; with that setting null, nothing equals it and
        // the connection fails.
        client.ServerCertificateValidationCallback = (_, certificate, _, problems) => problems == SslPolicyErrors.None
            || certificate?.GetCertHashString(HashAlgorithmName.SHA256) is { } digest
            && digest.Equals(account.TrustedCertificate, StringComparison.OrdinalIgnoreCase);
        EngineLog.Info("Begin Sending");
        // StartTls fails when the server does not offer encryption, so the authorization code is
        // not sent in the clear.
        await client.ConnectAsync(account.Host, account.Port, SecureSocketOptions.StartTls, Lifetime);
        await client.AuthenticateAsync(account.Address, account.AuthorizationCode, Lifetime);
        await client.SendAsync(message, Lifetime);
        await client.DisconnectAsync(quit: true, Lifetime);
    }
}
