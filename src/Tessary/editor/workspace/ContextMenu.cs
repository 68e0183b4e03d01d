/*
 * Carries one menu entry: its text, its callback and whether it is enabled.
 */
namespace Tessary.Blockwork;

internal static partial class ContextMenu
{
    internal readonly record struct MenuOption(string text, Action callback, bool enabled);
}
