namespace Toolkit;

/// <summary>States that sheets name with a colon. The bits double as selector ids.</summary>
[Flags]
internal enum ElementState
{
    None = 0, Hover = 1, Active = 2, Focus = 4, Disabled = 8, Root = 16, Last = 31,
}
