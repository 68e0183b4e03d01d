/*
 * Frames the white-list editor with its heading, its save and cancel buttons, a toolbar of
 * category switches and a workspace of block columns. Each opening rebuilds the categories from
 * the current target and hands the same list to toolbar and workspace. The switches act on the
 * workspace directly; only saving writes the choice back, while cancelling just hides the panel.
 * The context must be set before the first opening.
 */
using System.Xml;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>
/// Lets a teacher choose the blocks of a lesson. The choice shows in a student's palette when the project is next opened.
/// </summary>
internal sealed class WhiteListPanelView : VisualElement
{
    public WhiteListPanelView()
    {
        this.AddStyleSheet(AssetLoad.LoadStyleSheet("Common"));
        this.AddStyleSheet(UiAssetLink.StyleSheetOfWhiteListPanel);
        RegisterCallback<GeometryChangedEvent>(OnFirstLayout);
    }

    public Context context { get => field ?? throw new InvalidOperationException("The white list has no scene."); set; }

    public VisualElement? background => field ??= Q("Background");

    public StrongerButton saveBtn => field ??= this.Required<StrongerButton>("SaveBtn");

    public StrongerButton closeBtn => field ??= this.Required<StrongerButton>("CloseBtn");

    /// <summary>
    /// Found and initialised on first use, then kept, so Init runs once and the context must
    /// already be there.
    /// </summary>
    public WhiteListToolbarView whiteListToolbar => field ??= Find<WhiteListToolbarView>(toolbar => toolbar.Init(context));

    public WhiteListWorkspaceView whiteListWorkspace => field ??= Find<WhiteListWorkspaceView>(view => view.Init(context));

    /// <summary>Begins with the stored choice: what was closed without saving is gone.</summary>
    public void ShowPanel()
    {
        if (context.targetManager.CurrentTarget is not { } target) return;
        this.Display(true);
        BringToFront();
        this.Required<Label>("Heading").text = context.Text(Texts.EditWhiteList);
        this.Required<Label>("Hint").text = context.Text(Texts.WhiteListHint);
        saveBtn.SetText(context.Text(Texts.SaveFile));
        closeBtn.SetText(context.Text(Texts.Cancel));

        XmlNode offer = Xml.TextToDom(MakeWhiteListXML.makeWhiteListXML(target, context.currentLanguage));
        List<XmlElement> categories =
            [.. offer.ChildNodes.OfType<XmlElement>().Where(child => child.Name.ToUpperInvariant() == "CATEGORY")];
        whiteListToolbar.Show(categories, whiteListWorkspace.ToggleCategoryWhiteList);
        whiteListWorkspace.Show(categories);
        // Has to come last, since it reads which blocks the workspace has left ungreyed. It sets
        // captions without calling ToggleCategoryWhiteList, so a partly allowed category keeps its
        // greyed blocks.
        whiteListToolbar.Follow(whiteListWorkspace.Offers);
    }

    public void ClickSave()
    {
        BlockworkStatics.HideChaff(); // a value that is being typed gets stored
        whiteListWorkspace.SaveWhiteList();
        HidePanel();
    }

    public void ClickClose() => HidePanel();

    public void HidePanel()
    {
        BlockworkStatics.HideChaff();
        BlockworkStatics.selected?.UnSelect(); // else the next Delete would take a block that nobody sees
        this.Display(false);
    }

    private void OnFirstLayout(GeometryChangedEvent e)
    {
        // Layout events recur with each change of size; the buttons need wiring only once.
        UnregisterCallback<GeometryChangedEvent>(OnFirstLayout);
        if (background is null) return;
        saveBtn.ClickCallBack = ClickSave;
        closeBtn.ClickCallBack = ClickClose;
    }

    /// <summary>
    /// A missing child throws, and as nothing is cached then, the next access searches again.
    /// </summary>
    private T Find<T>(Action<T> prepare) where T : VisualElement
    {
        T child = Q<T>() ?? throw new InvalidOperationException($"The white list has no {typeof(T).Name}.");
        prepare(child);
        return child;
    }
}
