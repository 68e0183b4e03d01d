using Toolkit;

namespace Tessary.Framework;

/// <summary>The screen that shows while the app starts.</summary>
public sealed class UIBootstrap
{
    private readonly UIProgressBar _progressBar;
    private readonly Label _title;
    private readonly CustomGLoader _loader;

    /// <param name="version">Not shown: the screen names the version together with the build.</param>
    public UIBootstrap(UIObject uiObject, Version version)
    {
        UIComponent view = uiObject.Component ?? throw uiObject.InitializeError();
        _title = view.GetChild<Label>("title");
        _progressBar = view.GetChild<UIProgressBar>("progress");
        _loader = view.GetChild<CustomGLoader>("bgLoader");
        (_title.text, _progressBar.max, _progressBar.value) = (FrameworkTexts.Updating.Text(), 100, 0);
        view.GetChild<Label>("version").text = AppModule.GetVersionString();
    }

    public void SetBackground(string url) => _loader.url = url;

    /// <param name="percent">From 0 to 1.</param>
    public void SetProgress(float percent) => _progressBar.value = percent * 100;

    public void SetText(string value) => _title.text = value;
}
