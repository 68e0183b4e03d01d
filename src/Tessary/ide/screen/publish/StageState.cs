/*
 * Copies the project document when it is made, and beside it the effects, pens, instruments, layer
 * order, shown monitors and pen drawing. Restore loads the document into the targets first and
 * then sets these on top of it. Dispose releases the copied drawing, so it has to come after the
 * last Restore.
 */
using Newtonsoft.Json.Linq;
using Tessary.Projects;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.IDEGUI;

/// <summary>The stage and its sprites as they are when this is made, to go back to after a trial run.</summary>
internal sealed class StageState : IDisposable
{
    private readonly Context _context;
    private readonly JObject _document;
    private readonly SpriteState[] _sprites; // from back to front
    private readonly HashSet<string> _shownMonitors;
    private readonly PenDrawing? _penDrawing;

    public StageState(Context context)
    {
        _context = context;
        _document = Sb3.Serialize(context);
        // Clones are left out. The effects and the pen state are copied, so that a run that
        // changes the sprite's own leaves these as they were.
        _sprites =
        [
            .. Targets.targetsLayerOrder.Where(target => target.drawableType == DRAW_TYPE.RENDER_TARGET && target.isOriginal)
                .Select(target => new SpriteState(target, new(target.effects), target.penState.Clone(), target.currentInstrument)),
        ];
        _shownMonitors = [.. context.monitorManager.monitorState.Keys];
        _penDrawing = context.drawingboard.Copy();
    }

    private TargetManager Targets => _context.targetManager;

    /// <summary>To be called when nothing runs any more.</summary>
    public async Task Restore()
    {
        await ProjectLoader.UpdateTargetFromJson(_document, _context);
        // The screen may have closed while the document was loading; nothing more is then touched.
        _context.uiManager.Lifetime.ThrowIfCancellationRequested();
        foreach (var (target, effects, pen, instrument) in _sprites)
        {
            // Going from back to front, each sprite is put before the ones already handled: with
            // A, B, C the last call leaves C on top. The stage is not moved.
            if (!target.isStage) Targets.goToFront(target);
            target.setEffects(effects);
            target.SetPen(pen);
            target.currentInstrument = instrument;
            foreach (Variable variable in target.variables.Values) RestoreMonitor(variable);
        }
        _context.drawingboard.Restore(_penDrawing); // after the sprites have moved
    }

    public void Dispose() => _penDrawing?.Dispose();

    private void RestoreMonitor(Variable variable)
    {
        MonitorManager monitors = _context.monitorManager;
        bool wasShown = _shownMonitors.Contains(variable.id);
        // Only a monitor that differs from the stored state is switched.
        if (wasShown == monitors.IsShown(variable.id)) return;
        if (wasShown) monitors.VariableShow(variable);
        else monitors.VariableHide(variable);
    }

    private sealed record SpriteState(RenderedTarget Target, Dictionary<string, float> Effects, PenState Pen, int Instrument);
}
