using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.IDEGUI;
using static Tessary.Blockwork.ConfirmPanel;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.Scenes;

/// <summary>Projects that the user opens while the scene runs, and the end of the program.</summary>
internal sealed partial class IDE
{
    // From the start, because the scene begins with a project: two at once would take away each other's pictures.
    private bool _isOpening = true;

    /// <summary>Opens a file in place of the open project, which plays on until the file has been read whole.</summary>
    private async Task OpenFile(string path)
    {
        if (_isOpening || context is null) return;
        _isOpening = true;
        try
        {
            using var waiting = new MiniLoading();
            waiting.Display(context);
            var (success, project) = await OpenQuietly(() => ProjectLoader.LoadProject(path, context));
            if (!success)
            {
                TellFailure(project.errorMsg);
                return;
            }
            MarkSource(LocalFile); // no longer the lesson's
            ShowProject();
        }
        finally
        {
            _isOpening = false;
        }
    }

    private void OnFilesDropped(IReadOnlyList<string> paths) => AskAboutChanges(LanguageId.sureToLoadNextSB3, () => OpenFile(paths[0]).Forget());

    private void OnCloseRequested() => AskAboutChanges(LanguageId.sureToContinueToExit, loop.Quit);

    /// <summary>Goes on at once when nothing would be lost. A question that is open has to be answered first.</summary>
    private void AskAboutChanges(LanguageId question, Action goOn)
    {
        if (context?.uiManager is not { IsEditing: true, Sb3Changed: true } screen) goOn();
        else if (screen.Root?.Q<ConfirmPanel>() == null) screen.ShowConfirm(screen.LanguageConfig.GetText(question), bothButtons: true, goOn);
    }

    /// <summary>Says why a project could not be opened, and offers to choose another file.</summary>
    private void TellFailure(string? reason)
    {
        var (another, leave) = (Text(Texts.OpenAnother), Text(Texts.Cancel));
        context?.uiManager.ShowConfirmPanel(
            ConfirmPanelType.BothBtn, reason is null ? LoadFailed : $"{LoadFailed}\n{reason}", another, leave, () => ChooseFile().Forget());
    }

    private async Task ChooseFile()
    {
        try
        {
            if (await host.OpenFileBrowser(Text(Texts.ProjectFiles), "", ["sb3"], multiselect: false) is [var path, ..]) await OpenFile(path);
        }
        catch (IOException e)
        {
            EngineLog.Warning($"No file dialog: {e.Message}");
            context?.uiManager.ShowConfirm(Text(Texts.DropFileToOpen), bothButtons: false, null);
        }
    }

    private string LoadFailed => Text(Texts.CouldNotOpen);

    private string Text(Phrase phrase, params ReadOnlySpan<object?> arguments) =>
        phrase.In(context?.currentLanguage ?? VEStaticData.LocaleLanguage, arguments);
}
