/*
 * Builds the top bar on demand, keeps its captions in the current language and shows the project's
 * run time. Init must come first, because captions, presets and click handlers go through the
 * context. A preset then reads the properties it wants, and each first read creates an element,
 * puts it in the left or right area and usually registers a delegate in _relabel. LanguageChange
 * runs those delegates again. The click handlers and the hand-over to the host are in the other
 * parts of the class, which use the same context and elements.
 */
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Proxy;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>
/// The bar across the top of the screen. Each of its elements is built when its property is first read, so a preset is a list of reads.
/// </summary>
internal sealed partial class TopContainer : VisualElement
{
    public const int MAX_WORKNAME_LENGTH = 50;

    private const string saveTheEditorBtnDisableUssName = "SaveTheEditorBtn__disable";
    private const string ProgramName = "Tessary";

    /// <summary>
    /// One delegate for each text that follows the language, run in the order of registration. It
    /// is null until the first such element is built.
    /// </summary>
    private Action? _relabel;
    /// <summary>
    /// Declared apart from its property, as are saveTheEditorBtn and inputArea, so that code can
    /// test whether the element exists without building it by the test.
    /// </summary>
    private Label? message;
    /// <summary>
    /// The value that the message shows. NaN equals no number, not even itself, so it forces the
    /// next update to write.
    /// </summary>
    private float _shownSeconds = float.NaN;
    private StrongerButton? saveTheEditorBtn;
    private WorkNameFieldView? inputArea;

    /// <summary>
    /// Throws until Init has run, so reading a captioned button too early fails here and not later
    /// with a missing text.
    /// </summary>
    public Context context { get => field ?? throw new InvalidOperationException("The top bar has not been initialised."); private set; }

    /// <summary>Null unless a host adds that row of buttons with <see cref="AddTopRightBar"/>.</summary>
    public TopRightBarController? TopRightBarController { get; private set; }

    /// <summary>Whether the top-right bar offers to submit.</summary>
    public bool SubmitBtnVisible { get; set; }

    public VisualElement LeftArea => field ??= Put(new VisualElement(), "LeftArea", this);
    public VisualElement RightArea => field ??= Put(new VisualElement(), "RightArea", this);

    public VisualElement Logo => field ??= MakeLogo();
    public VisualElement SplitLine => field ??= Put(new VisualElement(), "SplitLine", LeftArea);
    public LanguageButton LanguageBtn => field ??= MakeLanguageButton();
    public StrongerButton ReadBtn => field ??= Caption(IconButton("ReadButton", LeftArea, ClickReadBtn), LanguageId.read);
    public StrongerButton DropdownBtn => field ??= IconButton("DropdownBtn", LeftArea, ShowFoldout);
    public StrongerButton BackBtn => field ??= IconButton("BackBtn", LeftArea, OnClickExitBtn);
    public Label Message => message ??= Put(new Label(), "Message", LeftArea);

    /// <summary>Pauses the project, and lets it go on.</summary>
    public StrongerButton TestBtn => field ??= MakePauseButton();

    public StrongerButton RedoBtn => field ??= Caption(IconButton("RedoButton", RightArea, ClickRedoBtn), LanguageId.redo);
    public StrongerButton SaveTheEditorBtn => saveTheEditorBtn ??= MakeSaveTheEditorButton();
    public LocLabel TipOfClickSave => field ??= Put(new LocLabel(), "TipOfClickSave", RightArea);
    public StrongerButton ExitBtn => field ??= Caption(Put(new StrongerButton(OnClickExitBtn), "ExitBtn", RightArea), LanguageId.exit);
    public WorkNameFieldView InputArea => inputArea ??= MakeInputArea();
    public StrongerButton SaveBtn => field ??= Caption(IconButton("SaveBtn", RightArea, ClickSaveBtn, "SaveButton"), LanguageId.save);
    public StrongerButton LocalLoadBtn => field ??= FileButton("LocalLoadBtn", ClickLocalLoadBtn, Texts.OpenLocal);
    public StrongerButton LocalSaveBtn => field ??= FileButton("LocalSaveBtn", ClickLocalSaveBtn, Texts.SaveLocal);
    public StrongerButton WhiteListBtn => field ??= FileButton("WhiteListBtn", ClickWhiteListBtn, Texts.EditWhiteList);
    public StrongerButton QuitBtn => field ??= FileButton("QuitBtn", ClickQuitBtn, Texts.CloseProgram);
    public StrongerButton SubmitBtn => field ??= MakeSubmitButton();

    public StrongerButton AllChaptersBtn => field ??= Caption(
        IconButton("allChaptersBtn", RightArea, ClickAllChaptersBtn, "AllChaptersBtn"), LanguageId.allChapters);

    private UIManager Screen => context.uiManager;

    public void Init(Context context)
    {
        this.context = context;
        this.AddStyleSheet(UiAssetLink.StyleSheetOfTopContainer);
    }

    /// <summary>Only the stand-alone launcher's mode has a preset of its own; a host chooses one for the others.</summary>
    public void UpdateMode()
    {
        // In other modes nothing is built here, and the call only relabels what a host's preset
        // has created.
        if (IDEProxy.Mode == TessaryMode.IDELauncher) ModeLauncher();
        LanguageChange();
    }

    public void ModeLauncher() => _ = (Logo, LocalLoadBtn, LocalSaveBtn);

    /// <summary>For a free creation.</summary>
    public void Mode0()
    {
        // The reads are the work, and the tuple is thrown away. Elements are appended to their
        // area from left to right as listed, so reordering the reads changes the layout. Reading
        // one again adds nothing, and a second preset adds to the first without removing anything.
        _ = (BackBtn, Logo, InputArea, RedoBtn, SaveTheEditorBtn, SubmitBtn);
        // Gives an untitled chapter the default name before the field shows it.
        SetDefaultWorkName();
    }

    /// <summary>For a lesson.</summary>
    public void Mode1()
    {
        // The left area receives BackBtn, SplitLine, Logo and Message, the right one RedoBtn,
        // SaveBtn, SubmitBtn and AllChaptersBtn, each in that order.
        _ = (BackBtn, SplitLine, Logo, RedoBtn, SaveBtn, Message, SubmitBtn, AllChaptersBtn);
        Message.text = context.Chapter.title;
    }

    public void ModeChallengeTeacher() => _ = (Logo, LocalLoadBtn, LocalSaveBtn, WhiteListBtn, QuitBtn, Message);

    /// <summary>For hosts that want the lesson's actions as one row, in place of a preset's right area.</summary>
    public TopRightBarController AddTopRightBar()
    {
        // A repeated call returns the same bar, so it is neither added nor registered for
        // relabelling twice.
        if (TopRightBarController is { } existing) return existing;
        var bar = TopRightBarController = new TopRightBarController(this);
        Add(bar.View);
        bar.Init();
        _relabel += bar.LanguageChange;
        return bar;
    }

    /// <summary>Relabels the elements that exist.</summary>
    public void LanguageChange()
    {
        _relabel?.Invoke();
        // The run time is not in _relabel. Forgetting the shown value makes the next frame write
        // it in the new language, even if the seconds stand still.
        _shownSeconds = float.NaN;
    }

    /// <summary>Called in every frame.</summary>
    public void UpdateChallengeExecuteTime(float seconds)
    {
        // Reads the field, as the property would build a label in presets that have none. If 12.5
        // is shown and 12.5 comes again, no text is made; after a change of language 12.5 is
        // compared with NaN, differs and is written.
        if (message is null || seconds == _shownSeconds) return;
        _shownSeconds = seconds;
        message.text = context.Text(Texts.RunTime, seconds);
    }

    /// <summary>The button that saves a creation acts only while there is something to save, and looks so.</summary>
    public void ShowChanged(bool isChanged) => saveTheEditorBtn?.EnableInClassList(saveTheEditorBtnDisableUssName, !isChanged);

    private static T Put<T>(T element, string name, VisualElement area, string? styleClass = null) where T : VisualElement
    {
        element.name = name;
        // The class defaults to the name. LocalLoadBtn, for example, keeps its own name but is
        // styled as "SaveButton".
        element.AddToClassList(styleClass ?? name);
        area.Add(element);
        return element;
    }

    private static StrongerButton IconButton(string name, VisualElement area, Action clicked, string? styleClass = null)
    {
        var button = Put(new StrongerButton(clicked), name, area, styleClass);
        _ = button.Icon; // before the caption
        return button;
    }

    private StrongerButton FileButton(string name, Action clicked, Phrase caption) =>
        Caption(IconButton(name, RightArea, clicked, "SaveButton"), () => context.Text(caption));

    private StrongerButton Caption(StrongerButton button, LanguageId id) => Caption(button, () => Text(id));

    /// <summary>
    /// Takes a function and not a string, so that each relabelling looks the text up in the
    /// language of that moment.
    /// </summary>
    private StrongerButton Caption(StrongerButton button, Func<string> caption)
    {
        Relabel(() => button.SetText(caption()));
        return button;
    }

    /// <summary>Sets a text now, and again at every change of language.</summary>
    private void Relabel(Action setText)
    {
        // Runs while the element's property is still being read, before its backing field is set.
        // The delegate must therefore use the local element, since reading the property again
        // would build a second one.
        setText();
        // Nothing is ever taken out of _relabel, so register once for each element, as the makers
        // do.
        _relabel += setText;
    }

    private string Text(LanguageId id) => context.Text(id);

    private VisualElement MakeLogo()
    {
        var logo = Put(new VisualElement(), "Logo", LeftArea);
        logo.Add(new VisualElement { name = "Icon" });
        // The program's name is the same in each language and needs no relabelling.
        logo.Add(new StraightLabel { text = ProgramName });
        return logo;
    }

    private LanguageButton MakeLanguageButton()
    {
        var button = Put(new LanguageButton { ClickCallBack = ClickLanguageBtn, togglesOnClick = true }, "LanguageButton", LeftArea);
        Relabel(() => button.SetText(Text(LanguageId.languageImage), Text(LanguageId.languageText)));
        return button;
    }

    private StrongerButton MakePauseButton()
    {
        // The element's name and style class are "SaveDropDownBtn", unlike the property's, so
        // style rules and lookups must use that.
        var button = Put(new StrongerButton(ClickPauseBtn) { togglesOnClick = true }, "SaveDropDownBtn", LeftArea);
        Relabel(ShowState);
        context.blockRunner.Interpreter.Runner.FreezeChanged += ShowState; // stopping the project lets it go on, too
        return button;

        // Derived from the runner's state and not from counted clicks, so the caption also holds
        // when something else freezes the project: frozen offers to resume, running offers to
        // pause.
        void ShowState() => button.SetText(context.Text(context.blockRunner.IsFrozen ? Texts.ResumeWorld : Texts.PauseWorld));
    }

    private StrongerButton MakeSaveTheEditorButton()
    {
        var button = Caption(IconButton("SaveTheEditorBtn", RightArea, OnClickSaveTheEditorBtn), LanguageId.save);
        // Sets the look for changes made before the button was built, which ShowChanged could not
        // show.
        button.EnableInClassList(saveTheEditorBtnDisableUssName, !Screen.Sb3Changed);
        return button;
    }

    private StrongerButton MakeSubmitButton()
    {
        var button = Put(new StrongerButton(ClickSubmitBtn), "SubmitBtn", RightArea);
        button.SetText(context.Text(Texts.Done));
        _relabel += () => button.SetText(Text(LanguageId.sumbit));
        return button;
    }

    private WorkNameFieldView MakeInputArea()
    {
        var input = Put(new WorkNameFieldView { maxLength = MAX_WORKNAME_LENGTH }, "WorkNameFieldView", RightArea);
        // Typed names go to NameWork, which replaces a blank one with the default and stores the
        // result as the chapter's title.
        input.RegisterCallback<ChangeEvent<string>>(OnWorkNameFieldChange);
        // Only the placeholder follows the language; a title already entered stays as it is.
        Relabel(() => input.SetPlaceHolder(Text(LanguageId.workNamePlaceHolder)));
        return input;
    }
}
