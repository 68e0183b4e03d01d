using System.Runtime.InteropServices;
using SDL;

namespace Engine;

/// <summary>How the user has set up the system.</summary>
public static unsafe class SystemLocale
{
    /// <summary>The language that the user prefers, such as "zh"; empty when the system doesn't say.</summary>
    public static string Language
    {
        get
        {
            int count;
            var locales = SDL3.SDL_GetPreferredLocales(&count);
            if (locales == null) return "";
            var language = count > 0 ? Marshal.PtrToStringUTF8((nint)locales[0]->language) : null;
            SDL3.SDL_free(locales);
            return language ?? "";
        }
    }
}
