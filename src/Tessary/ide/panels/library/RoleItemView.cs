using Engine;
using Tessary.Host;
using Tessary.OVGUI;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>One cell of the library. A sprite in it moves under the pointer; a sound is heard while the cell is pressed.</summary>
internal sealed class RoleItemView : VisualElement
{
    private const string PressedClass = "gird-list-view__item--selected", SoundClass = "SoundItem", PictureClass = "has-picture";
    private const int FrameMs = 200;

    private readonly HashSet<int> loadingList = [];
    private string[] _pictureFiles = [];
    private TextureAsset?[] textures = [];
    private int curFrameIndex;
    private CancellationTokenSource _binding = new(), _preview = new();

    public RoleItemView()
    {
        AddManipulator(new ListItemButtonManipulator(() => controller.DidSelectCell(this, curRoleInfo)));
        RegisterCallback<PointerEnterEvent>(_ => OnMouseEnter());
        RegisterCallback<PointerDownEvent>(OnPress, TrickleDown.TrickleDown);
        RegisterCallback<PointerMoveEvent>(OnMove, TrickleDown.TrickleDown);
        RegisterCallback<PointerLeaveEvent>(_ => OnMouseExit());
        RegisterCallback<PointerCaptureOutEvent>(_ => OnMouseExit());
        RegisterCallback<DetachFromPanelEvent>(_ => UnbindData());
    }

    /// <summary>Set by the controller that makes the cell.</summary>
    public RoleImagePanelController controller { get; set; } = null!;

    /// <summary>Takes presses only in the corner of a picture.</summary>
    private VisualElement Speaker => field ??= this.Required("Speaker");

    public RoleInfo curRoleInfo { get; private set; }

    /// <summary>The cell was chosen: its pictures belong to the project and outlive it.</summary>
    public bool beSelected { get; set; }

    public VisualElement Image => field ??= this.Required("Image");

    public Label Title => field ??= this.Required<Label>("Name");

    /// <summary>Whether the first picture has arrived.</summary>
    public bool HasPicture => textures is [{ texture: not null }, ..];

    private bool IsSound => ClassListContains(SoundClass);

    public void BindData(RoleInfo record)
    {
        UnbindData();
        curRoleInfo = record;
        Title.text = controller.Translate(record.Name);
        EnableInClassList(SoundClass, record.Type == RoleType.Sounds);
        // The first file of a sound is the sound itself. A further one shows what makes it.
        _pictureFiles = [.. Enumerable.Range(0, record.Md5Length).Skip(IsSound ? 1 : 0).Select(record.Md5)];
        textures = new TextureAsset?[_pictureFiles.Length];
        LoadDefaultAsset();
    }

    public void UnbindData() => Dispose();

    /// <summary>The loudspeaker plays the whole sound and chooses nothing. Called once, when the cell has its parts.</summary>
    public void JoinSpeaker()
    {
        Speaker.togglesOnClick = true; // else a double click would begin the sound twice
        Speaker.AddManipulator(new ButtonManipulator(() => PlayAudio(controller.EndListening()).Forget()));
    }

    /// <summary>Empties the cell; it can be bound again.</summary>
    public void Dispose()
    {
        Renew(ref _binding);
        loadingList.Clear();
        if (!beSelected) Array.ForEach(textures, picture => picture?.Dispose());
        (_pictureFiles, textures, beSelected) = ([], [], false);
        OnMouseExit();
    }

    /// <summary>Asks for the first picture, unless it is there or on its way.</summary>
    public void LoadDefaultAsset()
    {
        if (textures.Length > 0) LoadAssetAtIndex(0).Forget();
    }

    /// <summary>The first picture; two nulls while it is missing.</summary>
    public (string? fileName, TextureAsset? picture) GetDefualtAsset() => HasPicture ? (_pictureFiles[0], textures[0]) : default;

    /// <summary>Every picture file of the material, with null for those that are not loaded.</summary>
    public IEnumerable<(string fileName, TextureAsset? picture)> GetAllAsset() => _pictureFiles.Zip(textures);

    public void SetSprite(Texture? texture)
    {
        Image.style.backgroundImage = texture is null ? null : new ImagePicture(texture);
        EnableInClassList(PictureClass, texture is not null);
    }

    /// <summary>Ends the sound, or the wait for it.</summary>
    public void StopAudio()
    {
        if (IsSound) Renew(ref _preview);
    }

    /// <summary>A cell keeps no clip or voice between two presses, so stopping is all.</summary>
    public void AudioDispose() => StopAudio();

    /// <summary>Cancels what runs under the source, and returns the token of a new one.</summary>
    public static CancellationToken Renew(ref CancellationTokenSource source)
    {
        source.Cancel();
        source = new CancellationTokenSource();
        return source.Token;
    }

    private void OnMouseEnter()
    {
        for (int i = 0; i < textures.Length; i++) LoadAssetAtIndex(i).Forget();
        if (textures.Length > 1) PlayAnimation(Renew(ref _preview)).Forget();
    }

    private void OnPress(PointerDownEvent press)
    {
        if (press.target == Speaker) return;
        AddToClassList(PressedClass);
        if (!IsSound) return;
        controller.EndListening();
        PlayAudio(Renew(ref _preview)).Forget();
    }

    /// <summary>A pressed cell has captured the pointer, so it gets no leave event.</summary>
    private void OnMove(PointerMoveEvent move)
    {
        if (ClassListContains(PressedClass) && !worldBound.Contains(move.position)) OnMouseExit();
    }

    private void OnMouseExit()
    {
        Renew(ref _preview);
        RemoveFromClassList(PressedClass);
        ShowFrame(0);
    }

    private async Task LoadAssetAtIndex(int index)
    {
        if (textures[index] is not null || !loadingList.Add(index)) return;
        CancellationToken binding = _binding.Token;
        TextureAsset? picture = await controller.RequestImageFile(_pictureFiles[index], binding);
        if (binding.IsCancellationRequested)
        {
            picture?.Dispose();
            return;
        }

        loadingList.Remove(index);
        textures[index] = picture;
        if (index == curFrameIndex) ShowFrame(index);
    }

    /// <summary>Costumes that have not arrived are skipped.</summary>
    private async Task PlayAnimation(CancellationToken cancel)
    {
        while (true)
        {
            await Wait.Delay(FrameMs, cancel);
            cancel.ThrowIfCancellationRequested();
            var following = Enumerable.Range(curFrameIndex + 1, textures.Length).Select(index => index % textures.Length);
            ShowFrame(following.FirstOrDefault(index => textures[index]?.texture is not null));
        }
    }

    private async Task PlayAudio(CancellationToken cancel)
    {
        if (await LoadAudio(cancel) is not { } clip || cancel.IsCancellationRequested) return;
        AudioManager audio = controller.Context.audioManager;
        var voice = new Voice(audio.Mixer, clip) { Group = audio.InterfaceGroup };
        voice.Play();
        cancel.Register(voice.Stop);
    }

    private Task<AudioClip?> LoadAudio(CancellationToken cancel) => controller.RequestSoundFile(curRoleInfo.Md5(0), cancel);

    private void ShowFrame(int index)
    {
        curFrameIndex = index;
        SetSprite(textures.ElementAtOrDefault(index)?.texture);
    }
}
