using Engine;
using Tessary.Scenes;

namespace Tessary.IDEGUI;

/// <summary>The system's file dialogs, and a plain one of our own on a desktop that has none.</summary>
internal sealed class FallbackFileDialogs(IFileDialogs system, UIDocumentInstance document) : IFileDialogs
{
    public async Task<FileChoice> Open(IReadOnlyList<FileFilter> filters, string? folder = null, bool allowMany = false) =>
        await Choose(await system.Open(filters, folder, allowMany), filters, folder, newName: null);

    public async Task<FileChoice> Save(IReadOnlyList<FileFilter> filters, string? suggestion = null)
    {
        var choice = await system.Save(filters, suggestion);
        return Directory.Exists(suggestion)
            ? await Choose(choice, filters, suggestion, "")
            : await Choose(choice, filters, Path.GetDirectoryName(suggestion), Path.GetFileName(suggestion) ?? "");
    }

    private async Task<FileChoice> Choose(FileChoice ofSystem, IReadOnlyList<FileFilter> filters, string? folder, string? newName)
    {
        if (ofSystem.Problem is null) return ofSystem;
        EngineLog.Info($"The system shows no file dialog: {ofSystem.Problem}");
        var dialog = new FileDialogView(filters, Directory.Exists(folder) ? folder : ProgramFolders.Documents, newName);
        ConfirmUtil.AddOverAll(document.root, dialog);
        return new FileChoice(await dialog.Answer is { } path ? [path] : []);
    }
}
