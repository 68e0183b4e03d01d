using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Proxy;
using static Tessary.Blockwork.ConfirmPanel;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.Scenes;

/// <summary>What the window and the system ask of the scene.</summary>
internal partial class IDE
{
    private bool lowMemory;

    /// <summary>To be called when the system reports that memory runs out.</summary>
    public void OnLowMemery()
    {
        if (!_isBuilt || context is not { } scene || (lowMemory && !IsPlayer)) return;
        lowMemory = true;
        scene.uiManager.ShowConfirmPanel(
            ConfirmPanelType.OnlyConformBtn, Text(Texts.LowMemory), Text(Texts.Ok), "", () => lowMemory = false);
    }

    /// <summary>Shows the host's own keyboard and waits until it closes.</summary>
    public Task ShowNativeCustomKeyboard(string initialText) =>
        context?.platformService.ShowNativeCustomKeyboard(initialText) ?? Task.CompletedTask;

    /// <summary>For a host. Goes on at once when there are no unsaved changes.</summary>
    public void AskBeforeEnding(Action end)
    {
        if (HasProject && context is { } scene) scene.uiManager.AskAboutChanges(LanguageId.sureToContinueToExit, end);
        else end();
    }

    /// <summary>Ends the scene and frees its lesson; the host's app goes on.</summary>
    public void Unload()
    {
        isUnloadDestory = true;
        Scenes?.Load(ProgramScenes.AppScene).Forget();
    }

    private void OnFilesDropped(IReadOnlyList<string> paths)
    {
        if (initComplete && paths is [var path, ..]) context?.uiManager.LocalFiles.Open(path);
    }

    private void OnCloseRequested()
    {
        if (HasProject && context is { } scene) scene.uiManager.Leave(LanguageId.sureToContinueToExit, loop.Quit);
        else loop.Quit();
    }

    /// <summary>Without its screen or its default project the scene can't be used: the host takes over again.</summary>
    private void ShowStartFailure(Exception failure) => ConfirmUtil.ShowConfirm(
        Document.root, ConfirmPanelType.OnlyConformBtn, $"{Text(Texts.CouldNotStart)}\n{failure.Message}", Text(Texts.Ok), "", GiveUp);

    private void GiveUp()
    {
        HideCover();
        IDEProxy.SendNotification("IDE_QUIT_FROM_ERR");
    }

    private static string Text(Phrase phrase, params ReadOnlySpan<object?> arguments) => phrase.In(VEStaticData.LocaleLanguage, arguments);
}
