using Tessary.Tests.Stage;
using Tessary.VM;

namespace Tessary.Tests.VM;

/// <summary>A project whose scripts run frame by frame, 60 a second. The stage holds the variables that scripts name.</summary>
internal sealed class TestProject : IDisposable
{
    private readonly TestStage _stage = new();

    /// <param name="scripts">Those of a sprite "Cat".</param>
    public TestProject(params string[] scripts)
    {
        Cat = Sprite("Cat", scripts);
        Runner.start();
    }

    public BlockRunner Runner => _stage.Context.blockRunner;

    public TestAudio Audio => _stage.Audio;

    public RenderedTarget Cat { get; }

    public RenderedTarget Stage => _stage.Stage;

    public TargetManager Targets => _stage.Manager;

    public TestClock Clock => _stage.Clock;

    /// <summary>The text of a variable or list.</summary>
    public string this[string name] => Variable(name).value.ToString();

    public Variable Variable(string name) => Stage.variables[ScriptText.IdOf(name)];

    /// <summary>Puts a sprite in front of the others.</summary>
    public RenderedTarget Sprite(string name, params string[] scripts)
    {
        RenderedTarget sprite = _stage.AddSprite(name);
        foreach (string script in scripts) Store(sprite, script);
        return sprite;
    }

    /// <summary>Adds a script and the variables that it names.</summary>
    public BlockSkeleton Store(RenderedTarget target, string script) => ScriptText.Store(target, script, Stage);

    /// <summary>Clicks the green flag, or the stop button while something runs.</summary>
    public TestProject Flag()
    {
        Runner.StartClick();
        return this;
    }

    public TestProject Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            Clock.Advance(1 / 60.0);
            Runner.Interpreter.Runner.Step();
        }

        return this;
    }

    /// <summary>Lets time slices pass, two frames each.</summary>
    public TestProject Slices(int count) => Frames(2 * count);

    public void Dispose()
    {
        Runner.Dispose();
        _stage.Dispose();
    }
}
