/*
 * Passes event arguments untyped, so sender and listener must agree on their order.
 */
namespace Tessary.Core;

public delegate void EventCallback(params object?[] param);
