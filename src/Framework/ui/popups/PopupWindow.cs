using System.Numerics;
using Tessary.Core;
using Toolkit;

namespace Tessary.Framework;

/// <summary>A window that is opened, answered and closed.</summary>
public class PopupWindow(UIComponent content) : UIWindow(content)
{
    private const float FirstScale = 0.8f, ShowSeconds = 0.2f;

    private UITween? _appearing;

    public PopupWindow(string packageName, string resName) : this(ContentOf(packageName, resName)) { }

    /// <summary>Popups are hidden by a press beside them.</summary>
    public static bool PopupMode { get => Shared.PopupMode; set => Shared.PopupMode = value; }

    /// <summary>The popups that are open, in the order in which they were shown. Message boxes don't count.</summary>
    public static IReadOnlyList<PopupWindow> PopupStack => Shared.Stack;

    public Action<PopupWindow>? onShowAnimation { get; set; } = DefaultDoShowAnimation;

    /// <summary>Has to end in <see cref="UIWindow.HideImmediately"/>.</summary>
    public Action<PopupWindow>? onHideAnimation { get; set; }

    /// <summary>The answer; 0 until a button gives another.</summary>
    public int result { get; set; }

    private static State Shared => ProgramState.Of<State>();

    public static void Initialize() => Shared.Stack.Clear();

    public static void DefaultDoShowAnimation(PopupWindow win)
    {
        win.style.transformOriginX = win.style.transformOriginY = Length.Percent(50);
        win._appearing?.Stop();
        win._appearing = new UITween(win, ShowSeconds, part => win.scale = new Vector2(float.Lerp(FirstScale, 1, part)), win.OnShown);
    }

    /// <summary>A click on the button gives this result and hides the window. Without such a button nothing happens.</summary>
    public void LinkButtonResult(string buttonName, int result) => contentPane.Q<UIButton>(buttonName)?.onClick.Add(() => Answer(result));

    public virtual void ShowModal()
    {
        if (!Shared.Stack.Contains(this)) Shared.Stack.Add(this);
        result = MsgBoxResult.Cancel;
        Center();
        if (PopupMode) UIRoot.Instance.ShowPopup(this);
        else Show();
    }

    private protected static UIComponent ContentOf(string packageName, string resName) =>
        UIPackage.CreateObject(packageName, resName) ?? throw new ArgumentException($"{packageName} has no {resName}.");

    private protected void Answer(int code)
    {
        result = code;
        Hide();
    }

    protected override void OnInit() => closeButton = contentPane.Q<UIComponent>("closeButton");

    protected override void OnHide()
    {
        _appearing?.Stop();
        Shared.Stack.Remove(this);
    }

    protected override void DoShowAnimation() => onShowAnimation?.Invoke(this);

    protected override void DoHideAnimation()
    {
        if (onHideAnimation is null) HideImmediately();
        else onHideAnimation(this);
    }

    private sealed class State
    {
        public List<PopupWindow> Stack { get; } = [];

        public bool PopupMode { get; set; }
    }
}
