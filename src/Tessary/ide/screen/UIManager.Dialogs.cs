using System.Numerics;
using Tessary.Blockwork;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class UIManager
{
    private CreateVariablePanelView? _createVariablePanel;

    /// <summary>Opens the dialog, unless it is open. Null while the screen has no editor.</summary>
    public ICreateVariablePanel? CreateVariablePanel => _createVariablePanel ??= OpenCreateVariablePanel();

    /// <summary>The dialog has closed; the next opening gets a new one.</summary>
    public void ForgetCreateVariablePanel(CreateVariablePanelView closed)
    {
        if (_createVariablePanel == closed) _createVariablePanel = null;
    }

    private CreateVariablePanelView? OpenCreateVariablePanel()
    {
        if (IsPlayer || Root == null || UiAssetLink.DocumentOfCreateVariablePanel?.Clone().Q("center") is not { } frame) return null;
        if (frame.Q<CreateVariablePanelView>() is not { } dialog) return null;
        dialog.context = context;
        if (VEStaticData.isDravo) frame.scale = new Vector2(VEStaticData.POP_UP_SCALE);
        frame.style.transformOriginX = frame.style.transformOriginY = Length.Percent(50);
        Root.Add(frame);
        return dialog;
    }
}
