using Engine;
using Tessary.Core;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Tests.Projects;

/// <summary>A scene that opens, runs and saves projects without a window. Frames pass only when told to.</summary>
internal sealed class TestScene : IDisposable
{
    private readonly MainContext _main;

    /// <param name="host">The address of the web store; null without one.</param>
    public TestScene(string? host = null)
    {
        _main = new MainContext(Clock);
        Context = new Context(Clock, storage: new Storage_(new Resources(AssetFolder.Path), () => host))
        {
            currentLanguage = Locale.LocaleLanguage.en,
        };
        Context.blockRunner.start();
        Await(Context.storage.Init());
    }

    public TestClock Clock { get; } = new();

    public Context Context { get; }

    public TargetManager Targets => Context.targetManager;

    public RenderedTarget this[string sprite] => Targets.GetTargetByName(sprite)!;

    /// <summary>Lets frames pass until the task has ended.</summary>
    public T Await<T>(Task<T> task)
    {
        Await((Task)task);
        return task.Result;
    }

    public void Await(Task task)
    {
        Patience.Until(() => task.IsCompleted, Frame);
        task.GetAwaiter().GetResult();
    }

    public void Frames(int count)
    {
        for (int i = 0; i < count; i++) Frame();
    }

    public void Dispose()
    {
        Context.blockRunner.Dispose();
        Context.drawingboard.Dispose();
        _main.Dispose();
    }

    private void Frame()
    {
        Clock.Advance(1 / 60.0);
        _main.Step();
    }
}
