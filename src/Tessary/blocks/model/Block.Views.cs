/*
 * Gives the model block empty display operations, so that callers such as Dispose can use them
 * without asking whether the block is shown. A derived class overrides what it draws; until then
 * GetSvgRoot gives null.
 */
namespace Tessary.Blockwork;

/// <summary>What a block does only where it is shown.</summary>
internal partial class Block
{
    public virtual void Render(bool opt_bubble) { }

    public virtual void InitView() { }

    public virtual void Tab(Variant<Field, Block>? start, bool forward) { }

    public virtual Toolkit.VisualElement? GetSvgRoot() => null;

    public virtual void BlockChangeToBleak(bool toBleak) { }

    public virtual void AddSelect() { }

    public virtual void RemoveSelect() { }

    public virtual void Select() { }

    public virtual void UnSelect() { }

    public virtual void SetRunningStatus(bool isRunning, bool delay) { }

    public virtual void UpdateGlowingStack(bool isGlowing) { }

    public virtual void MoveConnections(float dx, float dy) { }
}
