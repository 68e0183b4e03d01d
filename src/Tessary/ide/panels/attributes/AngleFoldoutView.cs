/*
 * Adds a close button and three rotation-style toggles to the direction dial of its base class. A
 * toggle's index ties the parts together: it picks the hint and the style class here, and goes to
 * the attribute bar, which turns it into a rotation style for the sprite. The base class places
 * the pop-up and then calls back for the caption.
 */
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The pop-up of the attribute bar in which a sprite is turned and its rotation style is chosen.</summary>
internal sealed class AngleFoldoutView : SimpleAngleFoldoutView
{
    /// <summary>
    /// In the same order as the attribute bar's RotationStyles, because one index reads both.
    /// </summary>
    private static readonly Phrase[] StyleHints = [Texts.Hints.TurnsFreely, Texts.Hints.TurnsLeftRight, Texts.Hints.NeverTurns];

    private readonly Context context;
    private readonly LocButton closeBtn = new() { name = "CloseBtn" };
    private readonly VisualElement togglesContainer = new() { name = "TogglesContainer" };
    private readonly StrongerToggle[] locToggles = [new(), new(), new()];

    public AngleFoldoutView(Context context)
    {
        this.context = context;
        this.AddStyleSheet(UiAssetLink.StyleSheetOfAngleFoldoutUss);
    }

    public override AngleEditor AngleEditor { get; } = new LightAngleEditor();

    public StrongerToggleGroup toggleGroup { get; } = new();

    protected override void CreateElement()
    {
        base.CreateElement();
        Background.Add(closeBtn);
        Background.Add(togglesContainer);
        foreach (var (index, toggle) in locToggles.Index())
        {
            (toggle.index, toggle.canClickSame) = (index, true);
            toggle.Icon.AddToClassList("rotation-style");
            toggle.AddToClassList($"angle-foldout_{index}");
            toggle.SetHint(StyleHints[index]);
            togglesContainer.Add(toggle);
            toggleGroup.AddToggle(toggle);
        }
    }

    protected override void RegisterEvent()
    {
        base.RegisterEvent();
        closeBtn.ClickCallBack = OnClickCloseBtn;
        foreach (StrongerToggle toggle in locToggles) toggle.AsButtonClickCallBack = OnSelect;
    }

    /// <summary>
    /// Runs at each showing, so the caption is in the language of that moment.
    /// </summary>
    protected override void RegisterEvent_Standby() => closeBtn.SetText(context.Text(LanguageConfig.LanguageId.close));

    private void OnClickCloseBtn() => Hide();

    /// <summary>
    /// Marks the toggle, then lets the bar set the style on the edited sprite; index 1, for
    /// example, gives left-right.
    /// </summary>
    private void OnSelect(int index)
    {
        toggleGroup.SetToggleState(index);
        context.uiManager.AttributeContainer?.OnAngleToggleChange(index);
    }
}
