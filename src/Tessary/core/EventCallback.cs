/*
 * Shapes the callbacks of IDEEventDispatcher, which hands one argument array to all owners of an
 * event.
 */
namespace Tessary.Core;

internal delegate void EventCallback(params object?[] param);
