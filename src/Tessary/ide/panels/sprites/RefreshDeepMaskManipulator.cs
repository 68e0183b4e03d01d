using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>On the viewport of the sprite list: whether the list goes on beyond its edges depends on the viewport's size.</summary>
internal sealed class RefreshDeepMaskManipulator(StageAssetPanelView panel) : Manipulator
{
    protected override void OnAttached() => Listen<GeometryChangedEvent>(_ => panel.RefreshDeepMaskState());
}
