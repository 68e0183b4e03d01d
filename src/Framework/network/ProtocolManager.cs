/*
 * Registers message classes under numeric ids and makes messages from those ids. RegisterProtocol
 * stores one MetaData in both maps, so lookups by type and by id agree. CreateProtocol finds it by
 * id and calls its delegate, which draws the message from ProtocolPool.
 */
namespace Tessary.Framework.Network;

/// <summary>Knows the class of each message id.</summary>
public sealed class ProtocolManager : Singleton<ProtocolManager>, IProtocolFactory
{
    private readonly Dictionary<Type, MetaData> _byType = [];
    private readonly Dictionary<int, MetaData> _byId = [];

    public void RegisterProtocol<T>(int id) where T : ProtocolObject, new()
    {
        // Both checks precede the write, so a refused registration changes neither map.
        if (_byType.ContainsKey(typeof(T))) throw new ArgumentException($"Meta Type {typeof(T).Name} Is Already Exists");
        if (GetMetaData(id) is { } taken) throw new ArgumentException($"MetaData Id {id} Is Already Exists.{taken.type.Name}");
        _byType[typeof(T)] = _byId[id] = new MetaData(typeof(T), ProtocolPool<T>.Get, id);
    }

    public MetaData? GetMetaData(int id) => _byId.GetValueOrDefault(id);

    public MetaData? GetMetaData(Type type) => _byType.GetValueOrDefault(type);

    public IProtocolObject? CreateProtocol(int id) => GetMetaData(id)?.create();

    public sealed record MetaData(Type type, Func<ProtocolObject> create, int id);
}
