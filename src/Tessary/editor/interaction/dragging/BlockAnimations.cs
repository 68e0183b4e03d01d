/*
 * Shows short effects where blocks join or are deleted. BlockAnimations finds the place and hands
 * it to the UI manager, while the two kits each play an animation in a root element that the
 * caller gives them. The kits keep what they load in SceneState, so Init has to run before there
 * is anything to show, and Dispose lets go of it. Both put their element at the root's corner,
 * move it by its translation and take it out again when it has played.
 */
using System.Numerics;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Shows that blocks join or go.</summary>
internal static class BlockAnimations
{
    /// <param name="connectionPos">On the canvas.</param>
    public static void connectionUiEffect(BlockSvg? block, bool isSuper, Vector2 connectionPos)
    {
        // A block without a view, a workspace that is not drawn or a missing root panel means no
        // effect.
        if (block is not { blockView: not null, Workspace: WorkspaceSVG workspace } || UIHelper.RootPanel is not { } root) return;
        Vector2 place = workspace.GetCanvas()?.contentContainer?.ChangeCoordinatesTo(root, connectionPos) ?? Vector2.Zero;
        workspace.RootView?.context?.uiManager.ShowConnectedAnim(place, workspace.Scale);
    }

    /// <summary>A puff at the pointer and its sound, for what was dropped on the tabs.</summary>
    public static void ShowDeletion(WorkspaceSVG workspace, PointerEvent? e)
    {
        // Without a pointer event there is no place for the puff, and only the sound is played.
        if (e != null) workspace.RootView?.context?.uiManager.ShowDestroyAnim(e.position);
        workspace.PlaySound(VEStaticData.AUDIO_EFFECT_DELETE);
    }

    // These have no effect.
    public static void connectionUiEffect(BlockSvg block) { }

    public static void disconnectUiEffect(BlockSvg block) { }

    public static void disconnectUiStop() { }

    public static void DisposeUiEffect(BlockSvg block) { }

    public static void disposeUiStep(VisualElement clone, double start, float workspaceScale) { }
}

/// <summary>The puff in which a deleted stack disappears.</summary>
internal static class DestoryAnimKit
{
    public const string AnimResUrl = "Lotties/delete";

    private static State Now => SceneState.Of<State>();

    public static void Init() => Now.animData = LottieContent.Load(AnimResUrl);

    public static void Dispose() => Now.animData = null;

    public static void ShowDestroyAnim(VisualElement root, Vector2 pos)
    {
        // Before Init and after Dispose there is no animation, and the call does nothing.
        if (Now.animData is not { } animation) return;
        // Centres the puff on the point: an animation of 200 by 100 shown at (300, 300) is moved
        // to (200, 250).
        var puff = new LottieElement { translate = pos - new Vector2(animation.w, animation.h) / 2 };
        puff.style.position = Position.Absolute;
        puff.style.left = puff.style.top = 0;
        puff.pickingMode = PickingMode.IgnoreSubtree;
        // Set before the animation starts; it plays once, and the puff then removes itself.
        puff.CompleteCallback = puff.RemoveFromHierarchy;
        root.Add(puff);
        puff.LottieInit(animation, loop: false);
    }

    private sealed class State
    {
        public LottieContent? animData;
    }
}

/// <summary>The sparkle where two blocks join in a lesson.</summary>
internal static class ConnectionAnimKit
{
    public const int FRAME_RATE = 75;
    public const string AnimResUrl = "Icons/Single/ConnectionEffect";

    private static readonly Vector2 PosOffset = new(-30, 0);

    private static State Now => SceneState.Of<State>();

    public static void Init()
    {
        // An empty result leaves the frames as they were.
        if (AssetLoad.LoadSprites(AnimResUrl) is { Count: > 0 } frames) Now.animFrames = frames;
    }

    public static void Dispose()
    {
        Now.objectPool.ClearPool();
        Now.animFrames = [];
    }

    public static void ShowConnectionAnim(VisualElement root, Vector2 pos, float scale)
    {
        // Written as a negation so that NaN, too, becomes 1, along with zero and negative scales.
        if (!(scale > 0)) scale = 1;
        FrameAnimView sparkle = Now.objectPool.GetObjectFromPool();
        sparkle.style.position = Position.Absolute;
        sparkle.style.left = sparkle.style.top = 0;
        sparkle.pickingMode = PickingMode.IgnoreSubtree;
        // The offset grows with the zoom: at scale 2 the sparkle lies 60 to the left of the point.
        // A view from the pool may still carry the values of its last use, so place, frames and
        // scale are set each time.
        sparkle.translate = pos + scale * PosOffset;
        (sparkle.AnimFrameList, sparkle.Scale, sparkle.FrameRate) = (Now.animFrames, scale, FRAME_RATE);
        root.Add(sparkle);
        sparkle.Start(done =>
        {
            // Leaves the tree before it returns to the pool, so that the next user does not get a
            // view that is still on show.
            done.RemoveFromHierarchy();
            Now.objectPool.ReleaseObjectToPool(done);
        });
    }

    private sealed class State
    {
        public readonly ObjectPool<FrameAnimView> objectPool = new();
        public IReadOnlyList<Picture> animFrames = [];
    }
}
