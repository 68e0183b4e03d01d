using Tessary.Core;

namespace Tessary.IDEGUI;

internal sealed partial class UIManager
{
    /// <summary>Null unless a colour is being taken from the stage.</summary>
    public Zoom? Zoom { get; private set; }

    public void BeginPickColor()
    {
        StageGesture.SetMask(_camera, true);
        Zoom ??= new Zoom(context);
    }

    public void EndPickColor()
    {
        StageGesture.SetMask(_camera, false);
        Zoom = null;
        context.targetManager.OnLookChanged();
    }

    /// <summary>Colour fields ask by event, because they know no screen.</summary>
    private void FollowColorPicks()
    {
        IDEEventDispatcher.Instance.RegisterEvent(this, EventNameDef.BEGIN_PICK_COLOR, _ => BeginPickColor());
        IDEEventDispatcher.Instance.RegisterEvent(this, EventNameDef.END_PICK_COLOR, _ => EndPickColor());
    }
}
