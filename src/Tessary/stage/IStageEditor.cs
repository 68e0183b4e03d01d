using SkiaSharp;
using Tessary.Framework;

namespace Tessary.VM;

/// <summary>The calls that the stage makes to the editor around it.</summary>
internal interface IStageEditor
{
    void ProjectChanged();

    /// <summary>The sprite's tile shows another picture now.</summary>
    void CostumeChanged(RenderedTarget target);

    void RotationStyleChanged(RenderedTarget target);

    void RefreshToolbox(bool showFlyout);

    void VariableCreated(Variable variable);

    /// <summary>Called before the variable takes the new name.</summary>
    void VariableRenaming(Variable variable, string newName);
}

/// <summary>The 3D scene of a lesson, which lies behind the flat sprites in place of the backdrop.</summary>
internal interface IStageWorld
{
    /// <summary>Whether it looks different from what was drawn last.</summary>
    bool HasChanged { get; }

    /// <summary>Fills the canvas, also around the stage.</summary>
    /// <param name="stage">Where the stage lies on the canvas.</param>
    /// <param name="isWindow">False for a picture of the stage.</param>
    void Draw(SKCanvas canvas, SKRect stage, bool isWindow);

    void OutlineCurrentTarget();
}

/// <summary>The pointer over the stage.</summary>
internal interface IStageGesture
{
    /// <summary>Where it last was on the stage, in whole units: what scripts call the mouse's place.</summary>
    Vector2I CurMousePos { get; }

    /// <summary>Where it is now, in whole stage units from the centre.</summary>
    /// <param name="clamp">Holds the position on the stage.</param>
    Vector2I GetCoordinate(bool clamp);

    /// <summary>Whether a press on the sprite can become a drag.</summary>
    bool CanDrag(RenderedTarget sprite);
}
