using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The layout of the Dravo skin: the stage lies at the right, and the blocks float over it.</summary>
internal sealed partial class RootConfigView
{
    public const float defaultToolBoxViewWidth = 159, defaultLeftWidth = 580;
    public const float defaultTopHeight = 60; // nothing reads it

    /// <summary>How far the toggle of the key pads lies above the bottom.</summary>
    public float KeypadOffsetY => rootHeight * 0.02f;

    /// <summary>The overlay of a guided lesson. Reading it the first time starts the guide.</summary>
    public ClassGuideView ClassGuideView
    {
        get
        {
            if (field != null) return field;
            Add(field = new ClassGuideView());
            field.Init(context);
            return field;
        }
    }

    /// <summary>The stage's place in a screen of the given size.</summary>
    public static Rect DravoStageRect(float width, float height)
    {
        float aspect = width / height;
        if (aspect > 16f / 9) return new((width + height * 16 / 9) / 2 - height * 4 / 3, 0, height * 4 / 3, height);
        float stageWidth = aspect switch { <= 1 => width, < 4f / 3 => height, _ => width * 3 / 4 };
        return new(width - stageWidth, (height - stageWidth * 3 / 4) / 2, stageWidth, stageWidth * 3 / 4);
    }

    private void DravoModeConfig()
    {
        TopContainer?.style.width = rootWidth;
        Rect area = DravoStageRect(rootWidth, rootHeight);
        if (context.uiManager.StageViewPanel is { } stage)
        {
            Place(stage, area);
            stage.ReadoutPanel.SetLocBoundSize(area.size);
        }
        Place(context.uiManager.RoleEditToolkitLayer, area);
        SetStageArea(area);
        if (context.uiManager.ToolBoxView is { } tabs)
        {
            tabs.style.height = rootHeight;
            tabs.BlocksList.SetLocBoundSize(defaultLeftWidth, rootHeight);
            tabs.BlocksList.parent?.SetRelativePosition(new(defaultToolBoxViewWidth, 0));
        }
        Place(context.uiManager.WorkspaceRoot?.parent, new(defaultToolBoxViewWidth, 0, rootWidth - defaultToolBoxViewWidth, rootHeight));
        Q("keypadToggle")?.SetRelativePosition(new Vector2(-rootHeight * 0.184f - 10, -KeypadOffsetY));
    }
}
