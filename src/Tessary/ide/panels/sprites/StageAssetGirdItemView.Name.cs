using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Tessary.Proxy;
using Tessary.VM;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class StageAssetGirdItemView
{
    /// <summary>The name is being edited.</summary>
    public bool isInEditor { get; private set; }

    public ConservativeTextField InputName => field ??= MakeNameField();

    /// <summary>Starts renaming.</summary>
    public void EditorFunc()
    {
        if (IDEProxy.StaticParam || IsLocked) return;
        isInEditor = true;
        EditorBtn.Display(false);
        InputName.readOnly = false;
        InputName.SuperFocusSafe();
        Attach([]); // presses belong to the text now
    }

    /// <summary>Ends renaming.</summary>
    /// <param name="visible">A keyboard on the screen has taken the text over, which is not complete yet.</param>
    public void FocusOut(bool visible)
    {
        if (!isInEditor) return;
        isInEditor = false;
        InputName.readOnly = true;
        ModeChange(shakeMode: _shake != null);
        SetSelected(_isSelected);
        if (visible) return;
        Rename(InputName.value.Trim());
        LanguageChange();
    }

    private ConservativeTextField MakeNameField()
    {
        var box = new ConservativeTextField(focusWhenUp: true) { name = "InputName", readOnly = true };
        box.maxLength = VEStaticData.MAX_NAME_COUNT;
        box.AddToClassList("InputName");
        box.TextInput.TouchScreenKeyboardAppearEvent += FocusOut;
        box.RegisterCallback<ChangeEvent<string>>(OnInputValueChange);
        this.Required("TitleBar").Insert(0, box);
        return box;
    }

    private void OnInputValueChange(ChangeEvent<string> e) => FocusOut(visible: false);

    /// <summary>What was typed goes to this tile's sprite before the tile shows another.</summary>
    private void FinishRenaming()
    {
        if (!isInEditor) return;
        InputName.SuperBlur();
        InputName.ShowDisplay(true);
        FocusOut(visible: false);
    }

    private void Rename(string text)
    {
        if (Original is not { Sprite: { } sprite } original || text.Length == 0 || text == original.GetName()) return;
        original.SetName(context.targetManager.FindFreeName(text, sprite));
    }
}
