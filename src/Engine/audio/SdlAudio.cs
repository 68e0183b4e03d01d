using SDL;
using static SDL.SDL3;

namespace Engine;

internal static class SdlAudio
{
    /// <summary>Starts the system's sound when it isn't running; false when there is none.</summary>
    public static bool IsReady() =>
        SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) != 0 || SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
}
