namespace Tessary.ZedavuzPaint;

/// <summary>Belongs to the vector tools that select. It has no operations: no key moves the selection.</summary>
internal sealed class NudgeTool(PaintEditor context)
{
    public PaintEditor Context { get; set; } = context;
}
