/*
 * Fills the loading view with background, progress, title, tips and a skeleton animation. OnCreate
 * sets the background, OnRegister resets the rest for each showing, and notifications then change
 * single parts until OnRemove disposes the skeleton.
 */
using System.Globalization;
using Toolkit;

namespace Tessary.Framework;

[View(ViewNavigator.LoadingView)]
public sealed class LoadingMediator : MornakMediator
{
    private UISkeletonLoader? _skeleton;

    public override string MediatorName => nameof(LoadingMediator);

    private UIProgressBar Progress => ViewComponent.GetChild<UIProgressBar>("progress");

    private Label Title => ViewComponent.GetChild<Label>("title");

    /// <summary>
    /// Optional in the view, so both writes to it are guarded against null.
    /// </summary>
    private UILabel? Tips => ViewComponent.Q<UILabel>("tips");

    public override void OnCreate() => ViewComponent.GetChild<CustomGLoader>("bgLoader").url = AppModule.GetLoadingBackgroundUrl();

    public override IReadOnlyList<string> ListNotificationInterests() =>
        [AppEvents.UI_LOADING_PROGRESS, AppEvents.UI_LOADING_TIPS, AppEvents.UI_LOADING_TEXT];

    public override void OnRegister(object?[]? args)
    {
        (Progress.max, Progress.value, Title.text) = (100, 0, FrameworkTexts.Loading.Text());
        Tips?.title = "";
        // Covers a registration that wasn't preceded by OnRemove, which would otherwise leave the
        // earlier skeleton undisposed.
        _skeleton?.Dispose();
        _skeleton = UISkeletonLoader.LoadSkeleton(ViewComponent.GetChild<UIAnimationLoader>("skeleton"), "template/eff_loading.template");
    }

    public override void OnRemove()
    {
        _skeleton?.Dispose();
        _skeleton = null;
    }

    public override void HandleNotification(INotification notification)
    {
        switch (notification.Name)
        {
            case AppEvents.UI_LOADING_PROGRESS:
                // Expected on the scale of 0 to 100 set in OnRegister. Boxed numbers and numeric
                // strings both convert, and null gives 0; the invariant culture reads "0.5" alike
                // on every machine.
                Progress.value = Convert.ToDouble(notification.Body, CultureInfo.InvariantCulture);
                // The type carries an optional title; when it is empty, the present title stays.
                if (!string.IsNullOrEmpty(notification.Type)) Title.text = notification.Type;
                break;
            case AppEvents.UI_LOADING_TEXT:
                Title.text = $"{notification.Body}";
                break;
            case AppEvents.UI_LOADING_TIPS:
                Tips?.title = $"{notification.Body}";
                break;
        }
    }
}
