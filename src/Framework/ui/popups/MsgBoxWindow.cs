using Engine;
using Tessary.Core;
using Toolkit;

namespace Tessary.Framework;

/// <summary>The window of a message box. Of its elements only the text "prompt" has to be there.</summary>
public sealed class MsgBoxWindow(UIComponent content) : PopupWindow(content)
{
    public MsgBoxWindow(string packageName, string resName) : this(ContentOf(packageName, resName)) { }

    public UIButton? okButton => contentPane.Q<UIButton>("okButton");

    public UIButton? cancelButton => contentPane.Q<UIButton>("cancelButton") ?? closeButton as UIButton;

    public UIPageSwitch? controller => contentPane.Q<UIPageSwitch>("specialType");

    public Label promptTextField => contentPane.GetChild<Label>("prompt");

    public string prompt { get => promptTextField.text; set => promptTextField.text = value; }

    /// <summary>Empty when the box has no special looks.</summary>
    public string specialType { get => controller?.selectedPage ?? ""; set => controller?.selectedPage = value; }

    public override void ShowModal()
    {
        modal = true;
        Center();
        Show();
    }

    protected override void OnInit()
    {
        base.OnInit();
        prompt = "";
        Link("okButton", MsgBoxResult.Ok, FrameworkTexts.Ok);
        Link("cancelButton", MsgBoxResult.Cancel, FrameworkTexts.Cancel);
        foreach (UIButton close in contentPane.QueryAll<UIButton>("closeBtn")) close.onClick.BindEvent(Answer, MsgBoxResult.Close);
        RegisterCallback<KeyDownEvent>(OnKeyDown);
        modal = true;
    }

    /// <summary>Enter answers only where there is no choice: a child may be pressing it for a game when a question appears.</summary>
    private void OnKeyDown(KeyDownEvent key)
    {
        key.StopPropagation();
        if (key.isRepeat || !isShowing) return;
        bool hasChoice = contentPane.Q<UIButton>("cancelButton") != null;
        if (key.keyCode == Key.Escape) Answer(MsgBoxResult.Cancel);
        else if (key.keyCode is Key.Return or Key.KeypadEnter && !hasChoice) Answer(MsgBoxResult.Ok);
    }

    private void Link(string buttonName, int code, Phrase usualTitle)
    {
        LinkButtonResult(buttonName, code);
        if (contentPane.Q<UIButton>(buttonName) is { title: "" } button) onAddedToStage.Add(() => button.title = usualTitle.Text());
    }
}
