/*
 * Keeps proxies by name and tells each one when it enters or leaves. A proxy can already be found
 * when its OnRegister runs, and can no longer be found when its OnRemove runs.
 */
namespace Tessary.Framework;

public sealed class MornakModel : IModel
{
    private readonly Dictionary<string, IProxy> _proxies = [];

    public void RegisterProxy(IProxy proxy)
    {
        _proxies[proxy.ProxyName] = proxy;
        proxy.OnRegister();
    }

    public IProxy? RetrieveProxy(string proxyName) => _proxies.GetValueOrDefault(proxyName);

    public IProxy? RemoveProxy(string proxyName)
    {
        if (_proxies.Remove(proxyName, out IProxy? proxy)) proxy.OnRemove();
        return proxy;
    }

    public bool HasProxy(string proxyName) => _proxies.ContainsKey(proxyName);
}
