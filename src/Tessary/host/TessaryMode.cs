namespace Tessary.Proxy;

/// <summary>How the program was entered.</summary>
internal enum TessaryMode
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
