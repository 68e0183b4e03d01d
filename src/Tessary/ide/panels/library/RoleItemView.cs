using Engine;
using Tessary.Host;
using Tessary.OVGUI;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>One cell of the library. A sprite in it moves under the pointer; a sound is heard while it is pressed.</summary>
internal sealed class RoleItemView : VisualElement
{
    private const string PressedClass = "gird-list-view__item--selected", SoundClass = "SoundItem";
    private const int FrameMs = 200;

    private readonly RoleImagePanelController controller;
    private readonly VisualElement image = new() { name = "Image", pickingMode = PickingMode.Ignore };
    private readonly Label title = new() { name = "Name", pickingMode = PickingMode.Ignore };
    private Task<TextureAsset?>?[] textures = [];
    private CancellationTokenSource _binding = new(), _preview = new();

    public RoleItemView(RoleImagePanelController controller)
    {
        this.controller = controller;
        Add(image);
        Add(title);
        AddManipulator(new ListItemButtonManipulator(() => controller.ClickItemCallback?.Invoke(this)));
        RegisterCallback<PointerEnterEvent>(_ => Preview(PlayAnimation, when: textures.Length > 1));
        RegisterCallback<PointerDownEvent>(_ => Press(), TrickleDown.TrickleDown);
        RegisterCallback<PointerMoveEvent>(OnMove, TrickleDown.TrickleDown);
        RegisterCallback<PointerLeaveEvent>(_ => EndPreview());
        RegisterCallback<PointerCaptureOutEvent>(_ => EndPreview());
        RegisterCallback<DetachFromPanelEvent>(_ => UnbindData());
    }

    public RoleInfo curRoleInfo { get; private set; }

    /// <summary>In the language of the scene.</summary>
    public string Title => title.text;

    /// <summary>Whether the first picture has arrived.</summary>
    public bool HasPicture => textures is [{ IsCompletedSuccessfully: true, Result.texture: not null }, ..];

    private bool IsSound => ClassListContains(SoundClass);

    public void BindData(RoleInfo record)
    {
        UnbindData();
        curRoleInfo = record;
        title.text = controller.Context.Text(controller.Names[record.Name]);
        EnableInClassList(SoundClass, record.Type == RoleType.Sounds);
        if (IsSound) return;
        textures = new Task<TextureAsset?>?[record.Md5Length];
        Show(0, _binding.Token).Forget();
    }

    public void UnbindData()
    {
        Renew(ref _binding);
        EndPreview();
        image.style.backgroundImage = null;
        foreach (var loading in textures)
            if (loading is { IsCompletedSuccessfully: true }) loading.Result?.Dispose();
        textures = [];
    }

    /// <summary>Hands the first picture over: from now on it is the project's.</summary>
    public TextureAsset? TakeDefaultAsset()
    {
        TextureAsset? picture = HasPicture ? textures[0]?.Result : null;
        if (picture is not null) textures[0] = null;
        return picture;
    }

    /// <summary>Asks again for a first picture that did not come.</summary>
    public void LoadDefaultAsset() => Show(0, _binding.Token).Forget();

    private void Press()
    {
        Preview(PlayAudio, when: IsSound);
        AddToClassList(PressedClass);
    }

    /// <summary>While it is pressed, the cell holds the pointer, which therefore never leaves.</summary>
    private void OnMove(PointerMoveEvent move)
    {
        if (ClassListContains(PressedClass) && !worldBound.Contains(move.position)) EndPreview();
    }

    private void Preview(Func<CancellationToken, Task> play, bool when)
    {
        if (!when) return;
        Renew(ref _preview);
        play(_preview.Token).Forget();
    }

    private void EndPreview()
    {
        Renew(ref _preview);
        RemoveFromClassList(PressedClass);
    }

    private async Task PlayAnimation(CancellationToken cancel)
    {
        for (int frame = 1; ; frame = (frame + 1) % textures.Length)
        {
            await Task.WhenAll(Show(frame, cancel), Wait.Delay(FrameMs, cancel));
            cancel.ThrowIfCancellationRequested();
        }
    }

    private async Task PlayAudio(CancellationToken cancel)
    {
        AudioClip? clip = await controller.Files.RequestSound(curRoleInfo.Md5(0), cancel);
        if (clip is null || cancel.IsCancellationRequested) return;
        AudioManager audio = controller.Context.audioManager;
        var voice = new Voice(audio.Mixer, clip) { Group = audio.InterfaceGroup };
        voice.Play();
        cancel.Register(voice.Stop);
    }

    private async Task Show(int index, CancellationToken cancel)
    {
        bool hasFailed = textures[index] is { IsCompletedSuccessfully: true, Result: null };
        if (hasFailed) textures[index] = null;
        TextureAsset? picture = await (textures[index] ??= controller.Files.RequestImage(curRoleInfo.Md5(index), _binding.Token));
        if (picture?.texture is { } texture && !cancel.IsCancellationRequested) image.style.backgroundImage = new ImagePicture(texture);
    }

    /// <summary>Ends what runs under the source, and makes a new one.</summary>
    private static void Renew(ref CancellationTokenSource source)
    {
        source.Cancel();
        source = new CancellationTokenSource();
    }
}
