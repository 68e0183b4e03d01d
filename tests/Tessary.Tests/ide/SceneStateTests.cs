/*
 * Litters one scene with a selection, a clipboard, a timeout, listeners, an event group and
 * changed settings, then loads LoadingScene again and checks that the language alone is carried
 * over. LeaveTraces does the littering and hands back just a weak reference to the old context.
 * The test uses that reference twice: to tell the new context from the old one, and at the end to
 * prove that nothing static still holds the old scene.
 */
using System.Runtime.CompilerServices;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.Tests.Blocks;

namespace Tessary.Tests.Ide;

[Collection(EditorCollection.Name)]
public sealed class SceneStateTests
{
    [Fact]
    public void A_scene_leaves_nothing_to_the_next_but_the_language()
    {
        using var program = new TestProgram();
        int heard = 0;
        WeakReference first = LeaveTraces(program, () => heard++);
        // Opened before the load and disposed after it, so that its late end meets the new scene's
        // event state; events must still be enabled then.
        EventScope unfinished = Events.Off("a load that outlives its scene");

        program.Scenes.Load(nameof(LoadingScene));
        // Without the comparison the wait could end at once, on the context that is about to go.
        program.Until(() => program.Scenes.Find<IDE>()?.context is { targetManager.Stage: not null } next && next != first.Target);
        unfinished.Dispose();
        program.Step(30);
        // Both dispatchers are fired by hand, after frames in which a leftover timeout could run,
        // so heard covers all three ways to the listener.
        OrvaneStatics.fireEvent(this, "notice", null);
        IDEEventDispatcher.Instance.DispatchEvent("notice");

        Assert.Equal(0, heard);
        Assert.Null(BlockworkStatics.selected);
        Assert.Null(BlockworkStatics.clipboardXml);
        Assert.Null(Events.GetGroup());
        Assert.True(Events.IsEnabled());
        Assert.False(VEStaticData.blockIsBleak);
        Assert.Equal(0.25f, SkinSizes.Current.BlockScale);
        Assert.Equal(Locale.LocaleLanguage.zh, program.Context.currentLanguage);
        // The second collection frees what was only kept until its finalizer had run.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.False(first.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)] // so that no variable of the test keeps the scene alive
    private static WeakReference LeaveTraces(TestProgram program, Action listener)
    {
        program.Context.shell.Settings.Language = program.Context.CurrentLocale = Locale.LocaleLanguage.zh;
        program.Targets.ChangeTarget(program.Targets.CurrentTarget!.Sprite, targetsListChanged: false, showFrameAnim: false);
        var block = (BlockSvg)BlockworkStatics.currentWorkspace!.topBlocks[0];
        block.Select();
        BlockworkStatics.Copy(block);
        BlockworkStatics.SetTimeout(listener, 400);
        OrvaneStatics.addListener("notice", listener);
        IDEEventDispatcher.Instance.RegisterEvent(listener, "notice", _ => listener());
        Events.SetGroup(true);
        LoadingScene.InitFullScreenStageParams();
        VEStaticData.blockIsBleak = true;
        return new WeakReference(program.Context);
    }
}
