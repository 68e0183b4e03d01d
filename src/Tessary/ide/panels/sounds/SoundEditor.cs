/*
 * Builds the sound dialog, loads a sound into it and lets go of it at the end. Open makes the view
 * and an empty editor, and Show must follow to give it the target, the record and the clip that
 * the other methods work on. Changes reach the sprite through SoundIndex, which looks the sound up
 * by _soundName. Closing only removes the view; the callback for leaving the panel then runs
 * Release, which stops the voice and drops the drawing surface, the samples and the history.
 */
using Engine;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;
using Toolkit;
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.IDEGUI;

/// <summary>The dialog in which one sound is trimmed, changed by effects and renamed. Every change is in the sprite at once.</summary>
internal sealed partial class SoundEditor
{
    private const int WAVE_FORM_WIDTH = 1200, WAVE_FORM_HEIGHT = 320;
    private const int ChunkSamples = 1024;

    private readonly Context _context;
    private readonly VisualElement waveFormContainer;
    private readonly WaveFormView _waveForm;
    private readonly ConservativeTextField soundNameInputField;
    private RenderTarget? waveFormTex;
    private SKPaint? waveFormMat;
    private RoleEditorPanelListItemView? listItemView;
    private RenderedTarget? renderedTarget;
    /// <summary>
    /// Undoing every change stores this record again, which brings back the sound's own asset and
    /// format.
    /// </summary>
    private SoundData soundData; // as it was when the editor opened
    /// <summary>
    /// The key by which SoundIndex finds the sound again. It has to change together with the name
    /// in the sprite, or the index becomes -1 and changes are no longer stored.
    /// </summary>
    private string _soundName = "";

    public SoundEditor(VisualElement view, Context context)
    {
        (View, _context) = (view, context);
        waveFormContainer = view.Required("waveFormContainer");
        _waveForm = view.Required<WaveFormView>();
        soundNameInputField = view.Required<ConservativeTextField>("soundNameTextField");
        playLine = view.Required("playLine");
        playBtn = Button("btnPlay");
        cutBtn = Button("btnCut");
        btnUndo = Button("btnUndo");
        btnRedo = Button("btnRedo");
        trimmerHead = new SoundTrimmer(this, view.Required("trimHead"), isTail: false);
        trimmerTail = new SoundTrimmer(this, view.Required("trimTail"), isTail: true);
        soundEditorAudioSource = context.audioManager.CreateAudioSource();
        // Comes last because it uses the buttons, the trimmers and the voice set above.
        Init();
    }

    public VisualElement View { get; }

    /// <summary>Where the sound is among those of its sprite; -1 once it is gone.</summary>
    private int SoundIndex => renderedTarget?.getSounds().FindIndex(sound => sound.name == _soundName) ?? -1;

    /// <summary>Puts a new, empty editor over the screen.</summary>
    public static SoundEditor Open(Context context)
    {
        var view = PanelParts.Instantiate<VisualElement>(AssetLoad.LoadDocument("SoundEditor"), "root");
        view.name = "SoundEditor";
        DialogShade.Register(view);
        view.AddStyleSheet(AssetLoad.LoadStyleSheet("Common"));
        view.AddStyleSheet(AssetLoad.LoadStyleSheet("SoundEditor"));
        view.ScaleForSkin();
        context.uiManager.Root?.Add(view);
        return new SoundEditor(view, context);
    }

    /// <param name="row">Follows a new name; null while it is out of view.</param>
    public void Show(RoleEditorPanelListItemView? row, RenderedTarget? target, SoundData record)
    {
        // Leaves before any field is set, so a record without a loaded asset, or a missing target,
        // keeps the editor empty.
        if (target == null || record.asset?.assetObj == null)
        {
            EngineLog.Error("invalid sound asset");
            return;
        }
        listItemView = row;
        renderedTarget = target;
        soundData = record;
        _soundName = record.name;
        // With an asset of another kind, editingSound and _current stay null in a new editor, so
        // playing, effects and cutting do nothing.
        if (record.asset.assetObj is not AudioClip clip)
        {
            EngineLog.Error("invalid sound asset obj");
            return;
        }
        editingSound = clip;
        // Both fields must hold the same object, because SubmitNewSamples recognises the untouched
        // state by reference.
        _untouched = _current = CopyCurrentBuffer();
        waveFormTex = new RenderTarget(WAVE_FORM_WIDTH, WAVE_FORM_HEIGHT);
        waveFormMat = new SKPaint { IsAntialias = true };
        _waveForm.SetWaveTextureAndMaterial(waveFormTex, waveFormMat);
        UpdateWaveFormView(_current?.samples);
        // Set without notice, as a change event would run UpdateSoundName as if the user had typed
        // the name.
        soundNameInputField.SetValueWithoutNotify(record.name);
    }

    public void UpdateWaveFormView(float[]? samples)
    {
        if (samples != null) _waveForm.SetSoundSampleChunkLevels(AudioUtil.computeChunkedRMS(samples, ChunkSamples));
    }

    public void UpdateSoundName(string name)
    {
        // The index is looked up under the old name before _soundName is replaced. The name that
        // the sprite returns is kept, not the one typed. An empty name, or a sound that is gone,
        // leaves the old name in force.
        if (name.Length > 0 && SoundIndex >= 0 && renderedTarget?.Sprite is { } sprite) _soundName = sprite.SetSoundsName(SoundIndex, name);
        // Written back in each case, so a refused entry disappears from the field and the name in
        // force shows again.
        soundNameInputField.SetValueWithoutNotify(_soundName);
        listItemView?.ShowName(_soundName);
    }

    public void OnClickClose()
    {
        soundNameInputField.SuperBlur(); // stores a name that is being typed
        View.RemoveFromHierarchy();
    }

    private void Init()
    {
        View.Required<Label>("soundName").text = Text(SOUND_EDITOR_NAME);
        (string Name, Msg.Message Caption, Action Click)[] effects =
        [
            ("btnFaster", SOUND_EDITOR_FASTER, OnClickFaster), ("btnSlower", SOUND_EDITOR_SLOWER, OnClickSlower),
            ("btnLouder", SOUND_EDITOR_LOUDER, OnClickLouder), ("btnSofter", SOUND_EDITOR_SOFTER, OnClickSofter),
            ("btnReverse", SOUND_EDITOR_REVERSE, OnClickReverse), ("btnRobot", SOUND_EDITOR_ROBOTS, OnClickRobot),
            ("btnEcho", SOUND_EDITOR_ECHO, OnClickEcho),
        ];
        foreach (var (name, caption, click) in effects)
        {
            Button(name).SetText(Text(caption));
            Button(name).ClickCallBack = click;
        }
        foreach (StrongerButton button in (StrongerButton[])[playBtn, cutBtn, Button("btnReverse")]) button.togglesOnClick = true;
        (playBtn.ClickCallBack, cutBtn.ClickCallBack) = (OnClickPlay, OnClickCut);
        (btnUndo.ClickCallBack, btnRedo.ClickCallBack) = (OnClickUndo, OnClickRedo);
        btnUndo.SetHint(Texts.Hints.Undo);
        btnRedo.SetHint(Texts.Hints.Redo);
        Button("btnClose").ClickCallBack = OnClickClose;
        // Trimmed first, so a name of blanks only counts as empty and is refused by
        // UpdateSoundName.
        soundNameInputField.RegisterCallback<ChangeEvent<string>>(e => UpdateSoundName(e.newValue.Trim()));

        // Keeps the box in the proportions of the drawing: a width of 600 gives 600 * 320 / 1200 =
        // 160 as its height. The new height may raise the event again, but the same width gives
        // the same height, so it settles.
        waveFormContainer.RegisterCallback<GeometryChangedEvent>(
            e => waveFormContainer.style.height = e.newRect.width * WAVE_FORM_HEIGHT / WAVE_FORM_WIDTH);
        View.AddManipulator(new OutsideTapManipulator(View.Required("center"), OnClickClose));
        View.AddManipulator(new EscapeManipulator(OnClickClose));
        // Tied to leaving the panel rather than to the close button, so the resources are also
        // released when something else removes the view.
        View.RegisterCallback<DetachFromPanelEvent>(_ => Release());
        // The last three calls set the starting state: both history buttons disabled, since the
        // lists are empty, the trimmers hidden, and the play button and line at rest.
        UpdateUndoButtons();
        ExitCutting();
        PlayOff();
    }

    private StrongerButton Button(string name) => View.Required<StrongerButton>(name);

    private string Text(Msg.Message message) => Msg.Text(_context.currentLanguage, message);

    private void Release()
    {
        soundEditorAudioSource.Stop();
        // The view gives up the surface and the paint before they are disposed, so it holds no
        // reference to disposed objects.
        _waveForm.SetWaveTextureAndMaterial(null, null);
        waveFormTex?.Dispose();
        waveFormMat?.Dispose();
        waveFormTex = null;
        waveFormMat = null;
        // With these fields null, a late call to PlayOn, SubmitNewSamples or Step returns at its
        // first check.
        editingSound = null;
        _current = null;
        _untouched = null;
        undoStack.Clear();
        redoStack.Clear();
    }
}
