namespace Tessary.Framework;

/// <summary>The learning app's start-up: it has its own texts and its own branch of the views.</summary>
public sealed class StartupCommandEx : StartupCommand
{
    public const string AppName = "Doredud2I";

    public override async KxTask OnStartAsync()
    {
        UIPackage.branch = AppName;
        UIPackage.SetStringsSource((await AssetLoader.LoadTextAsync($"json/{AppName}.xml"))?.text);
    }
}
