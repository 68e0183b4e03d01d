using System.Net;
using Tessary.Core;

namespace Tessary.Framework.Network;

/// <summary>Messages over TCP. Everything happens on the main thread; the owner calls <see cref="Update"/> in every frame.</summary>
public sealed class NetService(IProtocolFactory factory) : INetService
{
    private readonly Dictionary<long, Channel> _channels = [];
    private readonly Dictionary<IPEndPoint, TcpAcceptor> _acceptors = [];
    private HashSet<long> _needSend = [], _sending = [];

    public event Action<Channel>? ConnectCallback;

    /// <summary>The handler releases the packet.</summary>
    public event Action<Channel, Packet>? ReadCallback;

    /// <summary>With an <see cref="ErrorCode"/>. The channel stays until its owner disposes it.</summary>
    public event Action<Channel, int>? ErrorCallback;

    /// <summary>Free for the owner.</summary>
    public object? argument { get; set; }

    public bool IsDisposed { get; private set; }

    public IProtocolFactory Factory => factory;

    public int RandomValue => Random.Shared.Next();

    /// <param name="encrypt">Scrambles, which hides nothing from whoever looks closely. Both ends have to agree.</param>
    public Channel Dial(IPEndPoint endpoint, bool encrypt = false)
    {
        var channel = new Channel(this, encrypt);
        channel.Dial(endpoint);
        return channel;
    }

    /// <summary>Listens to this machine only.</summary>
    public IPEndPoint Listen(int port, bool encrypt = false) => Listen(new IPEndPoint(IPAddress.Loopback, port), encrypt);

    /// <summary>Accepts whoever can reach the address.</summary>
    /// <returns>Where it listens, with the port that was chosen for port 0.</returns>
    public IPEndPoint Listen(IPEndPoint endpoint, bool encrypt = false)
    {
        if (_acceptors.ContainsKey(endpoint)) throw new InvalidOperationException($"The service listens at {endpoint} already.");
        var acceptor = new TcpAcceptor(this);
        IPEndPoint bound = acceptor.Listen(endpoint, encrypt);
        _acceptors[bound] = acceptor;
        return bound;
    }

    /// <summary>Starts to send what has been queued.</summary>
    public void Update()
    {
        (_needSend, _sending) = (_sending, _needSend);
        foreach (long id in _sending)
        {
            try
            {
                GetAvailableChannel(id)?.BeginSend();
            }
            catch (Exception failure)
            {
                Internal.Logger.Log(LogLevel.Error, failure, "NetService.Update");
            }
        }

        _sending.Clear();
    }

    public Channel? GetChannel(long id) => _channels.GetValueOrDefault(id);

    /// <summary>Null unless it is connected.</summary>
    public Channel? GetAvailableChannel(long id) => GetChannel(id) is { IsConnected: true } channel ? channel : null;

    public void AddChannel(Channel channel) => _channels[channel.Id] = channel;

    public void RemoveChannel(long id) => _channels.Remove(id);

    public void MarkNeedSend(long Id) => _needSend.Add(Id);

    public void OnConnect(Channel channel) => ConnectCallback?.Invoke(channel);

    public void OnError(Channel channel, int errCode) => ErrorCallback?.Invoke(channel, errCode);

    public void OnReceive(Channel channel, BytesReader reader) => ReadCallback?.Invoke(channel, Packet.CreatePacket(factory, reader));

    public void Dispose()
    {
        IsDisposed = true;
        foreach (Channel channel in _channels.Values.ToArray()) channel.Dispose();
        foreach (TcpAcceptor acceptor in _acceptors.Values) acceptor.Dispose();
        _acceptors.Clear();
    }
}
