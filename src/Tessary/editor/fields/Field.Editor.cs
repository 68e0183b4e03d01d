using System.Numerics;
using SkiaSharp;
using Tessary.IDEGUI;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.Blockwork;

// What all editors of fields share: one is open at a time, a visit is one step of undo, and turning elsewhere ends it.
internal abstract partial class Field : IDropDownKitOwner
{
    private VisualElement? _window;

    /// <summary>Null while the editor is closed.</summary>
    public EditorViewBundle? viewBundle { get; private set; }

    private protected Context? Scene => ((SourceBlock?.Workspace as WorkspaceSVG)?.IDERoot as RootConfigView)?.context;

    /// <summary>The editor has sent the user to another part of the window, so a press there doesn't close it.</summary>
    private protected virtual bool ExpectsPressOutside => false;

    /// <summary>Closes whatever has popped up, and takes the parts of this field's editor. Null for a field that is not shown.</summary>
    private protected EditorViewBundle? BeginEditing()
    {
        if (View is not FieldView { panel: { } panel } view || SourceBlock?.Workspace == null) return null;
        BlockworkStatics.HideChaff();
        panel.SettleLayout(); // the field may be new, or the editor before may have moved it
        ScrollIntoView(view.worldBound);
        if ((viewBundle = view.ShowEditor()) == null) return null;
        if (IsInScript) Events.SetGroup(true);
        _window = panel.root;
        _window.RegisterCallback<PointerDownEvent>(CloseIfOutside, TrickleDown.TrickleDown);
        _window.RegisterCallback<WheelEvent>(CloseIfOutside, TrickleDown.TrickleDown);
        _window.RegisterCallback<GeometryChangedEvent>(OnWindowResized);
        return viewBundle;
    }

    private protected void EndEditing()
    {
        if (viewBundle == null) return;
        viewBundle = null;
        _window?.UnregisterCallback<PointerDownEvent>(CloseIfOutside, TrickleDown.TrickleDown);
        _window?.UnregisterCallback<WheelEvent>(CloseIfOutside, TrickleDown.TrickleDown);
        _window?.UnregisterCallback<GeometryChangedEvent>(OnWindowResized);
        _window = null;
        if (!IsInScript) return;
        Events.SetGroup(false);
        (SourceBlock?.Workspace as WorkspaceSVG)?.ResizeContents();
    }

    /// <summary>Shows the pop-up below the block that the field fills, or else below the field itself.</summary>
    private protected void ShowPopUp(VisualElement editor, SKColorF fill, SKColorF border, bool fillsBlock, Action? onHide)
    {
        if (SourceBlock is not { Workspace: WorkspaceSVG workspace } block || View is not { } view) return;
        DropDownKit.SetColour(fill, border.Solid());
        DropDownKit.GetContentView()?.Add(editor);
        // The palette is too narrow for most editors; they reach over the scripts beside it.
        DropDownKit.SetBoundsElement(DropDownKit.GetBoundElement(workspace));
        DropDownKit.ShowBeside(this, (fillsBlock ? block.GetSvgRoot() ?? view : view).worldBound, onHide);
    }

    // Tab leads to fields that have been scrolled out of sight.
    private void ScrollIntoView(Rect field)
    {
        if (!IsInScript || SourceBlock?.Workspace is not WorkspaceSVG { RootView: { } area }) return;
        Rect seen = area.worldBound;
        float right = field.xMax < seen.xMin || field.xMin > seen.xMax - field.height ? field.xMin - seen.center.X : 0;
        bool isOut = field.yMax < seen.yMin || field.yMin > seen.yMax;
        float cutOff = MathF.Min(0, field.yMin - seen.yMin) + MathF.Max(0, field.yMax - seen.yMax);
        float down = isOut ? field.center.Y - seen.center.Y : cutOff; // what was clicked stays near the pointer
        if (right != 0 || down != 0) area.scrollOffset += new Vector2(right, down);
    }

    // The value is stored before whatever was pressed takes effect.
    private void CloseIfOutside(EventBase e)
    {
        bool isInside = viewBundle?.inputbox?.Contains(e.target) == true || DropDownKit.view?.Contains(e.target) == true;
        if (!isInside && !ExpectsPressOutside) BlockworkStatics.HideChaff();
    }

    private void OnWindowResized(GeometryChangedEvent e) => BlockworkStatics.HideChaff();
}
