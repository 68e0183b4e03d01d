/*
 * Lets code empty a pool without knowing its element type.
 */
namespace Tessary.Core;

public interface IObjectPool
{
    void ClearPool();
}
