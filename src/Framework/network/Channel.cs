/*
 * Leads a channel from Dial or Accept to Dispose and routes its failures. Either entry registers
 * the channel with the service and starts a task under Watch; Dial connects first, while Accept
 * goes straight to receiving. A plain channel counts as connected as soon as receiving starts, a
 * scrambling one only when the peer's seed has come. Once IsDisposed is set, OnConnect and OnError
 * do nothing.
 */
using System.Net;
using System.Net.Sockets;
using Engine;
using Tessary.Core;

namespace Tessary.Framework.Network;

public enum ChannelType { Undefined, Connect, Accept }

/// <summary>
/// One connection. When it scrambles, each end first sends a seed of four bytes, the dialling one first. Its failures are
/// reported to the service, never thrown.
/// </summary>
public sealed partial class Channel(INetService service, bool encrypt) : IDisposable
{
    private Socket? _socket;

    /// <summary>
    /// The shared counter is raised before it is read, so the first id is 1.
    /// </summary>
    public long Id { get; } = ++ProgramState.Of<State>().InstanceId;

    public ChannelType ChannelType { get; private set; }

    /// <summary>The code that was reported last.</summary>
    public int Error { get; private set; }

    public IPEndPoint? RemoteEndPoint { get; private set; }

    public bool IsConnected { get; private set; }

    public bool IsDisposed { get; private set; }

    public INetService Service => service;

    public bool UseEncrypt => encrypt;

    /// <summary>
    /// The multiplication may wrap around, and the mask clears the sign bit, so the result lies
    /// between 0 and int.MaxValue. For example, 0 gives 12,345 and 1 gives 1,103,527,590.
    /// </summary>
    public static int StepSeed(int i) => unchecked(i * 1_103_515_245 + 12_345) & int.MaxValue;

    public static void EncryptBytes(int seed, byte[] buf, int offset, int len) => Scrambler.Scramble(seed, buf.AsSpan(offset, len));

    public static void DecryptBytes(int seed, byte[] buf, int offset, int len) => Scrambler.Unscramble(seed, buf.AsSpan(offset, len));

    public void Dial(IPEndPoint endpoint)
    {
        Register(ChannelType.Connect, "type is not Undefined");
        RemoteEndPoint = endpoint;
        // The socket is an IPv4 one, so the endpoint has to be an IPv4 address.
        Socket socket = _socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        Watch(Connect(socket, endpoint));
    }

    public void Accept(Socket socket)
    {
        Register(ChannelType.Accept, "Accept error. type is not Undefined.");
        (_socket, RemoteEndPoint) = (socket, socket.RemoteEndPoint as IPEndPoint);
        Watch(Receive(socket));
    }

    /// <summary>What is queued is dropped, and nothing is reported any more.</summary>
    public void Dispose()
    {
        if (IsDisposed) return;
        (IsDisposed, IsConnected) = (true, false);
        // Closing makes a pending receive or send fail. The flag is set before that, so
        // ReportFailureOf ends quietly instead of reporting it.
        _socket?.Dispose();
        _socket = null;
        while (_sendQueue.TryDequeue(out Packet? packet)) packet.Release();
        // A channel that was never started was never added to the service either.
        if (ChannelType != ChannelType.Undefined) service.RemoveChannel(Id);
    }

    private void Register(ChannelType type, string misuse)
    {
        // Tested before the type is set, so a channel starts only once, be it by Dial or by
        // Accept.
        if (ChannelType != ChannelType.Undefined) throw new InvalidOperationException(misuse);
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        ChannelType = type;
        service.AddChannel(this);
    }

    private async Task Connect(Socket socket, IPEndPoint endpoint)
    {
        await socket.ConnectAsync(endpoint);
        if (encrypt) SendOutSeed();
        await Receive(socket);
    }

    private void OnConnect()
    {
        if (IsDisposed) return;
        IsConnected = true;
        // Packets queued before the connection may have lost their mark, because an update passes
        // over a channel that isn't connected and then clears its marks.
        if (_sendQueue.Count > 0) service.MarkNeedSend(Id);
        Guard(() => service.OnConnect(this));
    }

    private void OnError(int code)
    {
        if (IsDisposed) return;
        Error = code;
        Guard(() => service.OnError(this, code));
    }

    // A handler that fails must not end the receiving.
    private static void Guard(Action handler)
    {
        try
        {
            handler();
        }
        catch (Exception failure)
        {
            EngineLog.Error(failure, "A channel's handler failed");
        }
    }

    private void Watch(Task work) => ReportFailureOf(work).Forget();

    /// <summary>
    /// Socket failures become error codes for the service, and failures of other kinds are
    /// swallowed only after disposal. Before it, they leave this task faulted.
    /// </summary>
    private async Task ReportFailureOf(Task work)
    {
        try
        {
            await work;
        }
        catch (Exception failure) when (failure is SocketException || IsDisposed)
        {
            if (failure is SocketException socket) OnError((int)socket.SocketErrorCode);
        }
    }

    private sealed class State
    {
        public long InstanceId { get; set; }
    }
}
