using Engine;
using Tessary.Core;
using Tessary.IDEGUI;
using Tessary.Projects;
using Tessary.Scenes;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.Platforms;

/// <summary>
/// Sends drafts when the host asks for them. The child didn't, so it is not disturbed: a draft waits until it has finished what it is
/// painting, and a failure gets a hint, not a dialog.
/// </summary>
internal sealed class DraftSaves(Context context, IDE scene)
{
    private readonly Dictionary<string, Func<Task<bool>>> _waiting = [];
    private bool _isDue;

    private PlatformService Host => context.platformService;

    private UIManager Screen => context.uiManager;

    /// <summary>False while loading and in a player: nothing, or somebody's work, would take the place of the child's draft.</summary>
    private bool HasDraft => scene.HasProject && !context.isV3OvuredMode;

    public async Task Save()
    {
        if (_isDue || !HasDraft) return;
        _isDue = true;
        await Wait.Until(() => !Screen.IsPainting, scene.Lifetime);
        await SaveDue();
    }

    /// <summary>Waits no longer for the child: the scene ends.</summary>
    public Task SaveDue()
    {
        if (!_isDue) return Task.CompletedTask;
        _isDue = false;
        var taken = Screen.TakeForHost();
        return Send("draft", async () =>
        {
            var copy = await Screen.NewestOf(taken);
            if (!await Answer(Host.SaveDraftAsync(copy.File))) return false;
            if (!scene.IsDestroyed) Screen.MarkSaved(copy.ChangeCount, hasName: false);
            return true;
        });
    }

    /// <summary>Without pictures and sounds.</summary>
    public async Task SaveLight()
    {
        if (!HasDraft) return;
        await Wait.EndOfFrame(scene.Lifetime);
        string project = Sb3.Serialize(context).ToJsonString();
        await Send("light draft", () => Answer(Host.SaveLightDraftAsync(project)));
    }

    private async Task<bool> Answer(Task<(bool ok, string? message)> answer) =>
        (await new HostWait(context, outlivesScene: true).For(answer)).ok;

    /// <summary>A draft that still waits for its turn is replaced: the host needs only the newest.</summary>
    private Task Send(string kind, Func<Task<bool>> send)
    {
        if (Screen.IsHostSaving) return Attempt(kind, send);
        bool isAnotherWaiting = _waiting.ContainsKey(kind);
        _waiting[kind] = send;
        return isAnotherWaiting ? Task.CompletedTask : Screen.HandOver(() =>
        {
            _waiting.Remove(kind, out var newest);
            return Attempt(kind, newest ?? send);
        });
    }

    private async Task<bool> Attempt(string kind, Func<Task<bool>> send)
    {
        try
        {
            if (await send()) return true;
        }
        catch (Exception e) // whatever the saver or the host throws
        {
            EngineLog.Warning($"The {kind} was not saved: {e.Message}");
        }
        if (!scene.IsDestroyed) Screen.ShowHint(context.Text(LanguageId.failSaved));
        return false;
    }
}
