/*
 * Reads the socket in a loop and cuts the byte stream into packets. Each read appends behind the
 * bytes already held; TakeSeed consumes the peer's seed when one is due, TakePackets hands whole
 * packets to the service, and Drop moves the remainder to the front. A closed peer or an
 * impossible length is reported and ends the loop.
 */
using System.Buffers.Binary;
using System.Net.Sockets;
using Tessary.Core;

namespace Tessary.Framework.Network;

public sealed partial class Channel
{
    public const int RECV_BUFFER_SIZE = 4096;

    private const int LengthSize = sizeof(ushort);

    // Less than one packet is left before each read, so there is always room.
    private readonly BytesReader _reader = new(new byte[3 * RECV_BUFFER_SIZE]);
    private int _received;
    private int _inSeed;

    private byte[] RecvBuffer => _reader.GetBuffer();

    private async Task Receive(Socket socket)
    {
        if (!encrypt) OnConnect();
        while (!IsDisposed)
        {
            int count = await socket.ReceiveAsync(RecvBuffer.AsMemory(_received, RECV_BUFFER_SIZE));
            _received += count;
            if (!IsConnected && _received >= sizeof(int)) TakeSeed();
            int error = count == 0 ? ErrorCode.PeerDisconnect : TakePackets();
            if (error == ErrorCode.Success) continue;
            OnError(error);
            return;
        }
    }

    private void TakeSeed()
    {
        // The sender keeps its own seed stepped once too, so both ends derive the packets' seed
        // from the same value.
        _inSeed = StepSeed(BinaryPrimitives.ReadInt32LittleEndian(RecvBuffer));
        Drop(sizeof(int));
        if (ChannelType == ChannelType.Accept) SendOutSeed();
        OnConnect();
    }

    private int TakePackets()
    {
        // Connection is tested again in each round because a handler may have disposed the channel
        // during Deliver.
        while (IsConnected && _received >= LengthSize)
        {
            int length = BinaryPrimitives.ReadUInt16LittleEndian(RecvBuffer);
            if (length is < Packet.MinLength or > Packet.MaxLength) return ErrorCode.PacketError;
            // With 10 bytes received and a length of 12, the packet waits until a later read
            // brings the other 2.
            if (length > _received) break;
            Deliver(length);
            Drop(length);
        }

        return ErrorCode.Success;
    }

    private void Deliver(int length)
    {
        if (encrypt) DecryptBytes(StepSeed(_inSeed), RecvBuffer, LengthSize, length - LengthSize);
        _reader.Reset(length);
        _reader.Skip(LengthSize);
        try
        {
            service.OnReceive(this, _reader);
        }
        catch (Exception failure)
        {
            Internal.Logger.Log(LogLevel.Error, failure, "Channel.OnRecvComplete");
            OnError(ErrorCode.SocketError);
        }
    }

    private void Drop(int count)
    {
        _received -= count;
        RecvBuffer.AsSpan(count, _received).CopyTo(RecvBuffer);
    }
}
