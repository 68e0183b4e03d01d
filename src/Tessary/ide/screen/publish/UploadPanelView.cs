/*
 * Holds the state of the wizard's two pages and connects its controls to their handlers. The first
 * layout leads through Init to LoadValue, which sets up the live view, buttons and texts, stores
 * the stage and takes a first cover. curStep is the page and guideStep the guide that is due; the
 * update methods and ShowPanel work out from them what is visible. The introduction and the keypad
 * choice go straight into the chapter's data, which the upload reads. The owner has to set the
 * context before the first layout.
 */
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>
/// Publishes a free creation: the child chooses a cover on the first page and writes about the work on the second; then all is uploaded.
/// It starts with its first layout and removes itself when it is done.
/// </summary>
internal sealed partial class UploadPanelView : VisualElement, IDisposable
{
    private const string selectCoverHighlightUssName = "SelectCover_Highlight", wordHighlightUssName = "Word_Highlight";
    private const string dottedLineUssName = "DottedLine__Highlight";
    private const string boySexPath = "Icons/Single/boy", girlSexPath = "Icons/Single/girl";
    private const int CoverPage = 0, TextPage = 1;

    private bool hasInit;
    private int curStep = CoverPage;
    private int guideStep; // the page whose guide is due

    public UploadPanelView() => RegisterCallback<GeometryChangedEvent>(_ => Init());

    /// <summary>Raised with false for every edit of the work's name, and with true when a name is stored.</summary>
    public event Action<string, bool>? WorkNameChangeEvent;

    /// <summary>
    /// Fails with a clear message when the wizard is laid out or used before its owner has set
    /// this.
    /// </summary>
    public Context context { get => field ?? throw new InvalidOperationException("The wizard has no scene."); set; }

    /// <summary>The child has the medal for a creation already, so skipping gives nothing up.</summary>
    public bool hasMedal { get; set; }

    /// <summary>
    /// A proposal by the owner, used when the chapter has no description. From FillTextPage on it
    /// is kept equal to that description.
    /// </summary>
    public string IntroduceValue { get; set; } = "";

    private string ProStep => Text(LanguageId.proStep);

    private string NextStep => Text(LanguageId.nextStep);

    public void Init()
    {
        // The geometry changes again with each resize, and a second pass would register the field
        // callbacks twice and store a later stage as the beginning.
        if (hasInit) return;
        hasInit = true;
        LoadValue().Forget();
    }

    /// <summary>
    /// Both the close button and a finished upload end here. The screen's reference is cleared too,
    /// so that it doesn't keep a wizard that has been removed.
    /// </summary>
    public void Dispose()
    {
        DropSnapshots();
        _beginning?.Dispose();
        context.uiManager.UploadPanelView = null;
        LiveView.Dispose();
        RemoveFromHierarchy();
    }

    private async Task LoadValue()
    {
        LiveView.Init(context);
        Part("Mask").Display(false);
        RegisterEvent();
        SetBaseValue();
        FillTextPage();
        UpdateGuideState();
        // Stored before the wizard's own play button has had a chance to change the stage, since
        // this is what redo goes back to.
        _beginning = new StageState(context);
        await Wait.NextFrame(context.uiManager.Lifetime);
        // Gives the cover page a picture before the child takes one. If the wizard was closed
        // during the frame, the live view has no context left, and no picture is added.
        OnClickSnapshootBtn();
    }

    private void RegisterEvent()
    {
        (string Name, Action Clicked)[] buttons =
        [
            ("CloseBtn", OnClickCloseBtn), ("RedoBtn", OnClickRedoBtn), ("PlayBtn", OnClickPlayBtn), ("SnapshootBtn", OnClickSnapshootBtn),
            ("PreBtn", OnClickPreBtn), ("NextBtn", OnClickNextBtn), ("JumpBtn", OnClickJumpBtn), ("LeftBtn", OnClickLeftBtn),
            ("RightBtn", OnClickRightBtn), ("NoBtn", OnClickNoBtn), ("YesBtn", OnClickYesBtn), ("RetryBtn", OnClickRetryBtn),
            ("CancelBtn", OnClickCancelBtn),
        ];
        // The names have to match those of the elements in the layout, where Button looks them up.
        foreach (var (name, clicked) in buttons) Button(name).ClickCallBack = clicked;
        Button("PlayBtn").togglesOnClick = true;
        Part("Guides").AddManipulator(new OVGUI.ButtonManipulator(OnClickGuide));
    }

    private void SetBaseValue()
    {
        ShowPanel("NormalPanel");
        (string Parent, string? Name, LanguageId Id)[] labels =
        [
            ("SelectCover", null, LanguageId.selectCover), ("Word", null, LanguageId.introduce),
            ("SnapshootView", "TipLabel", LanguageId.tapStartToSelectCover), ("DontJumpPanel", "Tip", LanguageId.areYouSureToGiveUp),
            ("Line1", "Title", LanguageId.workName), ("Line2", "Title", LanguageId.workIntroduce),
            ("Line3", "Title", LanguageId.iphoneKeyboard),
            ("Guide_0", "GuideTip", LanguageId.tip_SelectCoverToMakeGoodImpression), ("Guide_1", "GuideTip", LanguageId.tip_WirteWorkName),
            ("Guide_1", "WorkName", LanguageId.workName),
        ];
        // Where the name is null, the label is looked up by its type alone.
        foreach (var (parent, name, id) in labels) SetRichText(Part(parent).Required<Label>(name), Text(id));

        (string Name, LanguageId Id)[] captions =
        [
            ("NoBtn", LanguageId.no_INeed), ("YesBtn", LanguageId.yes_ISure), ("SnapshootBtn", LanguageId.screenshotToCover),
            ("PreBtn", LanguageId.proPage), ("NextBtn", LanguageId.nextPage), ("RetryBtn", LanguageId.reUpload),
            ("CancelBtn", LanguageId.quitUpload), ("JumpBtn", LanguageId.quitRecord),
        ];
        foreach (var (name, id) in captions) Button(name).SetText(Text(id));
        // This text and the next come from Texts and not from the LanguageId table, so they go
        // round the trimming of commas.
        Button("RedoBtn").SetText(context.Text(Texts.ResetStage));
        Button("RightBtn").SetText(context.Text(Texts.Publish));
        // The project may be running already when the wizard opens. The button then offers to
        // stop, and the first click stops the run instead of starting another.
        StartBtnChange(context.blockRunner.IsRunning);
        UpdateLeftRightBtnState();
    }

    private void FillTextPage()
    {
        var (user, chapter) = (context.dataManager.dataUser, context.dataManager.dataChapter);
        string userName = user.nickName.Length > 0 ? user.nickName : context.Text(Texts.SampleNickName);
        // What the page shows is what gets uploaded, also when nothing is typed.
        if (chapter.title.Length == 0) chapter.title = context.Text(Texts.WorkOf, userName);
        // The chapter's own description comes first, then the owner's proposal, then the sample.
        // The result is written to both places, so they start out equal.
        if (chapter.desc.Length == 0) chapter.desc = IntroduceValue.Length > 0 ? IntroduceValue : context.Text(Texts.SampleIntroduction);
        IntroduceValue = chapter.desc;
        this.Required<Label>("UserName").text = userName;
        this.Required<Label>("Age").text = user.age > 0 ? context.Text(Texts.Age, user.age) : "";
        this.Required<Label>("WorkNameValue").text = "   " + chapter.title;
        Part("Sex").SetFixedSprite(AssetLoad.LoadSprite(user.isGirl ? girlSexPath : boySexPath));

        var workName = Field("Line1", VEStaticData.MAX_NAME_COUNT, chapter.title, LanguageId.workNamePlaceHolder);
        workName.RegisterCallback<ChangeEvent<string>>(e => WorkNameChangeEvent?.Invoke(e.newValue, false));
        workName.RegisterCallback<FocusOutEvent>(_ =>
        {
            // A name of nothing but spaces counts as none and is not handed on. Clearing the field
            // without notice keeps WorkNameChangeEvent from being raised for it.
            if (string.IsNullOrWhiteSpace(workName.value))
            {
                workName.SetValueWithoutNotify(""); // the placeholder says that a name is needed
                return;
            }
            // The name is handed on only when the field is left, whereas the introduction is
            // stored with every edit.
            context.uiManager.TopContainer?.NameWork(workName.value);
            WorkNameChangeEvent?.Invoke(workName.value, true);
        });
        var introduction = Field("Line2", VEStaticData.MAX_DES_COUNT, chapter.desc, LanguageId.workIntroducePlaceHolder);
        introduction.multiline = true;
        introduction.RegisterCallback<ChangeEvent<string>>(e => chapter.desc = IntroduceValue = e.newValue);

        var keypad = Part("Line3").Required<LocToggle>();
        keypad.SetStyleSheet("Keypad", "Keypad_Highlight");
        keypad.SetText(Text(LanguageId.playInIphone));
        keypad.SetToggleState(chapter.useKeypad);
        // Set after the toggle has got its state, so that showing the stored choice can't count as
        // a click.
        keypad.ToggleChangeCallBack = isOn => chapter.useKeypad = isOn;
    }

    private ConservativeTextField Field(string line, int maxLength, string value, LanguageId placeholder)
    {
        // With isDelayed off, edits are reported while the child types and not only when the field
        // is left. The first value is set without notice, since it is not an edit.
        var field = Part(line).Required<ConservativeTextField>();
        (field.maxLength, field.TextInput.isDelayed, field.placeHolder) = (maxLength, false, Text(placeholder));
        field.SetValueWithoutNotify(value);
        return field;
    }

    private void OnClickCloseBtn() => Dispose();

    private void OnClickLeftBtn()
    {
        curStep = curStep == CoverPage ? TextPage : CoverPage;
        // The run doesn't go on behind the text page. On the way back StartBtnChange gets the same
        // state again, because the snapshot button also depends on curStep; the page therefore has
        // to be switched first.
        if (curStep == TextPage) StopPlay();
        else StartBtnChange(showStop);
        UpdateLeftRightBtnState();
    }

    private void UpdateLeftRightBtnState()
    {
        bool isText = curStep == TextPage;
        Part("DottedLine").EnableInClassList(dottedLineUssName, isText);
        Part("SelectCover").EnableInClassList(selectCoverHighlightUssName, !isText);
        Part("Word").EnableInClassList(wordHighlightUssName, isText);
        Button("LeftBtn").EnableInClassList("LeftBtn_Black", isText);
        Button("LeftBtn").SetText(isText ? ProStep : NextStep);
        Button("RightBtn").Display(isText);
        Button("JumpBtn").Display(!isText);
        Part("SnapshootView").Display(!isText);
        Part("WordView").Display(isText);
        // The second guide waits for its page to open; the first one is shown by LoadValue.
        if (isText) UpdateGuideState();
    }

    private void UpdateGuideState()
    {
        // A guideStep of 0 shows the cover guide and 1 the text guide; at 2 both have been seen
        // and the layer stays hidden, however often the pages are switched.
        Part("Guides").Display(guideStep <= TextPage);
        Part("Guide_0").Display(guideStep == CoverPage);
        Part("Guide_1").Display(guideStep == TextPage);
    }

    private void OnClickGuide()
    {
        // Only counts on and hides the layer. Calling UpdateGuideState here would show the text
        // guide while the cover page is still open.
        guideStep++;
        Part("Guides").Display(false);
    }

    /// <summary>Shows one of the three panels and hides the others.</summary>
    private void ShowPanel(string shown)
    {
        foreach (string name in (string[])["NormalPanel", "DontJumpPanel", "LoadingPanel"]) Part(name).Display(name == shown);
        // Depends on the panel and on the page: cancelling a failed upload brings back the normal
        // panel, but on the text page this button stays hidden.
        Button("JumpBtn").Display(shown == "NormalPanel" && curStep == CoverPage);
        // Without the close button the child can't dispose the wizard, and with it the pictures,
        // in the middle of an upload.
        Button("CloseBtn").Display(shown != "LoadingPanel");
    }

    /// <summary>
    /// Markup has to be on for texts with tags, such as the coloured page number under the covers.
    /// </summary>
    private static void SetRichText(Label label, string text) => (label.richText, label.text) = (true, text);

    /// <summary>Some English texts of the table end in a stray comma.</summary>
    private string Text(LanguageId id) => context.Text(id).TrimEnd(',');

    private VisualElement Part(string name) => this.Required(name);

    private StrongerButton Button(string name) => this.Required<StrongerButton>(name);
}
