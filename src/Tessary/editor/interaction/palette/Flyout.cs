using System.Numerics;
using Tessary.VM;
using Toolkit;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

/// <summary>The blocks of the palette. They lie in a workspace of their own; a drag takes a copy into the edited one.</summary>
internal abstract partial class Flyout : IFlyout, IDisposable
{
    public static int MARGIN => SkinSizes.Current.PaletteMargin;
    public static int GAP_X => 3 * MARGIN;
    public static int GAP_Y => MARGIN;

    /// <summary>Degrees by which a drag may miss the direction of the scripts and still take a block.</summary>
    public const int dragAngleRange = 70;

    /// <summary>The palette stays open when a copy is made; it is the drag that closes it. Nothing reads this.</summary>
    public const bool autoClose = false;

    private readonly List<(VisualElement View, Action<PointerDownEvent> Handler)> listeners = [];

    protected Flyout(Options workspaceOptions, CustomListView root, VisualElement ideRoot)
    {
        listView = root;
        IDERoot = ideRoot;
        toolboxPosition = workspaceOptions.toolboxPosition;
        workspace = new WorkspaceSVG(root, workspaceOptions, ideRoot, null) { IsFlyout = true };
        root.RegisterCallback<PointerDownEvent>(OnMouseDown);
        root.RegisterCallback<WheelEvent>(Wheel, TrickleDown.TrickleDown);
        root.ScrollInteractiveEvent += HidePopUps;
    }

    public WorkspaceSVG workspace { get; }

    /// <summary>Where copies go; null while no target is edited.</summary>
    public WorkspaceSVG? targetWorkspace { get; private set; }

    public Toolbox? parentToolbox { get; set; }

    public CustomListView listView { get; }

    public VisualElement View => listView;

    public VisualElement IDERoot { get; }

    public bool horizontalLayout { get; protected set; }

    public int toolboxPosition { get; }

    /// <summary>The palette is filled. Whether it is open is up to the tabs.</summary>
    public bool isVisible { get; private set; }

    /// <summary>Called when the check box beside a reporter is toggled.</summary>
    public Action<Block, bool>? checkboxCallback { get; set; }

    private IEnumerable<BlockSvg> ShownBlocks => contentsBuffer.Select(item => item.block).OfType<BlockSvg>();

    public void SetTargetWorkspace(WorkspaceSVG? target)
    {
        if (targetWorkspace != null) targetWorkspace.Flyout = null;
        workspace.TargetWorkspace = targetWorkspace = target;

        // Through it a palette block that runs is found, to glow and to report its value.
        if (target != null) target.Flyout = this;
    }

    public void Hide()
    {
        isVisible = false;
        foreach (var (view, handler) in listeners) view.UnregisterCallback(handler);
        listeners.Clear();
    }

    /// <summary>Copies a palette block into the edited workspace, exactly over itself.</summary>
    public BlockSvg CreateBlock(BlockSvg original)
    {
        WorkspaceSVG target = targetWorkspace ?? throw new InvalidOperationException("The palette has no workspace to give blocks to.");
        List<IVariableModel> known = target.GetAllVariables();
        BlockSvg copy;
        using (Events.Off("flyout base create block"))
        {
            target.SetResizesEnabled(false); // until the drag ends
            copy = ZedavuzBlocksUtils.CopyOver(original, target);
            HidePopUps();
        }

        if (!Events.IsEnabled()) return copy;
        using EventScope step = Events.Grouped();
        Events.Fire(new EventsBlockCreate(copy));
        foreach (IVariableModel variable in Variables.getAddedVariables(target, known)) Events.Fire(new EventsVarCreate(variable));
        return copy;
    }

    /// <summary>Ticks the boxes of the reporters that have a monitor on the stage.</summary>
    public void UpdateFlyoutCheckbox()
    {
        if (workspace.DataBridge is not StageDataProvider bridge || bridge.GetMonitorManager() is not { } monitors) return;
        foreach (BlockSvg block in ShownBlocks)
        {
            if (block.HasCheckboxInFlyout()) block.blockView?.SetToggleValue(monitors.IsBlockChecked(block));
        }
    }

    /// <summary>Brings menus and check boxes up to date without a new filling.</summary>
    public void Refresh()
    {
        using EventScope quiet = Events.Off("flyout refresh menus");
        foreach (BlockSvg block in ShownBlocks) RefreshMenus(block);
        UpdateFlyoutCheckbox();
    }

    /// <summary>No menu in the block goes on naming something that is gone.</summary>
    /// <returns>Whether a menu has lost its value, as there is none like it any more.</returns>
    public static bool RefreshBlockDropdownData(Block block)
    {
        bool hasLostValue = false;
        foreach (Input input in block.inputList)
        {
            foreach (Field field in input.fieldRow) hasLostValue |= RefreshMenu(field);
            if (input.connection?.TargetBlock() is { } held) hasLostValue |= RefreshBlockDropdownData(held);
        }
        return hasLostValue;
    }

    public void SetLanguage(LocaleLanguage language)
    {
        workspace.Language = language;
        foreach (FlyoutButton button in buttons) button.UpdateLanguage();
    }

    /// <summary>Whether a finger takes a block, rather than scroll.</summary>
    /// <param name="offset">Its way since it was pressed.</param>
    public virtual bool IsDragTowardWorkspace(Vector2 offset) => false;

    /// <summary>Empty: blocks are deleted over the tabs, not over the palette.</summary>
    public virtual Rect GetClientRect() => Rect.Zero;

    // The list makes, lays out and scrolls the views by itself, which leaves these without work.
    public virtual VisualElement CreateView() => View;

    public virtual void Init(WorkspaceSVG target) => SetTargetWorkspace(target);

    public virtual void Layout(List<ContentsType> contents, List<int> gaps) => listView.SetList(contents, gaps, showFlyout: true);

    public virtual void SetScrollPos(float position) { }

    public virtual void ScrollToStart() { }

    public virtual void ReflowInternal() { }

    public virtual void Position() { }

    public virtual void Dispose()
    {
        Hide();
        _filling++; // one that waits for its next frame gives up
        listView.ScrollInteractiveEvent -= HidePopUps;
        listView.UnregisterCallback<PointerDownEvent>(OnMouseDown);
        listView.UnregisterCallback<WheelEvent>(Wheel, TrickleDown.TrickleDown);
        DisposeItems();
        SetTargetWorkspace(null);
        workspace.Dispose();
        parentToolbox = null;
    }

    protected virtual void Wheel(WheelEvent e) => DropDownKit.HideWithoutAnimation();

    protected virtual void AddBlockListeners(BlockSvg block)
    {
        if (block.blockView is not { } view) return;
        Action<PointerDownEvent> handler = e => StartGesture(e, block);
        view.RegisterCallback(handler);
        listeners.Add((view, handler));
        if (block.HasCheckboxInFlyout()) view.CheckboxClickeCallback = isChecked => checkboxClicked(block, isChecked);
    }

    private static void HidePopUps() => BlockworkStatics.HideChaff();

    private static bool RefreshMenu(Field field)
    {
        switch (field)
        {
            case FieldVariable variable:
                variable.UpdateVariables();
                break;
            case FieldVariableGetter getter:
                getter.UpdateVariables();
                break;
            case FieldDropdown menu when menu.IsOptionListDynamic() && menu.GetOptions() is [var first, ..] options:
                string? value = menu.GetValueRaw();
                // A lesson may offer a block with a sprite that its students' menus leave out.
                if (Array.Exists(options, option => option.Value == value) || BlockworkStatics.MatchNameIgnoreRegex(value)) break;
                menu.SetValue(first.Value);
                return true;
        }
        return false;
    }

    private void checkboxClicked(Block block, bool isChecked) => checkboxCallback?.Invoke(block, isChecked);

    private void OnMouseDown(PointerDownEvent e)
    {
        if (!listView.verticalScroller.Contains(e.target)) StartGesture(e, null);
    }

    private void StartGesture(PointerDownEvent e, BlockSvg? block)
    {
        if (e.pointerType == PointerType.Mouse || workspace.GetGesture(e) is not { } gesture) return;
        if (block != null) gesture.SetStartBlock(block);
        gesture.HandleFlyoutStart(e, this);
    }
}
