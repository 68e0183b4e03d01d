using System.Numerics;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>
/// Leads through a first lesson: a hand points at a loose block, which glides into its script when the child taps or drags it.
/// The overlay takes the presses; the blocks that are seen through it are the real ones, so they are right in every language.
/// </summary>
internal sealed class ClassGuideView : VisualElement
{
    private const float GlideSeconds = 0.3f;
    private const float TipDrop = 15, TipDistance = 32; // from the loose block's top and its right edge

    private static readonly string[] TopBlocks = ["aBPcvLttW1lr-ITscBC5", "m_Fq:iNSJTADLV^.veUK"];
    private static readonly string[] DownBlockIDs = ["Mu~zy)RZsWK(=Gb:j(p*", "vEyx=Y,dc=@Y$!q`[6:*"];
    private static readonly string[] MovingBlockIDs = ["MEbZZtFHeAGM1d6`12.5", "P|+mfA8a4mk:j1.=S|}g"];
    private static readonly Vector2 guideHandOffsetWithBlock = new(-40, 20), guideHandMoveOffset = new(-40, 30);
    private static readonly Vector2 class0MoveBlockOffset = new(0, 336), class1MoveBlockOffset = new(0, 208), class1Offset = new(0, 230);

    private readonly VisualElement guideHand = new() { name = "GuideHand", pickingMode = PickingMode.Ignore };
    private readonly TweenManager tweenManager;
    private Context? context;
    private VisualElement? classGuide;
    private LocMask? partMask;
    private BlockSvg? downBlock, movingBlock;
    private Vector2 handTargetPos, dragOffest;
    private bool isPlaying;

    public ClassGuideView()
    {
        tweenManager = TweenManager.Init(this);
        guideHand.AddToClassList("GuideHand");
    }

    private VisualElement movingBlockView => this.Required("Blocks1");

    private static int Lesson => VEStaticData.ClassIndex;

    /// <summary>In a project without the lesson's blocks the overlay stays empty.</summary>
    public void Init(Context context)
    {
        this.context = context;
        (downBlock, movingBlock) = (Find(DownBlockIDs), Find(MovingBlockIDs));
        if (downBlock == null || movingBlock == null || movingBlock.GetParent() != null) return;
        this.AddStyleSheet(UiAssetLink.StyleSheetOfClassGuideUss);
        Add(classGuide = PanelParts.Instantiate<VisualElement>(UiAssetLink.DocumentOfClassGuide, "ClassGuide" + Lesson));
        Add(guideHand);
        movingBlockView.AddManipulator(new DraggerManipulator(StartDrag, Dragging, DragEnd));
        movingBlockView.RegisterCallback<PointerUpEvent>(_ => OnClickBlock());
        context.uiManager.TopContainer?.BringToFront(); // the way out stays open
        if (Lesson == 1 && context.uiManager.WorkspaceRoot is { } scripts) scripts.scrollOffset += class1Offset;
        RegisterCallback<GeometryChangedEvent>(_ => RunAfterLayout(Arrange));
    }

    /// <summary>Called again when the window or the texts change, and with them the sizes of the blocks.</summary>
    public void Arrange()
    {
        partMask?.Hole = StagePlace;
        if (classGuide == null || isPlaying) return;
        InitPosition();
        PlayHandAnim();
    }

    public void InitPosition()
    {
        if (context == null || movingBlock?.blockView is not { } loose) return;
        Rect place = loose.worldBound;
        if (Find(TopBlocks)?.blockView?.worldBound is { } script)
        {
            this.Required("Blocks0").translate = script.position;
            Vector2 offset = Lesson == 1 ? class1Offset + class1MoveBlockOffset : class0MoveBlockOffset;
            place = place.Offset(script.position + offset - place.position);
        }
        movingBlockView.SetLocBoundSize(place.size);
        PlaceBlock(place.position);
        handTargetPos = place.position + guideHandOffsetWithBlock;
        var tip = this.Required<Label>("GuideTip");
        tip.text = context.Text(Texts.TapBlockToFix);
        tip.translate = new(place.xMax + TipDistance, place.y + TipDrop);
    }

    public void PlayHandAnim()
    {
        Vector2 handStartPos = handTargetPos + guideHandMoveOffset;
        tweenManager.StopAll();
        TweenUI twoTaps = Tap(tweenManager.TweenUI(guideHand).Place(handStartPos).Delay(0.5f).MoveTo(0.2f, handTargetPos, Easing.CubicOut));
        Tap(Tap(twoTaps.Delay(0.3f))).Place(handTargetPos).Start();

        TweenUI Tap(TweenUI hand) => hand.MoveTo(0.1f, handStartPos, Easing.CubicOut).MoveTo(0.2f, handTargetPos, Easing.CubicOut);
    }

    public void OnClickBlock()
    {
        if (!isPlaying) PlayBlockMovingAnim();
    }

    public void StartDrag(Vector2 position) => dragOffest = movingBlockView.translate - position;

    public void Dragging(Vector2 position)
    {
        if (!isPlaying) PlaceBlock(position + dragOffest);
    }

    /// <summary>Wherever the block is dropped, it finds its place.</summary>
    public void DragEnd()
    {
        if (partMask == null) PlayBlockMovingAnim();
    }

    public void PlayBlockMovingAnim()
    {
        if (downBlock?.blockView?.worldBound is not { } above) return;
        isPlaying = true;
        HideHand();
        tweenManager.StopAll();
        Vector2 blockMoveTarget = new(above.x, above.yMax);
        var glide = new PropVec2<ClassGuideView>(
            view => view.movingBlockView.translate, (view, place) => view.PlaceBlock(place), blockMoveTarget);
        tweenManager.Tween(this).To(GlideSeconds, glide).Call(_ => PlayEnd()).Start();
    }

    public void PlayEnd()
    {
        HideImageBlock();
        ShowMovingBlock(true);
        Connect();
        ShowPartMask(true);
        Run();
    }

    public void Connect()
    {
        if (movingBlock?.previousConnection is { } top) downBlock?.nextConnection?.Connect(top, isOutputConnection: false);
    }

    public void Run() => context?.blockRunner.StartClick();

    public void ShowMovingBlock(bool show) => movingBlock?.blockView?.Display(show);

    public void HideHand() => guideHand.Display(false);

    public void HideImageBlock() => classGuide.Display(false);

    /// <summary>Dims everything but the stage.</summary>
    public void ShowPartMask(bool show)
    {
        if (show && partMask == null) Add(partMask = new LocMask(StagePlace) { name = "DragMask" });
        partMask.Display(show);
    }

    /// <summary>Under the mask the stage can be pressed again.</summary>
    public override bool ContainsPoint(Vector2 localPoint) =>
        classGuide != null && base.ContainsPoint(localPoint) && !(partMask != null && StagePlace.Contains(localPoint));

    /// <summary>The stage with the scenery around it, which fills the window: only the scripts at its left stay dark.</summary>
    private Rect StagePlace
    {
        get
        {
            float left = RootConfigView.DravoStageRect(layout.width, layout.height).x;
            return new(left, 0, layout.width - left, layout.height);
        }
    }

    private BlockSvg? Find(string[] ids) => context?.targetManager.CurrentTarget?.workspace?.GetBlockById(ids[Lesson]) as BlockSvg;

    /// <summary>Raises no events: the child's one edit is the joining of the block.</summary>
    private void PlaceBlock(Vector2 place)
    {
        movingBlockView.translate = place;
        if (movingBlock?.blockView is { parent: { } canvas } view)
            movingBlock.Translate(view.translate + canvas.WorldToLocal(place) - canvas.WorldToLocal(view.worldBound.position));
    }
}
