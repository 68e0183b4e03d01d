namespace Tessary.Framework.Network;

/// <summary>What a channel reports, besides the numbers of socket errors and -1 for a batch that could not be sent.</summary>
public static class ErrorCode
{
    public const int Success = 0;
    public const int PeerDisconnect = 101001;

    /// <summary>A packet could not be decoded or handled. It is dropped, and the channel goes on.</summary>
    public const int SocketError = 101002;

    /// <summary>For the users of a service; a channel has no time limit.</summary>
    public const int Timeout = 101003;

    /// <summary>A channel never asks for more bytes than it has room for.</summary>
    public const int InBufferOverflow = 101004;

    /// <summary>A length is impossible. Nothing more is received.</summary>
    public const int PacketError = 101005;
}
