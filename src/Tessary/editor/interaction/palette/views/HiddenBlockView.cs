/*
 * Holds one flag, hiddenStatus, and passes each change through UpdateStatus to the icon, the
 * title, the style class and the callback. The constructor adds no children, so Init has to run
 * once the button is in the tree.
 */
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The eye with which a child hides and shows the scripts while a lesson runs.</summary>
internal sealed class HiddenBlockView : VisualElement, IDisposable
{
    private const float ANIM_DURATION = 0.15f; // seconds

    private readonly Fader _fader;
    private Picture? eyeClose = AssetLoad.LoadSprite("Icons/Dravo/EyeClose");
    private Picture? eyeOpen = AssetLoad.LoadSprite("Icons/Dravo/EyeOpen");

    public HiddenBlockView()
    {
        togglesOnClick = true;
        this.AddStyleSheet(AssetLoad.LoadStyleSheet("DravoHiddenBlockViewUss"));
        _fader = new Fader(this, ANIM_DURATION);
    }

    /// <summary>Called with whether the scripts are to be hidden.</summary>
    public Action<bool>? statusChangeAction { get; set; }

    public bool hiddenStatus { get; private set; }

    public void Init()
    {
        // Assigned, not added, so a second Init does not make one click toggle twice.
        if (Q<StrongerButton>("HiddenBtn") is { } hiddenBtn) hiddenBtn.ClickCallBack = OnClickEye;
    }

    public void SetStatusAction(Action<bool>? action) => statusChangeAction = action;

    public void UpdateStatus(bool hidden)
    {
        // Stored before the callback runs last, so a callback that reads hiddenStatus sees the new
        // value. It is called even if nothing changed.
        hiddenStatus = hidden;
        if (Q("EyeIcon") is { } eyeIcon) eyeIcon.style.backgroundImage = hidden ? eyeClose : eyeOpen;
        // The title names what the next press does: while hidden is true it offers ShowCode.
        if (Q<StraightLabel>("Title") is { } title) title.text = (hidden ? Texts.ShowCode : Texts.HideCode).In(VEStaticData.LocaleLanguage);
        Q("Icon")?.EnableInClassList("show", !hidden);
        statusChangeAction?.Invoke(hidden);
    }

    public void OnClickEye() => UpdateStatus(!hiddenStatus);

    public void ShowWithAnim()
    {
        if (VEStaticData.isDravo) _fader.FadeIn();
    }

    public void HideWithAnim()
    {
        if (VEStaticData.isDravo) _fader.FadeOut();
    }

    public void Dispose()
    {
        statusChangeAction = null;
        eyeClose = eyeOpen = null;
    }
}
