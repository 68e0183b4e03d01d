/*
 * Shows a title and a prompt in a window whose content comes from a package. CreateComponent
 * builds the window and hooks its stage events: entering the stage fills it from _content and
 * lists it in the shared State, leaving takes it off again. As texts are copied on entering, a
 * SetContent during display waits for the next show.
 */
using Tessary.Core;

namespace Tessary.Framework;

public sealed class UIMsgBox(string msgboxName, string title, string prompt) : UIPopup(msgboxName)
{
    private (string Title, string Prompt, string SpecialType) _content = (title, prompt, "default");

    /// <summary>The message box that is on the screen.</summary>
    public static MsgBoxWindow? WindowInstance => ProgramState.Of<State>().Shown.LastOrDefault();

    /// <summary>It shows the next time that the box appears.</summary>
    public void SetContent(string title, string prompt, string specialType = "default") => _content = (title, prompt, specialType);

    protected override UIComponent? CreateComponent()
    {
        if (UIPackage.CreateObject(PackageName, Name) is not { } content) return null;
        var window = new MsgBoxWindow(content);
        window.onAddedToStage.Add(() => Fill(window));
        window.onRemovedFromStage.Add(() => ProgramState.Of<State>().Shown.Remove(window));
        return window;
    }

    private void Fill(MsgBoxWindow window)
    {
        (window.result, window.prompt, window.specialType) = (MsgBoxResult.Cancel, _content.Prompt, _content.SpecialType);
        // A content without a "frame" label just shows no title.
        window.contentPane.Q<UILabel>("frame")?.title = _content.Title;
        ProgramState.Of<State>().Shown.Add(window);
    }

    private sealed class State
    {
        /// <summary>
        /// In order of appearance, so the last one is the newest.
        /// </summary>
        public List<MsgBoxWindow> Shown { get; } = [];
    }
}
