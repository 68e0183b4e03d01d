/*
 * Queues outgoing packets and writes them to the socket in batches. Send marks the channel with
 * the service, whose update leads to BeginSend; TryWriteBatch fills the writer, and SendWritten
 * sends it and goes on while there are further batches. IsSending keeps a second loop from
 * starting, because both would share the one writer.
 */
using Tessary.Core;

namespace Tessary.Framework.Network;

public sealed partial class Channel
{
    private const int BatchFailed = -1;

    private readonly Queue<Packet> _sendQueue = [];
    private readonly BytesWriter _writer = new(10 * Packet.MaxLength);
    private int _outSeed;

    public bool IsSending { get; private set; }

    /// <summary>Only queues: the service's update sends, once the channel is connected. The message is released afterwards.</summary>
    public void Send(int msgId, IProtocolObject po)
    {
        if (IsDisposed)
        {
            po.Release();
            return;
        }

        _sendQueue.Enqueue(Packet.CreatePacket(msgId, po));
        service.MarkNeedSend(Id);
    }

    /// <summary>Sends what is queued, in batches. A message that is too long takes its whole batch with it.</summary>
    public void BeginSend()
    {
        if (!IsSending && TryWriteBatch()) Watch(SendWritten());
    }

    private void SendOutSeed()
    {
        int seed = service.RandomValue;
        _outSeed = StepSeed(seed);
        _writer.Reset();
        _writer.WriteInt32(seed);
        Watch(SendWritten());
    }

    private async Task SendWritten()
    {
        IsSending = true;
        do
        {
            // One call may take only a part: if 60 of 100 bytes went out, the next starts at
            // offset 60. Disposal clears the socket, which ends the loop.
            for (int sent = 0; sent < _writer.Position && _socket != null;)
                sent += await _socket.SendAsync(_writer.GetBuffer().AsMemory(sent, _writer.Position - sent));
        }
        while (TryWriteBatch());
        IsSending = false;
    }

    private bool TryWriteBatch()
    {
        if (!IsConnected || _sendQueue.Count == 0) return false;
        try
        {
            _writer.Reset();
            while (_writer.Position < _writer.Size - Packet.MaxLength && _sendQueue.TryDequeue(out Packet? packet)) Write(packet);
            return true;
        }
        catch (Exception failure)
        {
            Internal.Logger.Log(LogLevel.Error, failure, "Channel.BeginSend");
            // The failed batch has left the queue, but packets behind it may remain, and the mark
            // gives them a turn at a later update.
            service.MarkNeedSend(Id);
            OnError(BatchFailed);
            return false;
        }
    }

    private void Write(Packet packet)
    {
        try
        {
            int start = _writer.Position, length = packet.Marshal(_writer);
            // The length stays readable, since the receiver needs it before it can unscramble the
            // id and body.
            if (encrypt) EncryptBytes(StepSeed(_outSeed), _writer.GetBuffer(), start + LengthSize, length - LengthSize);
        }
        finally
        {
            // The packet has left the queue, so it must be released here even if writing it
            // failed.
            packet.Release();
        }
    }
}
