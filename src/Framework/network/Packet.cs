/*
 * Frames a message for sending and rebuilds one on receipt. On the way in, the id picks the
 * message from the factory, which then reads its own body; on the way out, Marshal writes the
 * frame around it. The packet owns its message from creation until release.
 */
namespace Tessary.Framework.Network;

/// <summary>A message on the wire: the whole length and the id, 16 bits each, then the body. Releasing it releases the message.</summary>
public sealed class Packet : PooledObject
{
    public const int MaxLength = 4096;
    /// <summary>
    /// The length and the id alone, with an empty body.
    /// </summary>
    public const int MinLength = 4;

    public int id { get; private set; }

    /// <summary>Null once released.</summary>
    public IProtocolObject? data { get; private set; }

    public static Packet CreatePacket(int msgId, IProtocolObject po)
    {
        Packet packet = ObjectPool<Packet>.Acquire();
        (packet.id, packet.data) = (msgId, po);
        return packet;
    }

    /// <param name="reader">Stands behind the length.</param>
    public static Packet CreatePacket(IProtocolFactory factory, BytesReader reader)
    {
        int msgId = reader.ReadUint16();
        IProtocolObject message = factory.CreateProtocol(msgId) ?? throw new InvalidDataException($"invalid protocol msgId={msgId}");
        try
        {
            message.Unmarshal(reader);
            return CreatePacket(msgId, message);
        }
        catch
        {
            // No packet owns the message yet, so nobody else would release it.
            message.Release();
            throw;
        }
    }

    /// <returns>The length.</returns>
    public int Marshal(BytesWriter writer)
    {
        int start = writer.Position;
        // Holds the place of the length, which is known only after the body is written. A body of
        // 6 bytes makes it 2 + 2 + 6 = 10.
        writer.WriteUint16(0);
        writer.WriteUint16((ushort)id);
        data?.Marshal(writer);
        int length = writer.Position - start;
        if (length > MaxLength) throw new InvalidDataException($"Packet.Marshal error.length is overflow,{length}");
        writer.ModifyUint16((ushort)length, start);
        return length;
    }

    public override void OnRelease()
    {
        data?.Release();
        (id, data) = (0, null);
    }
}
