using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Proxy;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Blockwork.ConfirmPanel;
using static Tessary.Blockwork.LanguageConfig;
using static Tessary.Core.Locale;

namespace Tessary.IDEGUI;

/// <summary>What the bar's buttons do, except handing work to a host.</summary>
internal sealed partial class TopContainer
{
    private const float foldoutItemSize = 45, foldoutOffest = 16;

    private bool foldoutIsShowing;

    /// <summary>The user has confirmed leaving the editor. Where to go is the host's business.</summary>
    public event Action? LeaveConfirmed;

    public event Action? SubmitClicked;

    public string defaultWorkNameValue =>
        context.dataManager.dataUser.nickName is { Length: > 0 } nickName
            ? context.Text(Texts.WorkOf, nickName)
            : context.Text(Texts.WorkOfNobody);

    private string ExitQuestion => Text(Screen.WouldLoseWork ? LanguageId.sureToContinueToExit : LanguageId.sureToExit);

    public void ClickLanguageBtn()
    {
        BlockworkStatics.HideChaff(); // first, so that what is being typed counts as a change
        var other = context.CurrentLocale == LocaleLanguage.en ? LocaleLanguage.zh : LocaleLanguage.en;
        context.shell.Settings.Language = other;
        Context.Next = Context.Next with { Language = other }; // a host decides about the next lesson, not when this one starts over
        Screen.preventToGreen = true;
        try
        {
            context.CurrentLocale = other;
        }
        finally
        {
            Screen.preventToGreen = false;
        }
    }

    public void OnClickExitBtn()
    {
        context.tracker.Track_ReturnClick();
        Screen.Leave(AskToExit, BackToMenuBtn);
    }

    public void BackToMenuBtn() => LeaveConfirmed?.Invoke();

    public void ClickQuitBtn() => Screen.Leave(AskToQuit, context.shell.Quit);

    public void ClickWhiteListBtn() => Screen.WhiteListPanel?.ShowPanel();

    public void ClickPauseBtn() => context.blockRunner.ChangeWorldFreezed();

    public void ClickAllChaptersBtn() => IDEProxy.SendNotification("SHOW_JUMP");

    /// <summary>Has no effect: a host that shows the button binds it.</summary>
    public void ClickReadBtn() { }

    /// <summary>Hands nothing in: it is the host that asks for a submission.</summary>
    public void ClickSubmitBtn() => SubmitClicked?.Invoke();

    public void ClickLocalLoadBtn() => Load();

    public void ClickLocalSaveBtn() => Save();

    /// <summary>Lets the user choose a project file and opens it.</summary>
    public void Load() => Screen.LocalFiles.Open();

    /// <summary>Lets the user choose a file and saves the project in it.</summary>
    public void Save() => Screen.LocalFiles.Save().Forget();

    /// <summary>Asks whether to start over. The project stands still meanwhile.</summary>
    public void ClickRedoBtn()
    {
        if (!Screen.HasOpenQuestion) Screen.Leave(AskToStartOver, RedoProcess);
    }

    /// <summary>Starts over without asking: the next scene opens the lesson's starting project.</summary>
    public void RedoProcess()
    {
        context.platformService.RedoIDE();
        context.tracker.Track_ReloadProject();
        IDEProxy.SendNotification("SWITCH_COURSE_VIEW", type: "loading"); // a host may choose another project here
        context.Reload(Context.Next with { StartsOver = true });
    }

    public void SetDefaultWorkName()
    {
        var chapter = context.Chapter;
        if (chapter.title.Length == 0) chapter.title = defaultWorkNameValue;
        InputArea.SetValueWithoutAnimAndNotify(chapter.title);
    }

    public void OnWorkNameFieldChange(ChangeEvent<string> e) => NameWork(e.newValue);

    /// <summary>Takes the name that the child has typed, here or elsewhere. An empty one makes room for the usual one.</summary>
    public void NameWork(string name)
    {
        if (string.IsNullOrWhiteSpace(name)) name = defaultWorkNameValue;
        if (inputArea is { } field && field.value != name) field.SetValueWithoutNotify(name);
        if (name == context.Chapter.title) return;
        context.Chapter.title = name;
        Screen.NoteNewName();
    }

    /// <summary>Shows the menu for local files.</summary>
    public void ShowFoldout()
    {
        if (foldoutIsShowing) return;
        foldoutIsShowing = true;
        var menu = new LocNormalFoldout
        {
            isUseArrow = true,
            isUseMiddle = true,
            RootPanel = Screen.Root,
            defaultItemHeight = foldoutItemSize,
            ListValueChangeCallBack = OnFoldoutValueChange,
            CloseFoldoutCallBack = FoldoutOut,
        };
        _ = (menu.Shadow, menu.Arrow, menu.Background);
        menu.AddStyleSheet(UiAssetLink.StyleSheetOfTopContainer);
        List<string> items = [Text(LanguageId.downloadToYourComputer), Text(LanguageId.uploadToYourComputer)];
        menu.ShowList(GetFoldoutPos(), items);
    }

    public void OnFoldoutValueChange(int index)
    {
        if (index == 0) Save();
        else if (index == 1) Load();
    }

    public void FoldoutOut() => foldoutIsShowing = false;

    private void AskToExit(Action exit)
    {
        ConfirmPanel question = NewQuestion();
        Screen.Root?.Add(question);
        question.Show(Screen.LanguageConfig, ConfirmPanelType.BothBtn, ExitQuestion, _ => exit());
    }

    private void AskToQuit(Action quit)
    {
        if (panel is not { } document) return;
        ConfirmUtil.AddOverAll(document.root, NewQuestion()).Show(
            context.Text(Texts.QuitProgram), context.Text(Texts.Quit), Text(LanguageId.cancel), ExitQuestion, _ => quit());
    }

    private void AskToStartOver(Action startOver)
    {
        context.tracker.Track_Redo();
        IDEProxy.TrackRedo();
        IDisposable pause = context.blockRunner.Freeze();
        ConfirmPanel question = NewQuestion();
        Screen.Root?.Add(question);
        context.tracker.Track_RedoConfirmPopup();
        question.Show(
            ConfirmPanelType.BothBtn, Text(LanguageId.sureToRedo), Text(LanguageId.confirm), Text(LanguageId.cancel),
            _ =>
            {
                pause.Dispose();
                startOver();
            },
            pause.Dispose);
    }

    private ConfirmPanel NewQuestion() => new() { HighlightsCancel = Screen.WouldLoseWork };

    private Vector2 GetFoldoutPos() => DropdownBtn.worldBound.center + new Vector2(0, foldoutOffest);
}
