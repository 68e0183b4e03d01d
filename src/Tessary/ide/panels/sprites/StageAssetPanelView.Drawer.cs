/*
 * Runs the sprite list as a drawer with two faces: closed, it shows the edited sprite's picture
 * and name; open, it shows the grid of tiles with a back button and an add button. DravoModeInit
 * wires the elements, after which ChangeState switches between the faces and has the rest of the
 * screen follow. While open, the drawer looks at the clock in short steps and, once the child has
 * been idle, lays a hand over the back button. A change of the panel's size goes through
 * SetRowCount and DravoSetItems, which rebuild the tiles and fit the list's height to its rows.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.OVGUI;
using Tessary.Proxy;
using Tessary.Simulation3D;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>In the Dravo skin the list is a drawer. While it is open, sprites are edited on the stage and scripts are put away.</summary>
internal sealed partial class StageAssetPanelView
{
    public const string HAND_ANIM_SHOWN_KEY = "IDE_ROLE_EDIT_HAND_ANIM_SHOWN";

    private const float DravoItemSize = 172;
    private const float ANIM_DURATION = 0.15f; // seconds
    private const float RoomBesideList = 395.6f; // of the screen's height
    /// <summary>
    /// The first is compared with the clock, the second is how often that happens in the open
    /// drawer, so the hand may come a tenth of a second late.
    /// </summary>
    private const double HintAfterSeconds = 30, HintStepMs = 100;

    private static readonly Vector2 ArrowCentre = new(49, 47), HandCentre = new(52, 30); // in the back button

    private LottieElement? uparrow, hand;
    /// <summary>
    /// Made at the first opening and kept. Close pauses it and Open resumes it, so repeated
    /// openings do not pile up timers.
    /// </summary>
    private ScheduledItem? handAnimSchedule;
    private double lastOperatorTime;

    private VisualElement leftTopPart => field ??= this.Required("LeftTop");

    private VisualElement fullListPart => field ??= this.Required("FullList");

    private StrongerButton backBtn => field ??= fullListPart.Required<StrongerButton>("BackBtn");

    private StrongerButton addBtn => field ??= fullListPart.Required<StrongerButton>("AddBtn");

    private Fader gridentMask => field ??= new Fader(this.Required("GridentMask"), ANIM_DURATION);

    private bool handAnimShown => context.shell.Settings.WasShown(HAND_ANIM_SHOWN_KEY);

    /// <summary>
    /// The minus binds before the ??, so without a root the result is 0. On a screen lower than the
    /// room kept free it is negative, which is why RefreshDeepMaskState clamps the height.
    /// </summary>
    private float MostListHeight => context.uiManager.Root?.rootHeight - RoomBesideList ?? 0;

    /// <summary>
    /// To be called once, with context set: a second call would add another arrow, another press
    /// handler and another geometry callback.
    /// </summary>
    public void DravoModeInit()
    {
        InitLottieAnim();
        fullListPart.Display(false);
        leftTopPart.AddManipulator(new OVGUI.ButtonManipulator(() => ChangeState(open: true)));
        backBtn.ClickCallBack = () => ChangeState(open: false);
        addBtn.ClickCallBack = OnClickAddBtn;
        fullListPart.Required("ListContainer").Add(GirdView);
        GirdView.verticalScrollerVisibility = ScrollerVisibility.Hidden;
        // The number of tiles in a row depends on the panel's width, which is known after layout
        // and can change later.
        RegisterCallback<GeometryChangedEvent>(_ => SetRowCount());
        GirdView.contentViewport.AddManipulator(new RefreshDeepMaskManipulator(this));
    }

    /// <summary>Opens or closes the drawer; not while the project runs.</summary>
    public void ChangeState(bool open)
    {
        if (VEStaticData.isRunning) return;
        UIManager screen = context.uiManager;
        leftTopPart.Display(!open);
        fullListPart.Display(open);
        screen.IsRoleEditingState = open;
        if (open) Open(screen);
        else Close(screen);
        screen.BlockChangeToBleak(open);
        screen.StageViewPanel?.SetShown(open);
        screen.ShowRoleEditLayer(open);
        screen.ShowToolBoxAnim(!open);
        screen.ShowZoomKitBtns(!open);
        screen.SetLeftGradientBgVisible(!open);
        screen.WorkspaceRoot?.HiddenCurrentWorkspace(open);
        // Restarts the idle time, so a drawer just opened waits the full time before it hints. On
        // closing, it takes the hand away.
        NoteOperation();
    }

    /// <summary>Pales the closed drawer, which cannot be opened while scripts run.</summary>
    public void ShowMaskWithAnim()
    {
        if (VEStaticData.isDravo) gridentMask.FadeIn();
    }

    public void HideMaskWithAnim()
    {
        if (VEStaticData.isDravo) gridentMask.FadeOut();
    }

    /// <summary>Shows the edited sprite on the closed drawer.</summary>
    public void SetTopSpriteImage()
    {
        // Without an edited sprite the former picture and name stay.
        if (context.targetManager.CurrentTarget is not { } target) return;
        leftTopPart.Required("TopSprite").SetImage(target.getCostumeTexture());
        leftTopPart.Required<Label>("TargetName").text = target.isStage ? context.Text(LanguageId.stage) : target.GetName();
    }

    /// <summary>Two lines tell that the list goes on beyond them.</summary>
    public void RefreshDeepMaskState()
    {
        // Rows are rounded up, which needs the cast: 10 sprites at 4 in a row are 2.5, so 3 rows
        // and a height of 516. Whole-number division would give 2 rows and leave no room for the
        // last two sprites.
        float content = MathF.Ceiling((float)_sprites.Count / GirdView.RowCount) * DravoItemSize;
        // The list grows with its rows up to the limit and scrolls from there: with 516 of content
        // and a limit of 400 it is 400 high, and both lines show.
        GirdView.style.height = MathF.Max(0, MathF.Min(content, MostListHeight));
        this.Required("UpLine").Display(content > MostListHeight);
        this.Required("DownLine").Display(content > MostListHeight);
    }

    /// <summary>Shows the way out to a child that has done nothing for a while; once on a device.</summary>
    public void ShowHandAnim()
    {
        // With the last operation at second 12, the steps end here until second 42.
        if (context.clock.Now - lastOperatorTime < HintAfterSeconds || handAnimShown) return;
        // Noted as the hand appears, so that the next step, a tenth of a second later, returns
        // above instead of adding a second hand.
        context.shell.Settings.NoteShown(HAND_ANIM_SHOWN_KEY);
        hand = AddAnimation("Lotties/hand", HandCentre);
    }

    public void HideHandAnim()
    {
        hand?.RemoveFromHierarchy();
        hand = null;
    }

    public void SetRowCount()
    {
        // A width of 400 gives 4 tiles, as 400 / 97 is cut to a whole number. The lower bound of 1
        // covers a panel narrower than a tile or not yet laid out, since RefreshDeepMaskState
        // divides by this count.
        GirdView.RowCount = Math.Max(1, (int)(layout.width / itemSize));
        DravoSetItems();
    }

    public void DravoSetItems()
    {
        SetItems();
        GirdView.SetSelection(curSpriteIndex);
        RefreshDeepMaskState();
    }

    /// <summary>The arrow moves only in the open drawer: unseen, it would still have the whole screen drawn again and again.</summary>
    private void InitLottieAnim()
    {
        uparrow = AddAnimation("Lotties/uparrow", ArrowCentre);
        uparrow.Pause();
    }

    private void Open(UIManager screen)
    {
        context.blockRunner.StopAll();
        // Sprites that came or went while the drawer was closed get their tiles here.
        DravoSetItems();
        screen.ToolBoxView?.CloseFlyoutWithoutAnim();
        screen.ShowAxis(false);
        // Undone by Close, as is the next step. A further registration here needs its counterpart
        // there.
        screen.StageViewPanel?.RegisterEventForParentView();
        DraggableObject.SetSelectTagret(context);
        handAnimSchedule ??= schedule.Every(HintStepMs, ShowHandAnim);
        handAnimSchedule.Resume();
        uparrow?.Play();
    }

    private void Close(UIManager screen)
    {
        SetTopSpriteImage();
        screen.StageViewPanel?.UnregisterEventForParentView();
        DraggableObject.Dispose();
        handAnimSchedule?.Pause();
        uparrow?.Pause();
    }

    private void OnClickAddBtn()
    {
        IDEProxy.TrackClickAddRole();
        context.uiManager.RolesAssetPanel?.ShowPanel(RoleType.Sprites);
    }

    private void NoteOperation()
    {
        lastOperatorTime = context.clock.Now;
        HideHandAnim();
    }

    private void RefreshDrawer()
    {
        SetTopSpriteImage();
        RefreshDeepMaskState();
        // The change in length has been dealt with. The next AddTarget or RemoveTarget that takes
        // effect sets it again.
        toLong = 0;
    }

    private void LabelDrawer()
    {
        addBtn.SetText(context.Text(Texts.AddSpriteToLesson));
        // The stage's name is a translated text, so the closed face is written anew too.
        SetTopSpriteImage();
    }

    private LottieElement AddAnimation(string path, Vector2 centre)
    {
        var content = LottieContent.Load(path);
        // The shift applies to the top left corner, so half the size is taken off to bring the
        // middle to the centre: a picture of 20 by 10 with its centre at (49, 47) is moved to (39,
        // 42). If nothing was loaded, the size counts as 0.
        var animation = new LottieElement { translate = centre - new Vector2(content?.w ?? 0, content?.h ?? 0) / 2 };
        animation.LottieInit(content);
        animation.style.left = animation.style.top = 0f;
        backBtn.Add(animation);
        return animation;
    }
}
