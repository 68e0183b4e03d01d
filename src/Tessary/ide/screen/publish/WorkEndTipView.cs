using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Congratulates on a finished challenge, counts down, and tells the host to go on. It stays until its owner removes it.</summary>
internal sealed class WorkEndTipView : VisualElement
{
    private const int CountdownSeconds = 3;

    public WorkEndTipView()
    {
        this.AddStyleSheet(UiAssetLink.StyleSheetOfWorkEndTipUss);
        RegisterCallback<GeometryChangedEvent>(OnFirstLayout);
    }

    public Context? context { get; set; }

    public Label Title => this.Required<Label>("WordEndTitle");

    public Label TimeTip => this.Required<Label>("TimeTip");

    public Label BottomTip => this.Required<Label>("BottomTip");

    private void OnFirstLayout(GeometryChangedEvent e)
    {
        UnregisterCallback<GeometryChangedEvent>(OnFirstLayout);
        Title.text = Texts.ChallengeDone.In(VEStaticData.LocaleLanguage);
        BottomTip.text = Texts.OnToNextLevel.In(VEStaticData.LocaleLanguage);
        Count(CountdownSeconds);
    }

    /// <summary>By the element's schedule, so that a panel that has been removed tells the host nothing.</summary>
    private void Count(int secondsLeft)
    {
        if (secondsLeft == 0)
        {
            context?.platformService.OnChapterComplete(false);
            return;
        }
        TimeTip.text = Texts.LessonGoesOnIn.In(VEStaticData.LocaleLanguage, secondsLeft);
        schedule.Execute(() => Count(secondsLeft - 1), 1000);
    }
}
