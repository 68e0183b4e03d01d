/*
 * Sets the panel's texts and click handlers once, at the first layout, because the elements are
 * looked up and the constructor adds none. Both buttons end in Dispose, which clears the manager's
 * reference and takes the panel out of the element tree.
 */
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Invites the child to share a work that has been published.</summary>
internal sealed class WinPanelView : VisualElement, IDisposable
{
    private bool hasInit;

    public WinPanelView() => RegisterCallback<GeometryChangedEvent>(_ => Init());

    public UIManager? uIManager { get; set; }

    /// <summary>A host puts the picture of its code here.</summary>
    public VisualElement QrCode => this.Required("QRCode");

    public LocLabel Tip => this.Required<LocLabel>("Tip");
    public StrongerButton BackBtn => this.Required<StrongerButton>("BackBtn");
    public LocButton CloseBtn => this.Required<LocButton>("CloseBtn");
    public VisualElement LightParent => this.Required("BackLightParent");
    public VisualElement Pipwick => this.Required("Orvane");
    public VisualElement Star => this.Required("Star");

    public void OnClickCloseBtn() => Dispose();

    public void OnClickBackBtn() => Dispose();

    public void Dispose()
    {
        // Without a manager this assignment is skipped, and the panel only leaves the tree.
        uIManager?.WinPanelView = null;
        RemoveFromHierarchy();
    }

    private void Init()
    {
        // The geometry callback stays registered, so later layout changes arrive here too and must
        // not repeat the setup.
        if (hasInit) return;
        hasInit = true;
        Tip.SetText(Texts.ShareWork.In(VEStaticData.LocaleLanguage));
        BackBtn.SetText(Texts.BackToWorks.In(VEStaticData.LocaleLanguage));
        CloseBtn.ClickCallBack = OnClickCloseBtn;
        BackBtn.ClickCallBack = OnClickBackBtn;
    }
}
