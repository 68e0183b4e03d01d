using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>An element in the first row of a stack block that must not lie under the notch.</summary>
internal interface INeedCheckMoveBack
{
    /// <summary>At its next layout the element moves clear of the notch.</summary>
    void NeedCheckMoveBack();

    /// <summary>The left margin that takes an element from this place to the right of the notch.</summary>
    static float MarginAt(float x) => x == 0 ? 0 : MathF.Max(0, 130 - x);
}

/// <summary>Stands in a row for a value input: holds the empty slot and, in its place, the block that is plugged in.</summary>
internal sealed class BlockDummyView : VisualElement, INeedCheckMoveBack
{
    private bool _needCheckToMoveBack;

    /// <summary>The top left corner of what it holds.</summary>
    public Vector2 Origin => contentRect.position;

    public void NeedCheckMoveBack()
    {
        _needCheckToMoveBack = true;
        style.marginLeft = null;
        RunAfterLayout(UpdatePos);
    }

    public new void Add(VisualElement ve)
    {
        (ve as BlockView)?.EnterFlow();
        base.Add(ve);
    }

    /// <summary>Shows a block in place of the empty slot.</summary>
    public void Hold(BlockView block)
    {
        (this[0] as BlockView)?.Display(false);
        if (block.parent != this) Add(block);
    }

    public void ShowEmptySlot() => (this[0] as BlockView)?.Display(true);

    public void UpdatePos()
    {
        if (!_needCheckToMoveBack) return;
        if (layout.isEmpty)
        {
            // Hidden for now.
            RegisterCallback<GeometryChangedEvent>(OnFirstLayout);
            return;
        }

        _needCheckToMoveBack = false;
        float margin = INeedCheckMoveBack.MarginAt(layout.x);
        if (margin > 0) style.marginLeft = margin;
    }

    private void OnFirstLayout(GeometryChangedEvent evt)
    {
        UnregisterCallback<GeometryChangedEvent>(OnFirstLayout);
        UpdatePos();
    }
}
