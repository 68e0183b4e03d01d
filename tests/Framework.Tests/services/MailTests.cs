using System.Buffers;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Engine;
using MimeKit;
using SmtpServer;
using SmtpServer.Authentication;
using SmtpServer.Protocol;
using SmtpServer.Storage;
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
        File.WriteAllText(Path.Combine(app.Files.UserFolder, "mail.json"), $$"""
            { "host": "127.0.0.1", "port": {{server.Port}}, "address": "app@school.example", "authorizationCode": "{{code}}",
              "trustedCertificate": "{{(isTrusted ? server.Digest : "")}}" }
            """);
        using var log = new LoggerFile();
        log.OnLog("too early", null, LogKind.Info);
        log.EndSend();
        log.OnLog("it went wrong", "here", LogKind.Error);
        log.PrepareSend();

        Task sending = app.Scenes.Add(new MailLogSender()).SendMail(log.LoggerFilePath);
        app.Panel.root.Q<TextField>("MailAddress")!.value = "tester@school.example";
        app.Loop.Step(2);
        var done = app.Panel.root.Q<Label>("MailDone")!.worldBound.center;
        app.Loop.Input.Click(done.X, done.Y);
        app.Loop.StepUntil(() => sending.IsCompleted);

        Assert.Equal(arrives, server.Received != null);
        if (server.Received is not { } mail) return;
        Assert.Equal(("tester@school.example", Path.GetFileName(log.LoggerFilePath)), (mail.To.ToString(), mail.Subject));
        Assert.Matches(@"^\[.*\] \r?\nit went wrong\r?\nhere\r?\n$", ((TextPart)mail.Attachments.Single()).Text);
    }

    private sealed class MailServer : MessageStore, IUserAuthenticator, IDisposable
    {
        private readonly CancellationTokenSource _end = new();

        public MailServer()
        {
            using var key = RSA.Create();
            using var made = new CertificateRequest("CN=mail", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
                .CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
            X509Certificate2 certificate = X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pfx), null);
            Digest = certificate.GetCertHashString(HashAlgorithmName.SHA256);
            using (var free = new TcpListener(IPAddress.Loopback, 0))
            {
                free.Start();
                Port = ((IPEndPoint)free.LocalEndpoint).Port;
            }

            var options = new SmtpServerOptionsBuilder().ServerName("mail")
                .Endpoint(point => point.Endpoint(new(IPAddress.Loopback, Port)).AuthenticationRequired().Certificate(certificate)).Build();
            var services = new SmtpServer.ComponentModel.ServiceProvider();
            services.Add((IMessageStore)this);
            services.Add((IUserAuthenticator)this);
            _ = new SmtpServer.SmtpServer(options, services).StartAsync(_end.Token);
        }

        public int Port { get; }

        public string Digest { get; }

        public MimeMessage? Received { get; private set; }

        public Task<bool> AuthenticateAsync(ISessionContext context, string user, string password, CancellationToken cancel) =>
            Task.FromResult(password == "right");

        public override Task<SmtpResponse> SaveAsync(
            ISessionContext context, IMessageTransaction transaction, ReadOnlySequence<byte> buffer, CancellationToken cancel)
        {
            Received = MimeMessage.Load(new MemoryStream(buffer.ToArray()), cancel);
            return Task.FromResult(SmtpResponse.Ok);
        }

        public void Dispose() => _end.Cancel();
    }
}
