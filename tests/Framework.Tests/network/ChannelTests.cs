/*
 * Drives NetService and its channels over real loopback TCP connections and checks the bytes on
 * the wire, the order of messages and the reported error codes. The nested Net owns a service and
 * the test loop that updates it, and its callbacks write into Heard: a message as its number, an
 * error as "!" and its code. Number is the message type, registered under id 5 and taken from a
 * pool. A test sends bytes or messages, steps the loop through Until or Pass, and then compares
 * Heard.
 */
using System.Net;
using System.Net.Sockets;
using Tessary.Framework.Network;

namespace Tessary.Framework.Tests;

public class ChannelTests
{
    /// <summary>
    /// A packet starts with two little-endian 16-bit numbers, its whole length and its id, so 0800
    /// 0500 07000000 is 8 bytes, id 5, value 7. A bar splits the bytes into separate sends, once
    /// even inside the length field. After 101002 the next packet is still read, but a length of 3
    /// gives 101005 and the good packet behind it is not heard; 0110 is a length of 4097.
    /// </summary>
    [Theory]
    [InlineData("0800050007000000", "7")]
    [InlineData("08|00|0500070000|00", "7")]
    [InlineData("0800050001000000" + "0800050002000000" + "08|00050003000000", "1 2 3")]
    [InlineData("0A00050007000000FFFF" + "0800050008000000", "7 8")] // what a message leaves unread is dropped
    [InlineData("0800090007000000" + "0800050008000000", "!101002 8")] // an unknown id
    [InlineData("060005000700" + "0800050008000000", "!101002 8")] // a body that is too short
    [InlineData("0300050000" + "0800050008000000", "!101005")]
    [InlineData("0110050000", "!101005")]
    [InlineData("0800050007|close", "!101001")]
    public void Bytes_from_the_wire_become_messages_or_errors(string pieces, string expected)
    {
        using var net = new Net();
        using var peer = new TcpClient { NoDelay = true };
        peer.Connect(net.Service.Listen(0));
        foreach (string piece in pieces.Split('|'))
        {
            if (piece == "close") peer.Client.Shutdown(SocketShutdown.Send);
            else peer.Client.Send(Convert.FromHexString(piece));
            // Stepping between the sends, with NoDelay set, lets the service meet a half-received
            // packet rather than pieces joined into one read.
            net.Pass(frames: 10);
        }

        net.Until(() => net.Heard.Count >= expected.Split(' ').Length);
        // The extra frames give a surplus message or error time to show up before the exact
        // comparison.
        net.Pass(frames: 10);
        Assert.Equal(expected, string.Join(' ', net.Heard));
        Assert.Equal(ProtocolPool<Number>.InstanceCount, ProtocolPool<Number>.Count);
    }

    [Fact]
    public void Message_travels_exactly_and_one_that_is_too_long_is_reported()
    {
        using var net = new Net();
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        Channel channel = net.Service.Dial((IPEndPoint)listener.LocalEndpoint);
        // The packet would be 2 + 2 + 4 + 4089 = 4097 bytes, one over the limit. It is reported as
        // -1 and puts nothing on the wire, so the peer's first bytes are those of the next
        // message.
        channel.Send(5, Number.Of(6, padding: 4089));
        channel.Send(5, Number.Of(7));
        using Socket peer = listener.AcceptSocket();
        net.Until(() => peer.Available > 0);
        var bytes = new byte[100];
        Assert.Equal("0800050007000000", Convert.ToHexString(bytes, 0, peer.Receive(bytes)));
        Assert.Equal(["!-1"], net.Heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Many_long_messages_come_back_in_order(bool encrypt)
    {
        using var net = new Net { Echoes = true };
        Channel channel = net.Service.Dial(net.Service.Listen(0, encrypt), encrypt);
        // Padding cycles through 0, 2044 and 4088, which makes packets of 8, 2052 and 4096 bytes,
        // the last being the longest that still passes.
        for (int i = 0; i < 500; i++) channel.Send(5, Number.Of(i, padding: i % 3 * 2044));
        net.Until(() => net.Heard.Count == 500);
        Assert.Equal(Enumerable.Range(0, 500).Select(i => $"{i}"), net.Heard);
    }

    [Fact]
    public void Seed_may_arrive_together_with_the_first_packet()
    {
        byte[] known = Convert.FromHexString("1020304050");
        // Five bytes make the four-byte seed start over. In these numbers 20 with seed byte 02 is
        // 22, plus the previous output 11 gives 33; the fifth, 50 with 01 again, is 51, plus AA
        // gives FB.
        Channel.EncryptBytes(0x04030201, known, 0, 5);
        Assert.Equal("113366AAFB", Convert.ToHexString(known));

        using var net = new Net();
        using var peer = new TcpClient();
        peer.Connect(net.Service.Listen(0, encrypt: true));
        byte[] bytes = Convert.FromHexString("09000000" + "0800050007000000");
        // The seed 9 travels in the first four bytes. Encryption starts at offset 6, so the
        // packet's length stays readable while id and body are covered, using the seed stepped
        // twice.
        Channel.EncryptBytes(Channel.StepSeed(Channel.StepSeed(9)), bytes, 6, 6);
        peer.Client.Send(bytes);
        net.Until(() => net.Heard.Count > 0);
        Assert.Equal(["7"], net.Heard);
    }

    [Fact]
    public void Channel_that_a_handler_disposes_is_silent_and_a_refused_one_reports()
    {
        using var net = new Net();
        // Added after Net's own handler, so the first message is noted before the channel goes.
        // The second one, from the same send, must then leave no trace.
        net.Service.ReadCallback += (channel, _) => channel.Dispose();
        using var peer = new TcpClient();
        peer.Connect(net.Service.Listen(0));
        peer.Client.Send(Convert.FromHexString("0800050001000000" + "0800050002000000"));
        net.Until(() => net.Heard.Count > 0);

        // A socket that is bound but does not listen keeps the port occupied while connections to
        // it are refused.
        using var deaf = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        deaf.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        net.Service.Dial((IPEndPoint)deaf.LocalEndPoint!);
        net.Until(() => net.Heard.Count > 1);
        Assert.Equal(["1", $"!{(int)SocketError.ConnectionRefused}"], net.Heard);
    }

    private sealed class Net : IDisposable
    {
        private readonly TestLoop _loop = new(8, 8);

        public Net()
        {
            ProtocolManager.Instance.RegisterProtocol<Number>(5);
            Service = new NetService(ProtocolManager.Instance);
            Service.ErrorCallback += (_, code) => Heard.Add($"!{code}");
            Service.ReadCallback += (channel, packet) =>
            {
                int value = ((Number)packet.data!).Value;
                // The value is read before the packet is released, and the reply is a new Number
                // without padding, so long packets go one way only.
                if (Echoes && channel.ChannelType == ChannelType.Accept) channel.Send(5, Number.Of(value));
                else Heard.Add($"{value}");
                packet.Release();
            };
            _loop.Loop.SceneUpdates.Add(Service.Update);
        }

        public NetService Service { get; }

        public bool Echoes { get; init; }

        public List<string> Heard { get; } = [];

        public void Until(Func<bool> condition) => _loop.StepUntil(condition);

        /// <summary>
        /// The captured counter falls with each check: with 10 frames the condition turns true at
        /// the eleventh.
        /// </summary>
        public void Pass(int frames) => Until(() => frames-- == 0);

        public void Dispose()
        {
            Service.Dispose();
            _loop.Dispose();
        }
    }

    private sealed class Number : ProtocolObject
    {
        private int _padding;

        public int Value { get; private set; }

        /// <summary>
        /// Both fields are set because a pooled instance may still carry the padding of its last
        /// use; Unmarshal does not touch it.
        /// </summary>
        public static Number Of(int value, int padding = 0)
        {
            Number number = ProtocolPool<Number>.Get();
            (number.Value, number._padding) = (value, padding);
            return number;
        }

        public override void Unmarshal(BytesReader reader) => Value = reader.ReadInt32();

        public override void Marshal(BytesWriter writer)
        {
            writer.WriteInt32(Value);
            for (int i = 0; i < _padding; i++) writer.WriteUint8(1);
        }
    }
}
