/*
 * Connects six buttons to the owner's callbacks, enables them from six flags and captions them.
 * One table of names serves both UpdateInfo and InitLanguage, while RegisterCallback names the
 * buttons itself.
 */
using Tessary.Blockwork;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>Groups shapes and changes their order.</summary>
internal sealed class PaintToolbarVectorCommonTool : PaintToolbar
{
    /// <summary>
    /// The order is that of the flags in UpdateInfo, which are matched by position. Swapping two
    /// rows here would enable the wrong buttons.
    /// </summary>
    private static readonly (string Name, LanguageId Text)[] Buttons =
    [
        ("Group", LanguageId.paintGroup), ("Ungroup", LanguageId.paintUngroup), ("Forward", LanguageId.paintForward),
        ("Backward", LanguageId.paintBackward), ("Front", LanguageId.paintFront), ("Back", LanguageId.paintBack),
    ];

    public Action? GroupCallback { get; set; }
    public Action? UngroupCallback { get; set; }
    public Action? ForwardCallback { get; set; }
    public Action? BackwardCallback { get; set; }
    public Action? FrontCallback { get; set; }
    public Action? BackCallback { get; set; }

    /// <summary>
    /// Call it once, as each call adds another manipulator to every button. The lambdas read the
    /// properties at the click, so those may be replaced afterwards.
    /// </summary>
    public void RegisterCallback(Action? group, Action? ungroup, Action? forward, Action? backward, Action? front, Action? back)
    {
        (GroupCallback, UngroupCallback) = (group, ungroup);
        (ForwardCallback, BackwardCallback, FrontCallback, BackCallback) = (forward, backward, front, back);
        OnClick("Group", () => GroupCallback?.Invoke());
        OnClick("Ungroup", () => UngroupCallback?.Invoke());
        OnClick("Forward", () => ForwardCallback?.Invoke());
        OnClick("Backward", () => BackwardCallback?.Invoke());
        OnClick("Front", () => FrontCallback?.Invoke());
        OnClick("Back", () => BackCallback?.Invoke());
    }

    public void UpdateInfo(bool canGroup, bool canUngroup, bool canForward, bool canBackward, bool canFront, bool canBack)
    {
        // Zip stops at the shorter list, so a button added to the table without a flag here would
        // get its caption but never be enabled or disabled.
        foreach (var (button, can) in Buttons.Zip([canGroup, canUngroup, canForward, canBackward, canFront, canBack]))
            EnableButton(button.Name, can);
    }

    public void InitLanguage(LanguageConfig languageConfig)
    {
        foreach (var (button, text) in Buttons) SetCaption(button, languageConfig.GetText(text));
    }
}
