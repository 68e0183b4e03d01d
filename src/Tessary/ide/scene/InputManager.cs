using Engine;
using Tessary.Blockwork;

namespace Tessary.OVGUI;

/// <summary>Watches keys and buttons in each frame, for those who don't get events.</summary>
internal sealed partial class InputManager(InputState input) : IDisposable
{
    private readonly List<Key> _keys = [];
    private readonly HashSet<Key> _reported = []; // as held

    /// <summary>A polled key is held now.</summary>
    public Action<Key>? KeyDownCallBack { get; set; }

    public Action<Key>? KeyUpCallBack { get; set; }

    /// <summary>A press has ended, wherever the pointer is.</summary>
    public Action? MouseUpCallBack { get; set; }

    /// <summary>Called after <see cref="MouseUpCallBack"/> for the same press.</summary>
    public Action? ForceMouseUpCallBack { get; set; }

    /// <summary>Polls the keys that scripts know. Letters are those without Shift.</summary>
    public void InitKeyCode()
    {
        foreach (Key key in (Key[])[Key.Space, Key.Left, Key.Right, Key.Down, Key.Up]) AddKey(key);
        AddKeys((Key)'!', (Key)'@');
        AddKeys((Key)'[', (Key)'~');
        AddKeys(Key.Keypad0, Key.KeypadPlus);
    }

    public void AddKey(Key key)
    {
        if (!_keys.Contains(key)) _keys.Add(key);
    }

    public void RemoveKey(Key key)
    {
        _keys.Remove(key);
        if (_reported.Remove(key)) KeyUpCallBack?.Invoke(key);
    }

    /// <summary>To be called late in each frame, when widgets have seen the same input.</summary>
    public void LateUpdateCheckInput() => CheckMouse();

    public void CheckMouse()
    {
        if (input.ButtonWentUp(0) || input.ButtonWentUp(1)) ForceToMouseUp();
    }

    /// <summary>Ends all open presses. Also called when the program loses the pointer.</summary>
    public void ForceToMouseUp()
    {
        MouseUpCallBack?.Invoke();
        ForceMouseUpCallBack?.Invoke();
        if (MouseOutsideUpPointers.Count == 0) return;
        foreach (var widget in MouseOutsideUpPointers.ToArray()) widget.Cancel();
        MouseOutsideUpPointers.Clear();
    }

    /// <param name="isAny">Asks for any key instead.</param>
    public bool GetKeyDown(Key code, bool isAny)
    {
        if (VEStaticData.isInInputField) return false;
        return isAny ? input.WentAnyKeyDown : input.WentDown(code);
    }

    /// <summary>
    /// Reports each change of a polled key once. Keys that are pressed while someone writes go into the text; a key that is let go
    /// meanwhile is reported, or it would stay down for the scripts.
    /// </summary>
    public void CheckKeyCodes()
    {
        foreach (Key key in _keys)
        {
            bool isHeld = input.IsHeld(key);
            if (isHeld == _reported.Contains(key)) continue;
            if (!isHeld)
            {
                _reported.Remove(key);
                KeyUpCallBack?.Invoke(key);
            }
            else if (!VEStaticData.isInInputField && !VEStaticData.isPainting)
            {
                _reported.Add(key);
                KeyDownCallBack?.Invoke(key);
            }
        }
    }

    public void Dispose()
    {
        MouseOutsideUpPointers.Clear();
        KeyDownCallBack = KeyUpCallBack = null;
        MouseUpCallBack = ForceMouseUpCallBack = null;
    }

    private void AddKeys(Key first, Key last)
    {
        for (Key key = first; key <= last; key++) AddKey(key);
    }
}
