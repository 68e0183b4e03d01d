/*
 * Plays, records, edits and deletes the sounds of the edited sprite. The list's PlayingIndex, not
 * the voice, tells what plays: it is set before a sound is fetched and put back to -1 by a stop,
 * which is how a fetch that ends late learns that it isn't wanted. The voice is made at the first
 * play and used again until the panel closes.
 */
using Engine;
using Tessary.Host;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.IDEGUI;

internal sealed partial class RoleEditorPanelView
{
    private Voice? audioSource;
    private SoundEditor? _soundEditor;

    /// <summary>
    /// Already true while a sound is being fetched, before anything is heard.
    /// </summary>
    public bool isAudioPlaying => listView.PlayingIndex >= 0;

    public void StopPlay()
    {
        audioSource?.Stop();
        listView.PlayingIndex = -1;
    }

    private void AudioDispose()
    {
        StopPlay();
        // The next play makes a new voice, as IE_WaitToPlayAudio creates one only when this is
        // null.
        audioSource = null;
    }

    private void ClickSelectAudio()
    {
        StopPlay();
        context.tracker.Track_SoundAdd();
        context.uiManager.RolesAssetPanel?.ShowPanel(RoleType.Sounds);
    }

    /// <summary>Sounds can't be taken from files, so the document hides this button.</summary>
    private void ClickLocUploadAudio()
    {
        if (isLocked) ShowPreventClickTip();
    }

    private void ClickDiyAudio()
    {
        StopPlay();
        context.tracker.Track_SoundRecordEnter();
        context.uiManager.Root?.Add(new RecordSoundPanel(context));
    }

    private void OnClickPlayCallBack(RoleEditorPanelListItemView row)
    {
        // Read before StopPlay sets the index to -1. A click on the playing row therefore only
        // stops it, and a click on another row switches over.
        bool wasPlaying = row.index == listView.PlayingIndex;
        Choose(row.index);
        StopPlay();
        if (!wasPlaying && Target is { } target) IE_WaitToPlayAudio(target, row.index).Forget();
    }

    /// <summary>Plays a sound, which may have to be fetched first.</summary>
    private async Task IE_WaitToPlayAudio(RenderedTarget target, int index)
    {
        listView.PlayingIndex = index;
        SoundData sound = target.getSounds()[index];
        if (sound.asset == null) sound = await Fetch(target, sound);
        if (listView.PlayingIndex != index || target != Target) return; // stopped meanwhile
        audioSource ??= MakeVoice();
        audioSource.Clip = sound.asset?.assetObj as AudioClip;
        audioSource.Play();
        context.tracker.Track_SoundPlay(index);
    }

    private async Task<SoundData> Fetch(RenderedTarget target, SoundData sound)
    {
        // The extension is compared in lower case, so ".WAV" passes. Other formats return the
        // record as it came, without an asset.
        if (Path.GetExtension(sound.md5).ToLowerInvariant() is not (".wav" or ".mp3"))
        {
            EngineLog.Warning($"Sound data {sound.md5} is not wav or mp3!");
            return sound;
        }
        var (success, loaded) = await LoadSound.LoadASound(sound, context);
        // The list may have changed during the load, so the place is looked up again by name. A
        // sound deleted meanwhile gives -1 and isn't put back.
        int place = target.getSounds().FindIndex(other => other.name == sound.name);
        if (success && place >= 0) target.getSounds()[place] = loaded;
        return loaded;
    }

    private Voice MakeVoice()
    {
        Voice voice = context.audioManager.CreateAudioSource();
        // A sound that runs to its end resets its row's button, just as a stop does.
        voice.Ended += () => listView.PlayingIndex = -1;
        return voice;
    }

    private void OnClickEditorCallBack(int index)
    {
        if (Target is not { } target) return;
        StopPlay();
        Choose(index);
        _soundEditor = SoundEditor.Open(context);
        _soundEditor.Show(listView.RowAt(index), target, target.getSounds()[index]);
    }

    private void OnClickDeleteSoundCallBack(int index)
    {
        if (Target is not { } target) return;
        context.AskToDelete(Delete, () => context.tracker.Track_SoundRemoveCancel(index), target.getSounds()[index].name);

        void Delete()
        {
            context.tracker.Track_SoundRemoveConfirm(index);
            // Comes before the deletion, because PlayingIndex is a row number and would point at
            // another sound once the rows move up.
            StopPlay();
            target.deleteSound(index);
            UpdateList(curItemType);
        }
    }
}
