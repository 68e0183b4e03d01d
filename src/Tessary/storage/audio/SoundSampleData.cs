namespace Tessary.VM;

/// <summary>A sound as the sound editor changes it: one channel.</summary>
internal sealed record SoundSampleData(int frequency, float[] samples);

/// <summary>The changes that the sound editor offers.</summary>
internal static class SoundEffect
{
    public const string FASTER = "faster";
    public const string SLOWER = "slower";
    public const string LOUDER = "louder";
    public const string SOFTER = "softer";
    public const string REVERSE = "reverse";
    public const string ECHO = "echo";
    public const string ROBOT = "robot";
}
