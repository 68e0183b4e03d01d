/*
 * Lets a pool be emptied without knowing what type it holds.
 */
namespace Tessary.Core;

internal interface IObjectPool
{
    void ClearPool();
}
