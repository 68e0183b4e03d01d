/*
 * Wires up the row of lesson buttons, keeps it at the right edge of its parent and decides which
 * buttons show. Init works on the view that CreateView makes: it binds the clicks, sets the texts,
 * starts with the axes hidden and then listens for AXIS_VIEW_VISIBLE. That event and SetBtnVisible
 * change the same buttons, so the last call wins. AlignRight stores originPos, from which both
 * slides get their targets.
 */
using System.Numerics;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Proxy;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>A lesson's actions as one row at the right of the top bar. Shown axes leave only their close button.</summary>
internal sealed class TopRightBarController(TopContainer topContainer) : ViewControllerBase(topContainer.context)
{
    private const float ANIM_MOVE_OFFSET = 150;

    private Vector2 originPos;

    /// <summary>Only a host knows where an answer goes.</summary>
    public Action? SaveAnswerClicked { get; set; }

    private TopRightKitView Row => (TopRightKitView)View;

    public override void Init()
    {
        Button("btnAllChapters").ClickCallBack = topContainer.ClickAllChaptersBtn;
        Button("btnSubmit").ClickCallBack = topContainer.ClickSubmitBtn;
        Button("btnRedo").ClickCallBack = topContainer.ClickRedoBtn;
        Button("btnSaveToLocal").ClickCallBack = topContainer.Save;
        Button("btnOpenLocalFile").ClickCallBack = topContainer.Load;
        Button("btnEditWhitelist").ClickCallBack = topContainer.ClickWhiteListBtn;
        // The lambda reads SaveAnswerClicked at the click, so a host may set it after Init; while
        // it is null, a click does nothing.
        Button("btnSaveAnswer").ClickCallBack = () => SaveAnswerClicked?.Invoke();
        Button("btnClose").ClickCallBack = OnClickHideAxis;
        foreach (var button in View.QueryAll<StrongerButton>())
            if (button.name != "btnSubmit") _ = button.Icon;
        LanguageChange();
        SetHideAxisButtonVisible(false);
        // Only a first argument of true counts as shown axes; null, an empty list or [false]
        // brings the lesson's buttons back.
        IDEEventDispatcher.Instance.RegisterEvent(
            this, EventNameDef.AXIS_VIEW_VISIBLE, args => SetHideAxisButtonVisible(args is [true, ..]));
        Initialized = true;
    }

    public void LanguageChange()
    {
        Button("btnExit").SetText(Context.Text(LanguageId.exit));
        Button("btnAllChapters").SetText(Context.Text(LanguageId.allChapters));
        Button("btnEditWhitelist").SetText(Context.Text(Texts.EditWhiteList));
        Button("btnSaveAnswer").SetText(Context.Text(Texts.SaveAnswer));
        Button("btnSubmit").SetText(Context.Text(LanguageId.sumbit));
        Button("btnRedo").SetText(Context.Text(LanguageId.redo));
        Button("btnSaveToLocal").SetText(Context.Text(Texts.SaveLocal));
        Button("btnOpenLocalFile").SetText(Context.Text(Texts.OpenLocal));
        Button("btnClose").SetText(Context.Text(LanguageId.close));
    }

    public void SetHideAxisButtonVisible(bool visible)
    {
        Button("btnClose").Display(visible);
        SetBtnVisible(!visible);
    }

    /// <summary>Shows the buttons that the user's role has, or none.</summary>
    public void SetBtnVisible(bool visible)
    {
        // The role and SubmitBtnVisible are read at each call, so a change in them shows only
        // after the next call.
        bool isTeacher = IDEProxy.IsTeacherMode, isDebug = IDEProxy.OverseaTeacherDebugMode;
        Button("btnExit").Display(false);
        Button("btnAllChapters").Display(visible && !isTeacher);
        Button("btnEditWhitelist").Display(visible && isTeacher);
        Button("btnSaveAnswer").Display(visible && isTeacher);
        Button("btnSubmit").Display(visible && (topContainer.SubmitBtnVisible || isDebug));
        Button("btnRedo").Display(visible);
        Button("btnSaveToLocal").Display(visible && (isTeacher || isDebug));
        Button("btnOpenLocalFile").Display(visible && (isTeacher || isDebug));
    }

    public void OnClickHideAxis() => Context.uiManager.ShowAxis(false);

    public void MoveUpAnim()
    {
        if (View.parent != null) Row.MoveUpAnim(originPos - new Vector2(0, ANIM_MOVE_OFFSET));
    }

    public void MoveDownAnim()
    {
        if (View.parent != null) Row.MoveDownAnim(originPos);
    }

    /// <summary>
    /// The dispatcher is shared and finds the handler by the same object that Init gave it; left
    /// registered, it could still call this controller.
    /// </summary>
    public override void Dispose() => IDEEventDispatcher.Instance.UnRegisterObject(this);

    protected override VisualElement CreateView()
    {
        var row = CreateElement("TopRightBar").Required<TopRightKitView>("topRightBtnsBar");
        // Takes the row out of the element it was created in, so that it can go under another
        // parent.
        row.RemoveFromHierarchy();
        row.RegisterCallback<GeometryChangedEvent>(_ => AlignRight());
        // The row's own event does not tell of a bar that only grows wider, so the parent is
        // listened to as well, and it is known only once the row is attached.
        row.RegisterCallback<AttachToPanelEvent>(_ => row.parent?.RegisterCallback<GeometryChangedEvent>(_ => AlignRight()));
        return row;
    }

    private StrongerButton Button(string name) => View.Required<StrongerButton>(name);

    private void AlignRight()
    {
        // In a bar 1000 wide, a row of 300 gets x = 700; a slide up then aims at (700, -150) and a
        // slide down at (700, 0).
        if (View.parent is { } bar) View.translate = originPos = new(bar.layout.width - View.layout.width, 0);
    }
}
