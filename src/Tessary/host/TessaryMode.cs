/*
 * SetIDEMode casts IDEMode to this by number, so members up to PythonStage must keep the same
 * order in both.
 */
namespace Tessary.Proxy;

/// <summary>How the program was entered.</summary>
public enum TessaryMode
{
    Normal,
    Challenge,
    Oversea,
    FreeCreation,
    VelderHomework,
    HardwareFreeCreation,
    HardwareQuestion,
    HardwareHomework,
    PythonStage,
    IDELauncher,
}
