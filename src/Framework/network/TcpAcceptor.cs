/*
 * Accepts TCP connections over IPv4 and gives each socket to a new Channel. Listen binds, starts
 * the accept loop without awaiting it and returns. The loop runs until Dispose sets IsDisposed and
 * closes the socket, which makes the pending accept fail.
 */
using System.Net;
using System.Net.Sockets;
using Engine;
using Tessary.Core;

namespace Tessary.Framework.Network;

internal sealed class TcpAcceptor(INetService service) : IDisposable
{
    private const int Backlog = 512;

    private readonly Socket _socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);

    public bool IsDisposed { get; private set; }

    public IPEndPoint Listen(IPEndPoint endpoint, bool encrypt)
    {
        try
        {
            _socket.Bind(endpoint);
            _socket.Listen(Backlog);
        }
        catch (SocketException)
        {
            Dispose();
            throw;
        }

        StartAccept(encrypt).Forget("OnAcceptComplete");
        // Asked of the socket because port 0 lets the system choose: the caller then learns the
        // real port.
        return (IPEndPoint)_socket.LocalEndPoint!; // it is bound
    }

    public void Dispose()
    {
        // Set before the socket closes, so the loop takes the resulting exception for a shutdown
        // and returns without logging it.
        IsDisposed = true;
        _socket.Dispose();
    }

    private async Task StartAccept(bool encrypt)
    {
        while (!IsDisposed)
        {
            try
            {
                Socket accepted = await _socket.AcceptAsync();
                // Dispose can run while an accept completes; such a late connection gets no
                // Channel.
                if (IsDisposed) accepted.Dispose();
                else new Channel(service, encrypt).Accept(accepted);
            }
            catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
            {
                if (IsDisposed) return;
                Internal.Logger.Log(LogLevel.Error, failure, "accept error {0}", (failure as SocketException)?.SocketErrorCode);
                // What fails at once every time, as when the system is out of handles, must not hold up the frame.
                await Wait.NextFrame();
            }
        }
    }
}
