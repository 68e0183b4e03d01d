using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Proxy;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The panels that only a host or a lesson asks for. Reading a property puts its panel on the screen.</summary>
internal sealed partial class UIManager
{
    private bool submitGuideShow;

    public UploadPanelView? UploadPanelView
    {
        get => field ??= AddPanel<UploadPanelView>(UiAssetLink.DocumentOfUploadPanel, panel =>
        {
            panel.AddStyleSheet(UiAssetLink.StyleSheetOfUploadPanelUss);
            panel.context = context;
        });
        set;
    }

    public WinPanelView? WinPanelView
    {
        get => field ??= AddPanel<WinPanelView>(UiAssetLink.DocumentOfWinPanel, panel =>
        {
            panel.AddStyleSheet(UiAssetLink.StyleSheetOfWinPanelUss);
            panel.uIManager = this;
            if (ShareCode is { } code) panel.QrCode.style.backgroundImage = new ImagePicture(code);
        });
        set;
    }

    public Texture? ShareCode { get; set; }

    public SubmitGuide? SubmitGuide { get => field ??= AddToRoot(new SubmitGuide { name = "SubmitGuide" }); set; }

    public DebugView? DebugView { get => field ??= AddToRoot(new DebugView(context)); set; }

    /// <summary>Points the child to the submit button; in the Dravo skin the host does that.</summary>
    public void ShowSubmitGuide()
    {
        if (VEStaticData.isDravo)
        {
            MoveTopRightBtnsAnim(moveUp: false);
            IDEProxy.SendNotification("SHOW_SUBMIT_GUIDE");
            submitGuideShow = true;
        }
        else if (Root is { curScaleType: not RootConfigView.ScaleType.Full } root && SubmitGuide is { } guide)
        {
            root.Add(guide); // it has left after its last showing
            guide.Init(context);
            guide.PlayAnim();
        }
    }

    /// <summary>Congratulates on a finished challenge; three seconds later the host is told to go on.</summary>
    public WorkEndTipView? ShowWorkEndTip() => AddPanel<WorkEndTipView>(AssetLoad.LoadDocument("WorkEndTip"), tip => tip.context = context);

    /// <summary>The buttons stay in sight once the child has been asked to submit.</summary>
    public void MoveTopRightBtnsAnim(bool moveUp)
    {
        if (!moveUp) TopContainer?.TopRightBarController?.MoveDownAnim();
        else if (!submitGuideShow) TopContainer?.TopRightBarController?.MoveUpAnim();
    }

    private T? AddToRoot<T>(T element) where T : VisualElement
    {
        Root?.Add(element);
        return Root is null ? null : element;
    }
}
