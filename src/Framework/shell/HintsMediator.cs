/*
 * Shows the text of each SHOW_HINT notification and takes it away after StaySeconds.
 * HandleNotification clears the previous hint, stores text and time, and starts the rise; the
 * update handler, attached from OnRegister to OnRemove, checks the age and calls Hide.
 */
namespace Tessary.Framework;

/// <summary>Shows one short message at a time, which rises from the middle of the screen.</summary>
[View(ViewName)]
public sealed class HintsMediator : MornakMediator
{
    public const string ViewName = "Hints.Common";

    private const float Rise = 135, RiseSeconds = 1, StaySeconds = 2;

    /// <summary>
    /// Null means that no hint is showing; an empty text still counts as a hint and gets the blank
    /// item.
    /// </summary>
    private string? _message;
    private float _timeAdded;
    private UITween? _rising;

    public override string MediatorName => nameof(HintsMediator);

    private UIList MessageList => ViewComponent.GetChild<UIList>("list");

    public override void OnCreate()
    {
        MessageList.SetVirtual();
        MessageList.itemProvider = _ => _message is "" ? "ui://Common/HintItemBlank" : "ui://Common/HintItem";
        MessageList.itemRenderer = (_, item) => ((UILabel)item).title = _message ?? "";
    }

    public override IReadOnlyList<string> ListNotificationInterests() => [MornakFacade.SHOW_HINT];

    public override void OnRegister(object?[]? args)
    {
        MessageList.numItems = 0;
        AppModule.onUpdate += HideWhenDue;
    }

    public override void OnRemove() => AppModule.onUpdate -= HideWhenDue;

    public override void HandleNotification(INotification notification)
    {
        Hide();
        (_message, _timeAdded) = ((string?)notification.Body ?? "", AppEnvironment.Time);
        ViewComponent.AddToStage();
        ViewComponent.Center();
        // Negative y is upwards: a part of 0.5 gives -67.5.
        _rising = new UITween(ViewComponent, RiseSeconds, part => ViewComponent.translate = new(0, -Rise * part));
        // Comes after _message is set, because the list's callbacks read it.
        MessageList.numItems = 1;
    }

    private void HideWhenDue()
    {
        // The age counts from arrival, so the one-second rise is part of the two seconds.
        if (_message != null && AppEnvironment.Time - _timeAdded >= StaySeconds) Hide();
    }

    private void Hide()
    {
        _rising?.Stop();
        _message = null;
        MessageList.numItems = 0;
        ViewComponent.RemoveFromStage();
    }
}
