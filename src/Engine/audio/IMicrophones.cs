namespace Engine;

public interface IMicrophones
{
    /// <summary>Names of the devices, the default one first; empty when there is none.</summary>
    IReadOnlyList<string> Names { get; }

    /// <summary>Starts the default device, or null when there is none or the system refuses.</summary>
    Microphone? Start(int frequency, double ringSeconds);
}
