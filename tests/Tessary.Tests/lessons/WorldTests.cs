/*
 * Checks that the 3D world of a lesson follows its sprites and its map list. Each test gets its
 * own program with the first sample; Run stores a script in the hero, fires its key hat and steps
 * frames, after which models, positions and animation states are compared. One cell is 30 stage
 * units wide, so the hero's -75 is -2.5 in the world. The scene is reached through a static
 * property that changes with the skin, so it is read anew each time.
 */
using System.Numerics;
using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Lessons;
using Tessary.Simulation3D;
using Tessary.Tests.Blocks;
using Tessary.Tests.Ide;
using Tessary.Tests.Projects;
using Tessary.Tests.VM;
using Tessary.VM;

namespace Tessary.Tests.Lessons;

/// <summary>In the first sample, whose hero stands in the cell around (-2.5, 0, -0.5).</summary>
[Collection(EditorCollection.Name)]
public sealed class WorldTests : IDisposable
{
    private readonly TestProgram _program = SampleLesson.AsStudent("1");

    private RenderedTarget3D Hero => (RenderedTarget3D)_program.Hero();

    /// <summary>
    /// Looked up on each use, because a script that sets #model_id* can put another model in its
    /// place.
    /// </summary>
    private Node3D Model => Hero.Get3DModelObject()!;

    private static SimulationScene Scene => SimulationScene.Current!;

    [Theory]
    [InlineData("step(Right)", "moving")]
    [InlineData("step(Up)", "turning")]
    [InlineData("point(90) jump(Right)", "jumping")]
    [InlineData("pickup(Center)", "picking")]
    [InlineData("challenge_waitAndPlayAnimation(DURATION=1, ANIMATION:Losing)", "losing")]
    [InlineData("set(#action*, Celebrating) step(Right)", "celebrating")]
    [InlineData("set(#action*, unheard of) step(Right)", "moving")]
    public void The_model_shows_what_its_sprite_does(string script, string state)
    {
        // Facing right beforehand means step(Right) starts to move at once, while step(Up) is
        // still turning when the state is read after 12 frames.
        Hero.setDirection(90);
        Run(script, frames: 12);
        Assert.Equal(state, Model.Animator!.State);
    }

    /// <summary>
    /// A height of 60 stage units becomes 2 in the world, and an infinite one leaves the model on
    /// the ground.
    /// </summary>
    [Theory]
    [InlineData("steps(Right, 2)", -0.5, 0, -0.5)]
    [InlineData("set(#z*, 60)", -2.5, 2, -0.5)]
    [InlineData("set(#z*, Infinity)", -2.5, 0, -0.5)]
    public void The_model_comes_to_rest_where_its_sprite_is(string script, float x, float y, float z)
    {
        // Has to exist before Run, which gives the hero's variables the ids that the script looks
        // for.
        Hero.CreateVariable(GameConsts.Z, "", null, fromLoading: true);
        Run(script, frames: 140);
        Assert.Equal(new Vector3(x, y, z), Model.Position);
    }

    /// <summary>
    /// The name is matched in lower case. An unknown model still has a body, while a blank id falls
    /// back to the flat costume and the flat speech bubble.
    /// </summary>
    [Theory]
    [InlineData("BOLT", "bolt", false, true)]
    [InlineData("../no such model", "../no such model", false, true)]
    [InlineData("' '", "empty_model", true, false)]
    public void A_sprite_shows_its_model_or_else_its_costume_and_speaks_there(string id, string name, bool isFlat, bool hasBody)
    {
        Run($"say(hi) set(#model_id*, {id})");
        Assert.Equal((name, isFlat, hasBody), (Model.Name, Hero.Renderable, !Hero.BoundingBox.IsEmpty));
        Assert.Equal((isFlat, !isFlat), (Hero.textBubble!.IsOnFlatStage, Hero.TextBubble3D is { IsShown: true }));
    }

    /// <summary>
    /// A layer has 12 by 12 cells, and the first lies at height -1. Item 146 is thus the second
    /// cell of the second layer, at -4.5, 0, -5.5. The last row adds at least 1440 empty items, ten
    /// layers, so its wall falls beyond them and is not shown.
    /// </summary>
    [Theory]
    [InlineData("replace(146, #map*, wall)", "wall -4.5 0 -5.5")]
    [InlineData("replace(146, #map*, wall) replace(146, #map*, tree)", "tree -4.5 0 -5.5")]
    [InlineData("replace(146, #map*, wall) replace(146, #map*, '')", "")]
    [InlineData("replace(146, #map*, wall) delete(all, #map*) add(water, #map*)", "water -5.5 -1 -5.5")]
    [InlineData("definewarp(fill) repeat(1440) { add('', #map*) } add(wall, #map*)|call(fill)", "")]
    public void The_landscape_follows_the_map_list(string scripts, string firstRow)
    {
        foreach (string script in scripts.Split('|')) Run(script);
        var models = Simulation3DMap.GridRootObj!.Children.Where(model => model.Position.Z == -5.5f);
        Assert.Equal(firstRow, string.Join(',', models.Select(m => $"{m.Name} {m.Position.X} {m.Position.Y} {m.Position.Z}")));
    }

    [Fact]
    public void Clones_have_models_until_they_are_gone()
    {
        int CountModels() => Simulation3DMap.GridRootObj!.Children.Count(model => model.Name == "tess");
        Run("repeat(3) { clone(_myself_) }", frames: 20);
        // Three clones and the hero make four; stopping removes the clones and leaves the hero's
        // model.
        Assert.Equal(4, CountModels());
        _program.Runner.StopAll();
        Assert.Equal(1, CountModels());
    }

    /// <summary>
    /// Two cells to the right take the hero from -75 to -15. Going 4.2 cells to the left would give
    /// -201, which is held at the edge, -180.
    /// </summary>
    [Theory]
    [InlineData(true, 2, -15)]
    [InlineData(true, -4.2f, -180)] // the edge of the map
    [InlineData(false, 2, -75)]
    public void While_sprites_are_edited_a_model_is_dragged_with_its_sprite(bool isEditing, float cells, double x)
    {
        if (isEditing) _program.Context.uiManager.StageAssetPanel!.ChangeState(open: true);
        _program.Step(30);
        Vector2 from = Scene.Camera.View.Project(Model.Position + new Vector3(0, 0.3f, 0));
        // The pointer's ray is followed to the ground, and the target is measured from there. A
        // point above the ground would shift by a different distance on the screen.
        Vector3 grip = Scene.Camera.View.RayThrough(from) is var ray ? ray.At(ray.DistanceTo(new(Vector3.UnitY, 0))!.Value) : default;
        foreach (Vector2 to in (Vector2[])[from, Scene.Camera.View.Project(grip + new Vector3(cells, 0, 0))])
        {
            _program.Input.MoveTo(to.X, to.Y);
            // The button goes down at the first point only, so the second move is a drag.
            if (to == from) _program.Input.Press();
            _program.Step(2);
        }
        Assert.Equal(x, Hero.X, tolerance: 0.1);
        Assert.Equal(-15, Hero.Y, tolerance: 0.1);
        Assert.Equal(isEditing, Scene.World.Outlines.Any(outline => outline.Nodes.Contains(Model)));
    }

    [Fact]
    public void Coming_back_from_the_other_skin_builds_the_world_anew_and_lets_go_of_the_old_one()
    {
        // Clearing the map and moving the hero makes the old world differ from a new one, so the
        // checks below would notice if it were used again.
        Run("delete(all, #map*) step(Right)", frames: 90);
        var old = Weakly();
        Enter(_program.Launcher.OnEnterChallengeTeacherMode);
        Assert.Null(SimulationScene.Current);
        Enter(_program.Launcher.OnEnterChallengeStudentMode);
        // Row 5, column 3 of the first layer is the cell under the hero: -5.5 plus 3 is -2.5, and
        // -5.5 plus 5 is -0.5.
        Assert.Equal((new Vector3(-2.5f, 0, -0.5f), "path"), (Model.Position, Simulation3DMap.GridMapArray[5 * 12 + 3]?.modeName));
        GC.Collect();
        Assert.False(old.IsAlive);

        // A function of its own, so that no local variable of the test holds the world and keeps
        // the collector from freeing it.
        static WeakReference Weakly() => new(Scene.World);

        void Enter(Action mode)
        {
            _program.Launcher.ShowStartPage();
            _program.Until(() => _program.StartPage != null);
            _program.Launcher.Sb3Path = SampleLesson.PathOf("1");
            _program.Reopen(mode);
        }
    }

    /// <summary>
    /// The name is taken from the variable #stage_id* of the target marked as the stage, and a
    /// number is read as text. Without such a target the name is empty.
    /// </summary>
    [Theory]
    [InlineData("{ isStage: true, variables: { a: ['x', 1], b: ['#stage_id*', 'level_3'] } }", "level_3")]
    [InlineData("{ isStage: true, variables: { a: ['#stage_id*', 3] } }", "3")]
    [InlineData("{ variables: { a: ['#stage_id*', 3] } }", "")]
    public void The_stage_names_the_scene(string target, string name) => Assert.Equal(
        name, IDEUtil.GetStageNameByConfig(new MemoryStream(ProjectFiles.Zip(JObject.Parse($"{{ targets: [{target}] }}")))));

    public void Dispose() => _program.Dispose();

    /// <summary>Runs a script of the hero that finds the lesson's own variables by their names.</summary>
    private void Run(string script, int frames = 6)
    {
        // Gives each variable an id made from its name and files it under that id, as script text
        // refers to variables by name. Two entries with the same name in one target would make
        // ToDictionary throw.
        foreach (var owner in (Target[])[Hero, _program.Targets.Stage!])
            owner.variables = owner.variables.Values.ToDictionary(variable => variable.id = ScriptText.IdOf(variable.name));
        // A definition, including one that starts with definewarp, is stored as it is and waits to
        // be called. Other scripts need the key hat to be started below.
        ScriptText.Store(Hero, script.StartsWith("define") ? script : "key(q) " + script);
        _program.Runner.RunHats("event_whenkeypressed");
        _program.Step(frames);
    }
}
