using Tessary.Core;
using static Tessary.Blockwork.Constants;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>
/// One block of a workspace: its type, its rows of inputs with their fields, and its place among the other blocks.
/// The id stays for the block's life; the script store and the project file know the block by it.
/// </summary>
internal partial class Block : IWorkspaceElement, IDisposable
{
    /// <summary>Builds the block's contents; runs again when the language changes.</summary>
    public Action<Block>? init;

    /// <summary>A listener of this block on its workspace; it goes with the block.</summary>
    public Action<EventsAbstract>? onchangeWrapper;

    public IBlockMixin? blockMixin;

    /// <summary>The type as the catalogue knows it.</summary>
    public string? realtype;

    /// <summary>The type as it was asked for and is written.</summary>
    public string? rawType;

    /// <summary>The block is shown disguised as a custom block.</summary>
    public bool isFake;

    /// <param name="prototypeName">Null or empty for a block without a type.</param>
    /// <param name="opt_id">Replaced when another block has it.</param>
    public Block(Workspace workspace, string? prototypeName, string? opt_id, bool isHaveUI)
    {
        IsHaveUI = isHaveUI;
        Workspace = workspace;
        Id = string.IsNullOrEmpty(opt_id) || workspace.GetBlockById(opt_id) != null ? Uid.GenUid() : opt_id;
        workspace.blockDB[Id] = this;
        contextMenu = BlockworkStatics.mainWorkspace is { Options.hasMode: false };
        isInFlyout = workspace is WorkspaceSVG { IsFlyout: true };
        try
        {
            Build(workspace, prototypeName);
        }
        catch
        {
            // A half-built block must not stay registered.
            workspace.blockDB.Remove(Id);
            workspace.topBlocks.Remove(this);
            throw;
        }
        if (!Events.IsEnabled()) return;
        using var group = Events.Grouped();
        Events.Fire(new EventsBlockCreate(this));
    }

    public string Id { get; }

    /// <summary>Null once the block is disposed.</summary>
    public Workspace? Workspace { get; private set; }

    /// <summary>The <see cref="Workspace"/> for operations that a disposed block cannot take part in.</summary>
    public Workspace LiveWorkspace => Workspace ?? throw new ObjectDisposedException($"Block {Id}");

    /// <summary>Whether the block is to be shown.</summary>
    public bool IsHaveUI { get; }

    public LocaleLanguage CurrentLanguage => Workspace?.Language ?? LocaleLanguage.en;

    private void Build(Workspace workspace, string? prototypeName)
    {
        if (!string.IsNullOrEmpty(prototypeName))
        {
            rawType = prototypeName;
            isFake = prototypeName.EndsWith(DISGUISE_SUFFIX, StringComparison.Ordinal);
            realtype = WithoutDisguise(prototypeName);
            var action = Blocks.Instance[realtype]
                ?? throw new ArgumentException($"prototypeName:{realtype} is not contained in blocks");
            action(this);
        }
        workspace.AddTopBlock(this);
        init?.Invoke(this);
        inputsInlineDefault = inputsInline;
    }

    public static string WithoutDisguise(string type) =>
        type.EndsWith(DISGUISE_SUFFIX, StringComparison.Ordinal) ? type[..^DISGUISE_SUFFIX.Length] : type;

    public virtual void UpdateLanguage() => init?.Invoke(this);

    public void Dispose() => Dispose(false, false, false, 0, 0);

    /// <summary>Deletes the block with all blocks in it and, unless the stack heals, below it.</summary>
    /// <param name="isFromDrag">The block was dragged to its end from the given place.</param>
    public virtual void Dispose(bool healStack, bool animate, bool isFromDrag, float originXPosBeforeDrag, float originYPosBeforeDrag)
    {
        if (Workspace == null) return;
        if (BlockworkStatics.selected == this) UnSelect();
        Unplug(healStack);
        if (Events.IsEnabled()) Events.Fire(new EventsBlockDelete(this, isFromDrag, originXPosBeforeDrag, originYPosBeforeDrag));

        using var noEvents = Events.Off("block virtual dispose");
        // A stack may be thousands of blocks long: only what lies inside a block is left to recursion.
        for (Block? at = this, below; at != null; at = below)
        {
            below = at.GetNextBlock();
            at.Leave(below);
        }
    }

    /// <summary>The block is about to go.</summary>
    protected virtual void OnDisposing() { }

    /// <summary>The block is gone from its workspace.</summary>
    protected virtual void OnDisposed() { }

    private void Leave(Block? below)
    {
        var workspace = LiveWorkspace;
        OnDisposing();
        if (onchangeWrapper != null) workspace.RemoveChangeListener(onchangeWrapper);
        onchangeWrapper = null;
        workspace.Scripts.Remove(this);
        workspace.RemoveTopBlock(this);
        workspace.blockDB.Remove(Id);
        Workspace = null;
        if (BlockworkStatics.selected == this) BlockworkStatics.selected = null;

        below?.Unplug(false);
        while (childBlocks.Count > 0) childBlocks[^1].Dispose(false, false, false, 0, 0);
        foreach (var input in inputList) input.dispose();
        inputList.Clear();
        foreach (var connection in GetConnections())
        {
            if (connection.IsConnected()) connection.Disconnect(false);
            connection.Dispose();
        }
        init = null;
        parentBlock = null;
        OnDisposed();
    }

    /// <summary>Takes the block from its parent. With healing, the blocks below it take its place.</summary>
    public void Unplug(bool opt_healStack = false)
    {
        if (outputConnection != null)
        {
            if (outputConnection.IsConnected()) outputConnection.Disconnect(false);
            return;
        }
        if (previousConnection == null) return;
        var above = previousConnection.targetConnection;
        if (above != null) previousConnection.Disconnect(false);
        if (!opt_healStack || nextConnection?.targetConnection is not { } below) return;
        below.Disconnect(false);
        if (above != null && above.CheckType(below)) above.Connect(below, false);
    }

    /// <exception cref="NotImplementedException">Always: members cannot be added to a block; see <see cref="blockMixin"/>.</exception>
    public void Mixin(object mixinObj, bool opt_disableCheck = false) => throw new NotImplementedException("Mixins are not supported.");
}
