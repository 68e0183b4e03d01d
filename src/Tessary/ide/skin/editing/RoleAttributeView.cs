/*
 * Builds the row with the visibility button and the four value fields, and decides which field is
 * being edited. A press arrives in UnEditAttributeField, which first ends the edit of the other
 * fields and then opens, keeps or closes the bubble of the RoleAttributePopLayer found under the
 * same parent. Applying the values is left to whoever registers on the public fields.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The pill at the foot of the stage with visibility, place, size and direction of the edited sprite.</summary>
internal sealed class RoleAttributeView : RoundedElementView
{
    public const float WIDTH = 542, HEIGHT = 52;
    public const float POPUP_POS_OFFSET = 30;
    public const float ANIM_DURATION = 0.1f; // seconds
    public const string XFieldIconUrl = "Icons/Dravo/icon_x", YFieldIconUrl = "Icons/Dravo/icon_y";
    public const string SizeFieldIconUrl = "Icons/Dravo/icon_size", RotationFieldIconUrl = "Icons/Dravo/icon_rotation";

    private static readonly SKColorF BackgroundColor = new(0, 0, 0, 0.38f);

    private readonly Fader _fader;

    public RoleAttributeView()
    {
        this.SetLocBoundSize(WIDTH, HEIGHT);
        SetColor(BackgroundColor);
        Add(VisibleBtn);
        Add(new VisualElement { name = "divider" });
        AddField(XField, XFieldIconUrl);
        AddField(YField, YFieldIconUrl);
        AddField(SizeField, SizeFieldIconUrl);
        AddField(RotationField, RotationFieldIconUrl);
        _fader = new Fader(this, ANIM_DURATION);
    }

    public VisibleToggleButton VisibleBtn { get; } = new() { name = "visible-btn" };

    public AttributeField XField { get; } = new() { name = "x-field" };

    public AttributeField YField { get; } = new() { name = "y-field" };

    public AttributeField SizeField { get; } = new() { name = "size-field" };

    public AngleAttributeField RotationField { get; } = new() { name = "rotation-field" };

    /// <summary>
    /// Leaves out VisibleBtn, which is no AttributeField and has no editor to open.
    /// </summary>
    public IEnumerable<AttributeField> Fields => Children().OfType<AttributeField>();

    public void Show() => _fader.FadeIn();

    public void Hide() => _fader.FadeOut();

    /// <summary>A press on a field opens its editor; any press ends the edit of all others.</summary>
    public void UnEditAttributeField(VisualElement? pressed)
    {
        // The pressed element has to be a direct child of a field. A press on anything else gives
        // null and counts as a press outside the fields.
        var box = pressed?.parent as AttributeField;
        HideOtherAttributeEditor(box);
        if (parent?.Q<RoleAttributePopLayer>() is not { } host) return;
        // No field and a disabled field both close the bubble. A field already in edit takes
        // neither branch, so its editor stays open.
        if (box is not { enabledInHierarchy: true })
        {
            host.HideEditor();
        }
        else if (!box.Edit)
        {
            box.Edit = true;
            Vector2 centre = host.WorldToLocal(box.InputBG.worldBound.center);
            // Y grows downwards: with the field's centre at (100, 400) the bubble's tip rises from
            // there to (100, 370).
            host.ShowEditor(centre, centre - new Vector2(0, POPUP_POS_OFFSET), box.GetEditor());
        }
    }

    public void HideOtherAttributeEditor(AttributeField? edited)
    {
        foreach (AttributeField box in Fields.Where(other => other != edited)) box.Edit = false;
    }

    private void AddField(AttributeField box, string icon)
    {
        box.SetLabelIconTexture(icon);
        Add(box);
    }
}
