/*
 * Sets up a context with a stage and a started block runner, but without a window or a frame loop,
 * so that callers step the scripts themselves.
 */
using Engine;
using Tessary.Scenes;
using Tessary.Tests.VM;
using Tessary.VM;

namespace Bench;

/// <summary>Sprites with scripts and nothing to draw.</summary>
internal sealed class ScriptScene
{
    private readonly Context _context = new(new SystemClock());
    private readonly TargetManager _targets;

    public ScriptScene()
    {
        _targets = _context.targetManager;
        Stage = Add("Stage", isStage: true);
        Runner = _context.blockRunner;
        Runner.start();
    }

    public BlockRunner Runner { get; }

    public RenderedTarget Stage { get; }

    public RenderedTarget AddSprite(params string[] scripts)
    {
        RenderedTarget sprite = Add("Sprite", isStage: false);
        // Storing a script takes the stage as well, which is why the constructor makes it before
        // any sprite.
        foreach (string script in scripts) ScriptText.Store(sprite, script, Stage);
        return sprite;
    }

    private RenderedTarget Add(string name, bool isStage)
    {
        RenderedTarget target = new Sprite(_context) { name = name }.createClone(isStage);
        _targets.Add(target);
        return target;
    }
}
