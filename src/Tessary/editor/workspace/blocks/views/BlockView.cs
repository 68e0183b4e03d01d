using System.Numerics;
using Engine;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>
/// Shows one block and holds the views of the blocks in and below it. It is as wide as its block and as high as its stack.
/// Sizes are in view units, of which four make a unit of the canvas.
/// </summary>
internal partial class BlockView : VisualElement
{
    private ShapeModeType _shapeModeType;

    public BlockView()
    {
        cursor = CursorShape.Hand;
        RegisterCallback<GeometryChangedEvent>(_ => GeometryChangeCallback?.Invoke());
    }

    /// <summary>The type of the block.</summary>
    public string? id { get; set; }

    public string tooltip { get; set; } = "";
    public VisualElement? Root { get; set; }
    public Locale.LocaleLanguage localeLanguage { get; set; }
    public bool isInFlyout { get; set; }
    public bool hasCheckBox { get; set; }
    public bool isChecked { get; set; }

    /// <summary>What holds the view and its checkbox in a palette; it is hidden and removed in place of the view.</summary>
    public VisualElement? checkBoxContainer { get; set; }

    /// <summary>The place in the parent element: on the canvas for a top block, else zero.</summary>
    public Vector2 relativePos { get; private set; }

    /// <summary>The place in the window when it was last asked for.</summary>
    public Vector2 absolutePos { get; private set; }

    /// <summary>Called after each change of size.</summary>
    public Action? GeometryChangeCallback { get; set; }

    public Action<bool>? SetToggleValueCallBack { get; set; }
    public Action<bool>? CheckboxClickeCallback { get; set; }

    /// <summary>Setting it builds the parts of that shape.</summary>
    public ShapeModeType ShapeModeType
    {
        get => _shapeModeType;
        set
        {
            _shapeModeType = value;
            CreateBlock();
        }
    }

    public bool IsCMode() => _shapeModeType == ShapeModeType.CMode;
    public bool IsEMode() => _shapeModeType == ShapeModeType.EMode;
    public bool IsCEMode() => IsCMode() || IsEMode();
    public bool IsBarMode() => _shapeModeType == ShapeModeType.BarMode;
    public bool IsArcBarMode() => _shapeModeType == ShapeModeType.ArcBarMode;
    public bool IsNewBlockMode() => _shapeModeType == ShapeModeType.NewBlockMode;
    public bool IsFieldMode() => _shapeModeType.IsFieldMode();

    public virtual void AsRoot()
    {
        scale = new(Constants.BLOCK_SCALE_DEFAULT);
        staysStill = true;
    }

    public virtual void AsChind()
    {
        scale = Vector2.One;
        staysStill = false;
    }

    public void SetRelativePos(Vector2 pos) => translate = relativePos = pos;

    public Vector2 GetRelativePos() => relativePos;

    public void UpdateAbsolutePos() => absolutePos = worldBound.position;

    /// <summary>Where the view lies in the coordinates of another element; that becomes its relative position.</summary>
    public Vector2 WorldToRelativePos(VisualElement panel)
    {
        UpdateAbsolutePos();
        return relativePos = panel.WorldToLocal(absolutePos);
    }

    /// <summary>Makes the view a root in another element.</summary>
    /// <param name="type">
    /// 0: it keeps its place, and the target counts like the window. 1: its relative position is a place in the window.
    /// 2: it keeps its place.
    /// </param>
    public void MoveToTarget(VisualElement target, int type)
    {
        UpdateAbsolutePos();
        style.position = Position.Absolute;
        AsRoot();
        if (type is < 0 or > 2) return;

        Vector2 world = type == 1 ? relativePos : absolutePos;
        target.Add(this);
        SetRelativePos(type == 0 ? world : (target.contentContainer ?? target).WorldToLocal(world));
        // Its place in the row that it has left would count until the next layout.
        if (layout.position != Vector2.Zero && panel != null) UpdateLayout();
    }

    /// <param name="pointIndex">0 below the block, 1 in its first mouth, 2 in its second.</param>
    public void AddChild(BlockView childBlock, int pointIndex)
    {
        childBlock.EnterFlow();
        VisualElement? slot = pointIndex switch { 0 => Slot_Next, 1 => MidChildPoint, _ => SecondChildPoint };
        if (slot == null) childBlock.RemoveFromHierarchy();
        else slot.Add(childBlock);
        if (pointIndex == 1 && IsNewBlockMode()) childBlock.AsNewBlockChild(this);
    }

    /// <summary>The definition in which this view is the prototype.</summary>
    public BlockView? newBlockParent { get; private set; }

    public void AsNewBlockChild(BlockView newBlockParent)
    {
        this.newBlockParent = newBlockParent;
        style.position = Position.Relative;
    }

    /// <summary>
    /// The block that holds the view now measures itself again. Nothing in the program calls this or
    /// <see cref="OnRemoveFromParent"/>: <see cref="BlockSvg.SetParent"/> does the same.
    /// </summary>
    public void OnAddToParent() => Holder?.GeometryChangeCallback?.Invoke();

    /// <summary>The block that still holds the view measures itself again.</summary>
    public void OnRemoveFromParent()
    {
        Holder?.GeometryChangeCallback?.Invoke();
        newBlockParent = null;
    }

    /// <summary>The view in whose mouth this one is the first.</summary>
    public BlockView? GetParentCOrEModeBlock()
    {
        if (Holder is not { } holder || !holder.IsCEMode()) return null;
        bool isInMouth = parent == holder.MidChildPoint || parent == holder.SecondChildPoint;
        return isInMouth ? holder : null;
    }

    /// <summary>A size that goes by the shape alone, not by the layout.</summary>
    public Vector2 GetDefaultHeight() => scale * new Vector2(100, _shapeModeType switch
    {
        ShapeModeType.CMode => 282,
        ShapeModeType.BarMode => 174,
        ShapeModeType.EMode => 455,
        ShapeModeType.CircleMode or ShapeModeType.AngleMode => 130,
        ShapeModeType.ArcBarMode => 227,
        _ => 200,
    });

    public void Display(bool show) => ElementExtensions.Display(checkBoxContainer ?? this, show);

    public void SetToggleValue(bool isChecked)
    {
        this.isChecked = isChecked;
        SetToggleValueCallBack?.Invoke(isChecked);
    }

    public void ToggleChangeValue(bool isChecked) => CheckboxClickeCallback?.Invoke(isChecked);

    public virtual void dispose()
    {
        GeometryChangeCallback = null;
        SetToggleValueCallBack = null;
        CheckboxClickeCallback = null;
        CEModeFlatUpdateCallback = null;
        RemoveShadow(BlockShadow.ShadowType.Yellow);
        (checkBoxContainer ?? this).RemoveFromHierarchy();
        (FieldContainer as BlockViewAbsoluteLayer)?.Dispose();
    }

    /// <summary>Inside another block the view takes its room like any element, so one pass lays out a whole script.</summary>
    internal void EnterFlow()
    {
        SetRelativePos(Vector2.Zero);
        style.position = Position.Relative;
        AsChind();
    }

    private BlockView? Holder => hierarchy.parent?.FirstAncestorOrSelf<BlockView>();
}
