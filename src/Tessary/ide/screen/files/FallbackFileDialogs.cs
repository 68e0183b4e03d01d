using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The system's file dialogs, and a plain one of our own where there is none or the user can't find it.</summary>
internal sealed class FallbackFileDialogs(IFileDialogs system, UIDocumentInstance document) : IFileDialogs
{
    private string? _lastFolder;

    public Task<FileChoice> Open(IReadOnlyList<FileFilter> filters, string? folder = null, bool allowMany = false) =>
        Choose(system.Open(filters, folder, allowMany), filters, folder, newName: null);

    public Task<FileChoice> Save(IReadOnlyList<FileFilter> filters, string? suggestion = null)
    {
        var ofSystem = system.Save(filters, suggestion);
        return Directory.Exists(suggestion)
            ? Choose(ofSystem, filters, suggestion, "")
            : Choose(ofSystem, filters, Path.GetDirectoryName(suggestion), Path.GetFileName(suggestion) ?? "");
    }

    private async Task<FileChoice> Choose(
        Task<FileChoice> ofSystem, IReadOnlyList<FileFilter> filters, string? folder, string? newName)
    {
        var choice = await AnswerOrLoss(ofSystem);
        if (choice.Problem is null) return choice;
        EngineLog.Info($"The system shows no file dialog: {choice.Problem}");
        string? first = new[] { folder, _lastFolder }.FirstOrDefault(Directory.Exists);
        var dialog = new FileDialogView(filters, first ?? ProgramFolders.Documents, newName);
        ConfirmUtil.AddOverAll(document.root, dialog);
        if (await dialog.Answer is not { } path) return new FileChoice([]);
        _lastFolder = Path.GetDirectoryName(path);
        return new FileChoice([path]);
    }

    /// <summary>
    /// The system's dialog can be minimised, or end without an answer. A click on the window then says what it waits for, and offers to
    /// go on without that dialog.
    /// </summary>
    private async Task<FileChoice> AnswerOrLoss(Task<FileChoice> ofSystem)
    {
        var loss = new TaskCompletionSource<FileChoice>(TaskCreationOptions.RunContinuationsAsynchronously);
        var cover = ConfirmUtil.AddOverAll(document.root, new VisualElement());
        cover.AddToClassList("whole-screen");
        cover.RegisterCallback<ClickEvent>(e =>
        {
            if (e.target != cover) return; // a button of the notice
            var notice = new ConfirmPanel { HighlightsCancel = true };
            cover.Add(notice);
            notice.Show(
                ConfirmPanel.ConfirmPanelType.BothBtn, Text(Texts.ChooseInOtherWindow), Text(Texts.CannotFindIt), Text(Texts.Ok),
                _ => loss.TrySetResult(new([], "The user can't find it.")));
        });
        var choice = await await Task.WhenAny(ofSystem, loss.Task);
        cover.RemoveFromHierarchy();
        return choice;
    }

    private static string Text(Phrase phrase) => phrase.In(VEStaticData.LocaleLanguage);
}
