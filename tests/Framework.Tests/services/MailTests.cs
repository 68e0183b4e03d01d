/*
 * Sends a log file by mail from the real dialog to a small SMTP server inside the test, and checks
 * when the mail arrives and what it holds. The server runs on a background task with a self-signed
 * certificate, and the app learns its port and digest from mail.json. The test plays the user: it
 * fills in the address, clicks the label and steps the loop until sending ends. The mail must
 * arrive only with the right code and a trusted certificate.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Engine;
using MimeKit;
using Tessary.Framework.IdeLogger;
using Toolkit;

namespace Tessary.Framework.Tests;

public sealed class MailTests
{
    [Theory]
    [InlineData("right", true, true)]
    [InlineData("wrong", true, false)]
    [InlineData("right", false, false)]
    public void The_log_is_mailed_through_a_server_that_is_trusted(string code, bool isTrusted, bool arrives)
    {
        using var server = new MailServer();
        using var app = new TestApp();
        Directory.CreateDirectory(app.Files.UserFolder);
        // The doubled dollar sign makes single braces plain JSON and double braces insertions.
        // Without a digest the self-signed certificate has nothing to vouch for it, and the mail
        // must not go out.
        File.WriteAllText(Path.Combine(app.Files.UserFolder, "mail.json"), $$"""
            { "host": "127.0.0.1", "port": {{server.Port}}, "address": "app@school.example", "authorizationCode": "{{code}}",
              "trustedCertificate": "{{(isTrusted ? server.Digest : "")}}" }
            """);
        using var log = new LoggerFile();
        // Logged before the first EndSend, so it must be missing from the mail; the pattern at the
        // end spans the whole attachment and has room for one entry.
        log.OnLog("too early", null, LogKind.Info);
        log.EndSend();
        log.OnLog("it went wrong", "here", LogKind.Error);
        log.PrepareSend();

        Task sending = app.Scenes.Add(new MailLogSender()).SendMail(log.LoggerFilePath);
        app.Panel.root.Q<TextField>("MailAddress")!.value = "tester@school.example";
        // Shown after the dialog, it would catch the click if it lay above it.
        app.Loop.Finish(AppModule.ShowBootstrap()); // a view that fills the screen
        // The label's bounds are known only after layout, so the loop steps before they are read.
        app.Loop.Step(2);
        var done = app.Panel.root.Q<Label>("MailDone")!.worldBound.center;
        app.Loop.Input.Click(done.X, done.Y);
        app.Loop.StepUntil(() => sending.IsCompleted);

        Assert.Equal(arrives, server.Received != null);
        // The refused cases end here, as there is no mail to look into.
        if (server.Received is not { } mail) return;
        Assert.Equal(("tester@school.example", Path.GetFileName(log.LoggerFilePath)), (mail.To.ToString(), mail.Subject));
        Assert.Matches(@"^\[.*\] \r?\nit went wrong\r?\nhere\r?\n$", ((TextPart)mail.Attachments.Single()).Text);
    }

    /// <summary>Takes one mail, over an encrypted line, from who knows the code "right".</summary>
    private sealed class MailServer : IDisposable
    {
        private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
        private readonly X509Certificate2 _certificate;

        public MailServer()
        {
            using var key = RSA.Create();
            using var made = new CertificateRequest("CN=mail", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
                .CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
            // Exporting and loading again gives a certificate with its own private key, which
            // outlives the two objects disposed at the end of the constructor.
            _certificate = X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pfx), null);
            _listener.Start();
            _ = Task.Run(Serve);
        }

        /// <summary>
        /// Port 0 lets the system choose, so the real number is known only after Start.
        /// </summary>
        public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

        public string Digest => _certificate.GetCertHashString(HashAlgorithmName.SHA256);

        public MimeMessage? Received { get; private set; }

        public void Dispose() => _listener.Dispose();

        private void Serve()
        {
            using TcpClient client = _listener.AcceptTcpClient();
            Stream line = client.GetStream();
            var reader = new StreamReader(line);
            Say("220 mail");
            // Serves one connection and stops when the client closes it, as ReadLine then returns
            // null.
            while (reader.ReadLine()?.Split(' ') is { } words)
            {
                switch (words)
                {
                    case ["EHLO", ..]:
                        // Login is offered only on the encrypted line, so a client has to send
                        // STARTTLS first and then greet again.
                        Say(line is SslStream ? "250-mail\r\n250 AUTH PLAIN" : "250-mail\r\n250 STARTTLS");
                        break;
                    case ["STARTTLS"]:
                        // This answer must still go out in plain text, since the client begins its
                        // handshake after reading it.
                        Say("220 go on");
                        var secure = new SslStream(line);
                        secure.AuthenticateAsServer(_certificate);
                        // Replaces the line as well as the reader; Say uses the same variable, so
                        // later answers are encrypted.
                        reader = new StreamReader(line = secure);
                        break;
                    case ["AUTH", _, var login]:
                        // The decoded login separates its parts by zero characters, and the last
                        // part is the code.
                        Say(Encoding.UTF8.GetString(Convert.FromBase64String(login)).Split('\0')[^1] == "right" ? "235 ok" : "535 no");
                        break;
                    case ["DATA"]:
                        Say("354 go on");
                        var text = new StringBuilder();
                        while (reader.ReadLine() is { } row and not ".") text.Append(row).Append("\r\n");
                        // Stored before the closing answer goes out, because the test looks at it
                        // as soon as the client has finished sending.
                        Received = MimeMessage.Load(new MemoryStream(Encoding.UTF8.GetBytes(text.ToString())));
                        Say("250 ok");
                        break;
                    default:
                        Say("250 ok");
                        break;
                }
            }

            void Say(string answer) => line.Write(Encoding.ASCII.GetBytes(answer + "\r\n"));
        }
    }
}
