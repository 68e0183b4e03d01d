using Engine;

namespace Tessary.PlatformTools;

/// <summary>Whether the program may record. Systems that want a permission ask for it when the first recording starts.</summary>
public static class MacAuthorizeHelper
{
    /// <summary>The system shows the program a microphone.</summary>
    public static bool IsMicrophoneAuthorized() => new SdlMicrophones().Names.Count > 0;

    /// <summary>Always false: no system tells beforehand whether the user was asked.</summary>
    public static bool HasMicrophoneAuthorized() => false;
}
