using SDL;

namespace Engine;

/// <summary>The operating system refused something; the message ends with its reason.</summary>
public sealed class PlatformException(string problem) : Exception($"{problem}: {SDL3.SDL_GetError()}");
