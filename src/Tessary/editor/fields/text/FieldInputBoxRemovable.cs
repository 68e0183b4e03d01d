/*
 * Adds a delete button to the text box by extending the steps of the base class: Init builds the
 * icon, InitState sizes it for the zoom and AnimStep fades it along with the ring. The base
 * constructor already runs all three, so the icon starts out transparent. A click is passed on as
 * DeleteClickEvent only while the icon is fully opaque.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A text box with a delete button above it.</summary>
internal sealed class FieldInputBoxRemovable(SKColorF borderColor, SKColorF outlineColor) : FieldInputBox(borderColor, outlineColor)
{
    public const string REMOVE_ICON_URL = "Icons/GUI/icon-delete_2";
    public const float ICON_SIZE = 24;
    public const float ICON_TOP = -40;

    /// <summary>
    /// Made by an initializer, which runs before the base constructor, because the virtual calls
    /// there already use the icon.
    /// </summary>
    private readonly VisualElement deleteIcon = new() { name = "delete" };

    public FieldInputBoxRemovable() : this(UsualBorder, OUTLINE_COLOR) { }

    public event Action<ClickEvent>? DeleteClickEvent;

    public override void InitState(Vector2 size, float labelMargin, SKColorF borderColor, SKColorF outlineColor)
    {
        base.InitState(size, labelMargin, borderColor, outlineColor);
        deleteIcon.SetLocBoundSize(new Vector2(ICON_SIZE * Zoom));
        deleteIcon.style.top = ICON_TOP * Zoom;
        // Moves the icon left by half its width: at zoom 2 it is 48 wide and moves by 24.
        deleteIcon.style.marginLeft = -ICON_SIZE * Zoom / 2;
    }

    protected override void Init(SKColorF borderColor, SKColorF outlineColor)
    {
        base.Init(borderColor, outlineColor);
        AddToClassList("blockwork-field-input-box-removable");
        deleteIcon.SetFixedSprite(AssetLoad.LoadSprite(REMOVE_ICON_URL));
        deleteIcon.RegisterCallback<ClickEvent>(OnDeleteClick);
        Add(deleteIcon);
    }

    protected override void AnimStep(bool show, float animFactor)
    {
        base.AnimStep(show, animFactor);
        deleteIcon.style.opacity = show ? animFactor : 1 - animFactor;
    }

    // The second half of a double click on the field must not delete it.
    private void OnDeleteClick(ClickEvent e)
    {
        if (deleteIcon.resolvedStyle.opacity == 1) DeleteClickEvent?.Invoke(e);
    }
}
