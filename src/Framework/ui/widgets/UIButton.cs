using Engine;
using Toolkit;

namespace Tessary.Framework;

/// <summary>A label that the keyboard can reach and press.</summary>
public class UIButton : UILabel
{
    public UIButton()
    {
        focusable = true;
        UIEventListener click = onClick;
        RegisterCallback<KeyDownEvent>(key =>
        {
            if (key is { isRepeat: false, keyCode: Key.Return or Key.KeypadEnter or Key.Space }) click.Call();
        });
    }
}
