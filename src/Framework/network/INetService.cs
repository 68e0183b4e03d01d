/*
 * Sets out what a channel needs from its service: seeds, registration by id, a mark for pending
 * sends, and somewhere to report.
 */
namespace Tessary.Framework.Network;

/// <summary>A service as its channels see it.</summary>
public interface INetService : IDisposable
{
    int RandomValue { get; }

    object? argument { get; }

    void RemoveChannel(long id);

    void AddChannel(Channel channel);

    void MarkNeedSend(long Id);

    void OnError(Channel channel, int errCode);

    void OnReceive(Channel channel, BytesReader reader);

    void OnConnect(Channel channel);
}
