/*
 * Builds the recording dialog and runs its main button as a small state machine. curRecordBtnState
 * goes from Record to Stop to Play, and playback switches it to Pause; RecordBtnDisplayStateChange
 * keeps the look, the caption and the side buttons in step with it. Presses lead to the methods
 * that work the devices, and these choose the next state. Saving turns clip into a sound of the
 * target, and both saving and closing end in Dispose, which lets go of the devices and removes the
 * dialog.
 */
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>The dialog in which a sound is recorded, listened to and given to the edited sprite. It serves one showing.</summary>
internal sealed partial class RecordSoundPanel : VisualElement, IDisposable
{
    /// <summary>
    /// Indexed by the value of RecordBtnDisplayState, so both must keep the same order: Play is 2
    /// and finds PlayState.
    /// </summary>
    private static readonly (string Class, LanguageId Caption)[] Looks =
    [
        ("RecordState", LanguageId.record), ("StopState", LanguageId.stopRecording),
        ("PlayState", LanguageId.play), ("PauseState", LanguageId.stop),
    ];

    private readonly Context context;
    /// <summary>
    /// Taken once when the dialog is made, so a later change of the current target does not send
    /// the recording to another sprite. If it is null, saving adds no sound.
    /// </summary>
    private readonly RenderedTarget? _target;
    private readonly LocLabel recordTimer = new() { name = "RecordTimer" };
    private readonly Label _problem = new() { name = "Problem" };
    private readonly LocButton redoBtn, recordBtn, saveBtn;

    public RecordSoundPanel(Context context)
    {
        (this.context, _target) = (context, context.targetManager.CurrentTarget);
        curAudioSource = context.audioManager.CreateAudioSource();
        curAudioSource.Ended += OnPlaybackEnded;
        _recorder = new RecordSoundUtil(context.audioManager.Microphones, curAudioSource);
        DialogShade.Register(this);
        this.AddStyleSheet(AssetLoad.LoadStyleSheet("Common"));
        this.AddStyleSheet(UiAssetLink.StyleSheetOfRecordSoundUss);

        VisualElement shadow = new() { name = "Shadow" }, background = new() { name = "Background" }, btns = new() { name = "Btns" };
        background.AddToClassList("dialog-card");
        Add(shadow);
        shadow.Add(background);
        AddButton(background, "CloseBtn", OnClickClosePanel);
        background.Add(new LocLabel(context.Text(LanguageId.recordSound)) { name = "PanelTitle", pickingMode = PickingMode.Ignore });
        background.Add(recordTimer);
        background.Add(_problem);
        background.Add(btns);
        redoBtn = AddButton(btns, "RedoBtn", OnClickRedoBtn);
        recordBtn = AddButton(btns, "RecordBtn", OnClickRecordBtn);
        saveBtn = AddButton(btns, "SaveBtn", OnClickSaveBtn);
        recordBtn.togglesOnClick = true;
        redoBtn.SetText(context.Text(LanguageId.reRecord));
        saveBtn.SetText(context.Text(LanguageId.save));
        RecordBtnDisplayStateChange(RecordBtnDisplayState.Record);
        ShowTime(0);

        AddManipulator(new OutsideTapManipulator(background, OnClickClosePanel));
        AddManipulator(new EscapeManipulator(OnClickClosePanel));
        // Covers a dialog that leaves the screen without Dispose, which would otherwise keep the
        // recorder.
        RegisterCallback<DetachFromPanelEvent>(_ => LetGoOfDevices());
    }

    public enum RecordBtnDisplayState { Record, Stop, Play, Pause }

    /// <summary>What a press of the main button does.</summary>
    public RecordBtnDisplayState curRecordBtnState { get; private set; }

    /// <summary>
    /// Each division drops the remainder: 3725 seconds give 1 hour, 62 % 60 = 2 minutes and 5
    /// seconds, shown as 01:02:05.
    /// </summary>
    public static string TransforToNormal(int seconds) => $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}";

    public void RecordBtnDisplayStateChange(RecordBtnDisplayState state)
    {
        curRecordBtnState = state;
        // Compares each index with the state, so exactly one of the four classes is on and the one
        // from the previous state goes off.
        foreach (var (index, look) in Looks.Index()) recordBtn.EnableInClassList(look.Class, index == (int)state);
        recordBtn.SetText(context.Text(Looks[(int)state].Caption));
        // Only these two states follow a finished recording, so redo and save are hidden while
        // there is nothing to redo or save.
        bool hasRecording = state is RecordBtnDisplayState.Play or RecordBtnDisplayState.Pause;
        redoBtn.Display(hasRecording);
        saveBtn.Display(hasRecording);
    }

    public void OnClickRecordBtn()
    {
        switch (curRecordBtnState)
        {
            case RecordBtnDisplayState.Record: StartRecording(); break;
            case RecordBtnDisplayState.Stop: StopRecording(); break;
            case RecordBtnDisplayState.Play: StartPlayback(); break;
            case RecordBtnDisplayState.Pause: curAudioSource.Stop(); break;
        }
    }

    public void OnClickRedoBtn()
    {
        context.tracker.Track_SoundRecordRedo();
        // The voice is stopped before the state is set, so that Record is the state that remains.
        // The old clip stays in its field until the next StopRecording replaces it, but the save
        // button is hidden by then.
        curAudioSource.Stop();
        ShowTime(0);
        RecordBtnDisplayStateChange(RecordBtnDisplayState.Record);
    }

    public void OnClickSaveBtn()
    {
        if (clip == null) return;
        // WithClip gives the new record an asset made from the clip. The panels are told only
        // after the sound has been added, so that they find it when they read the list.
        _target?.addSound(new SoundData { name = context.Text(Texts.FirstRecordingName) }.WithClip(clip, nameof(RecordSoundPanel)));
        context.tracker.Track_SoundRecordAddConfirm();
        context.editorPanels.SoundsChanged();
        Dispose();
    }

    /// <summary>Asks first when a recording would be lost.</summary>
    public void OnClickClosePanel()
    {
        // In this state nothing has been recorded yet, or the recording was given up with the redo
        // button, so there is nothing to ask about.
        if (curRecordBtnState == RecordBtnDisplayState.Record)
        {
            Dispose();
            return;
        }
        // Finishes the recording before asking. If the user decides to stay, it is there as clip
        // and the dialog offers to play it.
        if (isRecording) StopRecording();
        curAudioSource.Stop();
        context.uiManager.ShowConfirm(context.Text(Texts.DiscardRecording), bothButtons: true, Dispose);
    }

    public void Dispose()
    {
        context.tracker.Track_SoundRecordExit();
        LetGoOfDevices();
        RemoveFromHierarchy();
    }

    private static LocButton AddButton(VisualElement parent, string name, Action click)
    {
        var button = new LocButton { name = name, ClickCallBack = click };
        button.AddToClassList(name);
        button.Icon.AddToClassList("recorder-icon");
        parent.Add(button);
        return button;
    }

    /// <summary>
    /// The cast cuts off the fraction, so 1.95 still shows as 00:00:01 and the label changes once a
    /// second although the timer runs more often.
    /// </summary>
    private void ShowTime(double seconds) => recordTimer.SetText(TransforToNormal((int)seconds));
}
