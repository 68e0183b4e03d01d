using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Whether the project has unsaved changes, and which saves are being written.</summary>
internal sealed partial class UIManager
{
    private readonly Task<bool> _earlierWork = ProgramState.Of<WayToHost>().Latest;

    private bool sb3Changed;
    private bool attributeGUIDirty;
    private int _newNameChange; // the change that gave the work its unsaved name; 0 when the name is saved
    private HostCopy? _newestSent;

    /// <summary>While set, changes don't count as the child's: the screen itself is changing.</summary>
    public bool preventToGreen { get; set; }

    /// <summary>Grows with every change, so that a save can tell whether it has all of them.</summary>
    public int ChangeCount { get; private set; }

    /// <summary>The project has unsaved changes.</summary>
    public bool Sb3Changed
    {
        get => sb3Changed;
        set
        {
            attributeGUIDirty = true;
            if (TopContainer is not { } bar || (value && preventToGreen)) return;
            if (value) ChangeCount++;
            sb3Changed = value;
            HasUnsavedEdits = value && (HasUnsavedEdits || !context.blockRunner.Interpreter.Runner.IsAtWork);
            bar.ShowChanged(value);
        }
    }

    /// <summary>Not all unsaved changes come from running scripts, which would make them again.</summary>
    public bool HasUnsavedEdits { get; private set; }

    /// <summary>Runs until all saves have been written. Tells whether each has succeeded. Null while nothing is being saved.</summary>
    public Task<bool>? Saving
    {
        get => field is { IsCompleted: false } ? field : null;
        private set;
    }

    /// <summary>The host saves a draft in its own way. That may be by asking for one, which then must not wait for its turn.</summary>
    public bool IsHostSaving { get; set; }

    /// <summary>A save now waits for work of an earlier scene, which the host may upload for minutes.</summary>
    public bool WaitsForEarlierWork => !_earlierWork.IsCompleted;

    public LocalProjectFiles LocalFiles => field ??= new LocalProjectFiles(context);

    public bool HasOpenQuestion => _panel?.root.Q<ConfirmPanel>() is not null;

    /// <summary>Called in every frame: after a change, the attribute bar reads the edited sprite anew.</summary>
    public void UpdateAttributeGUI()
    {
        if (context.targetManager.CurrentTarget is { } target && (attributeGUIDirty || target.dragging)) target.UpdateAttributeInGUI();
        attributeGUIDirty = false;
    }

    /// <summary>Clears the mark, unless something has changed since the save began.</summary>
    /// <param name="changeCount"><see cref="ChangeCount"/> when the project was taken for saving.</param>
    /// <param name="hasName">The work's name, which is not in the project file, was saved along.</param>
    public void MarkSaved(int changeCount, bool hasName = true)
    {
        if (hasName && _newNameChange <= changeCount) _newNameChange = 0;
        if (changeCount == ChangeCount && _newNameChange == 0) Sb3Changed = false;
    }

    /// <summary>The work has a new name, which has to be saved, too.</summary>
    public void NoteNewName()
    {
        Sb3Changed = true;
        _newNameChange = ChangeCount;
    }

    /// <summary>An earlier scene has handed this project over. It is unsaved while on its way, and when the host refuses it.</summary>
    public async Task FollowEarlierWork()
    {
        if (_earlierWork.IsCompleted && !IsRefused()) return;
        Sb3Changed = true;
        int changes = ChangeCount;
        await Wait.Until(() => _earlierWork.IsCompleted, Lifetime);
        if (!IsRefused()) MarkSaved(changes);

        bool IsRefused() => _earlierWork is { IsCompletedSuccessfully: true, Result: false };
    }

    /// <summary>Takes the project as it is now, to be sent in its turn.</summary>
    public async Task<HostCopy> TakeForHost()
    {
        Task<byte[]> file = ProjectSaver.SaveForHost(context);
        int changes = ChangeCount; // the saver has stored what was being painted, which is a change, too
        return new(await file, changes);
    }

    /// <summary>
    /// To be asked right before sending. The host keeps what arrives last, so work that has waited gives way to newer work that went off
    /// meanwhile.
    /// </summary>
    public async Task<HostCopy> NewestOf(Task<HostCopy> taken)
    {
        HostCopy copy = await taken; // first, as a project that is too large to be sent takes no other work's place
        return _newestSent = _newestSent is { } sent && sent.ChangeCount > copy.ChangeCount ? sent : copy;
    }

    /// <summary>For the host that gets the project at once.</summary>
    public async Task<byte[]> HandOut() => (await NewestOf(TakeForHost())).File;

    /// <summary>Whoever leaves the project waits for this save, or is asked.</summary>
    /// <param name="save">Tells whether it has succeeded.</param>
    public void AddSave(Task<bool> save) => Saving = Saving is { } earlier ? Both(earlier, save) : save;

    /// <summary>
    /// Hands work to the host once all that is on its way there has arrived, also from an earlier scene: what is saved last must also
    /// arrive last.
    /// </summary>
    /// <param name="handOver">Takes the work and sends it. Tells whether that has succeeded.</param>
    public Task<bool> HandOver(Func<Task<bool>> handOver)
    {
        WayToHost way = ProgramState.Of<WayToHost>();
        Task<bool> save = way.Turn.Run(handOver);
        way.Latest = save;
        AddSave(save);
        return save;
    }

    private static async Task<bool> Both(Task<bool> first, Task<bool> second) => await first & await second;

    /// <param name="ChangeCount">What it was when the project was taken.</param>
    public sealed record HostCopy(byte[] File, int ChangeCount);

    private sealed class WayToHost
    {
        public TaskGate Turn { get; } = new(places: 1);

        public Task<bool> Latest { get; set; } = Task.FromResult(true);
    }
}
