using System.Xml;

namespace Tessary.Blockwork;

/// <summary>The workspace of a target, a palette or an editor of lessons. It works with and without a view.</summary>
internal partial class WorkspaceSVG : Workspace
{
    /// <summary>The actions of the palette's buttons.</summary>
    private readonly Dictionary<string, Action<FlyoutButton>> flyoutButtonCallbacks = [];

    /// <summary>The palette categories that depend on the project.</summary>
    private readonly Dictionary<string, Func<WorkspaceSVG, XmlElement[]>> toolboxCategoryCallbacks = [];

    public bool resizesEnabled = true;
    public bool toolboxRefreshEnabled = true;

    public WorkspaceSVG(Options? options, DataBridge? dataBridge) : base(options, dataBridge)
    {
        ConnectionDB.Init(this);
        RegisterToolboxCategoryCallback(Constants.VARIABLE_CATEGORY_NAME, DataCategory.GetDataCategory);
        RegisterToolboxCategoryCallback(Constants.PROCEDURE_CATEGORY_NAME, Procedures.flyoutCategory);
        Rendered = true;
    }

    /// <summary>The workspace shows a palette.</summary>
    public bool IsFlyout { get; set; }

    public override bool IsPalette => IsFlyout || base.IsPalette;

    /// <summary>The workspace shows a teacher which blocks there are to allow.</summary>
    public bool IsWhiteListEditor { get; set; }

    public IFlyout? Flyout { get; set; }

    /// <summary>Chooses the ids of new blocks, given their type and the id asked for.</summary>
    public Func<string?, string?, string?>? NewBlockIdGenerator { get; set; }

    public override IFlyout? GetFlyout() => Flyout ?? Toolbox?.Flyout;

    public override BlockSvg NewBlock(string? prototypeName, string? optId = null, bool isInsertionMarker = false, bool hasView = false)
    {
        if (string.IsNullOrEmpty(optId) && NewBlockIdGenerator != null) optId = NewBlockIdGenerator(prototypeName, optId);
        return new BlockSvg(this, prototypeName, optId, isInsertionMarker, hasView);
    }

    public void RegisterButtonCallback(string key, Action<FlyoutButton> callback) => flyoutButtonCallbacks[key] = callback;

    public Action<FlyoutButton>? GetButtonCallback(string key) => flyoutButtonCallbacks.GetValueOrDefault(key);

    public void RemoveButtonCallback(string key) => flyoutButtonCallbacks.Remove(key);

    public void RegisterToolboxCategoryCallback(string key, Func<WorkspaceSVG, XmlElement[]> callback) =>
        toolboxCategoryCallbacks[key] = callback;

    public Func<WorkspaceSVG, XmlElement[]>? GetToolboxCategoryCallback(string key) => toolboxCategoryCallbacks.GetValueOrDefault(key);

    public void RemoveToolboxCategoryCallback(string key) => toolboxCategoryCallbacks.Remove(key);

    /// <summary>Turning it on builds the palette anew.</summary>
    public void SetToolboxRefreshEnabled(bool enabled)
    {
        var refresh = enabled && !toolboxRefreshEnabled;
        toolboxRefreshEnabled = enabled;
        if (refresh) DataBridge?.UpdateToolbox();
    }

    public void SetResizesEnabled(bool enabled)
    {
        var resize = enabled && !resizesEnabled;
        resizesEnabled = enabled;
        if (resize) ResizeContents();
    }

    public override void Clear()
    {
        // An open editor still stores its value in its block.
        if (View != null) BlockworkStatics.HideChaff();
        SetResizesEnabled(false);
        try
        {
            base.Clear();
        }
        finally
        {
            SetResizesEnabled(true);
        }
    }

    public override void Dispose()
    {
        using var noEvents = Events.Off("workspace dispose");
        CancelCrurrentGesture();
        base.Dispose();
        Rendered = false;
        if (BlockworkStatics.currentWorkspace == this) BlockworkStatics.currentWorkspace = null;
        DisposeView();
        Flyout = null;
        flyoutButtonCallbacks.Clear();
        toolboxCategoryCallbacks.Clear();
        NewBlockIdGenerator = null;
        foreach (var db in ConnectionDBList!.Values) db.Dispose(); // made by the constructor
        ConnectionDBList.Clear();
    }
}
