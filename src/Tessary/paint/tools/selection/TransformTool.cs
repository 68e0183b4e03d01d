/*
 * Carries the state of a gesture whose steps subclasses work out. Begin resets it, each real
 * movement goes to Follow, which calls Apply with a matrix for that step alone, and OnMouseUp
 * records the whole.
 */
using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>A gesture that moves the selected items step by step, and records the product of its steps at the release.</summary>
internal abstract class TransformTool(PaintEditor context)
{
    private SvgMatrix _transform = SvgMatrix.identity;
    private bool _changed;

    public PaintEditor Context { get; } = context;

    protected Vector2 LastPos { get; private set; }

    public void OnMouseDrag(Vector2 pos, bool altKey = false, bool shiftKey = false)
    {
        if ((pos - LastPos).IsZero()) return;
        // Follow runs before LastPos advances, so that it can measure the step from the previous
        // position.
        Follow(pos, altKey, shiftKey);
        LastPos = pos;
    }

    public virtual void OnMouseUp(Vector2 pos)
    {
        if (!_changed) return;
        _changed = false;
        Context.SceneRoot.svgLayer.Dirty = true;
        Context.PushGroup(Context.GetSelectedItems().Select(item => Context.MakeTransformCommand(item, _transform)));
    }

    protected void Begin(Vector2 pos) => (LastPos, _transform, _changed) = (pos, SvgMatrix.identity, false);

    protected abstract void Follow(Vector2 pos, bool altKey, bool shiftKey);

    /// <summary>
    /// The new step stands on the left, so it acts after those before it.
    /// </summary>
    protected void Apply(SvgMatrix step)
    {
        (_transform, _changed) = (step * _transform, true);
        foreach (SVGItem item in Context.GetSelectedItems()) item.Transform(step);
        Context.SceneRoot.svgLayer.MarkChanged(Context.GetSelectedItems(), step);
    }
}
