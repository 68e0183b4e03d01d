/*
 * Fills the main view's background, wires its two buttons and hides the bootstrap once the view is
 * registered. The hello button asks a question through a message box, and the answer decides which
 * hint appears.
 */
using Tessary.Framework;

namespace Scripts.Hotfix;

/// <summary>Drives the app's first view, resources/ui/Main/Main.xml.</summary>
[View(ViewNavigator.MainView)]
public sealed class MainMediator : MornakMediator
{
    public override string MediatorName => nameof(MainMediator);

    public override void OnCreate()
    {
        ViewComponent.GetChild<CustomGLoader>("bgLoader").url = AppModule.GetMainBackgroundUrl();
        ViewComponent.GetChild<UIButton>("hello").onClick.BindEvent(() => Greet().Coroutine());
        ViewComponent.GetChild<UIButton>("quit").onClick.BindEvent(() => Utils.ShowExitApp().Coroutine());
    }

    public override void OnRegister(object?[]? args) => AppModule.HideBootstrap();

    private async KxVoid Greet()
    {
        int answer = await UIModule.MsgBox(UIPackage.GetString("hello"), UIPackage.GetString("question"), MsgBoxType.OkCancel);
        // Any result other than Ok counts as declined.
        Facade.ShowHint(UIPackage.GetString(answer == MsgBoxResult.Ok ? "agreed" : "declined"));
    }
}
